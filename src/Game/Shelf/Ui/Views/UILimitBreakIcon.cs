namespace VkoUI;

/// <summary>The mark of limit breaks, for a view that has no parts for it.</summary>
public sealed class UILimitBreakIcon : Component, INeedsParts
{
    [Field] private readonly XIUIImageChanger _icons = null!;
    [Field] private readonly XIUIText _count = null!;

    /// <summary>Whether a negative count hides it.</summary>
    [Field] private readonly bool _isThumbnailIcon = false;

    public void Set(int count, bool isMaxCount)
    {
        Object.ActiveSelf = count >= 0 || !_isThumbnailIcon;
        LimitBreakMark.Show(_icons, _count, count, isMaxCount);
    }
}
