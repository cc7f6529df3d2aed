namespace VkoUI;

public sealed class XIUIEnemyWeaknessList : XIUIDataListBase<XIUIEnemyWeaknessIcon, XIUIEnemyWeaknessIcon.Entity>;
