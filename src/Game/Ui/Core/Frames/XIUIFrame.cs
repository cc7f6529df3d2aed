namespace VkoUI;

/// <summary>Frames that are objects, switched on and off.</summary>
public class XIUIFrame : XIUIFrameBase
{
    /// <summary>Its children, where the document names none.</summary>
    [Field] public List<SceneObject> FrameKeys { get; set; } = [];

    public SceneObject? activeFrame => Frames.ElementAtOrDefault(Num);

    protected override int Count => Frames.Count;

    private IReadOnlyList<SceneObject> Frames => FrameKeys.Count > 0 ? FrameKeys : Object.Children;

    protected override string NameOf(int index) => Frames[index].Name;

    protected override void Show(int index, bool isShown) => Frames[index].ActiveSelf = isShown;

    protected override void OnCreate()
    {
        if (HasBeenSet) return;
        if (Label.Length > 0) ChangeByLabel(Label);
        else ChangeByIndex(Num);
    }
}
