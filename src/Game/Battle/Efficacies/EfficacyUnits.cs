namespace Tarnel.Battle;

public static class EfficacyUnits
{
    /// <summary>Who a unit acts for: a bullet for the one who fired it, any other for itself.</summary>
    public static UnitController? Acting(this UnitController? unit) =>
        unit is BulletController bullet ? bullet.Owner : unit;

    /// <summary>A base status with the unit's buffs and debuffs; 0 for one that has no statuses.</summary>
    public static float Adjusted(this UnitController unit, StatusType status) => unit is BulletController
        ? 0
        : unit.StatusEfficacyController.Value(unit.Parameters.Origin.StatusData.Value(status), status);

    /// <summary>The team of the player at this machine, if the unit acts for one of its characters in a room.</summary>
    internal static BattleTeamData? OwnTeamInRoom(this UnitController? unit) =>
        Roomnet.InRoom && unit.Acting() is CharacterUnitController character
            && character.BattleTeamData is { SlotId: 1 } team ? team : null;
}
