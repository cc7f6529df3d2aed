namespace Tarnel.Repositories;

/// <summary>What found no room in the player's bags and went to the present box, until he has been told.</summary>
public sealed class Leftovers(UserGiftRepository gifts, MessageRepository messages) : IReset
{
    private readonly List<UserGift> _untold = [];

    public bool Any => _untold.Count > 0;

    public void Reset() => _untold.Clear();

    /// <summary>Puts gifts into the present box, and remembers those that have come for want of room.</summary>
    public async Task UpdateDataAsync(IEnumerable<Struct.Gift> rows)
    {
        // What is in the box already and has to stay there is told by its screen.
        string[] come =
        [
            .. rows.Where(row => row.masterReasonId == RewardReasons.NoRoom).Select(row => row.giftId ?? "")
                .Where(id => !gifts.Models.ContainsKey(id)),
        ];
        await gifts.UpdateDataAsync(rows);
        _untold.AddRange(come.Select(id => gifts.GetSync(id)).OfType<UserGift>());
    }

    /// <summary>What there is to tell, which counts as told from now on.</summary>
    public string Take()
    {
        var full = string.Join("And", _untold.Where(gift => gift.IsExpansion)
            .Select(gift => gift.Type == RewardType.Character ? "Chara" : "MemoryGem").Distinct().Order());
        var text = string.Join("\n", _untold.GroupBy(WhatIsFull).Select(
            group => messages.GetMessage("Gift.NoRoom", group.Key, group.Sum(gift => (long)gift.Count))));
        _untold.Clear();
        return text;

        string WhatIsFull(UserGift gift) =>
            gift.IsExpansion ? messages.GetMessage($"Lottery.Overflow.{full}")
            : gift.IsEquipment || gift.Type == RewardType.LotteryEquipment
                ? messages.GetMessage("Gift.NoRoom.Equipment")
            : messages.GetMessage("Gift.NoRoom.Item", gift.Name);
    }
}
