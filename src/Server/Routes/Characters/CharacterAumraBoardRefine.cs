/*
 * Opens panels on a character's board in exchange for items, or for gems where items are short.
 * The request is checked first: the panels must continue their columns without a gap and suit the
 * character's level. Then the price is summed and paid, the panels are added to the character, and
 * the missions are counted.
 */
namespace Tarnel.Server.Routes;

sealed class CharacterAumraBoardRefine : Route<Request.Character.AumraBoard.Refine,
Response.Character.AumraBoard.Refine>
{
    protected override Response.Character.AumraBoard.Refine Answer(
        Request.Character.AumraBoard.Refine request, Call call)
    {
        var rules = new CharacterRules(call, ErrorCode.AumraBoardRefine);
        var character = rules.Owned(request.characterId);
        var (row, ids) = (rules.RowOf(character), rules.Distinct(request.masterAumraBoardPanelIds));
        // ExceptBy keeps the order of the board, and the column check below relies on it.
        var locked = AumraBoardRules.PanelsOf(row, call.Master)
            .ExceptBy(character.masterAumraBoardPanelIds ?? [], panel => panel.MasterAumraBoardPanelId);

        // Whatever isn't reached from the top of its column is left out, and so is what is open or not of this board.
        var opened = locked.GroupBy(panel => panel.StatusType)
            .SelectMany(column => column.TakeWhile(panel => ids.Contains(panel.MasterAumraBoardPanelId))).ToList();
        // With panels 11, 12 and 13 locked in one column and 11 and 13 asked for, TakeWhile stops
        // at 12. One opened panel against two ids is refused.
        rules.Require(opened.Count == ids.Length, "A panel is open already, unknown, or below one that stays locked");
        rules.Require(opened.All(panel => panel.RequiredLevel <= character.level), "Its level is too low");

        var paid = call.Pay(PriceOf(opened, (int)row.Attribute, request.useGem, call));
        character.masterAumraBoardPanelIds = [.. character.masterAumraBoardPanelIds ?? [], .. ids];
        call.Missions.Count(MissionType.RefineAumraBoard, ids.Length);
        call.Missions.Count(MissionType.RefineAumraBoardRarity, ids.Length, character.rarity);
        call.Missions.Count(MissionType.RefineAumraBoardCharacter, ids.Length, row.MasterIdentityId);
        return new() { character = character, items = paid.Items, gem = paid.Gem, missions = rules.Conclude() };
    }

    /// <summary>With his leave, gems stand in for each item that is missing, as many as the item's value.</summary>
    private static List<Cost> PriceOf(List<MasterAumraBoardPanel> panels, int attribute, bool mayUseGems, Call call)
    {
        // Needs are summed by item over all the panels first, so that the stock held is set
        // against the whole need once and not again for every panel.
        var price = new List<Cost>();
        var common = AumraBoardRules.CommonItem(call.Master);
        var needs = panels.SelectMany(panel => panel.Needs(attribute, common));
        foreach (var need in needs.GroupBy(need => need.Key, need => need.Value))
        {
            var held = call.Player.items.Find(item => item.masterItemId == need.Key)?.quantity ?? 0;
            // Needing 10 and holding 4 leaves 6 missing: the price is 4 of the item and 6 times
            // its value in gems. Without leave nothing counts as missing, and the full 10 are
            // asked of Pay.
            var missing = mayUseGems ? Math.Max(0, need.Sum() - held) : 0;
            price.Add(Cost.Item(need.Key, need.Sum() - missing));
            price.Add(Cost.Gems((long)missing * call.Master.FindItem(need.Key)!.Value));
        }
        return price;
    }
}
