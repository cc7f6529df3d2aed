namespace VkoUI;

/// <summary>A chapter's tips, and a row for the leading enemy of each of its stages.</summary>
public sealed partial class UIEnemyHintModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIQuestHeading heading;
    [Part] public readonly XIUIText hint;
    [Part] public readonly XIUIEnemyHintModalEnemyVirtualScrollView enemyHintList;
}

public sealed partial class XIUIEnemyHintModalEnemy : XIUICustomBase
{
    [Part] public readonly XIUIQuestDetailsEnemyCell enemy;
    [Part] public readonly XIUIText hintInfo;
}

public sealed class XIUIEnemyHintModalEnemyVirtualScrollView
    : XIUIVirtualScrollView<XIUIEnemyHintModalEnemy.Entity, XIUIEnemyHintModalEnemy>;
