namespace Tarnel.Battle;

/// <summary>The pouch that the player has brought along.</summary>
public static class BattleItems
{
    extension(BattleManager battle)
    {
        public BattleItemSlotData? FindBattleItemSlotData(int slotId) =>
            battle.Items.Find(slot => slot.SlotId == slotId);

        public ItemData? GetItemData(int slotId) => battle.FindBattleItemSlotData(slotId)?.GetItemData();
        public int GetItemCount(int slotId) => battle.FindBattleItemSlotData(slotId)?.Count ?? 0;

        /// <summary>What the player has to pay for: of a lost quest nothing that he found there.</summary>
        public List<Struct.Item> GetConsumeBattleItems(bool isWin) =>
            [.. battle.Items.Select(slot => new Struct.Item
            {
                masterItemId = slot.ItemId,
                quantity = Math.Max(0, slot.DefaultCount - slot.Count - (isWin ? 0 : slot.Found)),
            })];

        /// <summary>What is found on the way can be used, if the pouch has a slot for it.</summary>
        public void AddConsumeBattleItem(long itemId, int quantity)
        {
            if (battle.Items.Find(slot => slot.ItemId == itemId) is not { } slot) return;
            slot.Count += quantity;
            slot.DefaultCount += quantity;
            slot.Found += quantity;
        }
    }
}
