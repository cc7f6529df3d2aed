/*
 * Gathers the numbered category, target and id columns of an efficacy group into one array, so
 * that callers can loop over them.
 */
namespace Tarnel.Master;

/// <summary>
/// Slot n stands at index n - 1, and empty slots keep their place, so callers have to skip id 0
/// themselves. The category has to go along with the id, as it decides which efficacy table the id
/// belongs to. Each call builds a new array.
/// </summary>
public static class EfficacySlots
{
    /// <summary>The ten efficacies of a group; an empty slot has the id 0.</summary>
    public static (EfficacyCategory Category, EfficacyTarget Target, long Id)[] Slots(this MasterEfficacyGroup group) =>
    [
        (group.EfficacyCategory1, group.EfficacyTarget1, group.MasterEfficacyId1),
        (group.EfficacyCategory2, group.EfficacyTarget2, group.MasterEfficacyId2),
        (group.EfficacyCategory3, group.EfficacyTarget3, group.MasterEfficacyId3),
        (group.EfficacyCategory4, group.EfficacyTarget4, group.MasterEfficacyId4),
        (group.EfficacyCategory5, group.EfficacyTarget5, group.MasterEfficacyId5),
        (group.EfficacyCategory6, group.EfficacyTarget6, group.MasterEfficacyId6),
        (group.EfficacyCategory7, group.EfficacyTarget7, group.MasterEfficacyId7),
        (group.EfficacyCategory8, group.EfficacyTarget8, group.MasterEfficacyId8),
        (group.EfficacyCategory9, group.EfficacyTarget9, group.MasterEfficacyId9),
        (group.EfficacyCategory10, group.EfficacyTarget10, group.MasterEfficacyId10),
    ];
}
