namespace Tarnel.Models;

/// <summary>What a character has drunk of the status waters, and what it still can.</summary>
public static class CharacterWaters
{
    extension(ModelCharacter character)
    {
        public int GetStatusWaterMax(StatusType statusType) => character.StatusWaterMax[statusType];
        public int GetCurrentStatusWaterValue(StatusType type) => character.GetStatusWaterValue(type, character.CurrentStatusWaterItems);
        public int GetBeforeStatusWaterValue(StatusType type) => character.GetStatusWaterValue(type, character.BeforeStatusWaterItems);

        public int GetRequiredValueToStatusWaterMax(StatusType statusType) =>
            character.GetStatusWaterMax(statusType) - character.GetCurrentStatusWaterValue(statusType);

        public int GetCurrentStatusWaterQuantity(long masterItemId) =>
            character.CurrentStatusWaterItems.FirstOrDefault(used => used.masterItemId == masterItemId)?.quantity ?? 0;

        public int GetStatusWaterValue(StatusType statusType, IEnumerable<Struct.CharacterStatusItem> items) =>
            items.Sum(used => character.Growth.WaterStatus(used.masterItemId, used.quantity, statusType));
    }
}
