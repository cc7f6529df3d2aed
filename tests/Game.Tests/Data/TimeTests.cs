using System.Globalization;
using Tarnel.Master;

namespace Tarnel.Tests.Data;

public sealed class TimeTests() : DataFixture(
    """
    {
      "MasterRelease": [
        { "MasterReleaseId": 1, "ReleaseLabel": "release.default" },
        { "MasterReleaseId": 2, "ReleaseLabel": "utc", "OpenAt": "2030/05/01 00:00:00",
          "CloseAt": "2030/05/20 15:00:00" },
        { "MasterReleaseId": 3, "ReleaseLabel": "local", "OpenAt": "2030/05/01 00:00:00",
          "CloseAt": "2030/05/20 15:00:00", "IsLocal": true },
        { "MasterReleaseId": 4, "ReleaseLabel": "hours" },
        { "MasterReleaseId": 5, "ReleaseLabel": "night" } ],
      "MasterReleasePeriod": [
        { "MasterReleasePeriodId": 1, "ReleaseLabel": "hours", "StartTime": "10:00:00", "EndTime": "12:00:00",
          "IsLocal": true },
        { "MasterReleasePeriodId": 2, "ReleaseLabel": "hours", "StartTime": "22:00:00", "EndTime": "23:00:00" },
        { "MasterReleasePeriodId": 3, "ReleaseLabel": "night", "StartTime": "22:00:00", "EndTime": "02:00:00",
          "IsLocal": true } ],
      "MasterTips": [
        { "MasterTipsId": 1, "ReleaseLabel": "unheard of" }, { "MasterTipsId": 2, "ReleaseLabel": "local" } ]
    }
    """)
{
    [Theory]
    [InlineData("", "1999/01/01 00:00:00", true)]
    [InlineData("utc", "2030/05/01 08:59:59", false)]
    [InlineData("utc", "2030/05/01 09:00:00", true)]
    [InlineData("local", "2030/05/20 15:00:00", true)]
    [InlineData("local", "2030/05/20 15:00:01", false)]
    [InlineData("hours", "2030/05/15 12:00:00", true)]
    [InlineData("hours", "2030/05/15 12:00:01", false)]
    [InlineData("hours", "2030/05/15 07:30:00", true)]
    [InlineData("night", "2030/05/15 23:00:00", false)]
    [InlineData("unheard of", "2030/05/15 12:00:00", false)]
    public void A_release_is_active_within_its_window_and_its_hours(string label, string timeInJapan, bool isActive)
    {
        SetTime(timeInJapan);
        Assert.Equal(isActive, Loaded<ReleaseRepository>().IsActive(label));
    }

    [Fact]
    public void The_texts_of_a_release_are_in_the_players_own_time()
    {
        SetTime("2030/05/20 13:30:00");
        var (local, always) = (Loaded<ReleaseRepository>().Of("local"), Get<ReleaseRepository>().Of(null));

        Assert.Equal("2030/04/30 15:00 ~ 2030/05/20 06:00", local.PeriodText());
        Assert.Equal(("Other.Hours", 1), local.LeftTimeDisplayData());
        Assert.Equal(("", ("", 0)), (always.PeriodText(), always.LeftTimeDisplayData()));
        TPLanguage.CurrentLanguage = TPLanguage.German;
        PlayerClock.Zone = TimeZoneInfo.CreateCustomTimeZone("Home", TimeSpan.FromHours(2), null, null);
        Assert.Equal("20.05.2030 08:00", local.CloseAtText());
        Assert.Equal("21:00", PlayerClock.DayChange(TPRegion.Japan));
    }

    [Fact]
    public void A_row_with_an_unknown_label_is_left_out_and_the_others_follow_their_release()
    {
        Assert.Equal(2, Loaded<TipsRepository>().GetRandomTips()!.MasterTipsId);
        Assert.Equal(["[TipsRepository] Not Found Release unheard of"], Errors);
        SetTime("2030/06/01 00:00:00");
        Assert.Null(Get<TipsRepository>().GetRandomTips());
    }

    [Theory]
    [InlineData("JP", "2030/05/15 03:59:59", "2030/05/15 04:00:00", true)]
    [InlineData("JP", "2030/05/15 04:00:00", "2030/05/16 03:59:59", false)]
    [InlineData("JP", "2030/05/16 12:00:00", "2030/05/15 12:00:00", true)]
    [InlineData("US", "2030/05/15 03:59:59", "2030/05/15 20:59:59", false)]
    [InlineData("US", "2030/05/15 20:59:59", "2030/05/15 21:00:00", true)]
    [InlineData("EU", "2040/05/15 12:59:59", "2040/05/15 13:00:00", true)]
    public void The_game_day_changes_at_four_in_the_region(string region, string lastCall, string now, bool hasChanged)
    {
        TPRegion.CurrentRegion = TPRegion.GetRegion(region)!;
        SetTime(now);
        Assert.False(Get<DateTimeService>().IsDateChanged());

        Get<UserInfo>().UpdateLastUpdatedAtTime(Unix(lastCall));

        Assert.Equal(hasChanged, Get<DateTimeService>().IsDateChanged());
    }

    [Theory]
    [InlineData(long.MaxValue)]
    [InlineData(long.MinValue)]
    public void A_stored_number_that_is_no_date_was_another_day(long stored)
    {
        SetTime("2030/05/15 12:00:00");
        Assert.True(DateTimeService.IsLastAnnouncedDateChanged(stored));
    }

    [Fact]
    public void Before_four_the_day_the_week_and_the_month_are_still_the_old_ones()
    {
        // A Sunday, and the first of a month.
        SetTime("2030/09/01 03:59:59");

        Assert.Equal(1, DateTimeService.GetLeftTimeUntilDateChange());
        Assert.Equal(
            ["2030/08/31 04:00", "2030/08/25 04:00", "2030/08/30 04:00", "2030/08/01 04:00", "2030/09/01 04:00"],
            new[]
            {
                DateTimeService.ThisDay(), DateTimeService.ThisWeek(), DateTimeService.ThisWeek(DayOfWeek.Friday),
                DateTimeService.ThisMonth(), DateTimeService.NextMonth(),
            }.Select(time => time.ToString("yyyy/MM/dd HH:mm", CultureInfo.InvariantCulture)));
        Assert.Throws<ArgumentException>(() => DateTimeService.ToUnixTime(DateTimeOffset.UnixEpoch));
    }

    [Theory]
    [InlineData(-7200, "WithinMinute 1", "WithinHours 1")]
    [InlineData(59, "WithinMinute 1", "WithinHours 1")]
    [InlineData(60, "Minutes 1", "WithinHours 1")]
    [InlineData(86399, "Hours 23", "HoursAgo 23")]
    [InlineData(86400, "Days 1", "DaysAgo 1")]
    [InlineData(13 * 86400, "Days 13", "WeeksAgo 1")]
    [InlineData(45 * 86400, "Days 45", "MonthsAgo 1")]
    public void A_span_is_told_in_its_largest_unit(int seconds, string left, string since)
    {
        var (leftLabel, leftCount) = DateTimeService.GetLeftTimeDisplayData(seconds);
        var (sinceLabel, sinceCount) =
            DateTimeService.GetSinceTimeDisplayData(DateTimeService.CurrentUnixTime() - seconds);

        Assert.Equal(("Other." + left, "Other." + since), ($"{leftLabel} {leftCount}", $"{sinceLabel} {sinceCount}"));
    }
}
