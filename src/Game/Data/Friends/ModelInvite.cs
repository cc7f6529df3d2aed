namespace Tarnel.Models;

/// <summary>A campaign of invitations.</summary>
public sealed class ModelInvite(MasterInvite row, ModelRelease release, Masters masters)
{
    public long MasterInviteId => row.MasterInviteId;
    public long AnnouncementId => row.AnnouncementId;
    public bool IsActive => release.IsActive();

    /// <summary>Where the game is to be had; null where no store has it.</summary>
    public string? GetUrl() => row.AndroidUrl is { Length: > 0 } url ? url : null;

    public MasterInviteCondition[] GetSenderRewards() => Conditions(row.SenderInviteConditionGroupId);
    [Spare] public MasterInviteCondition[] GetReceiverRewards() => Conditions(row.ReceiverInviteConditionGroupId);
    public bool IsValidRegisterAt(long registerAt) => row.TakesCodesOf(registerAt);

    private MasterInviteCondition[] Conditions(long groupId) =>
        [.. masters.InviteCondition.MasterInviteConditionGroupIdIndexer[groupId]];
}
