/*
 * Shows the global menu, its options and the smaller dialogs around it with sample entities.
 * MenuPreview gives them a common chapter and an empty entity by default; a controller overrides
 * CreateEntity where the screen needs data and Operations where it has a script. Handlers placed
 * in the entities write to the log, and the scripts look there for the result of a click. To show
 * another state, a controller changes or replaces its entity and then calls Set.
 */
using static VkoUI.GlobalMenuSubFuncCellSetting;
using Cell = VkoUI.XIUIGlobalMenuSubFuncCell;

namespace VkoUI;

public abstract class MenuPreview<TView, TEntity> : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class, new()
{
    protected override string Chapter => "Menus and options";

    /// <summary>
    /// The new() constraint on TEntity makes this possible; it serves dialogs that need no sample
    /// values.
    /// </summary>
    protected override TEntity CreateEntity() => new();
}

public sealed class UIGlobalMenuModalTestController : MenuPreview<UIGlobalMenuModal, UIGlobalMenuModal.Entity>
{
    /// <summary>
    /// There is one tile more than there are preset labels, so that the last one, index 26, falls
    /// back to FREE.
    /// </summary>
    private const int SubFuncCreateNum = 27, SubFuncPresetMax = 26, AdBannerCreateNum = 8;

    /// <summary>
    /// cell1 is locked and cell2 disabled by the pattern in CreateDebugSubFunc; after the tap on
    /// cell2 the check still asks for the line of cell1. The rebuilds then try one banner, which
    /// must not move by itself, empty lists, and the full numbers again.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tap a locked banner", "click towerBanner/button"),
        CheckLogged("towerBanner"),
        Step("Tap a locked tile", "click subFuncCells/cell1/lockButton"),
        CheckLogged("subFuncCells[1]"),
        Step("Tap a disabled tile", "click subFuncCells/cell2/button"),
        CheckLogged("subFuncCells[1]"),
        Check("The banners turn", () => view.adBannerCells.AutoMove),
        Step("One banner, three tiles", () => Rebuild(1, 3)),
        Check("The banner rests", () => !view.adBannerCells.AutoMove),
        Step("None of either", () => Rebuild(0, 0)),
        Step("All again", () => Rebuild(AdBannerCreateNum, SubFuncCreateNum)),
    ];

    /// <summary>
    /// Braces without new, as for multiBanner, set members on the object that the Entity already
    /// holds, so these must not be null. The second chapter number lies between 1 and 98, as the
    /// upper bound of Next is exclusive.
    /// </summary>
    protected override UIGlobalMenuModal.Entity CreateEntity() => new()
    {
        adBannerCells = CreateDebugAdBanner(AdBannerCreateNum),
        subFuncCells = CreateDebugSubFunc(SubFuncCreateNum),
        multiBanner = { isLock = true },
        towerBanner = { isLock = true },
        expeditionBanner = { isLock = true },
        eventBanner = { extraBadgeType = XIUIGlobalMenuMainFuncBanner.ExtraBadgeType.EVENT_RANKING },
        questBanner =
        {
            extraBadgeType = XIUIGlobalMenuMainFuncBanner.ExtraBadgeType.QUEST_CHAPTER,
            questChapterNums = [0, Random.Next(1, 99)],
        },
    };

    /// <summary>
    /// Swaps both lists in the entity before Set shows them; zero gives an empty list.
    /// </summary>
    private void Rebuild(int banners, int tiles)
    {
        (entity.adBannerCells, entity.subFuncCells) = (CreateDebugAdBanner(banners), CreateDebugSubFunc(tiles));
        Set();
    }

    private XIUIGlobalMenuAdBannerCell.Entity[] CreateDebugAdBanner(int count) =>
        CreateTable<XIUIGlobalMenuAdBannerCell.Entity>(count, (i, banner) =>
        {
            banner.image = GetRotationRepeatPath("ImageAssets/Lottery/{0}/menu", isComplete: true);
            banner.title = $"Banner {i + 1}";
        });

    private Cell.Entity[] CreateDebugSubFunc(int count) => CreateTable<Cell.Entity>(count, (i, tile) =>
    {
        // The cast is not checked at run time, so SubFuncPresetMax must not go beyond the values
        // that ButtonLabelType defines.
        tile.labelType = i < SubFuncPresetMax ? (ButtonLabelType)i : ButtonLabelType.FREE;
        tile.labelText = $"FreeText-{i}";
        // Among 27 tiles this locks 1, 9, 17 and 25 and disables 2, 10, 18 and 26. Operations
        // relies on the first of each.
        tile.state = (i % 8) switch { 1 => Cell.State.LOCKED, 2 => Cell.State.DISABLED, _ => Cell.State.ENABLED };
        // The value runs from 0 to 149, so a badge may also show zero.
        tile.badge = new() { badgeType = XIUIBadge.BadgeType.VALUE, badgeValue = Random.Next(150) };
    });
}

public sealed class UIGlobalMenuOptionModalTestController
    : MenuPreview<UIGlobalMenuOptionModal, UIGlobalMenuOptionModal.Entity>
{
    /// <summary>
    /// Each expected text is written by a handler in CreateEntity, so the two must be changed
    /// together. High graphics is chosen before the reset, which gives SetReset something to undo:
    /// the line for normal quality must follow.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Fast text", "click speedFastToggle"),
        CheckLogged("TextSpeedFast"),
        Step("High graphics", "click graphicHighResolutionToggle"),
        CheckLogged("高画質設定"),
        Step("Attack by tapping", "click battleSettingButton", "click attackByTapScreenSwitch"),
        CheckLogged("画面タップで通常攻撃 True"),
        Step("Reset", () => view.SetReset(entity)),
        CheckLogged("通常画質設定"),
    ];

    /// <summary>
    /// The handlers only log and change no setting. The sliders share a maximum of 100, with the
    /// voice at its upper end and the zoom at an uneven 37.
    /// </summary>
    protected override UIGlobalMenuOptionModal.Entity CreateEntity() => new()
    {
        bgmSlider = { maxValue = 100, value = 70 },
        seSlider = { maxValue = 100, value = 50 },
        voiceSlider = { maxValue = 100, value = 100 },
        zoomSlider = { maxValue = 100, value = 37 },
        isStaminaMaxPush = true,
        isSpecialAttackCutIn = true,
        isAdTrackingTabVisible = true,
        adTrackingNotes = LocalizeTranslator.Translate("Other.GdprDescriptionInOption"),
        onTextSpeedToggleSelect = () => Log("TextSpeedNormal"),
        onSpeedFastToggleSelect = () => Log("TextSpeedFast"),
        onSpeedAllDisplayToggleSelect = () => Log("TextSpeedAllDisplay"),
        onGraphicLowQualityToggleSelect = () => Log("低画質設定"),
        onGraphicNormalQualityToggleSelect = () => Log("通常画質設定"),
        onGraphicHighResolutionToggleSelect = () => Log("高画質設定"),
        onAttackByTapScreenSwitch = isOn => Log($"画面タップで通常攻撃 {isOn}"),
    };
}

public sealed class UIEtcLicenseMenuModalTestController
    : MenuPreview<UIEtcLicenseMenuModal, UIEtcLicenseMenuModal.Entity>;

public sealed class UIEtcPurchaseLimitModalTestController
    : MenuPreview<UIEtcPurchaseLimitModal, UIEtcPurchaseLimitModal.Entity>;

public sealed class UIEtcHcBalanceConfirmModalTestController
    : MenuPreview<UIEtcHcBalanceConfirmModal, UIEtcHcBalanceConfirmModal.Entity>
{
    /// <summary>
    /// The total is not computed here: 1250 free and 12000 others make 13250, so keep the three in
    /// step.
    /// </summary>
    protected override UIEtcHcBalanceConfirmModal.Entity CreateEntity() =>
        new() { freeBalanceNum = 1250, balanceNum = 12000, totalBalanceNum = 13250 };
}

public sealed class UIStoreReviewModalTestController : MenuPreview<UIStoreReviewModal, UIStoreReviewModal.Entity>
{
    /// <summary>
    /// The dialog opens on the question from CreateEntity. The script then shows the two possible
    /// answers directly, without clicking through from the question, and presses the button that
    /// belongs to each.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Enjoying it", () => Show(Stage(UIConstant.StoreReviewImage.ENJOY_IMAGE, 3, "BackToGame", "WriteReview"))),
        Step("Write a review", "click yesButton"),
        CheckLogged("yesButton"),
        Step("So-so", () => Show(Stage(UIConstant.StoreReviewImage.NORMAL_IMAGE, 2, "WriteRequest", null))),
        Step("Back to the game", "click noButton2"),
        CheckLogged("noButton2"),
    ];

    protected override UIStoreReviewModal.Entity CreateEntity() =>
        Stage(UIConstant.StoreReviewImage.QUESTION_IMAGE, 1, "Soso", "Enjoy");

    /// <summary>
    /// A null yes hides the yes button, leaves its label empty and shows the second no button
    /// instead, so just one of the two is visible. For the so-so stage, text 2 gives the key
    /// StoreReview.Description2 and noButton2 leads back to the game.
    /// </summary>
    private static UIStoreReviewModal.Entity Stage(
        UIConstant.StoreReviewImage image, int text, string no, string? yes) => new()
    {
        storeReview = image,
        message = LocalizeTranslator.Translate($"StoreReview.Description{text}"),
        noButtonLabel = Choice(no),
        noButton2Label = Choice("BackToGame"),
        yesButtonLabel = yes is null ? "" : Choice(yes),
        isYesButtonView = yes is not null,
        isNoButton2View = yes is null,
    };

    private static string Choice(string name) => LocalizeTranslator.Translate($"StoreReview.Choice.{name}");

    /// <summary>
    /// The stage must become the entity before Set, which takes no argument.
    /// </summary>
    private void Show(UIStoreReviewModal.Entity stage)
    {
        entity = stage;
        Set();
    }
}

public sealed class UISupportMenuModalTestController : MenuPreview<UISupportMenuModal, UISupportMenuModal.Entity>
{
    protected override UISupportMenuModal.Entity CreateEntity() => new() { isOverseasVersion = true };
}

public sealed class UISerialCodeModalTestController : MenuPreview<UISerialCodeModal, UISerialCodeModal.Entity>
{
    /// <summary>
    /// The text has 10 characters, three of them the tag, and the log must report 7: the view is
    /// expected to drop the markup.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Write a code", () => view.SetSerialCodeText("<b>LANTERN")),
        Step("Send it", "click okButton"),
        CheckLogged("7 characters"),
    ];

    /// <summary>
    /// The code is read from the view at the moment of the click, so it is the text in the box by
    /// then that counts.
    /// </summary>
    protected override UISerialCodeModal.Entity CreateEntity() =>
        new() { okButton = { onClick = () => Log($"The code has {view.GetSerialCodeText().Length} characters") } };
}
