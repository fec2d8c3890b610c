export const answerText = (answer: Response): Promise<string> => answer.text();
