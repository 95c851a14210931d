/** What is said of a refusal that names no reason. */
export const failure = '操作失败,请联系Tevrin客服!'
