namespace Tarnel.Battle;

/// <summary>The spirit of an element, lent to a character for one animation.</summary>
public sealed class ElementUnitController : UnitController
{
    /// <summary>None while it is free.</summary>
    public CharacterUnitController? Owner { get; private set; }

    public int EffectSlot { get; private set; }

    /// <summary>Whether it is free again when its animation has ended.</summary>
    public bool AutoDisable { get; set; } = true;

    public override bool IsElement => true;

    public override long GetUnitId() => Owner?.CharacterId ?? 0;
    public override void Initialize() => IsInitialized = true;

    public override ISoundHandler? PlaySe(string cueName, bool ignoreVolumeOffset) => PlayInPlace(cueName);

    /// <summary>It is taken at once, and shows in the next frame.</summary>
    public void PlayAnimation(string animationName, Vector3 position, CharacterUnitController owner, int effectSlot)
    {
        (Owner, EffectSlot) = (owner, effectSlot);
        ShowAsync(animationName, position, owner.Direction).Forget();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (AutoDisable && TimelineAnimator.IsPaused) (Object.ActiveSelf, Owner, EffectSlot) = (false, null, 0);
    }

    private async Task ShowAsync(string animationName, Vector3 position, Direction direction)
    {
        await Wait.NextFrame(Object.Lifetime);
        (Object.ActiveSelf, Direction) = (true, direction);
        SetPosition(position);
        PlayAnimation(animationName);
        TimelineAnimator.CurrentAnimation?.SetLoopClipCondition(0, true);
    }
}
