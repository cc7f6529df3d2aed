namespace Tarnel.Battle;

/// <summary>What happens in a battle that a lesson may be waiting for.</summary>
public enum BattleMoment
{
    Prepared, PlayBegan, Walked, Stepped, AttackTapped, EnemyHit, PlayerHit, SkillUsed, SpecialUsed, ElementFieldFull,
    ElementAttackUsed, PageSwitched, TargetAsked, ItemUsed, TeamChanged, EnemyFalling, AllDefeated, StageFinishing,
    Cleared, Lost, Leaving, StoodBack,
}

/// <summary>What a lesson may keep the player from.</summary>
public enum BattleControl { TouchCover, SwitchButton, LongTapSlot, ChangeTeam }

/// <summary>A tutorial that takes place inside battles. All that is bound as this is told what happens.</summary>
public interface IBattleLesson
{
    /// <summary>Whether it is due in the running battle.</summary>
    bool IsMatch { get; }

    void Notice(BattleMoment moment);
    bool Locks(BattleControl control) => false;

    /// <summary>The battle waits for this before a stage finishes and before it is left: the time for tips.</summary>
    Task InterruptAsync(BattleMoment moment, VkoStateBehaviour host, CancellationToken visit) => Task.CompletedTask;
}

/// <summary>The lessons of one stage.</summary>
public sealed class BattleLessons(IEnumerable<IBattleLesson> all)
{
    private readonly IBattleLesson[] _due = [.. all.Where(lesson => lesson.IsMatch)];

    public bool AreRunning => _due.Length > 0;

    public bool Lock(BattleControl control) => _due.Any(lesson => lesson.Locks(control));

    public void Tell(BattleMoment moment)
    {
        foreach (var lesson in _due) lesson.Notice(moment);
    }

    public async Task InterruptAsync(BattleMoment moment, VkoStateBehaviour host, CancellationToken visit)
    {
        foreach (var lesson in _due) await lesson.InterruptAsync(moment, host, visit);
    }
}
