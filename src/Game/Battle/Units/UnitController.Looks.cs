using System.Numerics;
using Tarnel.Engine.Graphics;

namespace Tarnel.Battle;

// What is seen and heard of a unit. Apart from its animations, nothing here changes how a battle goes.
public abstract partial class UnitController
{
    public const long InvincibleEffectId = 10600000000019;
    public const int KVFX_ESCAPE_TRIGGER = 32;

    private const long RecoveryEffectId = 10500000000024, RecoveryColorId = 10600000000005;
    private const long HitColorId = 10600000000001, BossHitColorId = 10600000000006;

    /// <summary>Degrees to either side, at the picture's edges.</summary>
    private const float MostSoundAngle = 40, CompanionVolume = 0.5f;

    /// <summary>Companions leave the picture to the player's blows, and to what an enemy is about to do.</summary>
    private static readonly (float Size, float Speed, float Opacity)
        OwnHits = (1, 1, 1), CompanionsHits = (0.6f, 1.6f, 0.7f);

    private KVFXInstance[] _kvfxInstances = [];

    public EffectController? Effect => field ??= Get<EffectController>();
    public UnitMaterialController? MaterialController => field ??= Get<UnitMaterialController>();
    public UnitGround? UnitGround { get; private set; }
    public Transform? Floor { get; private set; }
    public Transform? ModelTopTransform { get; private set; }
    public Transform? ModelCenterTransform { get; private set; }
    public Transform? ColliderCenterTransform { get; private set; }
    public Camera? MainCamera => World.Cameras.Main;
    public ImpulseSource? ImpulseSource => field ??= Object.GetBelow<ImpulseSource>().FirstOrDefault();

    /// <summary>Whether its gauge is shown, and whether that is forbidden for now.</summary>
    public bool StatusVisible { get; set; } = true;
    public bool StatusDisable { get; set; }

    public Vector3 GetModelTopPos() => ModelTopTransform?.Position ?? Position;

    public virtual void PlayAnimation(AnimationType type, int startClipIndex = 0, float motionSpeed = 1) =>
        PlayAnimation(AnimationInfo.GetAnimationName(type), startClipIndex, motionSpeed);

    public virtual void PlayAnimation(string animationName, int startClipIndex = 0, float motionSpeed = 1)
    {
        if (TimelineAnimator is null) return;
        StopMotionEffects();
        UpdateDirectionScale();
        if (!TimelineAnimator.Play(animationName, startClipIndex, motionSpeed)) ResetY();
    }

    public bool HasAnimation(AnimationType type) => HasAnimation(AnimationInfo.GetAnimationName(type));
    public bool HasAnimation(string name) => TimelineAnimator?.HasAnimation(name) == true;

    public void StopMotionEffects()
    {
        foreach (var instance in _kvfxInstances) instance.SetActive(false);
    }

    public void HideKVFX()
    {
        foreach (var instance in _kvfxInstances) instance.Opacity = 0;
    }

    public void KickKVFXEscapeTrigger()
    {
        foreach (var instance in Object.GetBelow<KVFXInstance>().ToArray()) instance.KickTrigger(KVFX_ESCAPE_TRIGGER);
    }

    public VfxManager.Vfx? PlayVfx(long effectId) => Effect?.PlayVfx(effectId, false);
    public void TriggerVfx(long effectId, string trigger) => Effect?.TriggerVfx(effectId, trigger);
    public void StopVfx(long effectId) => Effect?.StopVfx(effectId);
    public void DestroyVfx(long effectId) => Effect?.DestroyVfx(effectId);
    public void ReplayVfx(long effectId) => Effect?.ReplayVfx(effectId);
    public void ReserveDestroyVfx(long effectId, float destroyTime) => Effect?.ReserveDestroyVfx(effectId, destroyTime);

    public void ShowDamageEffect(IDamage damage)
    {
        if (BattleManager.Instance is { } battle)
        {
            ShowDamageEffect(damage, damage.HitEffectId);
            ShowDamageEffect(damage, damage.AdditionalHitEffectId);
            if (!damage.IsHideDamage && DoesHarm(damage)) battle.ShowDamageUI(Object, damage);
        }
        var color = damage.UnitMaterialEffectId;
        ChangeColorProperty(IsBoss && color == HitColorId ? BossHitColorId : color);
    }

    public void ShowDamageEffect(IDamage damage, long hitEffectId)
    {
        if (hitEffectId < 1 || PlayVfx(hitEffectId)?.VfxInstance is not { } effect) return;
        var (size, speed, opacity) = IsByCompanion(damage) ? CompanionsHits : OwnHits;
        (effect.PlaySpeed, effect.Opacity) = (speed, opacity);
        effect.Transform.Position = damage.HitPosition + (Settings?.HitEffectFluctuation() ?? default);
        effect.Transform.LocalScale = new Vector3(damage.Direction == Direction.Left ? -size : size, size, size);
    }

    private bool IsByCompanion(IDamage damage) => IsEnemy && BattleManager.Instance is { } battle
        && damage.AttackerTeamId != battle.GetTeamId(battle.CurrentPlayer?.Object);

    public void ShowRecoveryHp(int recoveryValue, bool showEffect, bool playSe, bool showNumberUI)
    {
        if (showEffect)
        {
            PlayVfx(RecoveryEffectId);
            ChangeColorProperty(RecoveryColorId);
        }
        if (playSe) SoundManager.Instance.PlaySystemSe("BTL_SYS_EFFECT_HEAL");
        if (showNumberUI) BattleManager.Instance?.ShowRecoveryUI(Object, Position, recoveryValue, isHp: true);
    }

    public void ChangeColorProperty(long masterUnitMaterialEffectId)
    {
        if (IsInStory || FindColor(masterUnitMaterialEffectId) is not { } row) return;
        MaterialController?.ChangeColorProperty(ColorOf(row), row.ColorRate, row.GrayScaleRate, row.NoiseScale,
            new Vector4(row.NoiseSpeedX, row.NoiseSpeedY, row.NoiseSpeedZ, row.NoiseSpeedW), row.NoiseRate,
            row.GradientRate, row.Alpha, row.Duration, row.FadeOutTime);
    }

    public void SetColorProperty(float value, Color color, float colorRate, float noiseRate, float gradientRate) =>
        MaterialController?.SetColorProperty(value, color, colorRate, noiseRate, gradientRate);

    public void ResetColor() => MaterialController?.Reset();
    public void SetAlpha(float alpha) => MaterialController?.SetAlpha(alpha);
    public void LockColorProperty() => MaterialController?.Lock();
    public void UnlockColorProperty() => MaterialController?.Unlock();
    public void StopInvincibleEffect() => MaterialController?.StopInvincibleEffect();

    public void PlayInvincibleEffect()
    {
        if (FindColor(InvincibleEffectId) is not { } row) return;
        MaterialController?.PlayInvincibleEffect(
            ColorOf(row), row.ColorRate, row.NoiseRate, row.GradientRate, row.FadeOutTime);
    }

    /// <summary>What is off the screen is softer.</summary>
    public virtual float GetSoundVolume(bool ignoreVolumeOffset) =>
        ignoreVolumeOffset || Settings is not { } settings || IsVisibleByCamera() ? 1 : settings.OffScreenVolumeRate;

    /// <summary>
    /// Three people strike at once. Whom the player leads is heard before the others, in what he does and what befalls him.
    /// </summary>
    protected float PartVolume => OwnerOrSelf is CharacterUnitController { IsControlled: false } ? CompanionVolume : 1;

    public bool IsVisibleByCamera() =>
        MainCamera?.WorldToViewport(Position) is null or { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    /// <summary>Plays a sound from where the unit stands in the picture.</summary>
    protected ISoundHandler PlayInPlace(string cueName, float volume = 1)
    {
        var sound = SoundManager.Instance.Play(cueName, volume);
        if (MainCamera?.WorldToViewport(Position) is { X: var x })
            sound.pan3dAngle = MostSoundAngle * Math.Clamp(2 * x - 1, -1, 1);
        return sound;
    }

    public virtual ISoundHandler? PlayVoice(string cueName, bool ignoreVolumeOffset) => null;
    public virtual ISoundHandler? PlaySe(string cueName, bool ignoreVolumeOffset) => null;

    /// <summary>What timelines and scripts can tell a unit.</summary>
    public virtual void OnSpecificMessage(string message)
    {
        if (message == "HIDE_STATUS") ShowStatus(false);
        else if (message == "SHOW_STATUS") ShowStatus(true);
        else if (message == "PLAY_HP_GAUGE_ANIMATION") BattleManager.Instance?.PlayEnemyHpGaugeAnimation(Object, true);
    }

    public void SetTargetMarker(bool enable)
    {
        if (!Object.IsActive || UnitGround?.TargetMarker is not { } marker) return;
        marker.markerType = IsBoss ? BattleTargetMarker.MarkerType.BOSS : BattleTargetMarker.MarkerType.NORMAL;
        if (enable && DamageTrigger?.Collider is { } body) marker.Fit(body.Bounds.Extents.X);
        marker.SetVisible(enable && StatusVisible && (IsAlive || !IsEnemy));
    }

    public void SetLockMarker(bool enable)
    {
        if (Object.IsActive) UnitGround?.TargetMarker?.SetLock(enable);
    }

    public void SetShadow(bool enable, float duration)
    {
        UnitGround?.Shadow?.FadeDuration = duration;
        UnitGround?.SetShadow(enable);
    }

    public virtual void Die()
    {
        DefaultLogger.Log($"[Battle][Unit] 死亡(ゲームオブジェクトと影の無効化): {this},");
        Object.ActiveSelf = false;
        SetShadow(false, 0);
    }

    /// <summary>Every bullet that its animations can fire, and those that these call, for loading them ahead.</summary>
    public List<long> RegisteredBulletIds()
    {
        List<long> ids = [.. TimelineAnimator?.BulletIds(this) ?? []];
        foreach (var id in ids.ToArray()) GetCallBulletIdAll(ids, id);
        return ids;
    }

    /// <summary>Adds those that are not yet listed, so bullets that call each other come to an end.</summary>
    public static void GetCallBulletIdAll(List<long> callBulletList, long id)
    {
        foreach (var text in BattleMaster.Instance.MasterBulletContainer.Find(id)?.CallBulletId?.Split('/') ?? [])
        {
            if (!long.TryParse(text, out var called) || called == 0 || callBulletList.Contains(called)) continue;
            callBulletList.Add(called);
            GetCallBulletIdAll(callBulletList, called);
        }
    }

    /// <summary>Whether it stands in a scene of the story, not in a battle.</summary>
    protected static bool IsInStory => BattleManager.Instance is null;

    protected void ShowStatus(bool isShown)
    {
        if (StatusVisible == isShown) return;
        BattleManager.Instance?.VisibleEnemyStatus(Object, isShown);
        SetShadow(true, 0);
        SetTargetMarker(isShown && BattleManager.Instance?.CurrentPlayer?.TargetController == this);
    }

    private static MasterUnitMaterialEffect? FindColor(long id) =>
        BattleMaster.Instance.MasterUnitMaterialEffectContainer.Find(id);

    private static Color ColorOf(MasterUnitMaterialEffect row) => new(row.ColorR, row.ColorG, row.ColorB);

    private void SetupLooks()
    {
        _kvfxInstances = [.. Object.Find("VfxAssets")?.GetBelow<KVFXInstance>() ?? []];
        Floor = Object.Find("Floor")?.Transform;
        ModelTopTransform = Object.Find("Top")?.Transform;
        ModelCenterTransform = Object.Find("Center")?.Transform;
        ColliderCenterTransform = Object.GetBelow<DamageColliderCenter>().FirstOrDefault()?.Transform;
        UnitGround = Object.GetBelow<UnitGround>().FirstOrDefault();
        if (Floor is not null) UnitGround?.Transform.LocalScale = Floor.LocalScale;
        UnitGround?.SetShadow(true);
        MaterialController?.OnInitialize();
    }
}
