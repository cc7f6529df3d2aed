/*
 * Turns a kind of target into the units that it means, for a given unit and an optional chosen id.
 * Of answers what the unit knows by itself and leaves the rest to InBattle, which reads the
 * enemies and teams of the battle. Entries may be null, so whoever walks the result must skip
 * those.
 */
namespace Tarnel.Battle;

/// <summary>Whom each kind of target reaches. Enemies come before characters, alive or dead.</summary>
internal static class EfficacyTargets
{
    /// <summary>
    /// If the unit aims at a character, TargetEnemy gives one null entry, not an empty sequence.
    /// Without a battle the kinds that need one give nothing.
    /// </summary>
    public static IEnumerable<UnitController?> Of(UnitController unit, EfficacyTarget kind, int targetId) => kind switch
    {
        EfficacyTarget.Self => [unit],
        EfficacyTarget.TargetEnemy => [unit.TargetController as EnemyUnitController],
        EfficacyTarget.TargetCharacter => [unit.TargetController as CharacterUnitController],
        _ => BattleManager.Instance is { } battle ? InBattle(battle, unit, kind, targetId) : [],
    };

    private static IEnumerable<UnitController?> InBattle(
        BattleManager battle, UnitController unit, EfficacyTarget kind, int targetId)
    {
        // These three are only queries: nothing is read until the caller walks the one that is
        // returned.
        var enemies = battle.Enemies.Select(static enemy => (UnitController?)enemy.Ctrl);
        var actives = battle.Party.Select(Active);
        var members = battle.Party.SelectMany(static team => new[] { team.Main.Ctrl, team.Sub1.Ctrl, team.Sub2.Ctrl });
        // Null for a unit without a team, such as an enemy; AllyMyTeam then yields three nulls.
        var own = battle.FindBattleTeamData(unit.Object);
        return kind switch
        {
            EfficacyTarget.AllyAllActive => actives,
            EfficacyTarget.AllyMyPartyActive => battle.MyParty.Select(Active),
            EfficacyTarget.AllyAll => members,
            EfficacyTarget.SelectAllyActive => [Active(battle.FindBattleTeamDataByTeamId(targetId))],
            EfficacyTarget.SelectAllyMyPartyActive => [Active(battle.FindBattleTeamDataByTeamIdFromMyParty(targetId))],
            EfficacyTarget.AllEnemyActive => enemies,
            EfficacyTarget.AllActive => enemies.Concat(actives),
            EfficacyTarget.All => enemies.Concat(members),
            EfficacyTarget.SelectEnemy => [battle.FindEnemy(targetId)?.Ctrl],
            EfficacyTarget.AllyMyTeam => [Active(own), own?.InActiveMember1.Ctrl, own?.InActiveMember2.Ctrl],
            EfficacyTarget.AllyMyTeamInActive => [own?.InActiveMember1.Ctrl, own?.InActiveMember2.Ctrl],
            EfficacyTarget.AllBossActive => enemies.Where(static enemy => enemy is { IsBoss: true }),
            _ => [],
        };
    }

    /// <summary>
    /// A team that wasn't found gives null, so the lookups by id need no test of their own.
    /// </summary>
    private static UnitController? Active(BattleTeamData? team) => team?.ActiveMember.Ctrl;
}
