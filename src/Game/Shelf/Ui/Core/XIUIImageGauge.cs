namespace VkoUI;

/// <summary>A row of pips of which the first ones are shown.</summary>
public class XIUIImageGauge : XIUIData, IPart<int>
{
    private int _num;

    /// <summary>Its children, where the document names none.</summary>
    [Field] public List<SceneObject> FrameKeys { get; set; } = [];

    public int Num { get => _num; set => Set(value); }

    public void Set(int num)
    {
        _num = num;
        var pips = FrameKeys.Count > 0 ? FrameKeys : Object.Children;
        for (var i = 0; i < pips.Count; i++) pips[i].ActiveSelf = i < num;
    }
}
