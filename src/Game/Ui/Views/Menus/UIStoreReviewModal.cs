namespace VkoUI;

/// <summary>Asks how the player likes the game; one view for the question and for both answers.</summary>
public sealed partial class UIStoreReviewModal : UIModalBase
{
    [Part] private readonly XIUIText message;
    [Part] private readonly XIUIButtonExtends noButton, noButton2, yesButton;
    [Field] private readonly List<StoreReviewImage> _storeReviewImages = [];

    /// <summary>Leaves the base out: a new record alone doesn't let the view play in again.</summary>
    public override void OnSet()
    {
        SetStoreReviewImage(entity.storeReview);
        noButton.SetLabel(entity.noButtonLabel);
        noButton2.SetLabel(entity.noButton2Label);
        yesButton.SetLabel(entity.yesButtonLabel);
        noButton2.Object.ActiveSelf = entity.isNoButton2View;
        yesButton.Object.ActiveSelf = entity.isYesButtonView;
    }

    public void SetStoreReviewImage(UIConstant.StoreReviewImage storeReview)
    {
        foreach (var picture in _storeReviewImages) picture.image.SetAlpha(picture.storeReview == storeReview ? 1 : 0);
    }

    public sealed class StoreReviewImage
    {
        [Field] public UICanvasRendererExtends image { get; set; } = null!;
        [Field] public UIConstant.StoreReviewImage storeReview { get; set; }
    }

    public partial class Entity
    {
        public string? noButtonLabel, noButton2Label, yesButtonLabel;
        public bool isNoButton2View, isYesButtonView;
        public UIConstant.StoreReviewImage storeReview;
    }
}
