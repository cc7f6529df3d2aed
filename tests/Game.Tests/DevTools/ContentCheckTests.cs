/*
 * Runs ContentCheck and ContentUse over content folders, first the shipped one and then temporary
 * ones with planted mistakes. The planting tests write small XML and JSON files through Write, run
 * the check and compare the faults with an exact list, so a missing fault, an extra one or another
 * order fails the test. The places of the mistakes matter: the expected texts carry line numbers,
 * and a line break moved in a planted file changes them. The content is checked against the master
 * tables of the game, which is why real ids of chapters and stages appear in the file names.
 */
namespace Tarnel.Tests.DevTools;

public sealed class ContentCheckTests(ITestOutputHelper output)
{
    [Fact]
    public void The_shipped_documents_have_no_faults()
    {
        using var game = new TestGame();
        var faults = game.Await(ContentCheck.RunAsync(ContentFolder.OfProgram()));
        // The faults are joined into the message, so a failed run tells all of them and not just
        // their number.
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>With <c>-showLiveOutput</c> it tells what uses each kind.</summary>
    [Fact]
    public void Most_of_what_battles_can_do_is_used()
    {
        using var game = new TestGame();
        game.Await(game.Get<LanguageSwitch>().RestoreAsync());
        var use = game.Await(ContentUse.OfAllAsync(ContentFolder.OfProgram()));
        output.WriteLine($"{use}");
        // Conditions only need a minimum of 15 kinds in use, while the three topics below may
        // leave no kind unused.
        Assert.True(use.UsedOf("Conditions").Count >= 15);
        foreach (var topic in new[] { "Common efficacies", "Ailments", "Ailments that an item ends" })
            Assert.Empty(use.UnusedOf(topic));
    }

    [Fact]
    public void All_faults_are_found_in_one_run_each_with_its_file_and_line()
    {
        using var folder = new TemporaryFolder();
        Plant("parts/Row.xml", "<Object>\n<Image colour=\"#FFFFFF\"/>\n</Object>");
        Plant(
            "views/A.xml", "<Object>\n<Object from=\"parts/Row\"/>\n<Image sprite=\"nowhere\"/>\n<Imagee/>\n</Object>");
        Plant("views/B.xml", "<Object>\n<Image>\n</Object>");
        Plant("graphs/G.json", "{\n\"First\": [{ \"is\": \"Nobody\" }]\n}");
        Plant("data/D.json", "{\n\"a\": 1,\n\"a\": 2\n}");

        using var game = new TestGame();
        var faults = game.Await(ContentCheck.RunAsync(new ContentFolder(folder.Path)));

        // Only the part before the first colon and space is compared, that is the file and the
        // line. The wording may change freely, but the order by path may not.
        Assert.Equal(
            ["data/D.json:3", "graphs/G.json:2", "parts/Row.xml:2", "views/A.xml:3", "views/A.xml:4", "views/B.xml:3"],
            faults.Select(fault => fault.Split(": ")[0]));

        void Plant(string file, string text) => Write(folder, file, text);
    }

    [Fact]
    public void What_a_units_timelines_refer_to_must_exist()
    {
        using var folder = new TemporaryFolder();
        using var game = new TestGame();
        const string Enemy = "Enemy/Hushling/HushlingDefault/Field/HushlingDefault/HushlingDefault";
        // The figure ties timeline A to an enemy, so its labels are looked up in the enemy tables
        // and its track target among the figure's parts.
        Write(folder, Enemy + ".xml", "<Object><with.TimelineAnimator source=\"timelines/Battle/A\"/></Object>");
        Write(folder, "timelines/Battle/A.json", """
            { "timelines": { "Bite": { "length": 9,
              "markers": [
                { "is": "SystemEffectStartSignal", "effectId": 7 },
                { "is": "BulletSignal", "bulletId": 8 },
                { "is": "SoundSignal", "cueName": "BTL_NOTHING" },
                { "is": "BulletSignal", "bulletLabel": "BulletLabel99" }],
              "tracks": {
                "HitTrack": [{ "attackLabel": "AttackLabel99" }],
                "Glow": { "is": "ActivateBindSceneObjectTrack", "on": "Tail", "clips": [{}] } } } } }
            """);
        // No figure names this timeline. Its fault shows that a timeline is also checked by
        // itself, here for a clip that plays another which doesn't exist.
        Write(folder, "timelines/Battle/B.json", "{ \"timelines\": {\n\"Bite\": { \"plays\": \"Snap\" } } }");

        // Each fault is cut down before the comparison: the common folder goes from the front, and
        // whatever follows \" for \" from the end. Distinct then merges faults that differed only
        // there. A fault from a file outside that folder would be cut in the wrong place and fail
        // the test.
        Assert.Equal(
        [
            "A.json:3: there is no Effect \"7\"",
            "A.json:4: there is no Bullet \"8\"",
            "A.json:5: there is no Cue \"BTL_NOTHING\"",
            "A.json:6: MasterBulletLabelEnemy has no \"BulletLabel99\"",
            "A.json:8: MasterAttackLabelEnemy has no \"AttackLabel99\"",
            $"A.json:9: {Enemy} has no part \"Tail\"",
            "B.json:2: timelines/Battle/B has no clip \"Snap\"",
        ], game.Await(ContentCheck.RunAsync(new ContentFolder(folder.Path)))
            .Select(fault => fault["timelines/Battle/".Length..].Split(" for ")[0]).Distinct());
    }

    [Fact]
    public void A_last_stage_that_ends_with_its_boss_must_have_one_and_no_chest()
    {
        using var folder = new TemporaryFolder();
        using var game = new TestGame();
        // The name holds the chapter and the number of the stage: 210010001302 and 6 make stage
        // 2100100013026, whose row in the tables says how it ends.
        const string Stage = "Stage/SpawnPosition/Enemy/Battle_GloamwoodSnow/210010001302_6.json";
        Write(folder, Stage,
            """
            { "field": "stages/fields/Chest",
              "stageEnemyDatas": [{ "enemyId": 5001003, "level": 1, "questDropGroupId": 999 }] }
            """);
        Write(folder, "stages/fields/Chest.xml", "<TreasureChestObstacleGimmick space=\"true\"/>");
        Assert.Equal(
            [
                $"{Stage}:1: questDropGroupId 999 has no rows in MasterQuestDrop",
                $"{Stage}:1: stage 2100100013026 ends by BossHpRatio, and has no boss",
                $"{Stage}:1: stage 2100100013026 is the last, and its chest can't be opened",
            ],
            game.Await(ContentCheck.RunAsync(new ContentFolder(folder.Path))).Select(fault => $"{fault}"));
    }

    [Fact]
    public void A_quests_stages_share_no_obstacles_and_no_way_leads_past_its_end()
    {
        using var folder = new TemporaryFolder();
        using var game = new TestGame();
        const string Stage = "Stage/SpawnPosition/Enemy/Battle_LowReeds/21001000110";
        // The two files are stages 2 and 3 of one chapter and share one field, so each obstacle in
        // it exists twice in the quest.
        foreach (var number in (string[])["3_2", "3_3"])
            Write(folder, $"{Stage}{number}.json", """{ "field": "stages/fields/Yard", "stageEnemyDatas": [] }""");
        Write(folder, "stages/fields/Yard.xml",
            """
            <Object space="true">
              <BreakableObstacleGimmick name="Barrel"/> <SwitchObstacleGimmick name="Lever" switchId="1"/>
              <MagicCircleCollisionGimmick name="Circle" nextStageNumber="6"/>
            </Object>
            """);
        const string Known = "an earlier stage of the quest has a",
            Counts = "too, and what became of it would count here";
        // Only the later stage is blamed for the shared obstacles. The switch is known by its
        // switchId, as Switch_1, and the barrel by its field and name. The circle is wrong in both
        // stages, since 6 is past the last of 5.
        Assert.Equal(
            [
                $"{Stage}3_2.json:1: Circle leads to stage 6 of 5",
                $"{Stage}3_3.json:1: Circle leads to stage 6 of 5",
                $"{Stage}3_3.json:1: {Known} \"Switch_1\" {Counts}",
                $"{Stage}3_3.json:1: {Known} \"stages/fields/Yard/Barrel\" {Counts}",
            ],
            game.Await(ContentCheck.RunAsync(new ContentFolder(folder.Path))).Select(fault => $"{fault}"));
    }

    [Fact]
    public void A_map_marks_the_chests_of_its_stages_and_no_others()
    {
        using var folder = new TemporaryFolder();
        using var game = new TestGame();
        const string Stage = "Stage/SpawnPosition/Enemy/Battle_LowReeds/21001000110";
        // Holds both the file and the start of its faults; the text before the first colon is
        // taken later as the path to write to.
        const string Maps = "Stage/MiniMap/MiniMapSetting.json:1: chapter 210010001103",
            Labels = "Stage/TreasureChest/TreasureChestLabelSetting.json";
        for (var stage = 1; stage <= 3; stage++)
        {
            // With two dollar signs only doubled braces insert a value, so the single ones stay as
            // JSON.
            Write(folder, $"{Stage}3_{stage}.json", $$"""{ "field": "stages/fields/{{stage}}", "stageEnemyDatas": [] }""");
            Write(folder, $"stages/fields/{stage}.xml",
                $"<TreasureChestObstacleGimmick space=\"true\" treasureChestId=\"{stage}\"/>");
        }
        // The index counts from 0, so index 2 is stage 3. Index 0 marks chest 1 correctly, index 1
        // is left out, and index 2 misspells \"well\". That one slip gives three faults: chest 3
        // is unmarked, \"wel\" is unknown and \"well\" is unused.
        Write(folder, Maps.Split(':')[0], """
            { "stageSetting": [{ "questInfo": { "questChapterId": [210010001103], "stageImagePath": "" }, "stageInfo": [
              { "index": 0, "isTreasure": true,
                "treasureInfo": { "normalLabelList": ["gate"], "hardLabelList": ["gate"], "veryHardLabelList": ["gate"] } },
              { "index": 2, "isTreasure": true, "treasureInfo": { "normalLabelList": ["wel"] } }] }] }
            """);
        Write(folder, Labels, """
            { "treasureChestLabelList": [
              { "labelName": "gate", "treasureChestId": 1 }, { "labelName": "well", "treasureChestId": 3 }] }
            """);
        Assert.Equal(
            [
                $"{Maps}, index 1: the map doesn't mark chest 2",
                $"{Maps}, index 2: the map doesn't mark chest 3",
                $"{Maps}, index 2: the map marks \"wel\", which is no label of a chest that stands there",
                $"{Labels}:1: no map uses the label \"well\"",
            ],
            game.Await(ContentCheck.RunAsync(new ContentFolder(folder.Path))).Select(fault => $"{fault}"));
    }

    private static void Write(TemporaryFolder folder, string file, string text)
    {
        // The folders on the way are created first, as WriteAllText doesn't create them; for
        // folders that exist this does nothing.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder.Path, file))!);
        File.WriteAllText(Path.Combine(folder.Path, file), text);
    }
}
