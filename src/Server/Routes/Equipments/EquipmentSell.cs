namespace Tarnel.Server.Routes;

/// <summary>Buys pieces of equipment back that are neither locked nor worn.</summary>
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

        player.equipments.RemoveAll(piece => ids.Contains(piece.equipmentId));
        var gold = pieces.Sum(piece => new EquipmentGrowth(piece.rarity, call.Master).Price(piece.level));
        call.Rewards.Give(RewardType.Point, call.Master.WalletOf(PointCategory.Gold), gold);
        return new() { reward = call.Rewards.Changed };
    }
}
