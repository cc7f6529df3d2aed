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
