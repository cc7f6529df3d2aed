using static Tarnel.LocalizeTranslator;
using static VkoUI.UIConstant.StoreReviewImage;

namespace Tarnel;

/// <summary>Asks once how the player likes the game, and leads to the store's page or to the contact form.</summary>
public sealed class StoreReviewModalState : ModalState<UIStoreReviewModal>
{
    private const int DefaultThreshold = 3;

    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly UserStartupStatusRepository _userStartupStatusRepository = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly AndroidBackKeyPresenter _androidBackKeyPresenter = null!;

    private bool? _backKeyRecentlyFlag;

    protected override void Show()
    {
        (_backKeyRecentlyFlag, _androidBackKeyPresenter.Enable) = (_androidBackKeyPresenter.Enable, false);
        _userStartupStatusRepository.StoreReviewCheckCount =
            _defineValueRepository.GetInt("STORE_REVIEW_SHOW_THRESHOLD", DefaultThreshold);
        view.Initialize(new UIStoreReviewModal.Entity
        {
            storeReview = QUESTION_IMAGE,
            message = Translate("StoreReview.Description1"),
            isYesButtonView = true,
            yesButtonLabel = Translate("StoreReview.Choice.Enjoy"),
            yesButton = { onClick = () => TurnTo(EnjoyPage()) },
            noButtonLabel = Translate("StoreReview.Choice.Soso"),
            noButton = { onClick = () => TurnTo(SosoPage()) },
        });
    }

    protected override void OnStateEnd()
    {
        if (_backKeyRecentlyFlag is { } wasEnabled) _androidBackKeyPresenter.Enable = wasEnabled;
        base.OnStateEnd();
    }

    private UIStoreReviewModal.Entity EnjoyPage() => new()
    {
        storeReview = ENJOY_IMAGE,
        message = Translate("StoreReview.Description3"),
        isYesButtonView = true,
        yesButtonLabel = Translate("StoreReview.Choice.WriteReview"),
        yesButton = { onClick = () => Close(ServerSettings.GetReviewUrl()) },
        noButtonLabel = Translate("StoreReview.Choice.BackToGame"),
        noButton = { onClick = () => Close() },
    };

    private UIStoreReviewModal.Entity SosoPage() => new()
    {
        storeReview = NORMAL_IMAGE,
        message = Translate("StoreReview.Description2"),
        noButtonLabel = Translate("StoreReview.Choice.WriteRequest"),
        noButton = { onClick = () => Close(AnnouncementService.GetContactUrl) },
        isNoButton2View = true,
        noButton2Label = Translate("StoreReview.Choice.BackToGame"),
        noButton2 = { onClick = () => Close() },
    };

    private void TurnTo(UIStoreReviewModal.Entity page)
    {
        page.modal.onClickBackground = () => Close();
        view.Set(page);
        _androidBackKeyPresenter.Enable = true;
    }

    private void Close(string? page = null)
    {
        _tutorialRepository.ReadAsync(MasterTutorialIds.DoneTutorialShowStoreReview).Forget("Noting the review prompt");
        Exit();
        if (page is not null) Browser.OpenURL(page);
    }
}
