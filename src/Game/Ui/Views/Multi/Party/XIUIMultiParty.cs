/*
 * Shows one co-op party, either in front or waiting behind. SetFocused switches touches and the
 * attribute match effects at once, then brings size and opacity to their new values through Show,
 * directly or by a tween. The team starts and stops the match effects together and passes a change
 * of panel on to its members.
 */
namespace VkoUI;

/// <summary>One co-op party: three members, a title and the battle items.</summary>
public sealed partial class XIUIMultiParty : XIUICustomBase
{
    private const float BehindScale = 0.8f, BehindAlpha = 0.55f, ScaleSeconds = 0.2f;

    [Part] public readonly XIUIPartyItem partyItem;
    [Part] public readonly XIUIPartyTitle title;
    [Part] public readonly XIUIMultiPartyTeam team;

    [Field] private readonly XIUIText _partyNumber;
    [Field] private readonly CanvasGroup _container;

    private Tween _focusing;
    /// <summary>
    /// The value last shown: 0 behind, 1 in front, and between them during a tween. The next tween
    /// starts from it.
    /// </summary>
    private float _focus = 1;

    /// <param name="number">Counted from 1.</param>
    public void SetPartyNumber(int number) => _partyNumber.Set(number);

    /// <summary>The party in front is large and can be edited; those beside it wait.</summary>
    public void SetFocused(bool isFocused, bool isAnimated)
    {
        _container.BlocksTouches = isFocused;
        if (isFocused) team.UpdateAttributeMatch();
        else team.HideAttributeMatch();

        // A running tween has to end before the new value is shown, or it would go on writing over
        // it.
        _focusing.End();
        var focus = isFocused ? 1f : 0f;
        // Without animation, or while the object is inactive, the end state is shown immediately.
        // A party already at its goal starts no tween.
        if (!isAnimated || !Object.IsActive) Show(focus);
        else if (focus != _focus)
            _focusing = World.Tweens.Run(this, _focus, focus, ScaleSeconds, static (party, at) => party.Show(at))
                .With(Ease.QuadOut);
    }

    private void Show(float focus)
    {
        _focus = focus;
        // At focus 0 the alpha is 0.55 and the scale 0.8; halfway they are 0.775 and 0.9; at 1
        // both are 1.
        _container.Alpha = float.Lerp(BehindAlpha, 1, focus);
        _container.Object.Rect.LocalScale = new Vector3(float.Lerp(BehindScale, 1, focus));
    }
}

public sealed partial class XIUIMultiPartyTeam : XIUICustomBase
{
    [Part] public readonly XIUIPartyMember main, sub, sub2;
    [Part] public readonly XIUIPartyAttributeMatch attributeMatch;
    [Part] public readonly XIUIPartyAttributeMatchBonus attributeMatchBonus;

    public XIUIPartyMember[] Members => field ??= [main, sub, sub2];
    /// <summary>
    /// It takes at least two entries; null or a single one is no match.
    /// </summary>
    public bool IsAttributeMatch => entity.attributeMatch is { Length: > 1 };

    public void UpdateAttributeMatch()
    {
        // Hiding first clears what an earlier record showed, even if the present one has no match.
        HideAttributeMatch();
        if (!IsAttributeMatch) return;
        attributeMatch.Show();
        attributeMatchBonus.PlayMatchBonusLoopAnimation();
    }

    public void HideAttributeMatch()
    {
        attributeMatch.Hide();
        attributeMatchBonus.StopAttributeBonusAnimation();
    }

    /// <summary>Turns every member to its next panel.</summary>
    public void ChangeDisplayPanel()
    {
        foreach (var member in Members) member.ChangeDisplayPanel();
    }
}
