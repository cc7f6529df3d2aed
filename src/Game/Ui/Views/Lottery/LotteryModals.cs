/*
 * Holds the lottery's dialogs and the cells of their lists: the price of a draw, the lack of gems,
 * the bonus items and the exchange of points. They mostly declare the parts that a record fills.
 * Only the draw confirmation adds logic, in an OnSet that picks the gem or the ticket block and
 * sets the lock of its button.
 */
namespace VkoUI;

/// <summary>What a draw costs, before it is made.</summary>
public sealed partial class UILotteryDrawConfirmModal : UIModalBase
{
    public enum ConsumeType { GEM, TICKET }

    /// <summary>
    /// The amounts before and after are separate values; nothing in this dialog subtracts the
    /// price, so whoever fills the record must keep them in step.
    /// </summary>
    [Part<int>] private readonly XIUIText beforeGemAmount, afterGemAmount, beforeTicketAmount, afterTicketAmount;
    [Part<int>] private readonly XIUIText exchangePoint;
    [Part] private readonly XIUILoadAssetImage ticketIcon;
    [Part] private readonly XIUIText title, message, lotteryName, lotteryEndDate;
    [Part] private readonly XIUIButtonExtends cancelButton, okButton;
    [Part] private readonly XIUIVisible hasExchangePoint;
    [Field] private readonly SceneObject _gems, _tickets;

    public override void OnSet()
    {
        // The inner assignment yields its value, so one comparison sets both blocks: TICKET shows
        // the tickets and hides the gems, GEM the reverse.
        _gems.ActiveSelf = !(_tickets.ActiveSelf = entity.consumeType == ConsumeType.TICKET);
        // Written on each set, so a lock from an earlier record doesn't linger.
        okButton.isLock = entity.lockOkButton;
    }

    public partial class Entity
    {
        /// <summary>
        /// Left unset it is GEM, the first value, and the gem block shows.
        /// </summary>
        public ConsumeType consumeType;
        public bool lockOkButton;
    }
}

/// <summary>The gems don't suffice for a draw.</summary>
public sealed partial class UILotteryGemPurchaseConfirmModal : UIModalBase
{
    /// <summary>
    /// The title takes a number here, while that of the draw confirmation takes text.
    /// </summary>
    [Part<int>] private readonly XIUIText title, gemAmount, chargeGemAmount;
    [Part] private readonly XIUIText message;
    [Part] private readonly XIUIButtonExtends cancelButton, purchaseButton;
}

public sealed partial class UILotteryBonusItemReceiveModal : UIModalBase
{
    [Part] private readonly XIUILotteryBonusItemReceiveCellVirtualScrollView bonusItems;
    [Part] private readonly XIUIButtonExtends okButton;
}

public sealed partial class XIUILotteryBonusItemReceiveCell : XIUICustomBase
{
    [Part] private readonly XIUIThumbnail thumb;
    [Part] private readonly XIUIText name;
    [Part<int>] private readonly XIUIText amount;
}

public sealed class XIUILotteryBonusItemReceiveCellVirtualScrollView
    : XIUIVirtualScrollView<XIUILotteryBonusItemReceiveCell.Entity, XIUILotteryBonusItemReceiveCell>;

/// <summary>What the points of a lottery that has ended were turned into.</summary>
public sealed partial class UILotteryPointExchangeModal : UIModalBase
{
    [Part] private readonly XIUILotteryPointExchangeCellVirtualScrollView cells;
    [Part] private readonly XIUILoadAssetImage itemIcon;
    /// <summary>
    /// As with the draw, the amount after the exchange is given and not added up here.
    /// </summary>
    [Part<int>] private readonly XIUIText itemCurrentAmount, itemAfterAmount;
    [Part] private readonly XIUIButtonExtends okButton;
}

public sealed partial class XIUILotteryPointExchangeCell : XIUICustomBase
{
    [Part] private readonly XIUILoadAssetImage banner, itemIcon;
    [Part] private readonly XIUIText itemName;
    [Part<int>] private readonly XIUIText exchangePoint, itemAmount;
}

public sealed class XIUILotteryPointExchangeCellVirtualScrollView
    : XIUIVirtualScrollView<XIUILotteryPointExchangeCell.Entity, XIUILotteryPointExchangeCell>;
