namespace VkoUI;

/// <summary>A frame of an <see cref="XIUIFrameAnim"/>.</summary>
public class FlameAnimObjectBase : Component
{
    public virtual void In() => Object.ActiveSelf = true;
    public virtual void Out() => Object.ActiveSelf = false;
}

/// <summary>A frame that plays its clips "In" and "Out", and is hidden after the second.</summary>
public sealed class SimpleTweenFlameAnim : FlameAnimObjectBase
{
    private bool _isIn;

    public override void In()
    {
        if (_isIn) return;
        _isIn = true;
        base.In();
        Object.GetOrAdd<ClipPlayer>().Play("In");
    }

    public override void Out()
    {
        if (!_isIn) return;
        _isIn = false;
        Object.GetOrAdd<ClipPlayer>().Play("Out");
    }

    [ClipEnd("Out")]
    private void Hide() => base.Out();
}
