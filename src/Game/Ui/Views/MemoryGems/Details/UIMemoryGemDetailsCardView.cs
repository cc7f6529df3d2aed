/*
 * Hands the zoom events of the base card view on to the record's callbacks; where a callback is
 * null, the event passes without effect.
 */
namespace VkoUI;

public sealed partial class UIMemoryGemDetailsCardView : UICardView
{
    [Part] public readonly XIUILoadAssetImage card;
    [Part] public readonly XIUIImageChanger rarity;

    protected override void OnZoomedTap() => entity.onClick?.Invoke();
    protected override void OnUnzoomed() => entity.onZoomCancelAnimationFinished?.Invoke();

    public partial class Entity
    {
        /// <summary>A tap on the zoomed card.</summary>
        public Action? onClick;
        public Action? onZoomCancelAnimationFinished;
    }
}
