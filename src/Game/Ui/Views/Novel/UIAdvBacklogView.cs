namespace VkoUI;

/// <summary>The lines of a scene, to be read again.</summary>
public sealed partial class UIAdvBacklogView : UIClassBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIAdvBacklogCellVirtualScrollView cells;
}

public sealed class XIUIAdvBacklogCellVirtualScrollView
    : XIUIDynamicSizeVirtualScrollView<XIUIAdvBacklogCell.Entity, XIUIAdvBacklogCell>;

public sealed partial class XIUIAdvBacklogCell : XIUICustomBase
{
    /// <summary>Somebody's line; or a choice or a text that filled the screen.</summary>
    public enum LogType { TALK, OPTIONS }

    private const float LeastHeight = 144, AroundLine = 80, AroundOptions = 48;

    [Part<LogType>] private readonly XIUIFrame logType;
    [Part] private readonly XIUILoadAssetImage thumb;
    [Part] private readonly XIUIText name, text, choices;

    public override void OnSet() => rectTransform.SetSizeDelaY(entity.logType == LogType.TALK
        ? Math.Max(LeastHeight, text.textObject!.preferredHeight + AroundLine)
        : choices.textObject!.preferredHeight + AroundOptions);
}
