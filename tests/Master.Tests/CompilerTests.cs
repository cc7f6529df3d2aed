using Tarnel.Content;
using Tarnel.Content.Tables;
using Tarnel.Engine.Content;

namespace Tarnel.Master.Tests;

public sealed class CompilerTests : IDisposable
{
    private readonly TemporaryFolder _root = new();

    public CompilerTests()
    {
        Put("settings/content.json", """{ "tablePassword": "c2VjcmV0" }""");
        Put("content/master/MasterRelease.json", """[{ "MasterReleaseId": 1, "ReleaseLabel": "release.default" }]""");
        Put("content/master/MasterPoint.json", """
            [
              { "MasterPointId": 1, "PointCategory": "Gem", "Icon": "a" },
              { "MasterPointId": 2, "PointCategory": "Gold", "Icon": "b" },
            ]
            """);
        Put("content/text/en/MasterPoint.json", """{ "1.name": "Gems", "2.name": "Gold", "1.description": "-", "2.description": "-" }""");
        Put("content/text/ja/MasterPoint.json", """{ "1.name": "ジェム", "2.name": "ゴールド", "1.description": "-", "2.description": "-" }""");
        Directory.CreateSymbolicLink(
            Path.Combine(_root.Path, "content/fonts"),
            Path.Combine(ContentJob.FindRoot(AppContext.BaseDirectory), "content/fonts"));
    }

    public void Dispose() => _root.Dispose();

    private void Put(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(_root.Path, path))!);
        File.WriteAllText(Path.Combine(_root.Path, path), text);
    }

    private TableReader Written => new(
        new ContentFolder(Path.Combine(_root.Path, "artifacts/content")),
        TableSettings.Load(Path.Combine(_root.Path, "settings")));

    private ContentJob Run()
    {
        var job = new ContentJob(_root.Path);
        new TableStep().Run(job);
        return job;
    }

    [Fact]
    public void WritesEveryTableAndTextTableOnce()
    {
        var (job, languages) = (Run(), 2);
        Assert.Empty(job.Problems);
        var texts = languages * GlobalL10NMasterContainer.LocalizedTables().Count();
        Assert.Equal(MasterTables.All.Count + texts + 1, job.Written);
        Assert.Equal(0, Run().Written);

        Put("content/text/en/MasterPoint.json", """{ "1.name": "Stones", "2.name": "Gold", "1.description": "-", "2.description": "-" }""");
        Assert.Equal(1, Run().Written);
    }

    [Fact]
    public void AnotherWordForTheSameThingIsRefused()
    {
        Put("content/text/words.json", """{ "ja": { "メモリージェム": ["ジェム強化"] } }""");
        Put("content/text/ja/MasterPoint.json", """{ "1.name": "メモリージェム強化", "2.name": "ジェム強化", "1.description": "-", "2.description": "-" }""");
        Put("content/pages/ja/help.txt", "メモリージェム強化\n{ジェム強化}\nジェム強化");
        var problems = Run().Problems;
        Assert.Equal(["MasterPoint.json", "help.txt"], problems.Select(problem => Path.GetFileName(problem.File)));
        Assert.Equal(3, problems[1].Line);
        Assert.All(problems, problem => Assert.Contains("ジェム強化", problem.Text));
    }

    [Fact]
    public async Task RowsRepeatAlongRangesAndTakeDefaults()
    {
        Put("content/master/MasterUserLevel.json", """
            [
              { "defaults": { "MaxFriendCount": 30, "*StaminaEvent": 9 } },
              { "for": { "Level": "1..3" }, "MasterUserLevelId": "= 100 + Level", "MaxStamina": 50,
                "RequiredExp": "= 10 * (Level - 1) * Level / 2" },
            ]
            """);
        Assert.Empty(Run().Problems);

        var levels = (await Written.ReadAsync<MasterUserLevelContainer>()).DataList;
        Assert.Equal(
            [(101, 1, 0), (102, 2, 10), (103, 3, 30)],
            levels.Select(l => (l.MasterUserLevelId, l.Level, l.RequiredExp)));
        Assert.All(levels, l => Assert.Equal((30, 9, 50), (l.MaxFriendCount, l.MaxStaminaEvent, l.MaxStamina)));
    }

    [Fact]
    public async Task MessagesAndStoriesMakeTheirRows()
    {
        Put("content/text/en/messages/General.json", """{ "General.Close": "Close" }""");
        Put("content/text/ja/messages/General.json", """{ "General.Close": "閉じる" }""");
        Put("content/text/en/stories/Prologue.json", """{ "T01": "It is late." }""");
        Put("content/text/ja/stories/Prologue.json", """{ "T01": "もう遅い。" }""");
        Assert.Empty(Run().Problems);

        var message = (await Written.ReadAsync<MasterMessageContainer>()).LabelIndexer["General.Close"];
        var stories = await Written.ReadAsync<MasterLuaTextContainer>();
        var story = Assert.Single(stories.LuaScriptFileNameIndexer["Prologue"]);
        var texts = await Written.ReadAsync<MasterLocalizationContainer>("l10nmaster/ja/l10nmessage");
        Assert.Equal("閉じる", texts.Find(message.MasterMessageId, "message"));
        texts = await Written.ReadAsync<MasterLocalizationContainer>("l10nmaster/en/l10nluatext");
        Assert.Equal("It is late.", texts.Find(story.MasterLuaTextId, "text"));
    }

    [Theory]
    [InlineData("master/MasterPoint.json",
        "[\n{ 'MasterPointId': 1, 'Icn': 'a' }]",
        "(2): error: MasterPoint has no column 'Icn'")]
    [InlineData("master/MasterPoint.json",
        "[\n{ 'MasterPointId': 1, 'PointCategory': 'Silver' }]",
        "(2): error: 'PointCategory' takes a PointCategory: it has no member 'Silver'")]
    [InlineData("master/MasterPoint.json",
        "[\n{ 'MasterPointId': 1,\n 'Name': 'a' }]",
        "(3): error: 'Name' differs by language: write it in content/text")]
    [InlineData("master/MasterPoint.json", "[\n{ 'MasterPointId': 1 ]", "(2): error:")]
    [InlineData("master/MasterPints.json", "[]", "(1): error: no table is called like this file")]
    [InlineData("master/MasterUserLevel.json",
        "[{ 'MasterUserLevelId': 1, 'Level': 5000000000 }]",
        "(1): error: 'Level' takes a int")]
    [InlineData("master/MasterUserLevel.json",
        "[{ 'MasterUserLevelId': 1, 'Level': '= 2 * (x' }]",
        "(1): error: 'Level' takes a int: 'x' in ' 2 * (x' is no number")]
    [InlineData("master/MasterReward.json",
        "[\n{ 'MasterRewardId': 1, 'MasterRewardGroupId': 1 },\n{ 'MasterRewardId': 1, 'MasterRewardGroupId': 1 }]",
        "(3): error: MasterReward 1: MasterRewardId 1 is taken by")]
    [InlineData("master/MasterReward.json",
        "[{ 'MasterRewardId': 1, 'MasterRewardGroupId': 1, 'RewardType': 'Item', 'RewardItemId': 5, 'Quantity': 1 }]",
        "RewardItemId names 5, which no item table has")]
    [InlineData("master/MasterReward.json",
        "[{ 'MasterRewardId': 1 }]",
        "the game breaks without MasterRewardGroupId")]
    [InlineData("master/MasterTutorial.json",
        "[{ 'MasterTutorialId': 1, 'MasterQuestChapterId': 8 }]",
        "MasterQuestChapterId names 8, which MasterQuestChapter has not")]
    [InlineData("master/MasterTutorial.json",
        "[{ 'MasterTutorialId': 1, 'MasterRewardGroupId': 8 }]",
        "MasterRewardGroupId names group 8, of which MasterReward has no row")]
    [InlineData("master/MasterTutorial.json",
        "[{ 'MasterTutorialId': 1, 'ReleaseLabel': 'spring' }]",
        "ReleaseLabel names 'spring', which MasterRelease has not")]
    [InlineData("master/MasterUserLevel.json",
        "[{ 'for': { 'Level': '1..2' }, 'MasterUserLevelId': '= Level',\n"
        + "'MaxStamina': 1, 'RequiredExp': '= 5 - Level' }]",
        "RequiredExp falls from 4 to 3")]
    [InlineData("master/MasterUserLevel.json",
        "[{ 'MasterUserLevelId': 1, 'Level': 2, 'MaxStamina': 1 }]",
        "Level is 2 where 1 comes next")]
    [InlineData("master/MasterCommonItem.json",
        "[{ 'MasterCommonItemId': 2, 'ItemCategory': 'Common', 'Icon': 'a', 'MaxLimit': 1 }]",
        "has an item of this id, and items share one list")]
    [InlineData("master/MasterEnemyDamageRate.json",
        "[{ 'MasterEnemyDamageRateId': 1 }]",
        "BlowDamageRate must be written, also when it is 0")]
    [InlineData("master/MasterBullet.json",
        "[{ 'for': { 'n': '1..2' }, 'MasterBulletId': '= n', 'Name': 'a', 'Template': 'b', 'CallBulletId': '1/2' }]",
        "CallBulletId leads back to this bullet")]
    [InlineData("master/MasterTips.json", "[{ 'MasterTipsId': 3 }]", "MasterTips 3: text/en/MasterTips.json lacks '3.title'")]
    [InlineData("master/MasterPassiveSkill.json", "[{ 'MasterPassiveSkillId': 7 }]", "MasterPassiveSkill 7: nobody has it")]
    [InlineData("text/en/MasterPoint.json",
        "{ '1.name': 'Gems', '2.name': 'Gold',\n '3.name': '?' }",
        "(2): error: MasterPoint has no '3.name'")]
    [InlineData("text/en/MasterPoint.json",
        "{ '1.name': 'Gems', '2.name': '{0} gold' }",
        "fills other places than in English: {0} gold")]
    [InlineData("text/de/MasterPoint.json", "{ '1.name': '<colour=#fff>Edelsteine' }", "no text has the tag <colour=#fff>")]
    [InlineData("text/de/MasterPoint.json", "{ '1.name': 'ش' }", "the game's own fonts have no 'ش'")]
    [InlineData("text/zh/MasterPoint.json", "{ '1.name': '珺' }", "the game's own fonts have no '珺'")]
    [InlineData("text/en/MasterPoint.json", "{ '1.name': '“Gems”' }", "“ is no quotation mark or apostrophe here")]
    [InlineData("text/de/MasterPoint.json", "{ '1.name': '5 %' }", "\" %\" has another space here: text/de.md")]
    [InlineData("text/fr/MasterPoint.json", "{ '1.name': 'Joyaux\u00A0?' }", "has another space here: text/fr.md")]
    [InlineData("text/xx/MasterPoint.json", "{}", "the game has no language of this code")]
    public void APlantedFaultIsFoundWhereItStands(string file, string text, string expected)
    {
        Put("content/" + file, text.Replace('\'', '"'));

        var problems = Run().Problems;

        Assert.Contains(problems, problem => problem.ToString().Contains(expected, StringComparison.Ordinal));
        Assert.False(Directory.Exists(Path.Combine(_root.Path, "artifacts")));
    }

    [Fact]
    public void Nobody_joins_twice()
    {
        Put("content/master/MasterCharacter.json", """
            [{ "MasterCharacterId": 7, "MasterIdentityId": 70, "CharacterType": "Playable" },
            { "MasterCharacterId": 8, "MasterIdentityId": 70, "CharacterType": "Playable" }]
            """);
        Put("content/master/MasterReward.json", """
            [{ "MasterRewardId": 1, "MasterRewardGroupId": 1, "RewardType": "Character", "RewardItemId": 7, "Quantity": 1 },
            { "MasterRewardId": 2, "MasterRewardGroupId": 2, "RewardType": "Character", "RewardItemId": 8, "Quantity": 1 }]
            """);
        Put("content/master/MasterQuestChapter.json", """
            [{ "MasterQuestChapterId": 3, "FirstClearMasterRewardGroupId": 1 }]
            """);

        Assert.Contains(Run().Problems, problem => problem.ToString().Contains(
            "MasterReward 1: this person joins with chapter 3, and comes a second time by", StringComparison.Ordinal));
    }

    [Fact]
    public void A_floor_asks_for_something_and_not_for_the_same_as_the_one_before()
    {
        Put("content/master/MasterQuestEpisode.json", """[{ "MasterQuestEpisodeId": 1, "HardType": "Tower" }]""");
        Put("content/master/MasterQuestChapter.json", """
            [{ "defaults": { "MasterQuestEpisodeId": 1, "CanUseItem": 1, "TimeLimit": 600 } },
            { "MasterQuestChapterId": 11, "ChapterNum": 1, "PartyType": "MainOnly" },
            { "MasterQuestChapterId": 12, "ChapterNum": 2, "TimeLimit": 180 },
            { "MasterQuestChapterId": 13, "ChapterNum": 3, "TimeLimit": 240, "CanUseItem": 0 },
            { "MasterQuestChapterId": 14, "ChapterNum": 4 }]
            """);

        Assert.Equal(
            ["MasterQuestChapter 13: it asks for the same as the floor before it",
                "MasterQuestChapter 14: a floor has a rule, leaders only, no items or a short time"],
            Run().Problems.Select(problem => problem.Text).Where(text => text.Contains("floor")));
    }

    [Fact]
    public void A_goal_and_a_talent_say_what_they_are()
    {
        Put("content/master/MasterQuestMission.json", """
            [{ "defaults": { "MasterQuestMissionGroupId": 1 } },
            { "MasterQuestMissionId": 1, "MissionType": "MaxCombo", "RequiredValue": 10 },
            { "MasterQuestMissionId": 2, "MissionType": "MaxCombo", "RequiredValue": 40 },
            { "MasterQuestMissionId": 3, "MissionType": "NotAbnormalStatus", "RequiredValue": 2 },
            { "MasterQuestMissionId": 4, "MissionType": "CharacterInParty", "RequiredValue": 10205 },
            { "MasterQuestMissionId": 5, "MissionType": "CharacterInParty", "RequiredValue": 10306 }]
            """);
        Put("content/master/MasterPassiveSkill.json", """
            [{ "MasterPassiveSkillId": 1, "MasterEfficacyGroupId": 7 }, { "MasterPassiveSkillId": 2, "MasterEfficacyGroupId": 7 }]
            """);
        Put("content/text/en/MasterQuestMission.json", """
            { "1.description": "A combo of {0}", "2.description": "One ailment at most",
            "3.description": "A combo of {0}", "4.description": "Take Ysmay", "5.description": "Take Ysmay" }
            """);
        Put("content/text/en/MasterPassiveSkill.json", """{ "1.description": "HP up", "2.description": "Luck up" }""");

        Assert.Equal(
            ["MasterQuestMission 3: 'A combo of {0}' of 1 means something else in the data",
                "MasterQuestMission 5: 'Take Ysmay' of 4 means something else in the data",
                "MasterPassiveSkill 2: 'HP up' of 1 means the same in the data",
                "MasterQuestMission 2: doesn't say how many: 40"],
            Run().Problems.Select(problem => problem.Text)
                .Where(text => text.Contains("the data") || text.Contains("how many")));
    }

    [Theory]
    [InlineData(2, null)]
    [InlineData(3, null)]
    [InlineData(1, "chapter 1 opens DoneTutorialEventUnlocked, and no quest there can be played by then")]
    public void A_place_that_opens_has_a_quest_to_play(int opener, string? expected)
    {
        Put("content/master/MasterQuestEpisode.json", """[{ "MasterQuestEpisodeId": 1, "EpisodeType": "Event" }]""");
        Put("content/master/MasterQuestChapter.json", """
            [{ "MasterQuestChapterId": 1 },
            { "MasterQuestChapterId": 2, "ChapterUnlockValue": 1 }, { "MasterQuestChapterId": 3, "ChapterUnlockValue": 2 },
            { "MasterQuestChapterId": 4, "MasterQuestEpisodeId": 1, "ChapterUnlockValue": 2 }]
            """);
        Put("content/master/MasterTutorial.json",
            $$"""[{ "MasterTutorialId": 14001000402, "MasterQuestChapterId": {{opener}} }]""");

        var problem = Run().Problems.Select(problem => problem.Text).SingleOrDefault(text => text.Contains("Tutorial"));
        Assert.Equal(expected is null ? null : $"MasterTutorial 14001000402: {expected}", problem);
    }

    [Fact]
    public void An_item_for_battles_that_nobody_can_get_is_refused()
    {
        Put("content/master/MasterBattleItem.json", """[{ "MasterBattleItemId": 1 }, { "MasterBattleItemId": 2 }]""");
        Put("content/master/MasterQuestDrop.json",
            """[{ "MasterQuestDropId": 1, "Rate": 100, "MasterRewardGroupId": 5 }]""");
        Put("content/master/MasterReward.json",
            """[{ "MasterRewardId": 1, "MasterRewardGroupId": 5, "RewardType": "Item", "RewardItemId": 2 }]""");

        Assert.Equal(
            ["MasterBattleItem 1: no drop, clear, sale or lasting exchange gives this Item"],
            Run().Problems.Select(problem => problem.Text).Where(text => text.Contains("gives this")));
    }

    [Theory]
    [InlineData("", 101, "its conditions InField and SubCharacter never hold together")]
    [InlineData("", 102, "its conditions Dead and Targeted never hold together")]
    [InlineData("", 103, "its conditions LowerStatusType and HigherStatusType never hold together")]
    [InlineData("'MasterPassiveSkillId': 9", 0, "MasterPassiveSkillId names 9, which MasterPassiveSkill has not")]
    [InlineData("'MasterPassiveSkillId': 1", 0, "its rule 1 leaves nobody any AllDamage")]
    [InlineData("'MasterPassiveSkillId': 2", 0, "its rule 2 keeps everybody from acting for good: Sleep has no Duration")]
    [InlineData("'MasterPassiveSkillId': 3", 0, "its rule 3 fells everybody after 50 s, and the quest takes 60 at best")]
    [InlineData("'MasterPassiveSkillId': 4, 'MasterQuestMissionGroupId': 1", 0,
        "its rule 4 hurts, and a mission counts all damage")]
    [InlineData("'MasterPassiveSkillId': 5, 'PartyType': 'MainOnly'", 0,
        "its rule 5 is for those who wait, and nobody waits there")]
    [InlineData("'MasterPassiveSkillId': 6, 'MasterPassiveSkillId3': 7", 0,
        "its rules 6 and 7 contradict each other: one raises UseMPCut, the other lowers it")]
    [InlineData("'MasterPassiveSkillId': 4, 'MasterPassiveSkillId2': 6, 'MasterPassiveSkillId3': 8", 0, null)]
    public void ARuleUnderWhichNobodyCouldWinIsRefused(string rules, int skill, string? expected)
    {
        Put("content/master/MasterPassiveSkillCondition.json", """
            [{ "defaults": { "Rate": 10000 } }, { "MasterPassiveSkillConditionId": 1 },
            { "MasterPassiveSkillConditionId": 2, "PassiveSkillConditionType": "InField" },
            { "MasterPassiveSkillConditionId": 3, "PassiveSkillConditionType": "SubCharacter" },
            { "MasterPassiveSkillConditionId": 4, "PassiveSkillConditionType": "Dead" },
            { "MasterPassiveSkillConditionId": 5, "PassiveSkillConditionType": "Targeted" },
            { "MasterPassiveSkillConditionId": 6, "PassiveSkillConditionType": "LowerStatusType", "IntValue1": 1, "IntValue2": 3000 },
            { "MasterPassiveSkillConditionId": 7, "PassiveSkillConditionType": "HigherStatusType", "IntValue1": 1, "IntValue2": 5000 },
            { "MasterPassiveSkillConditionId": 8, "PassiveSkillConditionType": "RegularIntervals", "FloatValue1": 2.5 },
            { "MasterPassiveSkillConditionId": 9, "PassiveSkillConditionType": "LimitedAttributeType", "IntValue1": 4 }]
            """);
        Put("content/master/MasterEfficacyStatus.json", """
            [{ "defaults": { "EfficacyValueType": "Ratio" } },
            { "MasterEfficacyStatusId": 1, "EfficacyStatusType": "AllDamage" },
            { "MasterEfficacyStatusId": 2, "EfficacyStatusType": "UseMPCut", "Value": 12000 },
            { "MasterEfficacyStatusId": 3, "EfficacyStatusType": "UseMPCut", "Value": 8000 }]
            """);
        Put("content/master/MasterEfficacyAilment.json",
            """[{ "MasterEfficacyAilmentId": 1, "EfficacyAilmentType": "Sleep" }]""");
        Put("content/master/MasterEfficacyCommon.json", """
            [{ "MasterEfficacyCommonId": 1, "EfficacyCommonType": "Damage", "IntValue1": 500 },
            { "MasterEfficacyCommonId": 2, "EfficacyCommonType": "Damage", "IntValue1": 100 },
            { "MasterEfficacyCommonId": 3, "EfficacyCommonType": "RecoveryHp" }]
            """);
        string[] efficacies = ["Status 1", "Ailment 1", "Common 1", "Common 2", "Common 3", "Status 2", "Status 3", "Status 3"];
        int[][] conditions = [[1, 1], [1, 1], [8, 1], [8, 1], [3, 1], [1, 1], [1, 1], [9, 1], [2, 3], [5, 4], [7, 6]];
        Put("content/master/MasterEfficacyGroup.json", $"[{string.Join(",", efficacies.Select((one, i) =>
            $"{{ \"MasterEfficacyGroupId\": {i + 1}, \"EfficacyTarget1\": \"Self\", \"EfficacyCategory1\": \"{one[..^2]}\", "
            + $"\"MasterEfficacyId1\": {one[^1]} }}"))}]");
        int[] skills = [1, 2, 3, 4, 5, 6, 7, 8, .. skill == 0 ? [] : new[] { skill }];
        Put("content/master/MasterPassiveSkill.json", $"[{string.Join(",", skills.Select(id =>
            (Id: id, Slots: conditions[id > 100 ? id - 93 : id - 1])).Select(row =>
            $"{{ \"MasterPassiveSkillId\": {row.Id}, \"MasterPassiveSkillConditionId1\": {row.Slots[0]}, "
            + $"\"MasterPassiveSkillConditionId2\": {row.Slots[1]}, \"MasterPassiveSkillConditionId3\": 1, "
            + $"\"MasterEfficacyGroupId\": {Math.Min(row.Id, 8)} }}"))}]");
        Put("content/master/MasterQuestTimeRank.json", """[{ "MasterQuestTimeRankId": 1, "RankSTime": 60 }]""");
        Put("content/master/MasterQuestMission.json",
            """[{ "MasterQuestMissionId": 1, "MasterQuestMissionGroupId": 1, "MissionType": "NoDamage" }]""");
        Put("content/master/MasterQuestChapter.json",
            $"[\n{{ \"MasterQuestChapterId\": 3, \"MasterQuestTimeRankId\": 1, {rules.Replace('\'', '"')} }}]");

        var problems = Run().Problems.Where(problem =>
            problem.Text.Contains("rule") || problem.Text.Contains("condition") || problem.Text.Contains("PassiveSkillId"));

        if (expected is null) Assert.Empty(problems);
        else Assert.EndsWith($": {expected}", Assert.Single(problems).Text);
    }
}
