/*
 * Shows hits, healing, colours, markers and shadows on a unit by passing calls to its Effect,
 * MaterialController and UnitGround; where such a part is missing, the call does nothing. A hit
 * enters at ShowDamageEffect, which plays up to two effects through PlayVfx, shows the number and
 * ends in ChangeColorProperty. Colours are named by id and looked up in the battle master. The
 * class keeps no state of its own, and RegisteredBulletIds merely gathers ids for loading.
 */
using static Tarnel.Battle.UnitController;

namespace Tarnel.Battle;

/// <summary>What is seen of a unit besides its animations. Nothing here changes how a battle goes.</summary>
public static class UnitLooks
{
    private const long RecoveryEffectId = 10500000000024, RecoveryColorId = 10600000000005;
    private const long HitColorId = 10600000000001, BossHitColorId = 10600000000006;

    /// <summary>Companions leave the picture to the player's blows, and to what an enemy is about to do.</summary>
    private static readonly (float Size, float Speed, float Opacity)
        OwnHits = (1, 1, 1), CompanionsHits = (0.6f, 1.6f, 0.7f);

    extension(UnitController unit)
    {
        // A model without a top transform is taken at the unit's own position.
        public Vector3 GetModelTopPos() => unit.ModelTopTransform?.Position ?? unit.Position;

        public bool HasAnimation(AnimationType type) => unit.HasAnimation(AnimationInfo.GetAnimationName(type));
        public bool HasAnimation(string name) => unit.TimelineAnimator?.HasAnimation(name) == true;

        public void KickKVFXEscapeTrigger()
        {
            // The instances are copied to an array first, so the loop does not depend on what a
            // trigger does to the objects below the unit.
            foreach (var instance in unit.Object.GetBelow<KVFXInstance>().ToArray()) instance.KickTrigger(KVFX_ESCAPE_TRIGGER);
        }

        // Gives null when the unit has no Effect, so callers must test the result before they
        // place or scale it.
        public VfxManager.Vfx? PlayVfx(long effectId) => unit.Effect?.PlayVfx(effectId, false);
        public void TriggerVfx(long effectId, string trigger) => unit.Effect?.TriggerVfx(effectId, trigger);
        public void StopVfx(long effectId) => unit.Effect?.StopVfx(effectId);
        public void DestroyVfx(long effectId) => unit.Effect?.DestroyVfx(effectId);
        public void ReplayVfx(long effectId) => unit.Effect?.ReplayVfx(effectId);
        public void ReserveDestroyVfx(long effectId, float destroyTime) => unit.Effect?.ReserveDestroyVfx(effectId, destroyTime);

        // Outside a battle the effects and the number are left out, but the colour still changes.
        // The number is shown once for the whole hit, however many effects it plays, and not for a
        // damage that hides it or does no harm.
        public void ShowDamageEffect(IDamage damage)
        {
            if (BattleManager.Instance is { } battle)
            {
                unit.ShowDamageEffect(damage, damage.HitEffectId);
                unit.ShowDamageEffect(damage, damage.AdditionalHitEffectId);
                if (!damage.IsHideDamage && UnitHits.DoesHarm(damage)) battle.ShowDamageUI(unit.Object, damage);
            }
            var color = damage.UnitMaterialEffectId;
            // For a boss just the common hit colour is swapped; a damage that brings another
            // colour id keeps it.
            unit.ChangeColorProperty(unit.IsBoss && color == HitColorId ? BossHitColorId : color);
        }

        public void ShowDamageEffect(IDamage damage, long hitEffectId)
        {
            // An id below 1 stands for no effect. The effect has to exist before the lines below
            // can set its speed, opacity and place.
            if (hitEffectId < 1 || unit.PlayVfx(hitEffectId)?.VfxInstance is not { } effect) return;
            var (size, speed, opacity) = unit.IsByCompanion(damage) ? CompanionsHits : OwnHits;
            (effect.PlaySpeed, effect.Opacity) = (speed, opacity);
            // The fluctuation shifts the effect from the exact hit point; without settings the
            // shift is zero.
            effect.Transform.Position = damage.HitPosition + (Settings?.HitEffectFluctuation() ?? default);
            // A negative x scale mirrors the effect for hits to the left: a companion's hit gets
            // (-0.6, 0.6, 0.6).
            effect.Transform.LocalScale = new Vector3(damage.Direction == Direction.Left ? -size : size, size, size);
        }

        // True when an enemy is hit by a team other than the current player's. Hits on units that
        // are not enemies therefore keep the full look, whoever struck.
        private bool IsByCompanion(IDamage damage) => unit.IsEnemy && BattleManager.Instance is { } battle
            && damage.AttackerTeamId != battle.GetTeamId(battle.CurrentPlayer?.Object);

        // The flags are independent: effect with colour, sound, and number can be asked for in any
        // mix.
        public void ShowRecoveryHp(int recoveryValue, bool showEffect, bool playSe, bool showNumberUI)
        {
            if (showEffect)
            {
                unit.PlayVfx(RecoveryEffectId);
                unit.ChangeColorProperty(RecoveryColorId);
            }
            if (playSe) SoundManager.Instance.PlaySystemSe("BTL_SYS_EFFECT_HEAL");
            if (showNumberUI) BattleManager.Instance?.ShowRecoveryUI(unit.Object, unit.Position, recoveryValue, isHp: true);
        }

        public void ChangeColorProperty(long masterUnitMaterialEffectId)
        {
            // During a story, or for an id without a row, the unit keeps the colours it has.
            if (IsInStory || FindColor(masterUnitMaterialEffectId) is not { } row) return;
            unit.MaterialController?.ChangeColorProperty(ColorOf(row), row.ColorRate, row.GrayScaleRate, row.NoiseScale,
                new Vector4(row.NoiseSpeedX, row.NoiseSpeedY, row.NoiseSpeedZ, row.NoiseSpeedW), row.NoiseRate,
                row.GradientRate, row.Alpha, row.Duration, row.FadeOutTime);
        }

        public void SetColorProperty(float value, Color color, float colorRate, float noiseRate, float gradientRate) =>
            unit.MaterialController?.SetColorProperty(value, color, colorRate, noiseRate, gradientRate);

        public void ResetColor() => unit.MaterialController?.Reset();
        public void SetAlpha(float alpha) => unit.MaterialController?.SetAlpha(alpha);
        public void LockColorProperty() => unit.MaterialController?.Lock();
        public void UnlockColorProperty() => unit.MaterialController?.Unlock();
        public void StopInvincibleEffect() => unit.MaterialController?.StopInvincibleEffect();

        public void PlayInvincibleEffect()
        {
            // Unlike ChangeColorProperty this does not ask whether a story is running.
            if (FindColor(InvincibleEffectId) is not { } row) return;
            unit.MaterialController?.PlayInvincibleEffect(
                ColorOf(row), row.ColorRate, row.NoiseRate, row.GradientRate, row.FadeOutTime);
        }

        // The viewport runs from 0 to 1 on both axes, edges included: (0.5, 1) is visible, (1.2,
        // 0.5) is not. Without a camera the unit counts as visible.
        public bool IsVisibleByCamera() =>
            unit.MainCamera?.WorldToViewport(unit.Position) is null or { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

        public void SetTargetMarker(bool enable)
        {
            // An inactive unit's marker is left as it is, even when the call is meant to hide it.
            if (!unit.Object.IsActive || unit.UnitGround?.TargetMarker is not { } marker) return;
            marker.markerType = unit.IsBoss ? BattleTargetMarker.MarkerType.BOSS : BattleTargetMarker.MarkerType.NORMAL;
            // Fitted to half the body's width, and before it is shown, so that it appears at the
            // right size.
            if (enable && unit.DamageTrigger?.Collider is { } body) marker.Fit(body.Bounds.Extents.X);
            // A dead enemy loses its marker, while a dead unit that is no enemy may keep one.
            // StatusVisible set to false hides it in both cases.
            marker.SetVisible(enable && unit.StatusVisible && (unit.IsAlive || !unit.IsEnemy));
        }

        public void SetLockMarker(bool enable)
        {
            if (unit.Object.IsActive) unit.UnitGround?.TargetMarker?.SetLock(enable);
        }

        public void SetShadow(bool enable, float duration)
        {
            // The duration goes in before SetShadow, so that it already holds when the shadow is
            // switched.
            unit.UnitGround?.Shadow?.FadeDuration = duration;
            unit.UnitGround?.SetShadow(enable);
        }

        /// <summary>Every bullet that its animations can fire, and those that these call, for loading them ahead.</summary>
        public List<long> RegisteredBulletIds()
        {
            List<long> ids = [.. unit.TimelineAnimator?.BulletIds(unit) ?? []];
            // Runs over a copy because the call is handed the list itself to extend, and a List
            // that grows during its own foreach throws.
            foreach (var id in ids.ToArray()) GetCallBulletIdAll(ids, id);
            return ids;
        }
    }

    private static MasterUnitMaterialEffect? FindColor(long id) =>
        BattleMaster.Instance.MasterUnitMaterialEffectContainer.Find(id);

    /// <summary>
    /// Takes red, green and blue alone; a row's Alpha is passed separately where it is used.
    /// </summary>
    private static Color ColorOf(MasterUnitMaterialEffect row) => new(row.ColorR, row.ColorG, row.ColorB);
}
