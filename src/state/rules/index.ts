export * from './customers';
export * from './mobileMoneyProviders';
export * from './prices';
export * from './stockCounts';
export * from './stockLevels';
export * from './storeDashboard';
