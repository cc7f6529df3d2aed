using System.Text.Json;

namespace Tarnel.Server.Platform;

/// <summary>What the platform's keepers decide: "settings/platform.json".</summary>
/// <param name="DoubtfulWords">
/// Links, and what somebody says who passes himself off as staff. "^" is the beginning of the text and "$" its end.
/// </param>
/// <param name="Restrictions">Names of features that are closed, such as "chat".</param>
public sealed record PlatformSettings(
    string Country, string Currency, string CurrencySign, Offer[] Products, string[] ForbiddenWords,
    string[] DoubtfulWords, string[] Restrictions)
{
    public Dictionary<string, PlatformOperation> Operations => new()
    {
        ["queryKeywordList"] = _ => new { black = ForbiddenWords, gray = DoubtfulWords, restrictions = Restrictions },
    };

    public static PlatformSettings Load(string directory)
    {
        var path = Path.Combine(directory, "platform.json");
        return JsonSerializer.Deserialize<PlatformSettings>(File.ReadAllText(path), JsonSerializerOptions.Web)
            ?? throw new InvalidDataException($"{path} is empty");
    }
}

/// <summary>A product of the store. What it gives stands in the master table of products.</summary>
/// <param name="Priority">Lower ones are listed first; 0 is picked out.</param>
/// <param name="Limit">How often a player may buy it; 0 is any number of times.</param>
/// <param name="TicketDays">Makes it a ticket that is good for so long.</param>
/// <param name="SubscriptionDays">Makes it a subscription of that term.</param>
public sealed record Offer(
    string Id, string Name, double Price, int Priority = 1, int Limit = 0, int TicketDays = 0,
    int SubscriptionDays = 0);
