namespace Tarnel.Battle;

/// <summary>Whom a unit may turn to. Of two that are equally near, the earlier is taken.</summary>
public static class BattleTargets
{
    private const float WidestObstacle = 1.4f;

    extension(BattleManager battle)
    {
        public bool IsBossStage => battle.Enemies.Exists(static enemy => enemy.Data.Boss);

        /// <summary>Whether there is anybody whom blows hurt: nobody is sent to swing at the others meanwhile.</summary>
        public bool HasEnemyWithinReach => battle.Enemies.Exists(static enemy =>
            enemy is { IsActive: true, Ctrl: { IsDead: false, IgnoreTarget: false, IsOutOfReach: false } });

        /// <summary>The first within reach, not the nearest.</summary>
        [Spare] public SceneObject? FindTarget(Vector3 source, bool player, float dis)
        {
            var units = player
                ? battle.Party.Where(team => team.ActiveMember.IsActiveInput).Select(team => team.ActiveMember.Ctrl)
                : battle.Enemies.Where(enemy => enemy.IsActive).Select(UnitController? (enemy) => enemy.Ctrl);
            return units
                .FirstOrDefault(unit => unit is not null && Vector3.Distance(unit.Position, source) <= dis)?.Object;
        }

        public EnemyUnitController? FindEnemyTargetByDistance(Vector3 source, float distance) =>
            FindNearestEnemy(battle, source, distance, Vector3.UnitX, angle: 360);

        /// <param name="angle">How wide the cone is, in degrees.</param>
        public EnemyUnitController? FindEnemyTargetByAngle(Vector3 source, Vector3 direction, float angle) =>
            FindNearestEnemy(battle, source, float.PositiveInfinity, direction.Normalized(), angle);

        public UnitController? FindObstacleTarget(Vector3 source)
        {
            var (nearest, least) = ((UnitController?)null, float.PositiveInfinity);
            foreach (var obstacle in battle.Obstacles)
            {
                if (!obstacle.CanBeTargetedFrom(source)
                    || (battle.AutoModeEnabled && obstacle.IgnoreTargetForAutoMode))
                {
                    continue;
                }
                var distance = Vector3.Distance(obstacle.Transform.Position, source);
                if (distance < least && distance < obstacle.TargetRange && !IsFenced(obstacle.Transform.Position))
                    (nearest, least) = (obstacle.Ctrl, distance);
            }
            return nearest;
        }

        /// <summary>Those of a unit's own side that are on the field, itself included, the nearest first.</summary>
        public List<UnitController> FindNearestTargets(UnitController baseTarget, int count)
        {
            IEnumerable<UnitController> side = baseTarget switch
            {
                CharacterUnitController =>
                    battle.Party.Select(team => team.ActiveMember).Where(m => !m.IsDead).Select(m => m.Ctrl!),
                EnemyUnitController =>
                    battle.Enemies.Where(e => e is { IsActive: true, CurrentHp: > 0 }).Select(e => e.Ctrl!),
                _ => [],
            };
            return [.. side.OrderBy(unit => Vector3.Distance(unit.Position, baseTarget.Position)).Take(count)];
        }

        /// <summary>The lowest number comes first; of equal ones the last. One that has fallen still counts.</summary>
        public BattleEnemyData? GetFirstPriorityBoss()
        {
            BattleEnemyData? first = null;
            foreach (var enemy in battle.Enemies)
            {
                if (enemy.Data.Boss && !(enemy.CurrentBossPriority > first?.CurrentBossPriority)) first = enemy;
            }
            return first;
        }

        public bool IsFirstPriorityBoss(EnemyUnitController controller) =>
            battle.GetFirstPriorityBoss()?.Ctrl == controller;

        public bool IsLastAliveEnemy(EnemyUnitController controller) =>
            !battle.Enemies.Exists(enemy => enemy.Ctrl != controller && enemy.CurrentHp > 0);

        /// <summary>Only the first enemy that has a target is asked.</summary>
        public bool IsTargetedCharacter(CharacterUnitController controller)
        {
            foreach (var enemy in battle.Enemies)
            {
                if (enemy.Ctrl is { } unit && unit.HasTarget()) return unit.TargetController == controller;
            }
            return false;
        }
    }

    /// <summary>Whether nobody gets near: one who was sent there would run against the stakes for ever.</summary>
    internal static bool IsFenced(Vector3 place) => StageManager.Instance is { } stage
        && Vector3.Distance(stage.GetNearestPosition(place), place with { Y = 0 }) > WidestObstacle;

    private static EnemyUnitController? FindNearestEnemy(
        BattleManager battle, Vector3 source, float within, Vector3 direction, float angle)
    {
        // With some room for rounding: one that stands just on the cone's edge is inside.
        var leastCosine = MathF.Cos(float.DegreesToRadians(Math.Min(angle, 360) / 2)) - 1e-5f;
        EnemyUnitController? nearest = null;
        var hasChoice = battle.HasEnemyWithinReach;
        foreach (var enemy in battle.Enemies)
        {
            if (enemy is not { IsActive: true, Ctrl: { IsDead: false, IgnoreTarget: false } unit }) continue;
            if (hasChoice && unit.IsOutOfReach) continue;
            var way = unit.Position - source;
            var isInCone = way == Vector3.Zero || Vector3.Dot(way.Normalized(), direction) >= leastCosine;
            if (isInCone && way.Length() < within) (nearest, within) = (unit, way.Length());
        }
        return nearest;
    }
}
