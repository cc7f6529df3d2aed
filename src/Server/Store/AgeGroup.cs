using System.Globalization;

namespace Tarnel.Server.Store;

/// <summary>How much a player may spend for his age. Number 0 is a player who hasn't told it.</summary>
sealed record AgeGroup(int Number, double MonthlyLimit = 0)
{
    public bool IsMinor => MonthlyLimit > 0;

    public static DateOnly? ReadDate(string text) =>
        DateOnly.TryParseExact(text, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? date
            : null;

    public static AgeGroup Of(string? birthday, long now)
    {
        if (birthday is null) return new(0);
        var today = DateOnly.FromDateTime(DateTime.UnixEpoch.AddSeconds(now));
        var born = ReadDate(birthday);
        return born > today.AddYears(-16) ? new(1, 50) : born > today.AddYears(-20) ? new(2, 200) : new(3);
    }
}
