namespace VkoUI;

/// <summary>Sets the days of a campaign out in centred lines of like length: the more days, the smaller.</summary>
public sealed class SpecialLoginBonusLineLayout : Component
{
    /// <summary>From the smallest to the largest. Days beyond the largest are left out.</summary>
    [Field] private readonly List<Layout> _layouts = [];

    /// <summary>From the middle of one day to that of the next, before scaling.</summary>
    [Field] private Vector2 _step = new(200, 240);

    public void Arrange(IReadOnlyList<XIUILoginBonusRewardCell> days)
    {
        if (days.Count == 0) return;
        var layout = _layouts.Find(fitting => days.Count <= fitting.days) ?? _layouts[^1];
        var shown = Math.Min(days.Count, layout.days);
        var lines = DivideUp(shown, layout.perLine);
        var share = DivideUp(shown, lines);
        for (var i = 0; i < days.Count; i++)
        {
            var (line, column) = Math.DivRem(i, share);
            var inLine = Math.Min(share, shown - line * share);
            var place = new Vector2(column - (inLine - 1) / 2f, (lines - 1) / 2f - line);
            var day = days[i].Object;
            day.ActiveSelf = i < shown;
            day.Rect.AnchoredPosition = place * _step * layout.scale;
            day.Transform.LocalScale = new Vector3(layout.scale, layout.scale, 1);
            day.Find("dayCount")?.Get<XIUIText>()?.Set(i + 1);
        }
    }

    private static int DivideUp(int count, int by) => (count + by - 1) / by;

    /// <param name="days">The most that it holds.</param>
    public sealed record Layout(int days, int perLine, float scale);
}
