namespace Tarnel.Server.Routes;

sealed class EquipmentSets : Route<Request.Equipment.Sets, Response.Equipment.Sets>
{
    protected override Response.Equipment.Sets Answer(Request.Equipment.Sets request, Call call)
    {
        var piece = call.Player.equipments.Find(it => it.equipmentId == request.equipmentId)
            ?? throw new Refused(ErrorCode.InvalidInputData, "The piece is not the player's");
        piece.isLocked = request.isLocked;
        return new() { equipment = piece };
    }
}

/// <summary>Takes the pieces that are sent off whoever wears them. Putting on is the characters' own route.</summary>
sealed class EquipmentEquip : Route<Request.Equipment.Equip, Response.Equipment.Equip>
{
    protected override Response.Equipment.Equip Answer(Request.Equipment.Equip request, Call call)
    {
        var rules = new CharacterRules(call, ErrorCode.EquipmentCanNotEquip);
        var ids = rules.Distinct(request.equipments?.Select(row => row?.equipmentId));
        var pieces = call.Player.equipments.FindAll(piece => ids.Contains(piece.equipmentId));
        var wearers = call.Player.characters.FindAll(character => character.equipmentIds?.Any(ids.Contains) == true);
        rules.Require(pieces.Count == ids.Length, "A piece is not the player's");
        rules.Require(request.equipments!.All(row => string.IsNullOrEmpty(row.characterId)), "A piece is to be put on");
        rules.Require(!wearers.Exists(rules.IsInAbyss), "A wearer is in the abyss");

        pieces.ForEach(piece => piece.characterId = "");
        wearers.ForEach(wearer => wearer.equipmentIds = Array.FindAll(wearer.equipmentIds!, id => !ids.Contains(id)));
        return new() { characters = [.. wearers], equipments = [.. pieces], missions = rules.Conclude() };
    }
}
