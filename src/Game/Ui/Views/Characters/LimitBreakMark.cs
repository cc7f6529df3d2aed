namespace VkoUI;

internal static class LimitBreakMark
{
    /// <summary>The mark is hollow without limit breaks, and has a picture of its own after the last.</summary>
    public static void Show(XIUIImageChanger icon, XIUIText number, int count, bool isMax)
    {
        icon.Set(count < 1 ? 0 : isMax ? 2 : 1);
        number.Set(count);
        number.Object.ActiveSelf = count > 0;
    }
}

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
