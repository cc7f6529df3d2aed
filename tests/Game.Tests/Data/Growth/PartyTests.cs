/*
 * Tests the three kinds of party: the ordinary one, the one for rooms and the one for rankings. An
 * edit runs in two steps: a `Create...DataList` method turns the chosen characters into data to
 * send, and `UpdateDataAsync` stores the answer. `Edit` builds the choice in the shape these
 * methods take.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Data;

public sealed class PartyTests : GrowthFixture
{
    /// <summary>
    /// Runs before each test, as xUnit makes a new instance for it, so `Edit` can look up a, b and
    /// c.
    /// </summary>
    public PartyTests() => Owned.characters = [Character("a"), Character("b"), Character("c")];

    [Fact]
    public void A_party_has_the_items_and_titles_that_exist_and_loses_items_that_are_gone()
    {
        Owned.titles = [new() { masterUserTitleId = 1 }];
        Owned.parties =
        [
            new() { partyId = 1, masterItemIds = [5, 6, 7], masterUserTitleId = 1, masterUserTitleIdForEfficacy = 2 },
            new() { partyId = 2, masterItemIds = [5], masterUserTitleIdForEfficacy = 1 },
        ];
        var parties = Loaded<PartyRepository>();
        var (first, second) = (parties.Require(1), parties.Require(2));

        // Item 6 has no master row: it is skipped with an error, but stays in the stored ids, as
        // the last line shows.
        Assert.Equal([5, 7], first.FindBattleItems().Select(item => item.MasterBattleItemId));
        Assert.Equal(["Not Found MasterBattleItem 6"], Errors);
        Assert.Equal(TitleTrophyType.Gold, first.TitleTrophyType);
        // Title 2 isn't owned, so it is dropped to 0 and gives an empty description; title 1 is
        // owned and yields a text.
        Assert.Equal(0, first.CreateUserData().masterUserTitleIdForEfficacy);
        Assert.Equal(("", "No effect"), (first.TitleEfficacyDescription, second.TitleEfficacyDescription));

        // One call takes the item out of both parties. The second finds none left and returns
        // false.
        Assert.Equal((true, false), (parties.RemoveBattleItem(5), parties.RemoveBattleItem(5)));
        Assert.Equal([[6, 7], []], Game.Await(parties.GetPartyDataList()).Select(party => party.masterItemIds));
    }

    [Fact]
    public void An_edit_changes_the_party_only_when_the_answer_is_stored()
    {
        Owned.parties =
            [new() { partyId = 1, slots = [new() { mainCharacterId = "a" }, new()] }, new() { partyId = 2 }];
        var parties = Loaded<PartyRepository>();

        var sent = parties.CreatePartyDataList(1, Edit([null, "b"], ["c", "a"]));
        // Building the data must not touch the held party, which still has a alone.
        Assert.Equal(["a"], parties.GetPartyCharacterIds());
        var party = Game.Await(parties.UpdateDataAsync(sent))![1];

        // Both parties are sent although one was edited.
        Assert.Equal(2, sent.Length);
        // Ids run slot by slot, main before sub, with an empty string for a vacant place. Thus a,
        // last of the four, is the sub of slot 1, counted from 0.
        Assert.Equal(["", "b", "c", "a"], party.FindCharacterIds());
        Assert.Equal((1, PartyMemberType.Sub), (party.GetPartySlotId("a"), party.GetPartyMemberType("a")));
    }

    [Fact]
    public void A_party_for_rooms_has_no_gap_and_the_current_one_follows_the_status()
    {
        Start.userStatus!.multiPartyId = 2;
        Owned.multiParties =
            [new() { partyId = 2, slots = [new() { characterId = "a" }, new(), new() { characterId = "b" }] }];
        var parties = Loaded<MultiPartyRepository>();

        Assert.True(parties.NeedForceSetAsync);
        // The stored slots are a, nothing, b. On loading b moves up into the gap, and the edit
        // below closes its gap likewise, filling up with an empty slot at the end.
        Assert.Equal("b", parties.GetCurrentParty()!.SubSlot1!.ModelCharacter!.CharacterId);
        var sent = parties.CreateMultiPartyDataList(2, Edit(["b", null, "c"])[0]);
        Assert.Equal(["b", "c", ""], sent[0].slots!.Select(slot => slot.characterId));

        // The status alone moves the current id, even to party 3, which isn't held.
        Game.Await(Get<UserStatusRepository>().UpdateDataAsync(Start.userStatus with { multiPartyId = 3 }));
        Assert.Equal(3, parties.CurrentPartyId);
    }

    /// <summary>
    /// Members are written as main+sub for each slot. Episode 1 takes each list as one slot, so a
    /// leads with b as sub and c leads the next. In episode 2 a, b and c lead a slot each, without
    /// subs.
    /// </summary>
    [Theory]
    [InlineData(1, "a+b c+ +")]
    [InlineData(2, "a+ b+ c+")]
    public void The_event_decides_whether_a_ranking_party_has_subs(long episode, string members)
    {
        Owned.rankingParties = [new() { masterQuestEpisodeId = episode, partyId = 1, slots = [new(), new(), new()] }];
        var parties = Loaded<RankingPartyRepository>();

        var sent = parties.CreateRankingPartyDataList(episode, 1, Edit(["a", "b", "c"], ["c"]));

        Assert.Equal(
            members.Split(' '), sent[0].slots!.Select(slot => $"{slot.mainCharacterId}+{slot.subCharacterId}"));
    }

    /// <summary>
    /// Gives each list its position, from 0, as slot number. A null stands for an empty place and
    /// is looked up as an empty id, for which no character is found.
    /// </summary>
    private Dictionary<int, List<ModelCharacter?>> Edit(params string?[][] slots) =>
        slots.Index().ToDictionary(
            slot => slot.Index, slot => slot.Item.Select(id => Heroes.GetSync(id ?? "")).ToList());
}
