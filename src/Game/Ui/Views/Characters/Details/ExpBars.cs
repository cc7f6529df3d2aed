namespace VkoUI;

/// <summary>
/// The two bars of a level-up: what would be reached, and over it what is there while both are of one level.
/// </summary>
public static class ExpBars
{
    /// <param name="gauge">It runs to the total that is chosen; its list has the total at which each level
    /// begins.</param>
    public static void Show(
        CountupGageDataComponent.Entity gauge, Image chosen, Image held, int heldExp, bool hasChoice)
    {
        (chosen.Fill, held.Fill) = (FillAt(gauge.to), FillAt(heldExp));
        held.SetActive(!hasChoice || (gauge.maxList is [_, var next, ..] && next > gauge.to));

        float FillAt(float total)
        {
            var from = gauge.maxList.LastOrDefault(start => start <= total);
            var to = gauge.maxList.FirstOrDefault(start => start > total);
            return to > from ? (total - from) / (to - from) : 1;
        }
    }
}
