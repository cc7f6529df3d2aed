/*
 * Checks the records that battle code makes out of table rows, a player's parameters and logged
 * results. Load hands a small JSON text to the test game, waits until BattleMaster has read it and
 * returns the shared instance, from which a test fetches records by id. For the column test,
 * Numbered writes a row from the int fields that Numbers lists, and the same listing serves to
 * read them back. The tests of the element attack and of the result need no tables.
 */
using Tarnel.Battle;
using Tarnel.Master;
using static Tarnel.Master.AttributeType;

namespace Tarnel.Tests.Battle;

/// <summary>The records that a battle builds from the tables.</summary>
public sealed class BattleRecordTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Below the first row and above the last, the nearest row holds. Level 6 is halfway from 1 to
    /// 11: Hp 150, and Luck 6.5 is cut to 6. Level 13 is two thirds of the way from 11 to 14: Hp
    /// 200.67 becomes 200, and Luck 6 + 30 x 2 / 3 must come to 26 and not slip to 25.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 7)]
    [InlineData(6, 150, 6)]
    [InlineData(11, 200, 6)]
    [InlineData(13, 200, 26)]
    [InlineData(14, 201, 36)]
    [InlineData(99, 201, 36)]
    public void An_enemys_statuses_run_straight_between_its_rows_and_round_down(int level, int hp, int luck)
    {
        var tables = Load("""
            { "MasterEnemyStatus": [
              { "MasterEnemyStatusId": 1, "MasterEnemyStatusGroupId": 1, "Level": 1, "Hp": 100, "Luck": 7 },
              { "MasterEnemyStatusId": 2, "MasterEnemyStatusGroupId": 1, "Level": 11, "Hp": 200, "Luck": 6 },
              { "MasterEnemyStatusId": 3, "MasterEnemyStatusGroupId": 1, "Level": 14, "Hp": 201, "Luck": 36 } ] }
            """);

        var status = tables.GetUnitEnemyStatusData(1, level);

        Assert.Equal((hp, luck), (status.Hp, status.Luck));
        // Group 2 has no rows, which is an error whatever the level, whereas a level outside the
        // rows of a known group is not.
        Assert.Throws<MissingRowException>(() => tables.GetUnitEnemyStatusData(2, level));
    }

    [Fact]
    public void Every_column_reaches_the_field_of_its_name()
    {
        var tables = Load($$"""
            { {{Numbered<EnemyDamageRateData>("MasterEnemyDamageRate")}},
              {{Numbered<UnitDurabilityData>("MasterEnemyDurability")}},
              {{Numbered<UnitMotionData>("MasterEnemyMotion")}} }
            """);

        object[] records =
            [tables.GetEnemyDamageRateData(1)!, tables.GetUnitEnemyDurabilityData(1)!,
                tables.GetUnitEnemyMotionData(1)!];

        Assert.All(records, record =>
        {
            // The columns were numbered from 1 in this same field order, so a swapped column shows
            // as a number out of place and an unread one as a gap.
            var values = Numbers(record.GetType()).Select(field => (int)field.GetValue(record)!).ToArray();
            Assert.Equal(Enumerable.Range(1, values.Length), values);
        });
    }

    [Fact]
    public void A_group_keeps_its_ten_slots_and_a_missing_efficacy_leaves_only_its_own_empty()
    {
        // Slots 1, 3 and 10 of the row become indexes 0, 2 and 9. Efficacy 404 has no row of its
        // own: its slot still has Data, but the CommonEfficacyData in it is null, and the other
        // slots are read as usual.
        var group = Load("""
            { "MasterEfficacyGroup": [{ "MasterEfficacyGroupId": 1,
                "EfficacyTarget1": "Self", "EfficacyCategory1": "Status", "MasterEfficacyId1": 5,
                "EfficacyTarget3": "SelectAllyActive", "EfficacyCategory3": "Common", "MasterEfficacyId3": 404,
                "EfficacyTarget10": "TargetEnemy", "EfficacyCategory10": "Ailment", "MasterEfficacyId10": 6 }],
              "MasterEfficacyStatus": [{ "MasterEfficacyStatusId": 5, "Group": 2, "Slot": 3, "Value": 4 }],
              "MasterEfficacyAilment": [{ "MasterEfficacyAilmentId": 6, "Rate": 8, "IntValue10": 9 }] }
            """).GetEfficacyGroupData(1)!;

        var slots = group.EfficacyList;
        Assert.Equal([0, 2, 9], Enumerable.Range(0, slots.Count).Where(i => slots[i].Data is not null));
        // EnableIcon isn't given in the row and must come out true by itself.
        Assert.True(slots[0].Data!.StatusEfficacyData is { GroupId: 2, SlotId: 3, Value: 4, EnableIcon: true });
        Assert.Null(slots[2].Data!.CommonEfficacyData);
        Assert.True(slots[9] is (EfficacyTarget.TargetEnemy, { AilmentEfficacyData: { Rate: 8, IntValues: [.., 9] } }));
        Assert.Equal((true, false), (group.NeedsSelect(), group.IsTargetMyPartyOnly()));
    }

    [Fact]
    public void An_enemys_other_timelines_lie_beside_its_model()
    {
        var data = Load("""
            { "MasterEnemyTimeline": [
              { "MasterEnemyTimelineId": 1, "BattleIdle": "default", "BattleStepBackward": "Hop",
                "BattleAttack12": "Bite" }] }
            """).GetEnemyTimelineData(1);

        // The last part of AssetPath gives way to Timeline/Battle and the timeline's name.
        // BattleIdle yields no path, because "default" stands for no override.
        Assert.Equal(
            ["a/b/c/d/Timeline/Battle/Hop", "a/b/c/d/Timeline/Battle/Bite"],
            data.GetOverrideTimelinePaths(new() { AssetPath = "a/b/c/d/e" }));
        // The names asked for differ from the columns: Battle_BackForward reads
        // BattleStepBackward.
        Assert.Equal(("Hop", "Bite"), (data.NameOf("Battle_BackForward"), data.NameOf("Battle_Attack12")));
    }

    [Fact]
    public void A_member_takes_its_statuses_equipment_and_strategy_from_what_the_player_has_made_of_it()
    {
        // The tables are empty, so the statuses checked below can't come from a row.
        Load("{}");
        var own = new OutGameParameters
        {
            hp = 1, mp = 2, phyAtk = 3, phyDef = 4, magAtk = 5, magDef = 6, luck = 7,
            strategyPolicyType = StrategyPolicyType.Healer,
            equipmentParameters =
            [
                new(1, EfficacyTarget.All, EfficacyStatusType.Luck, EfficacyValueType.Direct, 10),
                new(2, EfficacyTarget.All, EfficacyStatusType.Luck, EfficacyValueType.Ratio, 11000),
            ],
        };

        // Read from a clone, so copying has to carry the statuses, the equipment and the paths
        // along.
        var data = new BattleCharacterData(600211101001, own).Clone().Data;

        // StatusType 1 to 7 runs in the order from hp to luck. Luck stays 7 although two pieces of
        // equipment raise it: they are kept apart as efficacies and not worked into the status.
        Assert.Equal(Enumerable.Range(1, 7),
            Enumerable.Range(1, 7).Select(i => data.UnitData.StatusData.Value((StatusType)i)));
        // The ratio efficacy comes out ahead of the direct one, though it was given second.
        Assert.Equal([2, 1], data.EquipmentEfficacies.Select(one => one.StatusEfficacyData.GroupId));
        Assert.All([data.NpcAiAssetPath, data.AutoAiAssetPath], path => Assert.Matches("[a-zA-Z]_Healer$", path));
        // The policy's name may end the path once, not twice in a row.
        Assert.DoesNotContain("Healer_Healer", data.NpcAiAssetPath);
        // Id 0 makes an invalid member even with full parameters.
        Assert.False(new BattleCharacterData(0, own).IsValid);
    }

    /// <summary>
    /// The first value is the expected answer. The second row is a tie of two against two and goes
    /// to Fire, which stands first in the list. The third shows that number beats order: Wind comes
    /// first, but Moon comes twice. With nothing given the answer is None.
    /// </summary>
    [Theory]
    [InlineData(Fire, Fire, Water, Fire)]
    [InlineData(Fire, Fire, Water, Water, Fire)]
    [InlineData(Moon, Wind, Moon, Moon)]
    [InlineData(None)]
    public void The_element_attack_takes_the_element_given_most(AttributeType taken, params AttributeType[] given) =>
        Assert.Equal(taken, BattleSpecialAttackData.CalculateTargetAttribute([.. given]));

    [Fact]
    public void The_result_counts_for_the_character_that_did_it()
    {
        var result = new BattleResultData { Characters = [new() { characterId = "a" }, new() { characterId = "b" }] };

        foreach (var damage in new[] { 120, 300, 80 }) result.AddCharacterDamage("b", damage);
        foreach (var skill in new[] { 7, 9, 7 }) result.AddSkillCount(skill, "a");
        // An unknown id must be passed over without an exception and without a change to the two
        // known characters.
        result.AddCharacterDamage("stranger", 1);

        // Whole logs are compared, so fields not named here must still have their defaults. Skills
        // 7, 9 and 7 make 3 uses for a; 120 + 300 + 80 = 500 in 3 hits, with 300 the highest, for
        // b.
        Assert.Equal(new() { characterId = "a", useSkillCount = 3 }, result.Characters[0]);
        Assert.Equal(
            new() { characterId = "b", damage = 500, attackMaxDamage = 300, attackNormalCount = 3 },
                result.Characters[1]);
        Assert.Equal([(7L, 2), (9L, 1)], result.Skills.Select(log => (log.skillId, log.count)));
    }

    /// <summary>
    /// GetFields gives public fields, and those of other types than int are dropped, so the column
    /// test doesn't cover them.
    /// </summary>
    private static IEnumerable<System.Reflection.FieldInfo> Numbers(Type record) =>
        record.GetFields().Where(field => field.FieldType == typeof(int));

    /// <summary>A table of one row, whose columns count up in the order of a record's fields.</summary>
    private static string Numbered<T>(string table) => $$"""
        "{{table}}": [{ "{{table}}Id": 1,
          {{string.Join(", ", Numbers(typeof(T)).Select((field, i) => $"\"{field.Name}\": {i + 1}"))}} }]
        """;

    /// <summary>
    /// The text must be handed over before Load reads it. As the instance is shared, a test may
    /// ignore the result when the code under test goes to BattleMaster itself.
    /// </summary>
    private MasterManager Load(string tables)
    {
        _game.UseTables(tables);
        _game.Await(BattleMaster.Instance.Load());
        return BattleMaster.Instance;
    }
}
