/*
 * Checks that the status tables keep to rules about value types and durations, then that the party
 * screen and the battle agree on the resulting numbers. For the latter, a player is dressed with
 * gear, gems and limit breaks, a title and supporter are picked through the screen, and the shown
 * statuses are taken before the battle starts. Each is then compared with the unit in the same
 * place in the battle.
 */
using Tarnel.Master;
using Tarnel.Tests.Screens;
using static Tarnel.Master.EfficacyStatusType;
using static Tarnel.Master.PassiveSkillConditionType;

namespace Tarnel.Tests.Battle;

/// <summary>What the shipped rows add to a party's statuses counts in its battles.</summary>
public sealed class PartyStatusTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test, so no test sees another's changes to
    /// the player.
    /// </summary>
    private readonly Grower _he = new();

    public void Dispose() => _he.Dispose();

    [Fact]
    public void A_group_of_status_efficacies_has_one_type_of_value_as_any_other_would_count_for_nothing()
    {
        (int Group, EfficacyValueType Type)[] equipment = [(1, EfficacyValueType.Ratio), (2, EfficacyValueType.Direct)];
        // Equipment's two groups are added by hand to those of the table. Distinct leaves one pair
        // per group and type, so a Direct row in group 1 would give that group two pairs and fail.
        var rows = _he.Game.Get<Masters>().EfficacyStatus.DataList.Select(row => (row.Group, row.EfficacyValueType));
        Assert.All(
            rows.Concat(equipment).Distinct().GroupBy(row => row.Group), group => Assert.Single(group));
    }

    /// <summary>What a moment brings must outlast it, and what comes with a state ends with that.</summary>
    [Fact]
    public void What_a_passive_skill_gives_lasts_for_as_long_as_its_condition_holds()
    {
        // Conditions that can hold over time. A type that is not listed counts as a moment, so a
        // new lasting type must be added here.
        PassiveSkillConditionType[] states =
        [
            PassiveSkillConditionType.Invalid, ComboCount, InField, SubCharacter, Targeted, NotTargeted,
            LimitedAttributeType, PassiveSkillConditionType.EfficacyAilmentType, LowerStatusType, HigherStatusType,
        ];
        var tables = _he.Game.Get<Masters>();
        Assert.All(tables.PassiveSkill.DataList, skill =>
        {
            // One momentary condition among the three is enough to make this false. Invalid is in
            // the list, so a slot of that type doesn't decide the matter.
            var lasts = new[]
            {
                skill.MasterPassiveSkillConditionId1, skill.MasterPassiveSkillConditionId2,
                skill.MasterPassiveSkillConditionId3,
            }.All(id => states.Contains(tables.PassiveSkillCondition.Require(id).PassiveSkillConditionType));
            // Checked both ways: a lasting skill needs Duration 0, and a momentary one needs some
            // other Duration.
            Assert.All(tables.EfficacyGroup.Require(skill.MasterEfficacyGroupId).StatusSlots(), slot =>
                Assert.Equal(lasts, tables.EfficacyStatus.Require(slot.Id).Duration == 0));
        });
    }

    [Fact]
    public void The_party_fights_with_the_statuses_that_it_shows_before_it_sets_out()
    {
        _he.Restart(Dress);
        _he.Game.Await(_he.Game.Get<QuestDomainService>().SetupQuestInfo(TestBattle.LowRoad));
        _he.Game.JumpTo(UIIndex.QuestSortie);
        _he.Drive(
            "wait UIQuestSortiePrepView", "click UIQuestSortiePrepView/cell0/titleChangeButton",
            "click UIPartyTitleChangeModal/cell0/button", "click UIPartyTitleChangeModal/efficacyTab",
            "click UIPartyTitleChangeModal/cell2/button", "click UIPartyTitleChangeModal/setButton",
            "gone UIPartyTitleChangeModal", "click supporterButton", "click UIQuestSupporterModal/cell0/choose",
            "gone UIQuestSupporterModal", "pause 0.5");
        // Read after the title and supporter are chosen, and before the play button leaves this
        // screen.
        var party = _he.View<UIQuestSortiePrepView>().entity.partySelection.partyList![0];
        XIUIPartyTeam.Entity[] teams = [party.team1, party.team2, party.team3];
        _he.Drive("click UIQuestSortiePrepView/playButton/button");
        _he.Game.WaitForScreen("Battle");

        using var battle = new TestBattle(_he.Game);
        battle.Quest.stories!.Clear();
        battle.Reach("Playing");
        battle.Run(0.2f);
        // Main before sub, team by team, has to be the order of Battle.Members too, because Zip
        // pairs them by position alone.
        var statuses = teams.SelectMany(team => new[] { team.main.status, team.sub.status });
        Assert.All(statuses.Zip(battle.Battle.Members), it =>
        {
            var (shown, unit) = (it.First, it.Second.Ctrl!.Parameters);
            var own = unit.Origin.StatusData;
            // The tolerance is 2 plus half a percent: for a real value of 1000, anything from 993
            // to 1007 passes.
            AssertNear(shown.hp, unit.MaxHp);
            AssertNear(shown.mp, unit.MaxMp);
            AssertNear(shown.physicalAttack, unit.Buffed(own.PhyAtk, PhysicalAttack));
            AssertNear(shown.physicalDefence, unit.Buffed(own.PhyDef, PhysicalDefence));
            AssertNear(shown.magicalAttack, unit.Buffed(own.MagAtk, MagicalAttack));
            AssertNear(shown.magicalDefence, unit.Buffed(own.MagDef, MagicalDefence));
            AssertNear(shown.luck, unit.Buffed(own.Luck, Luck));
        });

        // Each share is rounded up by itself where it is shown.
        static void AssertNear(int shown, float real) => Assert.Equal(shown, real, tolerance: 2 + real / 200);
    }

    /// <summary>All passive skills, and something of everything to wear.</summary>
    private static void Dress(Tarnel.Server.Players.Player player)
    {
        var members = player.parties[0].slots!.SelectMany(slot => new[] { slot.mainCharacterId, slot.subCharacterId });
        foreach (var (place, id) in members.Index())
        {
            // Members take gems 0, 2, 4 and so on, so six members need at least 11 gems. Each slot
            // must name characters that the player owns.
            var (member, gem) = (player.characters.Find(it => it.characterId == id)!, player.memoryGems[place * 2]);
            // Takes up to two free pieces whose ids differ in their thousands: 1001 and 1002 would
            // count as one kind, 1001 and 2001 as two. ToList is needed because the next line
            // changes what the filter looks at.
            var worn = player.equipments.Where(piece => string.IsNullOrEmpty(piece.characterId))
                .DistinctBy(piece => piece.masterEquipmentId / 1000).Take(2).ToList();
            // Marks the pieces as taken, so the next member finds others. The link is kept on both
            // sides, piece and member, as it is for the gem.
            worn.ForEach(piece => piece.characterId = id);
            (member.limitBreakCount, member.equipmentIds) = (6, [.. worn.Select(piece => piece.equipmentId!)]);
            (member.memoryGemId, gem.characterId) = (gem.memoryGemId, id);
        }
    }
}
