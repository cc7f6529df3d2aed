/*
 * Shows one chat stamp from its master row, group and release, with ownership fixed when the model
 * is built.
 */
namespace Tarnel.Models;

/// <summary>A picture to talk with in a room. Stamps are owned by the group.</summary>
public sealed class ModelMultiStamp(
    MasterMultiStamp master, MasterMultiStampGroup group, ModelRelease release, bool isOwned) : IChatChoice
{
    public long MasterMultiStampId => master.MasterMultiStampId;
    public long MasterMultiStampGroupId => master.MasterMultiStampGroupId;
    public string ImagePath => master.StampImage ?? "";
    [Spare] public string GroupName => group.StampGroupName;
    public bool IsActive => release.IsActive();
    public bool IsOwned => isOwned;

    long IChatChoice.Id => MasterMultiStampId;
    /// <summary>
    /// Set by MultiStampRepository.UpdatePriority for owned, active stamps only. A newly built
    /// model starts at 0 again.
    /// </summary>
    public int Priority { get; set; }

    public override string ToString() => IsOwned ? ImagePath : $"{ImagePath}, not owned";
}
