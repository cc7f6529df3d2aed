namespace Tarnel.Server.Routes;

/// <summary>
/// Buys pieces of equipment back that are neither locked nor worn, for Gold and a part of their experience.
/// </summary>
sealed class EquipmentSell : Route<Request.Equipment.Sell, Response.Equipment.Sell>
{
    protected override Response.Equipment.Sell Answer(Request.Equipment.Sell request, Call call)
    {
        var (player, ids) = (call.Player, request.equipmentIds ?? []);
        var pieces = player.equipments.FindAll(piece => ids.Contains(piece.equipmentId));
        if (pieces.Count == 0 || pieces.Count != ids.Length)
            throw new Refused(ErrorCode.InvalidInputData, "A piece is not the player's, or is named twice");
        if (pieces.Exists(piece => piece.isLocked)
            || player.characters.Exists(c => c.equipmentIds?.Any(ids.Contains) == true))
            throw new Refused(ErrorCode.InvalidInputData, "A piece is locked or worn");
        if (ids.Length > call.Master.Define("EQUIPMENT_SELL_MAX_SELECT_COUNT"))
            throw new Refused(ErrorCode.InvalidInputData, "Too many are named");

        player.equipments.RemoveAll(piece => ids.Contains(piece.equipmentId));
        var gold = pieces.Sum(piece => new EquipmentGrowth(piece.rarity, call.Master).Price(piece.level));
        gold = (int)Math.Min(gold, call.Master.Define("EQUIPMENT_SELL_MAX_GAIN_LUCRE_VALUE"));
        call.Rewards.GiveGold(gold);
        GiveWhetstones(pieces, call);
        return new() { reward = call.Rewards.Changed };
    }

    private static void GiveWhetstones(List<Equipment> pieces, Call call)
    {
        var held = pieces.Sum(piece =>
        {
            var growth = new EquipmentGrowth(piece.rarity, call.Master);
            return (long)growth.Levels[piece.level].RequiredExp + growth.BaseExp;
        });
        var exp = Ratios.Share(held, call.Master.Define("EQUIPMENT_SELL_GAIN_EXP_RATIO"));
        var stones = call.Master.Items().Where(item => item is { ItemCategory: ItemCategory.EquipmentExp, Value: > 0 })
            .OrderByDescending(item => item.Value).Take(3).ToList();
        foreach (var (stone, count) in stones.Zip(EquipmentGrowth.InItems(exp, stones.Select(item => item.Value))))
        {
            if (count > 0) call.Rewards.Give(RewardType.Item, stone.Id, count);
        }
    }
}
