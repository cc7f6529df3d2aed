/*
 * Shows which members of a team match by element and what the match adds. Both parts are given
 * their data by Set, which leaves the display off; Show or PlayMatchBonusLoopAnimation then turns
 * it on. The bonus part changes its number in a routine and blends the change with a tween, and
 * stopping ends both.
 */
namespace VkoUI;

/// <summary>
/// Joins the members of a team who share an element. Its children are the lines, named by the members' numbers: "13".
/// </summary>
public sealed class XIUIPartyAttributeMatch : XIUIData, IPart<int[]?>
{
    [Field] private readonly List<XIUIPartyMember> _members = [];

    /// <summary>
    /// Counted from 0, unlike the lines' names.
    /// </summary>
    private int[] _matchedMemberIndex = [];

    public void Set(int[]? indices)
    {
        _matchedMemberIndex = indices ?? [];
        // Indices 0 and 2 give "13". The order counts: 2 before 0 would give "31", another name.
        var key = string.Concat(_matchedMemberIndex.Select(index => index + 1));
        foreach (var line in Object.Children) line.ActiveSelf = line.Name == key;
        Hide();
    }

    public void Show()
    {
        // An index beyond the member list is skipped.
        foreach (var index in _matchedMemberIndex) _members.ElementAtOrDefault(index)?.ShowAttributeMatchEffect();
    }

    public void Hide()
    {
        foreach (var member in _members) member.HideAttributeMathEffect();
    }
}

/// <summary>Shows what each sub member of a match adds, one after the other.</summary>
public sealed class XIUIPartyAttributeMatchBonus : XIUIData, IPart<int[]?>, INeedsParts
{
    public const float ATTRIBUTE_MATCH_BONUS_INTERVAL = 5;

    private const float FadeSeconds = 0.25f;

    [Field] private readonly XIUIText _matchBonus = null!;

    private int[] _bonusList = [];
    private Routine? _loop;
    private Tween _fade;

    public void Set(int[]? bonusList)
    {
        _bonusList = bonusList ?? [];
        StopAttributeBonusAnimation();
    }

    /// <summary>
    /// Hides by alpha and leaves the object active, which the loop needs in order to start.
    /// </summary>
    public void SetVisible(bool isVisible) => Object.GetOrAdd<CanvasGroup>().Alpha = isVisible ? 1 : 0;

    public void PlayMatchBonusLoopAnimation()
    {
        // Ends any earlier loop first, so two never change the text in turn.
        StopAttributeBonusAnimation();
        if (_bonusList.Length == 0) return;
        SetVisible(true);
        _matchBonus.Set(_bonusList[0]);
        // A single bonus is already on show and needs no loop.
        if (_bonusList.Length > 1 && Object.IsActive) _loop = StartRoutine(Loop());
    }

    public void StopAttributeBonusAnimation()
    {
        _loop?.End();
        _fade.End();
        // A fade may have been ended halfway, so the text gets its full alpha back for the next
        // start.
        _matchBonus.Label?.SetAlpha(1);
        SetVisible(false);
    }

    private IEnumerator<Yield> Loop()
    {
        // Starts at 1 because entry 0 is already shown; three bonuses go 1, 2, 0, 1. The caller
        // ensures at least two.
        for (var next = 1; ; next = (next + 1) % _bonusList.Length)
        {
            // 4.75 seconds of waiting and 0.25 of fading out make the 5 seconds between two
            // numbers; the text changes while it is invisible.
            yield return Yield.Seconds(ATTRIBUTE_MATCH_BONUS_INTERVAL - FadeSeconds);
            Fade(1, 0, Ease.QuadIn);
            yield return Yield.Seconds(FadeSeconds);
            _matchBonus.Set(_bonusList[next]);
            Fade(0, 1, Ease.QuadOut);
        }
    }

    private void Fade(float from, float to, Ease ease)
    {
        // One tween at a time may write the text's alpha, so the former one ends first.
        _fade.End();
        _fade = World.Tweens.Run(_matchBonus, from, to, FadeSeconds, static (text, a) => text.Label?.SetAlpha(a))
            .With(ease);
    }
}
