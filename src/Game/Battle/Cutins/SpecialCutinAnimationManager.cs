namespace Tarnel.Battle;

/// <summary>
/// The cut-in of a special attack: one card, which comes from the side that its character faces from.
/// </summary>
public sealed class SpecialCutinAnimationManager : CutinPlayer
{
    /// <summary>Degrees by which the band rises.</summary>
    private const float Slant = 7;

    [Field] private readonly RectTransform _switchReverseParent = null!, _words = null!;
    [Field] private readonly TextLabel _title = null!;
    [Field] private readonly CharacterAnimationManager _slot = null!;

    public void Play(CutinCard card, string title, bool facesLeft, Action? onReStart, Action? onComplete)
    {
        var side = new Vector3(facesLeft ? -1 : 1, 1, 1);
        _slot.SetCardObject(card, CardEffectManager.CutinType.Cutin);
        // The picture itself is never mirrored.
        _switchReverseParent.LocalScale = card.Card.Transform.LocalScale = side;
        _words.AnchoredPosition = _words.AnchoredPosition with { X = MathF.Abs(_words.AnchoredPosition.X) * side.X };
        _words.LocalRotation = Angles.ToRotation(new Vector3(0, 0, Slant * side.X));
        _title.Text = title;
        Play(onReStart, onComplete);
    }
}
