/*
 * Borrows a card object for a cut-in: SetCardObject moves it below _cardParent, and RevertCard,
 * which CutinPlayer calls at its end, hides it and gives it back.
 */
namespace Tarnel.Battle;

/// <summary>The place of one card in a cut-in, in the colour of the card's element.</summary>
public sealed class CharacterAnimationManager : Component, INeedsParts
{
    [Field] private readonly SceneObject _cardParent = null!;
    private SceneObject? _cardObject, _revertParent;

    public void SetCardObject(CutinCard card, CardEffectManager.CutinType cutinType)
    {
        // Must come before Parent is read: if the same card is set twice, _cardParent would
        // otherwise be remembered as its home.
        RevertCard();
        (_cardObject, _revertParent) = (card.Card, card.Card.Parent);
        _cardObject.SetParent(_cardParent);
        (_cardObject.Rect.AnchoredPosition, _cardObject.Transform.LocalScale) = (Vector2.Zero, Vector3.One);
        _cardObject.ActiveSelf = true;
        _cardObject.Get<CardEffectManager>()?.SetPosition(cutinType);
        Get<ElementColors>()?.Apply(card.Attribute);
    }

    public void RevertCard()
    {
        // If either object is gone by now, the loan is merely forgotten.
        if (_cardObject.Exists() && _revertParent.Exists())
        {
            _cardObject.ActiveSelf = false;
            _cardObject.SetParent(_revertParent);
        }
        _cardObject = _revertParent = null;
    }
}
