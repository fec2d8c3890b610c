export * from './customers';
export * from './mobileMoneyProviders';
export * from './prices';
export * from './stockLevels';
export * from './storeDashboard';
