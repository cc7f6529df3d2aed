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
