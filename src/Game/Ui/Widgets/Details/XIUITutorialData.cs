namespace VkoUI;

/// <summary>The places of a view that the steps of a tutorial light up, and where their messages stand.</summary>
public sealed partial class XIUITutorialData : XIUICustomBase
{
    public enum PointerType { None, SingleTap, LongTap, Swipe }

    /// <summary>The mode has changed.</summary>
    public event Action? viewEvent;

    [Field] public List<FocusData> focusDataList { get; private set; } = [];
    [Field] public List<MessageData> messageDataList { get; private set; } = [];

    public ViewModeData viewModeData { get; private set; } = new();

    public void SetTutorialMode(ViewModeData data)
    {
        viewModeData = data;
        viewEvent?.Invoke();
    }

    public sealed class FocusData
    {
        [Field] public List<Focus> focusList { get; set; } = [];

        /// <summary>Where touches pass through the tutorial.</summary>
        [Field] public RectTransform? touchEnableArea { get; set; }
        [Field] public RectTransform? pointerArea { get; set; }
        [Field] public PointerType pointerType { get; set; }
    }

    public sealed class Focus
    {
        [Field] public RectTransform? area { get; set; }
        [Field] public RectTransform? scaleTarget { get; set; }
    }

    public sealed class MessageData
    {
        [Field] public RectTransform? posRect { get; set; }
    }

    public sealed class ViewModeData
    {
        [Spare] public bool useTutorialMode;
        [Spare] public int indexFocus;
    }
}
