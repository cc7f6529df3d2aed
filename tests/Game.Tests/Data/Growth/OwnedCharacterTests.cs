/*
 * Covers owned characters beyond their own screen: how one is packed for other players, and how
 * characters, costumes and gems from a reward reach the repositories and the read state. Rewards
 * go in through `RewardUpdater`, and the results are read from the services that the game itself
 * resolves.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Data;

public sealed class OwnedCharacterTests : GrowthFixture
{
    [Fact]
    public void Other_players_get_a_character_with_all_that_it_wears()
    {
        var character = Model(Character(breaks: 2));
        character.ModelMemoryGem = new(MemoryGem(), Get<Masters>());
        character.SetUserEquipments(Enumerable.Range(1, 3).Select(
            slot => new ModelEquipment(Piece($"p{slot}", master: slot), Get<Masters>())));
        // The 900 is handed in as combat power. It arrives as `CombatPower` of the slot, while the
        // one within `OutGameParameters` stays 0.
        var party = new MultiPartyInfo { userMultiPartySlots = [MultiPartyInfo.Convert(character, null, 900)] };

        var sent = MultiPartyInfo.Unpack(party.Pack()).userMultiPartySlots[0]!;

        // A strict comparison of the whole slot also catches a member that `Pack` and `Unpack`
        // forget, without being named here.
        Assert.Equivalent(party.userMultiPartySlots[0], sent, strict: true);
        Assert.Equal(
            (200, 900, 0), (sent.CharacterStatusInfo.hp, sent.CombatPower, sent.OutGameParameters.combatPower));
        Assert.Equal([2, 1], sent.Skills.Select(skill => skill.Level));
        // Six places come back although three pieces are worn; the empty ones have type 0.
        Assert.Equal([1, 3, 2, 0, 0, 0], sent.Equipments.Select(piece => (int)piece.EquipmentType));
        Assert.Equal((true, false), (sent.HasProtectionGearBonus, sent.HasAccessoryBonus));
        Assert.Equal([120, 120, 120, 10250], sent.OutGameParameters.equipmentParameters.Select(effect => effect.value));
    }

    [Fact]
    public void A_costume_that_a_reward_brings_is_found_for_its_person_only()
    {
        // Larger than an int can hold, so the id must stay a long all the way.
        const long coat = 100000000001;
        Game.Await(Get<RewardUpdater>().UpdateDataAsync(new() { costumes = [new() { masterCostumeId = coat }] }));
        var costumes = Get<UserCostumeRepository>();

        Assert.Equal(coat, Assert.Single(Game.Await(costumes.GetsByIdentityId(1))!).Id);
        Assert.Empty(Game.Await(costumes.GetsByIdentityId(2))!);
    }

    [Fact]
    public void A_character_that_a_reward_brings_is_new_until_the_list_was_seen()
    {
        Owned.characters = [Character("old")];
        var seen = Get<ReadStateService>();
        Game.Await(seen.Prepare());
        // Marking while just "old" is held sets the baseline; the character that comes later is
        // then the one reported as new.
        seen.SetAlreadyReadAllCharacter();

        Game.Await(Get<RewardUpdater>().UpdateDataAsync(
            new() { characters = [Character("new")], memoryGems = [MemoryGem()] }));
        Game.Await(seen.Prepare());

        Assert.Equal(["new"], seen.FetchCharacterIds());
        // Reading the gems must leave the news about the character untouched.
        seen.SetAlreadyReadAllMemoryGem();
        Assert.Equal((true, false), (seen.ExistsNewCharacter, seen.ExistsNewMemoryGem));
    }
}
