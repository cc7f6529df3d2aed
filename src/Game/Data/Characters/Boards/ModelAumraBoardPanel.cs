/*
 * Exposes one panel of a growth board as a view of its master row, without knowing whether a
 * character has unlocked it.
 */
namespace Tarnel.Models;

public sealed class ModelAumraBoardPanel(MasterAumraBoardPanel master)
{
    public MasterAumraBoardPanel Master => master;
    public long MasterAumraBoardPanelId => master.MasterAumraBoardPanelId;
    public int MasterAumraBoardPanelGroupId => master.MasterAumraBoardPanelGroupId;
    /// <summary>
    /// Being exactly at this level is enough to unlock the panel.
    /// </summary>
    public int RequiredLevel => master.RequiredLevel;

    /// <summary>The column that it is drawn in.</summary>
    public StatusType StatusType => master.StatusType;

    public int SortOrder => master.SortOrder;
    /// <summary>
    /// Decides how RewardValue is to be read, so check it before adding values up.
    /// </summary>
    public AumraBoardRewardType RewardType => master.RewardType;

    /// <summary>An amount, or the id of a passive skill.</summary>
    public long RewardValue => master.RewardValue;

    public int RequiredItemAmount1 => master.RequiredItemAmount1;
    public int RequiredItemAmount2 => master.RequiredItemAmount2;
    public int RequiredItemAmount3 => master.RequiredItemAmount3;
    public int RequiredItemAmount4 => master.RequiredItemAmount4;
}
