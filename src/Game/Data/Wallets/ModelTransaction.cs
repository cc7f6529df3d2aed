using System.Globalization;
using System.Text.RegularExpressions;
using PelkKestLib;

namespace Tarnel.Models;

/// <summary>One change of the player's gems, as the store has noted it.</summary>
public sealed partial class ModelTransaction
{
    private const KestlibReasonType Unknown = (KestlibReasonType)uint.MaxValue;

    public ModelTransaction(Transaction transaction)
    {
        DateTimeString = ReadTime(transaction.mDate) is { } time ? PlayerClock.DateAndTime(time) : "";
        (Charge, Free, ReasonString) = (transaction.getCharge(), transaction.getFree(), transaction.mReason ?? "");
        var number = ReasonType().Match(ReasonString).Groups[1].Value;
        if (int.TryParse(number, CultureInfo.InvariantCulture, out var type))
            (ReasonString, KestlibReasonType) = (number, (KestlibReasonType)type);
    }

    /// <summary>On the player's clock.</summary>
    public string DateTimeString { get; }

    public string ReasonString { get; }
    public KestlibReasonType KestlibReasonType { get; } = Unknown;
    public int Charge { get; }
    public int Free { get; }

    /// <summary>A time of the store, which is UTC unless it says otherwise; none for what is no time.</summary>
    public static DateTimeOffset? ReadTime(string? text) =>
        DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time)
            ? time.ToUniversalTime()
            : null;

    /// <summary>What it was for. The store names a purchase by its product's id.</summary>
    public string Describe(MessageRepository messages, Masters masters) => KestlibReasonType switch
    {
        KestlibReasonType.DebugAdd => "DEBUG_ADD",
        KestlibReasonType.AbyssRecovery or KestlibReasonType.AbyssChapterQuestClear or KestlibReasonType.Invite =>
            messages.GetMessage($"HcShop.KestLibReasonType.{KestlibReasonType}"),
        var known when Enum.IsDefined(known) => messages.GetMessage($"HcShop.KestlibReasonType.{known}"),
        _ => masters.KestlibProduct.DataList.FirstOrDefault(row => row.ProductId == ReasonString)?.Name ?? ReasonString,
    };

    [GeneratedRegex("\"kestlibReasonType\":([^,}]*)[,}]")]
    private static partial Regex ReasonType();
}
