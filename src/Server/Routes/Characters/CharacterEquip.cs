/*
 * Replaces the whole outfit of one character. Who wears what is stored twice, in the piece's
 * characterId and in the character's equipmentIds, and both sides must be changed together. So the
 * route first finds the pieces and all the characters touched, checks them, and then rewrites both
 * sides. Missions for full outfits and matching series are counted from the new outfit.
 */
namespace Tarnel.Server.Routes;

/// <summary>The request names all that the character is to wear; pieces are taken from whoever wears them.</summary>
sealed class CharacterEquip : Route<Request.Character.Equip, Response.Character.Equip>
{
    private static readonly EquipmentType[] Armour = [EquipmentType.Head, EquipmentType.Body, EquipmentType.Arm];
    private static readonly EquipmentType[] Accessories =
        [EquipmentType.Necklace, EquipmentType.Ring, EquipmentType.Special];

    protected override Response.Character.Equip Answer(Request.Character.Equip request, Call call)
    {
        var rules = new CharacterRules(call, ErrorCode.EquipmentCanNotEquip);
        var (character, ids) = (rules.Owned(request.characterId), request.equipmentIds ?? []);
        var pieces = call.Player.equipments.FindAll(piece => ids.Contains(piece.equipmentId));
        var rows = pieces.ConvertAll(piece => call.Master.Equipment.Require(piece.masterEquipmentId));
        // One count covers three faults. A piece not owned or an id sent twice yields fewer rows
        // than ids, and two rings yield two rows but one type.
        rules.Require(rows.DistinctBy(row => row.EquipmentType).Count() == ids.Length,
            "A piece is not the player's, or two share a slot");
        rules.Require(
            ids is [] || rules.RowOf(character).CharacterType is CharacterType.Playable or CharacterType.MainCharacter,
            "A material wears nothing");
        // The character itself is included even if it wore nothing, so the abyss check and the
        // answer cover it as well as those who lose a piece.
        var wearers = call.Player.characters.FindAll(
            other => other == character || other.equipmentIds?.Any(ids.Contains) == true);
        rules.Require(!wearers.Exists(rules.IsInAbyss), "One of them is in the abyss");

        // This has to be gathered before the new pieces get their characterId.
        var takenOff = call.Player.equipments.FindAll(
            piece => piece.characterId == character.characterId && !pieces.Contains(piece));
        takenOff.ForEach(piece => piece.characterId = "");
        pieces.ForEach(piece => piece.characterId = character.characterId);
        // The character is among the wearers, so its own list is set after this step, not before.
        wearers.ForEach(wearer => wearer.equipmentIds = [.. (wearer.equipmentIds ?? []).Except(ids)]);
        character.equipmentIds = ids;

        // No two rows share a slot, so six rows mean that all six slots are filled.
        if (rows.Count == Armour.Length + Accessories.Length) call.Missions.Count(MissionType.EquipmentAll);
        CountSet(MissionType.EquipmentSeries, rows.FindAll(row => Armour.Contains(row.EquipmentType)), call);
        CountSet(
            MissionType.EquipmentAccessorySeries, rows.FindAll(row => Accessories.Contains(row.EquipmentType)), call);
        return new() { characters = [.. wearers], equipments = [.. takenOff, .. pieces], missions = rules.Conclude() };
    }

    /// <summary>
    /// The pattern needs exactly three rows. Series 7, 7, 7 counts once for series 7, while 7, 7, 8
    /// or two pieces count nothing.
    /// </summary>
    private static void CountSet(MissionType type, List<MasterEquipment> three, Call call)
    {
        if (three is [var first, _, _]
            && three.All(row => row.MasterEquipmentSeriesId == first.MasterEquipmentSeriesId))
            call.Missions.Count(type, 1, first.MasterEquipmentSeriesId);
    }
}
