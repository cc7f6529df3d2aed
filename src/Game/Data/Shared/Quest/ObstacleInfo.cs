namespace Tarnel.Models;

public enum ObstacleStatus { Default, Dead, SwitchOff = 10, SwitchOn, Spawn = 20 }

public sealed class ObstacleInfo
{
    /// <summary>Its id on the stage; for a chest, "TreasureChest_" and the chest's master id.</summary>
    public string uniqueId = "";

    public ObstacleStatus status;
}
