namespace VkoUI;

/// <summary>The tabs of the difficulties, which are its children, the lowest first.</summary>
public sealed class QuestSelectionTabBar : Component
{
    public void SetTouchEnabled(bool isEnabled) => Object.GetOrAdd<CanvasGroup>().BlocksTouches = isEnabled;

    /// <summary>Of any enumeration that counts none, normal, hard and very hard from 0.</summary>
    public void SetSelectedAt<T>(T difficulty) where T : struct, Enum
    {
        var tabs = Object.GetBelow<XIUITabButton>().ToList();
        var chosen = Math.Clamp(Convert.ToInt32(difficulty, null) - 1, 0, tabs.Count - 1);
        foreach (var (place, tab) in tabs.Index()) tab.SetSelected(place == chosen);
    }
}
