/*
 * Puts a character's card where its view wants it. A record sets the first position; after that
 * UICardView's Zoom calls OnZoom, which moves the card to the full body or back to
 * CharacterDetail, whatever position the record had named.
 */
using static VkoUI.XIUILoadCardEffectRender;

namespace VkoUI;

public sealed partial class UICharacterDetailsCardView : UICardView
{
    [Part] public readonly XIUILoadCardEffectRender card;

    public void SetCardEffectPosition(PositionType positionType) => card.SetCardPosition(positionType);

    public override void OnSet() => SetCardEffectPosition(entity.positionType);

    protected override void OnZoomedTap() => entity.onClick?.Invoke();

    protected override void OnZoom() =>
        SetCardEffectPosition(IsZoom ? PositionType.CharacterDetailFullBody : PositionType.CharacterDetail);

    public partial class Entity
    {
        public PositionType positionType = PositionType.CharacterDetail;

        /// <summary>A tap on the zoomed card.</summary>
        public Action? onClick;
    }
}
