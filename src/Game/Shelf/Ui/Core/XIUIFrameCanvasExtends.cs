namespace VkoUI;

/// <summary>Frames that stay active and in their layout, and are only made clear.</summary>
public class XIUIFrameCanvasExtends : XIUIFrameBase
{
    /// <summary>Those of its children, where the document names none.</summary>
    [Field] public List<CanvasGroup> CanvasGroupKeys { get; set; } = [];

    protected override int Count => Groups.Count;

    private List<CanvasGroup> Groups => CanvasGroupKeys.Count > 0
        ? CanvasGroupKeys
        : CanvasGroupKeys = [.. Object.Children.Select(child => child.GetOrAdd<CanvasGroup>())];

    public void HideAll()
    {
        foreach (var group in Groups) group.Alpha = 0;
    }

    protected override string NameOf(int index) => Groups[index].Object.Name;

    protected override void Show(int index, bool isShown) => Groups[index].Alpha = isShown ? 1 : 0;
}
