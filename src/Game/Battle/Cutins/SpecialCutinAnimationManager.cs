using System.Numerics;

namespace Tarnel.Battle;

/// <summary>The cut-in of a special attack: one card, which comes from the side that its character faces from.</summary>
public sealed class SpecialCutinAnimationManager : CutinPlayer
{
    [Field] private readonly RectTransform _switchReverseParent = null!;
    [Field] private readonly CharacterAnimationManager _slot = null!;

    public void Play(CutinCard card, bool facesLeft, Action? onReStart, Action? onComplete)
    {
        var side = new Vector3(facesLeft ? -1 : 1, 1, 1);
        _slot.SetCardObject(card, CardEffectManager.CutinType.Cutin);
        // The picture itself is never mirrored.
        _switchReverseParent.LocalScale = card.Card.Transform.LocalScale = side;
        Play(onReStart, onComplete);
    }
}
