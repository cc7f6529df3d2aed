/*
 * Three ways to raise a character beyond plain levels: evolving adds a rarity, a limit break adds
 * to its count, and awakening sets the rarity and adds a level. The first two use up other
 * characters, which Spares checks and Dismiss removes once the gold is paid. Awakening takes gold
 * and an item instead. All three check through CharacterRules before they pay, then change the
 * character and count missions.
 */
namespace Tarnel.Server.Routes;

sealed class CharacterEvolve : Route<Request.Character.Evolve, Response.Character.Evolve>
{
    protected override Response.Character.Evolve Answer(Request.Character.Evolve request, Call call)
    {
        var rules = new CharacterRules(call, ErrorCode.CharacterEvolve);
        var (character, materials) = (rules.Owned(request.characterId), rules.Spares(request.characterIds));
        var growth = rules.GrowthOf(character);
        rules.Require(growth.CanEvolve(character.rarity, character.level), "It can't evolve");
        // Rarity 3 needs exactly 3 materials. Spares doesn't know which character is growing, so
        // the route itself must keep it from being its own material.
        rules.Require(
            materials.Length == character.rarity
                && materials.All(material => material.characterId != character.characterId
                && CharacterGrowth.IsMaterialForEvolution(character.rarity, rules.RowOf(material), material.rarity)),
            "These are not its materials");

        var gold = rules.PayGold(growth.EvolveCost(materials.Length));
        rules.Dismiss(materials);
        // The materials and their cost were measured by the old rarity. The mission below is
        // counted under the new one, so going from 3 to 4 counts for 4.
        character.rarity++;
        call.Missions.Count(MissionType.EvolveCharacter);
        call.Missions.Count(MissionType.EvolveCharacterRarity, 1, character.rarity);
        call.Missions.Count(MissionType.EvolveCharacterIdentity, 1, rules.RowOf(character).MasterIdentityId);
        return new() { character = character, point = gold, missions = rules.Conclude() };
    }
}

/// <summary>
/// Every material adds one limit break, so the number sent decides both the gain and the cost. With
/// 2 breaks, a maximum of 4 and 3 materials, 5 is over and nothing is taken.
/// </summary>
sealed class CharacterLimitBreak : Route<Request.Character.LimitBreak, Response.Character.LimitBreak>
{
    protected override Response.Character.LimitBreak Answer(Request.Character.LimitBreak request, Call call)
    {
        var rules = new CharacterRules(call, ErrorCode.CharacterLimitBreak);
        var (character, materials) = (rules.Owned(request.characterId), rules.Spares(request.characterIds));
        var (row, growth) = (rules.RowOf(character), rules.GrowthOf(character));
        rules.Require(
            row.CharacterType is CharacterType.Playable or CharacterType.MainCharacter
            && character.limitBreakCount + materials.Length <= growth.MaxLimitBreakCount,
            "It can't take so many limit breaks");
        rules.Require(
            materials.All(material => material.characterId != character.characterId
                && growth.IsMaterialForLimitBreak(rules.RowOf(material), material.rarity)),
            "These are not its materials");

        var gold = rules.PayGold(growth.LimitBreakCost(materials.Length));
        rules.Dismiss(materials);
        character.limitBreakCount += materials.Length;
        call.Missions.Count(MissionType.LimitBreakCharacter, materials.Length);
        call.Missions.Count(MissionType.LimitBreakCharacterIdentity, materials.Length, row.MasterIdentityId);
        return new() { character = character, point = gold, missions = rules.Conclude() };
    }
}

/// <summary>
/// Takes a character to its awakened rarity, which depends on rarity, limit breaks, level and a
/// complete board together.
/// </summary>
sealed class CharacterAwake : Route<Request.Character.Awake, Response.Character.Awake>
{
    protected override Response.Character.Awake Answer(Request.Character.Awake request, Call call)
    {
        var rules = new CharacterRules(call, ErrorCode.CharacterAwake);
        var character = rules.Owned(request.characterId);
        var (row, growth) = (rules.RowOf(character), rules.GrowthOf(character));
        // The pattern fails on a missing or empty list, so a character with no open panel never
        // counts as complete, even if its board had no panels.
        var isBoardComplete = character.masterAumraBoardPanelIds is [_, ..] open
            && AumraBoardRules.PanelsOf(row, call.Master).All(panel => open.Contains(panel.MasterAumraBoardPanelId));
        rules.Require(
            growth.CanAwaken(character.rarity, character.limitBreakCount, character.level, isBoardComplete),
            "It can't awaken");

        var awakener = call.Master.Items().First(item => item.ItemCategory == ItemCategory.CharacterAwake);
        var paid = call.Pay(Cost.Gold(growth.AwakeCost), Cost.Item(awakener.Id, growth.AwakeItemCount));
        character.rarity = growth.MaxAwakeRarity;
        // Level and experience move together: from level 80 it goes to 81 with just the experience
        // 81 requires. Refining works the level out from the experience, so leaving the old figure
        // could lower it again.
        character.exp = growth.Levels[++character.level].RequiredExp;
        call.Missions.Count(MissionType.AwakeCharacter);
        call.Missions.Count(MissionType.AwakeCharacterIdentity, 1, row.MasterIdentityId);
        return new()
        {
            character = character, point = paid.Points.FirstOrDefault(), item = paid.Items.FirstOrDefault(),
            missions = rules.Conclude(),
        };
    }
}
