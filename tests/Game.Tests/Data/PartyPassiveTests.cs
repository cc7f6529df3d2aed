/*
 * Checks how passive skills turn into status bonuses for the shown hero, depending on the kind of
 * party, the teams in it and a lent supporter. The JSON gives Man effect group 1 and Woman group
 * 2; each test puts its parties into Owned, loads the repositories and asks CharacterStatusUtility
 * or PartyFormationEntityFactory for the result. Status bonuses are worked out on a base of 155
 * wherever the utility is called directly. Ratios count 10000 as the whole, so 11000 adds 10
 * percent.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Data;

/// <summary>The first skills of the two heroes, each with one effect for every status that is asked about.</summary>
public sealed class PartyPassiveTests() : DataFixture(
    """
    {
      "MasterPassiveSkillCondition": [{ "MasterPassiveSkillConditionId": 1 }],
      "MasterPassiveSkill": [
        { "MasterPassiveSkillId": 111011, "MasterEfficacyGroupId": 1, "MasterPassiveSkillConditionId1": 1,
          "MasterPassiveSkillConditionId2": 1, "MasterPassiveSkillConditionId3": 1 },
        { "MasterPassiveSkillId": 111021, "MasterEfficacyGroupId": 2, "MasterPassiveSkillConditionId1": 1,
          "MasterPassiveSkillConditionId2": 1, "MasterPassiveSkillConditionId3": 1 },
        { "MasterPassiveSkillId": 111012 }, { "MasterPassiveSkillId": 111013 },
        { "MasterPassiveSkillId": 111022 }, { "MasterPassiveSkillId": 111023 },
        { "MasterPassiveSkillId": 3, "MasterEfficacyGroupId": 1 }
      ],
      "MasterEfficacyGroup": [
        { "MasterEfficacyGroupId": 1,
          "EfficacyCategory1": 1, "EfficacyTarget1": 4, "MasterEfficacyId1": 1,
          "EfficacyCategory2": 1, "EfficacyTarget2": 4, "MasterEfficacyId2": 3,
          "EfficacyCategory3": 1, "EfficacyTarget3": 13, "MasterEfficacyId3": 4,
          "EfficacyCategory4": 1, "EfficacyTarget4": 14, "MasterEfficacyId4": 5 },
        { "MasterEfficacyGroupId": 2,
          "EfficacyCategory1": 1, "EfficacyTarget1": 4, "MasterEfficacyId1": 2,
          "EfficacyCategory2": 1, "EfficacyTarget2": 4, "MasterEfficacyId2": 3 }
      ],
      "MasterEfficacyStatus": [
        { "MasterEfficacyStatusId": 1, "EfficacyStatusType": 1, "Slot": 1, "EfficacyValueType": 2, "Value": 11000 },
        { "MasterEfficacyStatusId": 2, "EfficacyStatusType": 1, "Slot": 1, "EfficacyValueType": 2, "Value": 11500 },
        { "MasterEfficacyStatusId": 3, "EfficacyStatusType": 2, "EfficacyValueType": 2, "Value": 11000 },
        { "MasterEfficacyStatusId": 4, "EfficacyStatusType": 3, "EfficacyValueType": 1, "Value": 7 },
        { "MasterEfficacyStatusId": 5, "EfficacyStatusType": 4, "EfficacyValueType": 1, "Value": 9 }
      ],
      "MasterQuestBonus": [
        { "MasterQuestBonusId": 1, "MasterQuestEpisodeId": 5, "TargetType": 1, "BonusTargetId": 600211101001,
          "LimitBreakCount": 1, "BonusType": 1, "Ratio": 12000 }
      ]
    }
    """)
{
    // The one MasterQuestBonus row targets Man in episode 5, so a hero with Woman's id earns no
    // quest bonus.
    private const long Man = 600211101001, Woman = 600211102001;

    // Hp effects share slot 1, so just the larger counts: 15 percent of 155 is 23.25, rounded up
    // to 24. Mp effects have no slot and add up before rounding: 20 percent is 31, whereas
    // rounding each 15.5 first would give 32. Attack (target 13) and defence (target 14) come from
    // Man and reach his sub but not Woman in the next slot, as each slot is a team here; target 14
    // also leaves out Man himself.
    [Theory]
    [InlineData("man", EfficacyStatusType.Hp, 24)]
    [InlineData("man", EfficacyStatusType.Mp, 31)]
    [InlineData("sub", EfficacyStatusType.PhysicalAttack, 7)]
    [InlineData("woman", EfficacyStatusType.PhysicalAttack, 0)]
    [InlineData("sub", EfficacyStatusType.PhysicalDefence, 9)]
    [InlineData("man", EfficacyStatusType.PhysicalDefence, 0)]
    public void EffectsReachTheirTargetsAndStackOnlyInSlotZero(string shown, EfficacyStatusType type, int bonus)
    {
        Owned.parties =
        [
            new()
            {
                partyId = 1,
                slots =
                [
                    new() { mainCharacterId = "man", subCharacterId = "sub" }, new() { mainCharacterId = "woman" },
                ],
            },
        ];
        Loaded<PartyRepository>();
        var command = new PartyFormationCommand(PartyType.Single) { PartyId = 1, CharacterId = shown };
        // The sub is not among the members, yet he can be the shown character: his place in the
        // party slot decides what reaches him.
        ModelCharacter[] members = [Hero("man", Man), Hero("woman", Woman)];
        Assert.Equal(bonus, Get<CharacterStatusUtility>().GetPartyPassiveSkillTotalParam(command, members, type, 155));
    }

    // The bonus is attack plus defence. Woman receives both of Man's effects, 7 + 9 = 16, while
    // Man gets only the 7, since target 14 passes over its holder. A ranking party without the
    // trio flag keeps its slots apart, so nothing reaches Woman.
    [Theory]
    [InlineData(PartyType.Multi, false, "woman", 16)]
    [InlineData(PartyType.Multi, false, "man", 7)]
    [InlineData(PartyType.Ranking, true, "woman", 16)]
    [InlineData(PartyType.Ranking, true, "man", 7)]
    [InlineData(PartyType.Ranking, false, "woman", 0)]
    public void InCoOpAndInATrioAllAreOneTeam(PartyType kind, bool isTrio, string shown, int bonus)
    {
        // The third slot is empty, and the sum must cope with a slot that names no character.
        Owned.multiParties =
            [new() { partyId = 1, slots = [new() { characterId = "man" }, new() { characterId = "woman" }, new()] }];
        Owned.rankingParties =
            [new() { partyId = 1, slots = [new() { mainCharacterId = "man" }, new() { mainCharacterId = "woman" }] }];
        Loaded<MultiPartyRepository>();
        Loaded<RankingPartyRepository>();
        var command = new PartyFormationCommand(kind) { PartyId = 1, CharacterId = shown, IsTrio = isTrio };
        ModelCharacter[] members = [Hero("man", Man)];
        int Total(EfficacyStatusType type) =>
            Get<CharacterStatusUtility>().GetPartyPassiveSkillTotalParam(command, members, type, 155);

        Assert.Equal(bonus, Total(EfficacyStatusType.PhysicalAttack) + Total(EfficacyStatusType.PhysicalDefence));
    }

    // With Woman replaced by a lent Man, the sub gains his 7 attack; with Man replaced by Woman,
    // the sub loses it. The 20 is the quest bonus of an owned Man in episode 5: ratio 12000 is 20
    // percent on top.
    [Theory]
    [InlineData(Woman, Man, 0, 7)]
    [InlineData(Man, Woman, 20, -7)]
    public void ALentHeroBringsHisEffectsAndWhatTheOneWhomHeReplacesBroughtIsGone(
        long own, long lent, int bonus, int gain)
    {
        // The leader and the sub are both Woman, who brings no attack effect, so a change in the
        // sub's attack can come only from the main hero of the third slot.
        Owned.characters = [Row("leader", Woman), Row("own", own), Row("sub", Woman)];
        Owned.parties =
        [
            new()
            {
                partyId = 1,
                slots =
                [
                    new() { mainCharacterId = "leader" }, new(),
                    new() { mainCharacterId = "own", subCharacterId = "sub" },
                ],
            },
        ];
        var party = Loaded<PartyRepository>().Require(1);
        var factory = Get<PartyFormationEntityFactory>();
        Game.Await(factory.Initialize());
        var (leader, sub, earned) = Shown();
        Assert.Equal(bonus, earned);

        // The supporter goes both into the current party info and into its repository before the
        // party is shown again. The factory is not initialized a second time, so CreatePartyEntity
        // has to pick him up by itself.
        var supporter = new Struct.QuestFriendSupporter { userId = 7, characters = [Row("lent", lent)] };
        Get<UserInfo>().currentPartyInfo.questFriendSupporterInfo.questFriendSupporter = supporter;
        Game.Await(Get<QuestFriendSupporterRepository>().UpdateDataAsync(supporter));
        // The quest bonus is 0 in both cases, even when the lent hero is Man: a lent hero does not
        // earn it. The leader stays unchanged because the third slot is a team of its own.
        Assert.Equal((leader, sub + gain, 0), Shown());

        (int Leader, int Sub, int Bonus) Shown()
        {
            var shown = factory.CreatePartyEntity(party, new(PartyType.Single) { MasterQuestEpisodeId = 5 });
            return (
                shown.team1.main.status.physicalAttack, shown.team3.sub.status.physicalAttack,
                shown.partyEpTotalPercentage);
        }
    }

    // Skills 111011 and 3 share effect group 1. The first names condition 1 three times, a row
    // that sets nothing but its id, and gives 10 percent of 155, 15.5 rounded up to 16. Skill 3
    // names no condition row at all and gives 0.
    [Fact]
    public void ATitleRoundsUpAndCountsOnlyWithoutConditions()
    {
        Game.Await(Get<Masters>().Load());
        Assert.Equal(16, Get<CharacterStatusUtility>().GetEfficacyStatusTotalParam(111011, EfficacyStatusType.Hp, 155));
        Assert.Equal(0, Get<CharacterStatusUtility>().GetEfficacyStatusTotalParam(3, EfficacyStatusType.Hp, 155));
    }

    // The limit break count of 1 equals the LimitBreakCount of the quest bonus row, which the 20
    // percent expected for an owned Man relies on.
    private static Struct.Character Row(string id, long masterId) =>
        new() { characterId = id, masterCharacterId = masterId, rarity = 4, level = 1, limitBreakCount = 1 };

    private ModelCharacter Hero(string id, long masterId) => new(
        Row(id, masterId), Get<Masters>().Character.Require(masterId), Get<Masters>(), "{0}");
}
