namespace VkoUI;

/// <summary>What a chapter asks, as plain texts under their headings.</summary>
public sealed partial class XIUIQuestDetails : XIUICustomBase
{
    [Part] public readonly XIUIText missionSubject, ClearTimeSubject, EnemiesInfoSubject;

    [Part] public readonly XIUITextExtends
        clearTimeCondition4, clearTimeCondition3, clearTimeCondition2, clearTimeCondition1, clearTimeNote;
}

/// <summary>The enemies of a chapter alone, for a view without its other details.</summary>
public sealed partial class XIUIQuestDetailsEnemyInfo : XIUICustomBase
{
    [Part] public readonly XIUIQuestDetailsEnemyCellVirtualScrollView enemies;
}
