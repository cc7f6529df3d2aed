using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

/// <summary>What market, exchange shops and lottery all have to tell the player.</summary>
public sealed class ShopNotices(ReadStateService readState, UIGenericModalStateFactory dialogs)
{
    public void MarkAllRead()
    {
        readState.SetAlreadyReadAllExchangeShop();
        readState.SetAlreadyReadAllExchangeItem();
    }

    /// <summary>The address of a notice that the server wants seen at that place, once.</summary>
    public string? TakeForcedPage(ForceDisplayType place)
    {
        var notice = readState.FetchForceDisplayAnnouncements().Find(one => one.ShouldDisplayAnnouncement(place));
        if (notice is null) return null;
        readState.SetAlreadyReadForceDisplayAnnouncement(notice);
        return AnnouncementService.GetNoticeUrlByAnnouncementId(notice.AnnouncementId);
    }

    /// <summary>Something has closed while it was on the screen, which is then built anew.</summary>
    public void TellExpired(
        VkoStateBehaviour owner, string label = "Error.ExchangeExpired", UIIndex then = UIIndex.ShopTop) =>
        dialogs.Tell(
            owner, "Error.Error", label, "General.Close",
            () => World.Current.Messages.Publish(new OutGameTransition(then)));
}
