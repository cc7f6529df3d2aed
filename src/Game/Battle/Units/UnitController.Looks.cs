namespace Tarnel.Battle;

// What is seen and heard of a unit. Apart from its animations, nothing here changes how a battle goes.
public abstract partial class UnitController
{
    public const long InvincibleEffectId = 10600000000019;
    public const int KVFX_ESCAPE_TRIGGER = 32;

    /// <summary>Degrees to either side, at the picture's edges.</summary>
    private const float MostSoundAngle = 40, CompanionVolume = 0.5f;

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

    public virtual void PlayAnimation(AnimationType type, int startClipIndex = 0, float motionSpeed = 1) =>
        PlayAnimation(AnimationInfo.GetAnimationName(type), startClipIndex, motionSpeed);

    public virtual void PlayAnimation(string animationName, int startClipIndex = 0, float motionSpeed = 1)
    {
        if (TimelineAnimator is null) return;
        StopMotionEffects();
        this.UpdateDirectionScale();
        if (!TimelineAnimator.Play(animationName, startClipIndex, motionSpeed)) this.ResetY();
    }

    public void StopMotionEffects()
    {
        foreach (var instance in _kvfxInstances) instance.SetActive(false);
    }

    public void HideKVFX()
    {
        foreach (var instance in _kvfxInstances) instance.Opacity = 0;
    }

    /// <summary>What is off the screen is softer.</summary>
    public virtual float GetSoundVolume(bool ignoreVolumeOffset) =>
        ignoreVolumeOffset || Settings is not { } settings || this.IsVisibleByCamera() ? 1 : settings.OffScreenVolumeRate;

    /// <summary>
    /// Three people strike at once. Whom the player leads is heard before the others, in what he does and what befalls him.
    /// </summary>
    internal float PartVolume => this.OwnerOrSelf is CharacterUnitController { IsControlled: false } ? CompanionVolume : 1;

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

    public virtual void Die()
    {
        DefaultLogger.Log($"[Battle][Unit] 死亡(ゲームオブジェクトと影の無効化): {this},");
        Object.ActiveSelf = false;
        this.SetShadow(false, 0);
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
    internal static bool IsInStory => BattleManager.Instance is null;

    protected void ShowStatus(bool isShown)
    {
        if (StatusVisible == isShown) return;
        BattleManager.Instance?.VisibleEnemyStatus(Object, isShown);
        this.SetShadow(true, 0);
        this.SetTargetMarker(isShown && BattleManager.Instance?.CurrentPlayer?.TargetController == this);
    }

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
