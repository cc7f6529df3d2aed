/*
 * Joins a login campaign's master row and its days with the player's own row, which says how far
 * he has come. FindContents gives the days in order, and each can be compared with LastReceiveDay
 * to tell its state.
 */
namespace Tarnel.Models;

/// <summary>A campaign of daily gifts, and the day of it that the player has just received.</summary>
public sealed class ModelLoginBonus(
    MasterLoginBonus master, IEnumerable<MasterLoginBonusContent> days, Struct.LoginBonus row, ModelRelease release)
{
    /// <inheritdoc cref="LoginBonusRepository.SetRead"/>
    public bool IsRead { get; internal set; }

    /// <summary>
    /// LoginBonusRepository writes this row to the device while the bonus is unread, and can build
    /// the model again from it.
    /// </summary>
    internal Struct.LoginBonus Row => row;

    public long MasterLoginBonusId => master.MasterLoginBonusId;
    public LoginBonusTargetType TargetType => master.LoginBonusTargetType;

    /// <summary>The lowest is shown first.</summary>
    public int Priority => master.DisplayPriority;

    public string? BackgroundImagePath => master.BackgroundImagePath;
    public string? LogoPath => master.LogoPath;
    public int LastReceiveDay => row.lastReceivedDay;
    public string PeriodText => release.PeriodText();

    public IReadOnlyList<ModelLoginBonusContent> FindContents() =>
        [.. days.OrderBy(day => day.Day).Select(day => new ModelLoginBonusContent(day.Day, day.MasterRewardGroupId))];

    public override string ToString() => $"{TargetType}, day {LastReceiveDay}";
}

public sealed record ModelLoginBonusContent(int Day, long MasterRewardGroupId)
{
    /// <summary>
    /// With lastDay 3, days 1 and 2 are already received, day 3 is today's and day 4 is neither.
    /// </summary>
    public bool IsAlreadyReceived(int lastDay) => Day < lastDay;
    public bool ReceivedToday(int lastDay) => Day == lastDay;
}
