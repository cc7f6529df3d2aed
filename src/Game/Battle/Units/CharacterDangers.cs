namespace Tarnel.Battle;

/// <summary>What a character sees coming.</summary>
public static class CharacterDangers
{
    private static readonly Vector2 PredictionMargin = new(0.5f);

    extension(CharacterUnitController unit)
    {
        /// <summary>The first enemy that is about to strike there, or that is in such an attack at all.</summary>
        public EnemyUnitController? FindPredictionAimingEnemy(Vector3 position, bool isCheckAttackAnimeContinuous)
        {
            if (BattleManager.Instance is not { } battle) return null;
            foreach (var enemy in battle.Enemies)
            {
                if (enemy.Ctrl?.Prediction is not { } area) continue;
                if ((isCheckAttackAnimeContinuous && area.IsAttackAnimeContinuous)
                    || area.TestInsidePosition(position, PredictionMargin))
                {
                    return enemy.Ctrl;
                }
            }
            return null;
        }

        public bool TestInsidePrediction(Vector3 position, bool isCheckAttackAnimeContinuous) =>
            unit.FindPredictionAimingEnemy(position, isCheckAttackAnimeContinuous) is not null;

        public bool IsInsidePrediction() => unit.TestInsidePrediction(unit.Position, false);

        public bool IsAboutToInvadingPrediction() =>
            unit.TestInsidePrediction(unit.GetAttackTargetPosition(unit.AIController?.Targets.GetActionTriggerSize() ?? default), true);

        public bool TestInsideTargetSign() => BulletSpawner.Instance?.FindDangerTargetSignBullet(unit.Position) is not null;
        public bool TestInsideImpactPoint() => BulletSpawner.Instance?.FindDangerImpactPointBullet(unit.Position) is not null;

        public bool TestInsideGroundAttackBullet() =>
            BulletSpawner.Instance?.FindDangerGroundAttackBullet(unit.Position) is not null;

        /// <summary>What an AI does about the danger in which it stands.</summary>
        public ActionLabel? WayOutOfDanger =>
            unit.IsInsidePrediction() ? ActionLabel.LeavePrediction
            : unit.TestInsideTargetSign() ? ActionLabel.LeaveTargetSign
            : unit.TestInsideImpactPoint() ? ActionLabel.LeaveImpactPoint
            : unit.TestInsideGroundAttackBullet() ? ActionLabel.LeaveGroundAttackBullet
            : null;

        /// <summary>Whether something is about to strike there.</summary>
        public bool IsDangerous(Vector3 place) =>
            unit.TestInsidePrediction(place, false) || (BulletSpawner.Instance is { } bullets
                && (bullets.FindDangerTargetSignBullet(place) is not null
                    || bullets.FindDangerImpactPointBullet(place) is not null
                    || bullets.FindDangerGroundAttackBullet(place) is not null));

        /// <summary>Whether it would stand in water there, where water does something to it.</summary>
        public bool Shuns(Vector3 place) => StageManager.Instance?.IsWet(place) == true && unit.ShunsWater;

        public bool ShunsWater => unit.PassiveSkillController.Watches<InWaterCondition>();

        /// <summary>
        /// Whether the player leads it to its target, as far as the picture tells: who runs along the street doesn't see how
        /// deep in it an enemy stands.
        /// </summary>
        public bool IsLedToTarget(Vector3 direction)
        {
            const float beside = 1, unseen = 0.3f;
            if (unit.TargetController is not { IsEnemy: true } target) return false;
            var way = (target.Position - unit.Position) with { Y = 0 };
            var isAlong = (direction.X * way.X > 0 || (direction.X != 0 && MathF.Abs(way.X) < beside))
                && direction.Z * way.Z > -unseen;
            return (isAlong || Vector3.Dot(direction, way) > way.Length() / 2)
                && !unit.IsDangerous(unit.Position) && !unit.IsDangerous(unit.GetAttackTargetPosition(unit.AutoRunThreshold));
        }

        /// <summary>Its target, while that is in an attack that it has announced.</summary>
        public EnemyUnitController? IsTargetAttackAnimeContinuous() =>
            unit.TargetController is EnemyUnitController { Prediction.IsAttackAnimeContinuous: true } enemy ? enemy : null;
    }
}
