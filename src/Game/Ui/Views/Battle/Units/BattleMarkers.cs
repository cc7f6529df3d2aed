namespace VkoUI;

/// <summary>Closes in on a target that has just been locked, stays a moment and goes.</summary>
public sealed class BattleLockOnMarker : Component
{
    [Field] private readonly float _loopTime = 1;

    public Action? OnFinishOutAnimation { get; set; }

    public void In()
    {
        Reset();
        this.PlayClip("Lock");
    }

    public void Reset()
    {
        this.Stopped();
        Get<ClipPlayer>()?.Rewind();
    }

    [ClipEnd("Lock")]
    public void OnCompletedLockOnAnimation()
    {
        this.PlayClip("Loop");
        World.Tweens.Call(this, _loopTime, () =>
        {
            this.PlayClip("Out");
            OnFinishOutAnimation?.Invoke();
        });
    }
}

/// <summary>The mark over the character whom the player leads.</summary>
public sealed class BattlePCCursor : Component
{
    private CanvasGroup Group => field ??= Object.GetOrAdd<CanvasGroup>();

    public void Show() => Group.Alpha = 1;
    public void Hide() => Group.Alpha = 0;
}
