using static VkoUI.CardEffectManager;

namespace Tarnel.Battle;

/// <summary>The cut-in of an element attack: the cards of all who gave to it, then the sign of the element.</summary>
public sealed class SpecialElementalCutinManager : CutinPlayer
{
    /// <summary>A layout for one card, one for two, and so on.</summary>
    [Field] private readonly PartyCutinManager[] _parties = [];
    [Field] private readonly XIUIImageChanger _emblem = null!;
    [Field] private readonly ElementColors _element = null!;

    public bool CanShow(int cardCount) => cardCount > 0 && cardCount <= _parties.Length;

    public void Play(CutinCard[] cards, AttributeType attribute, Action? onReStart, Action? onComplete)
    {
        for (var i = 0; i < _parties.Length; i++) _parties[i].Object.ActiveSelf = i == cards.Length - 1;
        _parties[cards.Length - 1].Take(cards);
        _emblem.Set((int)attribute);
        _element.Apply(attribute);
        Play(onReStart, onComplete);
    }
}

/// <summary>Where so many cards stand: the slots below it, in order.</summary>
public sealed class PartyCutinManager : Component
{
    public void Take(CutinCard[] cards)
    {
        foreach (var (i, slot) in Object.GetBelow<CharacterAnimationManager>().Take(cards.Length).ToArray().Index())
        {
            slot.SetCardObject(cards[i], (cards.Length, i % 2 == 0) switch
            {
                (1, _) => CutinType.Cutin,
                (2, var isOdd) => isOdd ? CutinType.CutinMultiNum2Odd : CutinType.CutinMultiNum2Even,
                (_, var isOdd) => isOdd ? CutinType.CutinMultiNum3Odd : CutinType.CutinMultiNum3Even,
            });
        }
    }
}
