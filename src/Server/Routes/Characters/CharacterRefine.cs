/*
 * Two routes that feed items to a character. One turns books into experience and works out the
 * level from it, the other adds waters to those already drunk, within a limit for each status. In
 * both, Stacks turns the request into item rows with quantities and costs, and Pay takes them.
 */
namespace Tarnel.Server.Routes;

sealed class CharacterRefine : Route<Request.Character.Refine, Response.Character.Refine>
{
    protected override Response.Character.Refine Answer(Request.Character.Refine request, Call call)
    {
        var rules = new CharacterRules(call, ErrorCode.CharacterRefine);
        var character = rules.Owned(request.characterId);
        var (row, growth) = (rules.RowOf(character), rules.GrowthOf(character));
        var cap = growth.CapOf(character.rarity, character.limitBreakCount);
        // The cap follows from rarity and limit breaks. A character already at it is refused, so
        // books can't be spent for no level.
        rules.Require(
            character.level < cap && row.CharacterType != CharacterType.LimitBreakMaterial, "It can't gain levels");
        var books = rules.Stacks(request.items, ItemCategory.CharacterExp);

        var paid = call.Pay(books.Select(book => book.Cost));
        // Feed gives back the new total experience and the success status that the client is told.
        // It is handed the experience of the cap level.
        var fed = books.Sum(book => book.Value);
        (character.exp, var status) = call.Random.Feed(character.exp, fed, growth.Levels[cap].RequiredExp);
        // The level is derived from the experience and not counted up, and Min holds it at the
        // cap: a cap of 60 and a result of 61 give 60.
        character.level = Math.Min(cap, growth.Levels.LevelAt(character.exp));

        call.Missions.Count(MissionType.RefineCharacterWithItem);
        call.Missions.Count(MissionType.RefineCharacterWeaponType, 1, (long)row.WeaponType);
        call.Missions.Count(MissionType.RefineCharacterRarity, 1, character.rarity);
        call.Missions.Count(MissionType.RefineCharacterAttribute, 1, (long)row.Attribute);
        call.Missions.Count(MissionType.RefineCharacterIdentity, 1, row.MasterIdentityId);
        return new() { character = character, items = paid.Items, successStatus = status, missions = rules.Conclude() };
    }
}

sealed class CharacterStatusRefine : Route<Request.Character.Status.Refine, Response.Character.Status.Refine>
{
    protected override Response.Character.Status.Refine Answer(Request.Character.Status.Refine request, Call call)
    {
        var rules = new CharacterRules(call, ErrorCode.CharacterRefine);
        var character = rules.Owned(request.characterId);
        var growth = rules.GrowthOf(character);
        // A missing row becomes item 0 with quantity 0, which leaves the judgement to Stacks.
        var waters = rules.Stacks(
            request.statusItems?.Select(item => (item?.masterItemId ?? 0, item?.quantity ?? 0)),
            ItemCategory.StatusWater);
        var paid = call.Pay(waters.Select(water => water.Cost));

        // This is a separate tally, so the character's own list stays as it was until the limit is
        // checked. It needs one row for each item, as ToDictionary throws on a second.
        var drunk = (character.statusItems ?? []).ToDictionary(item => item.masterItemId, item => item.quantity);
        foreach (var (row, quantity) in waters) drunk[row.Id] = drunk.GetValueOrDefault(row.Id) + quantity;
        // The limit is on all that was ever drunk, not on this request: 3 held and 2 more are
        // measured as 5. Every status type is summed over all the waters, and a character without
        // a limit row can't drink.
        rules.Require(
            growth.StatusWaterMax is { } limit
            && Statuses.Types.All(
                type => drunk.Sum(item => growth.WaterStatus(item.Key, item.Value, type)) <= limit[type]),
            "It can't drink so much");
        character.statusItems =
            [.. drunk.Select(item => new CharacterStatusItem { masterItemId = item.Key, quantity = item.Value })];
        return new() { character = character, items = paid.Items, missions = rules.Conclude() };
    }
}
