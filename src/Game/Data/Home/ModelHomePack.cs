namespace Tarnel.Models;

/// <summary>An offer on the home screen. One with a trigger is only made in the first days of an account.</summary>
public sealed class ModelHomePack(MasterHomePack master, ModelRelease release, long registeredAt)
{
    public long MasterHomePackId => master.MasterHomePackId;
    public string Description => master.Description;
    public string? Thumb => master.PackImage;
    public HomePackTransition TransitionType => master.Transition;
    public long TransitionValue => master.TransitionParameter;
    public int Priority => master.Priority;
    public PackTriggerType TriggerType => master.ShowPackTrigger;
    public int LimitedDayFromTrigger => master.LimitedDayFromTrigger;
    public ProductType ShopType => master.ShopType;

    /// <summary>The last moment of the offer to this player, if it has a trigger.</summary>
    private DateTimeOffset? End => TriggerType == PackTriggerType.None
        ? null
        : DateTimeService.ToDateTimeOffset(registeredAt).AddDays(LimitedDayFromTrigger);

    public bool IsActive() => !(End < DateTimeService.CurrentLocalTime()) && release.IsActive();

    /// <summary>No label and 0 for a tile that keeps it to itself.</summary>
    public (string Label, int Count) GetRemainTimeDisplayData() =>
        master.IsRestTimeVisible ? GetLeftTimeDisplayData() : ("", 0);

    public (string Label, int Count) GetLeftTimeDisplayData() => End is { } end && end <= release.CloseDateTimeOffset()
        ? DateTimeService.GetLeftTimeDisplayData(end - DateTimeService.CurrentLocalTime())
        : release.LeftTimeDisplayData();
}
