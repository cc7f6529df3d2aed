using Tarnel.Engine.Clips;

namespace VkoUI;

/// <summary>Frames that come and go in their own way.</summary>
public class XIUIFrameAnim : XIUIFrameBase
{
    /// <summary>Those of its children, where the document names none.</summary>
    [Field] public List<FlameAnimObjectBase> FrameKeys { get; set; } = [];

    public FlameAnimObjectBase? activeFrame => Frames.ElementAtOrDefault(Num);

    protected override int Count => Frames.Count;

    private List<FlameAnimObjectBase> Frames => FrameKeys.Count > 0
        ? FrameKeys
        : FrameKeys = [.. Object.Children.Select(child => child.GetOrAdd<FlameAnimObjectBase>())];

    protected override string NameOf(int index) => Frames[index].Object.Name;

    protected override void Show(int index, bool isShown)
    {
        if (isShown) Frames[index].In();
        else Frames[index].Out();
    }
}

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
