namespace VkoUI;

public sealed partial class UIMissionRewardReceiveModal : UIModalBase
{
    [Part] private readonly XIUIMissionRewardReceiveCellVirtualScrollView cells;
    [Part] private readonly XIUIButtonExtends okButton;
    [Field] private readonly RectTransform _window;

    /// <summary>The window's height for one, two, and more rows of rewards.</summary>
    [Field] private readonly List<float> _heights = [];

    public override void OnSet()
    {
        var rows = ((entity.cells?.Length ?? 0) + cells.numColumns - 1) / cells.numColumns;
        _window.SetSizeDelaY(_heights[Math.Clamp(rows, 1, _heights.Count) - 1]);
    }
}

public sealed partial class XIUIMissionRewardReceiveCell : XIUICustomBase
{
    [Part] private readonly XIUIThumbnail reward;
    [Part<int>] private readonly XIUIText amount;
    [Part] private readonly XIUIText name;
}

public sealed class XIUIMissionRewardReceiveCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIMissionRewardReceiveCell.Entity, XIUIMissionRewardReceiveCell>;
