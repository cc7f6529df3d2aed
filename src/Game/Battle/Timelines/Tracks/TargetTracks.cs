/*
 * Changes who targets whom: one clip keeps the unit from being targeted until it ends, the other
 * turns its opponents on it once, in OnBegin, and undoes nothing later. Both need a unit and a
 * running battle, and do nothing without them.
 */
namespace Tarnel.Battle;

/// <summary>Nobody can take the unit as a target.</summary>
public sealed class IgnoreTargetTrack : CustomTrack<IgnoreTargetClip>;

public sealed class IgnoreTargetClip : CustomClip<IgnoreTargetBehaviour>
{
    [Field] public bool DisableShadow { get; set; }
}

public sealed class IgnoreTargetBehaviour : CustomBehaviour<IgnoreTargetClip>
{
    protected override void OnBegin() => Set(true);
    protected override void OnEnd() => Set(false);

    private void Set(bool isIgnored)
    {
        // In a story there are no targets.
        if (Unit is null || BattleManager.Instance is not { } battle) return;
        Unit.IgnoreTarget = isIgnored;
        // When the clip ends, the marker returns only if the player's current target is still this
        // unit.
        Unit.SetTargetMarker(!isIgnored && battle.CurrentPlayer?.TargetController == Unit);
        if (Settings.DisableShadow) Unit.SetShadow(!isIgnored, 0);
    }
}

/// <summary>At the start of a clip, all opponents take the unit as their target.</summary>
public sealed class TakeTargetTrack : CustomTrack<TakeTargetClip>;

public sealed class TakeTargetClip : CustomClip<TakeTargetBehaviour>;

public sealed class TakeTargetBehaviour : CustomBehaviour<TakeTargetClip>
{
    protected override void OnBegin()
    {
        if (Unit is null || BattleManager.Instance is not { } battle) return;
        // A character draws the active enemies, an enemy the active member of each team, but in a
        // room only of teams with IsMultiMyParty set. Any other unit draws nobody.
        IEnumerable<UnitController?> opponents =
            Unit.IsCharacter ? battle.Enemies.Where(enemy => enemy.IsActive).Select(enemy => enemy.Ctrl)
            : Unit.IsEnemy ? battle.Party.Where(team => !Roomnet.InRoom || team.IsMultiMyParty)
                .Select(team => team.ActiveMember?.Ctrl)
            : [];
        foreach (var opponent in opponents)
        {
            if (opponent is { IsAlive: true }) opponent.SetTargetObject(Unit);
        }
    }
}
