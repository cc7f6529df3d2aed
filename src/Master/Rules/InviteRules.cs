using System.Globalization;

namespace Tarnel.Master;

public static class InviteRules
{
    /// <summary>Only those who began after the campaign's date, which is in UTC, may enter a code.</summary>
    public static bool TakesCodesOf(this MasterInvite campaign, long registeredAt) =>
        DateTimeOffset.TryParse(
            campaign.ValidRegisteredAt, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date)
        && date.ToUnixTimeSeconds() < registeredAt;
}
