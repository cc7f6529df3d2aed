/*
 * Keeps one tab of a list chosen, disables its button and moves a marker to it. A click goes
 * through OnSelect, which finds the tab, lets SetTabByIndex do the work with a glide and then
 * raises onSelect. Code may call SetTabByIndex directly, which by default jumps and raises
 * nothing.
 */
namespace VkoUI;

/// <summary>Tabs with one marker that glides to the chosen one, whose button is disabled.</summary>
public sealed class TabChanger : Component
{
    /// <summary>
    /// Stays -1 until a valid index is first set.
    /// </summary>
    private int _indexSelected = -1;
    private Tween _glide;

    public event Action? onSelect;

    [Field] public Tab[] tabList { get; set; } = [];
    [Field] public RectTransform? tabSelecter { get; set; }
    [Field] public KeyCurve animationCurve { get; set; } = KeyCurve.Smooth();

    /// <summary>Seconds of a glide that a button starts.</summary>
    [Field] public float duration { get; set; }

    public int GetIndexSelectedTab() => _indexSelected;

    public void SetTabByIndex(int index, bool useCallBack = false, float duration = 0)
    {
        // An index out of range changes nothing, so the earlier choice stays. This also catches
        // the -1 that OnSelect passes for a button that is in no tab.
        if (index < 0 || index >= tabList.Length) return;
        _indexSelected = index;
        foreach (var tab in tabList) tab.btn?.IsEnabled = tab != tabList[index];
        if ((tabList[index].selecterRect ?? tabList[index].btn?.Object.Rect) is { } place) MoveMarker(place, duration);
        if (useCallBack) onSelect?.Invoke();
    }

    public void OnSelect(VkoUIButton? btn)
    {
        foreach (var tab in tabList) tab.btn?.IsEnabled = true;
        // Passes false for the callback because onSelect is raised below, and would otherwise be
        // raised twice.
        if (btn is not null) SetTabByIndex(Array.FindIndex(tabList, tab => tab.btn == btn), false, duration);
        onSelect?.Invoke();
    }

    protected override void OnCreate()
    {
        foreach (var tab in tabList) tab.btn?.onClick += () => OnSelect(tab.btn);
    }

    private void MoveMarker(RectTransform place, float seconds)
    {
        if (tabSelecter is not { } marker) return;
        // The old glide ends before the new one reads the marker's position, so that two glides
        // don't move the marker at once.
        _glide.End();
        var end = place.AnchoredPosition;
        if (seconds <= 0)
        {
            marker.AnchoredPosition = end;
            return;
        }
        _glide = World.Tweens
            .Run(marker, marker.AnchoredPosition, end, seconds, static (rect, at) => rect.AnchoredPosition = at)
            .With(animationCurve).Then(() => marker.AnchoredPosition = end);
    }

    public sealed class Tab
    {
        [Field] public VkoUIButton? btn { get; set; }

        /// <summary>Where the marker goes; to the button where there is none.</summary>
        [Field] public RectTransform? selecterRect { get; set; }

        [Field] public XIUILoadAssetImage? icon { get; set; }
        [Field] public XIUIVisible? visible { get; set; }
    }
}
