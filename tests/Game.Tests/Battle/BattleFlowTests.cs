/*
 * Takes quests through their stages and endings: win, loss, continue, retreat, retry, resumption
 * and failed loading. A test starts a battle in _test, brings about a situation with Do or by
 * changing Battle and Quest directly, and works the screens with scripts given to Drive. Run,
 * Until and Reach let the time pass in which the game answers; without them a change hasn't taken
 * effect when it is checked. xUnit makes a new instance for each test case, so folder and battle
 * aren't shared. Battle, Quest and Gems read through _test and follow it when a test puts another
 * in its place.
 */
using Tarnel.Battle;
using Tarnel.Engine.Timelines;
using Tarnel.Master;
using Tarnel.Tests.Net;
using static Tarnel.Battle.BattleTeamData;
using static Tarnel.BattleSwitches;

namespace Tarnel.Tests.Battle;

/// <summary>From stage to stage, and every way out of a battle.</summary>
public sealed class BattleFlowTests : IDisposable
{
    private const long Loaf = 1010001;
    private const string OpenMenu = "click UIBattleCockpitGameStatusView/menuButton",
        Yes = "click UIGenericModal/positiveButton";

    private readonly TemporaryFolder _folder = new();
    /// <summary>
    /// Tests that need another game dispose this one and assign a new one; Dispose then ends
    /// whichever is there last.
    /// </summary>
    private TestBattle _test;

    public BattleFlowTests() => _test = new(_folder.Path);

    private BattleManager Battle => _test.Battle;
    private QuestInfo Quest => _test.Quest;
    private int Gems => _test.Game.Get<PointRepository>().GetGemSync()!.CurrentQuantity;

    public void Dispose()
    {
        // The battle goes before the folder it was given to work in.
        _test.Dispose();
        _folder.Dispose();
    }

    /// <summary>
    /// Manual mode keeps the party from walking to the exit by itself, so the test decides when the
    /// stage changes.
    /// </summary>
    [Fact]
    public void The_exit_opens_with_the_win_and_the_next_stage_takes_up_how_things_stood()
    {
        _test.LendParty(size: 6, level: 5, first: 0, Loaf);
        _test.Start(mode: BattleAutoMode.MANUAL);
        var exit = _test.World.Scenes.All<StageClearCollisionGimmick>().Single();
        Assert.False(exit.IsActive);
        Do(Deed.DefeatEnemies);
        _test.Until(() => exit.IsActive, "The exit stays shut");
        // The calls from here to the charge points move values away from those a battle starts
        // with. A stage that set one of them back would therefore be noticed.
        Battle.SwitchMember(2, ActiveType.InActive1);
        Battle.ChangePlayer(2);
        _test.Run(3);
        Battle.Items[0].Use();
        Battle.AddConsumeBattleItem(Loaf, 2);
        Battle.ChargeElementAttack(slotId: 1, level: 2);
        Battle.CurrentPlayer!.Parameters.OnDamage(17);
        Battle.SetChargePoint(Battle.CurrentPlayer.Object, 42);
        // Both are taken before the step through the exit, since the next stage is measured
        // against them.
        var (before, elapsed) = (Standing(), Battle.ElapsedTime);
        Assert.Equal(("Playing", 0), (_test.Step, Quest.currentStageIndex));

        Battle.CurrentPlayer.SetPosition(exit.Transform.Position);
        _test.Reach("Start");

        Assert.Equal((1, before), (Quest.currentStageIndex, Standing()));
        // The change of stage may cost a fifth of a second at most, so loading time doesn't count
        // as fighting time.
        Assert.InRange(Battle.ElapsedTime, elapsed, elapsed + 0.2f);
        // One loaf was used. The two that were added don't lower that number for a win.
        Assert.Equal(1, Battle.GetConsumeBattleItems(isWin: true).Single().quantity);
        _test.AssertNoErrors();

        // The state is put into one text, so that a single comparison covers it and a failure
        // shows both sides. Whether each member is active is part of it, which covers the switch
        // of members.
        string Standing() => string.Join(' ', [
            Battle.CurrentPlayerData!.UniqueCharacterId, Battle.Items[0].Count,
                Battle.ElementAttack.SpecialAttackDatas.Single().Level,
            .. Battle.Members.Select(member =>
                (member.CurrentHp, member.CurrentChargePoint, member.Ctrl!.Object.IsActive))]);
    }

    [Fact]
    public void Who_has_won_keeps_his_wounds_for_the_next_stage_and_no_poison()
    {
        // All chapter rows get this passive skill, so the party changes stage under its effect.
        // Were it applied again to values it had already raised, the maximum compared below would
        // grow.
        const long TenthMoreHp = 914;
        _test.Dispose();
        _test = new(TestGame.Veteran(edits: new()
        {
            ["MasterQuestChapter"] = row => row["MasterPassiveSkillId"] = TenthMoreHp,
        }));
        _test.LendParty(size: 4, level: 20);
        _test.Start(mode: BattleAutoMode.MANUAL, asksServer: false);
        // The damage rises with the place: of 100 HP the four members lose 0, 25, 50 and 75. So
        // nobody falls, and full health is tried as well as wounds.
        foreach (var (place, member) in Battle.Members.Index())
            member.Ctrl!.Parameters.OnDamage(member.OriginHp * place / 4);
        // Health is taken before the poison, so HP lost to it would break the lower bound at the
        // end.
        var before = Health();
        Battle.CurrentPlayer!.AddEfficacyDirectly(
            EfficacyCategory.Ailment, Arena.Poison, false, false, false, null);
        // Without this check the later one would also pass if the poison had never taken hold.
        Assert.True(Battle.CurrentPlayer!.IsAilment(EfficacyAilmentType.Poison));
        Do(Deed.DefeatEnemies);
        var exit = _test.World.Scenes.All<StageClearCollisionGimmick>().Single();
        _test.Until(() => exit.IsActive, "The exit stays shut");
        Assert.False(Battle.CurrentPlayer!.IsAilment(EfficacyAilmentType.Poison));
        Battle.CurrentPlayer!.SetPosition(exit.Transform.Position);
        _test.Until(() => Quest.currentStageIndex == 1 && _test.Step == "Playing", "No second stage");
        _test.Run(0.1f);

        Assert.All(before.Zip(Health()), it =>
        {
            Assert.Equal(it.First.Max, it.Second.Max);
            // One HP more is allowed, as rounding may give it; one less isn't.
            Assert.InRange(it.Second.Hp, it.First.Hp, it.First.Hp + 1);
        });

        (int Hp, int Max)[] Health() => [.. Battle.Members.Select(member => (member.CurrentHp, member.OriginHp))];
    }

    [Fact]
    public void A_won_quest_reports_every_enemy_and_leaves_the_village_as_it_was()
    {
        // The cameras are counted before the battle adds its own, and again after leaving; a
        // difference means that one was left behind or lost.
        var cameras = Cameras();
        _test.Start();

        Assert.True(_test.FightToEnd());
        var result = Quest.BattleResultData;
        Assert.True(result is { IsCleared: true, ClearTime: > 0, Operation.playMode: 3, Enemies.Count: > 3 });
        Assert.All(result.Enemies, enemy => Assert.Equal((1, 1), (enemy.appearCount, enemy.defeatCount)));
        // The first character alone is held to having dealt damage and having HP left; the others
        // may have done nothing or fallen.
        Assert.All(result.Characters.Take(1), log => Assert.True(log is { damage: > 0, hp: > 0 }));

        _test.Leave();
        Assert.Equal(cameras, Cameras());
        // A battle can slow or stop these clocks, as the last blow does, and a rate that stayed
        // changed would reach beyond the battle.
        Assert.Equal((1, 1), (BattleClocks.Controller.Rate, BattleClocks.BattleSystem.Rate));
        Assert.Null(BattleManager.Instance);
        _test.AssertNoErrors();

        int Cameras() => _test.World.Scenes.All<Engine.Graphics.Camera>().Count();
    }

    [Fact]
    public void Who_reads_the_price_of_a_continue_is_not_hurried_and_pays_nothing_for_one_that_fails()
    {
        using var proxy = new DamagingProxy();
        _test.Dispose();
        // The game is made anew because its requests have to go through the proxy, which the
        // constructor's game knows nothing of.
        _test = new(TestGame.Veteran(host: proxy.Between));
        _test.Start(mode: BattleAutoMode.MANUAL);
        var gems = Gems;
        Do(Deed.DefeatParty);
        // The refusal is set up after the start of the quest, so it meets the request for the
        // continue. Both pauses of 12 seconds outlast the ten after which an unanswered question
        // retires the party.
        proxy.Do(Harm.Refused, "quest/continue");
        Drive("wait UIBattleContinueConfirmModal 15", "click UIBattleContinueConfirmModal/continueButton",
            "wait UIBattleContinueModal", "pause 12", "click UIBattleContinueModal/continueButton",
            "wait UIGenericModal", "click UIGenericModal/negativeButton", "gone UIGenericModal", "pause 12",
            "shown UIBattleContinueModal");
        Assert.Equal(gems, Gems);
        Drive("click UIBattleContinueModal/retireButton");
        _test.Reach("Failed");
    }

    [Fact]
    public void A_party_that_nobody_answers_for_retires_after_ten_seconds()
    {
        _test.Start(mode: BattleAutoMode.MANUAL);
        Do(Deed.DefeatParty);
        // In a minimised window nobody could answer.
        Drive("wait UIBattleContinueConfirmModal 15", "minimize", "pause 60", "restore", "pause 5",
            "shown UIBattleContinueConfirmModal");
        // After being restored the window has had 5 seconds. These 420 frames are 7 more, so the
        // limit of ten is passed, but not if the minute in the minimised window had made the count
        // start over much later.
        _test.Reach("Failed", mostFrames: 60 * 7);
    }

    [Fact]
    public void A_fallen_party_continues_for_its_gems_once_and_retires_the_next_time()
    {
        _test.LendParty(size: 6, level: 5);
        _test.Start(mode: BattleAutoMode.MANUAL);
        var gems = Gems;
        // With MP at zero, the full MP found after the continue can't simply be left over from
        // before.
        foreach (var member in Battle.Members) member.Ctrl!.Parameters.SetMpByRatio(0);
        // The message is given 30 seconds, so that it would still hold its place after the
        // continue if the fall didn't end it.
        Say("Strike now!", VkoUI.UIBattleConstant.MessageType.ENEMY_SKILL, seconds: 30);
        Do(Deed.DefeatParty);
        // Alone there is nobody who could still win for him.
        Drive("wait UIBattleContinueConfirmModal 15", "gone UIBattleContinueConfirmModal/prospects",
            "click UIBattleContinueConfirmModal/continueButton", "wait UIBattleContinueModal",
            "gone UIBattleContinueModal/prospects", "key Escape", "click UIBattleContinueModal/continueButton",
            "gone UIBattleContinueModal");
        _test.Run(1);
        // What was asked of them before they fell no longer holds.
        Say("Kindle", VkoUI.UIBattleConstant.MessageType.SKILL);
        Assert.Equal("Kindle", BattleCache.Instance.UiBattleCockpitView!.messageBar.entity.message);

        Assert.Equal(gems - Quest.selectedChapter!.ContinueGemAmount, Gems);
        Assert.All(
            Battle.Members, member => Assert.Equal((false, member.OriginMp), (member.IsDead, member.CurrentMp)));
        // Six members are alive again, but three stand on the field; the continue mustn't put the
        // reserve there too.
        Assert.Equal(3, Battle.Members.Count(member => member.Ctrl!.Object.IsActive));
        Assert.True(
            Battle is { InQuest: true, IsBattleFinished: false, CurrentPlayer.PlayerInputClient.Enabled: true });

        // The second fall shows that one continue doesn't use up the question: it is asked again
        // and can be declined.
        Do(Deed.DefeatParty);
        Drive("wait UIBattleContinueConfirmModal 15", "click UIBattleContinueConfirmModal/retireButton");
        _test.Reach("Failed");
        Assert.False(Quest.BattleResultData.IsCleared);
        _test.AssertNoErrors();

        void Say(string text, VkoUI.UIBattleConstant.MessageType type, float seconds = 0)
        {
            // The event is raised as the battle would raise it, and 0.2 seconds give the message
            // bar time to take it up.
            EventDispatcher.I.RaiseEvent(new BattleMessageEvent { Message = text, Seconds = seconds, MessageType = type });
            _test.Run(0.2f);
        }
    }

    [Fact]
    public void When_the_time_is_up_no_continue_is_offered()
    {
        _test.Start(mode: BattleAutoMode.MANUAL);
        // Both sides are paused, so that the clock is what ends the battle and not a fall or a
        // win.
        Battle.EnemyAiPauseAll(true);
        Battle.CharacterAiPauseAll(true);
        // The timer starts a little above 01:00 and reaches it by itself. The jump of 57 seconds
        // then leaves four or less, which the 240 frames below cover.
        Battle.ElapsedTime = Quest.selectedChapter!.TimeLimit - 61.5f;
        Drive("expect UIBattleCockpitGameStatusView/timer/text 01:00");
        Battle.ElapsedTime += 57;

        _test.Reach("Failed", mostFrames: 4 * 60);

        Assert.True(Quest is { isTimeOver: true, BattleResultData.IsCleared: false });
    }

    [Fact]
    public void The_menu_holds_the_battle_and_a_retry_begins_the_quest_anew()
    {
        _test.Start();
        // The party plays the first stage itself; the retry is made from the second, so that a
        // return to stage 0 can be told from staying put.
        _test.Until(() => Quest.currentStageIndex == 1 && _test.Step == "Playing", "No second stage", 9000);
        Drive("pause 1", OpenMenu, "wait UIBattleMenuModal");
        var elapsed = Battle.ElapsedTime;
        _test.Run(2);
        // The times have to be exactly equal, as a single frame that ran on behind the menu would
        // change them.
        Assert.Equal(elapsed, Battle.ElapsedTime);

        Drive("click UIBattleMenuModal/challengeAgainButton", "wait UIGenericModal", Yes);
        _test.Reach("Start");

        Assert.Equal((0, 0f), (Quest.currentStageIndex, Battle.ElapsedTime));
        Assert.All(Battle.Enemies, enemy => Assert.Equal(enemy.OriginHp, enemy.CurrentHp));
        // The new attempt is fought to its end too, since a quest could look fresh and still be
        // stuck.
        Assert.True(_test.FightToEnd());
        _test.AssertNoErrors();
    }

    [Fact]
    public void The_river_stands_still_with_who_fights_on_it()
    {
        const long onTheFerry = 210010001201;
        _test.Start(onTheFerry);
        // The transforms are kept and not the positions, so that Places can read the same objects
        // each time.
        var drifting = _test.World.Scenes.All<TranslationObject>().Select(one => one.Transform).ToList();
        var before = Places();
        _test.Run(0.2f);
        // Each of the objects has to have moved. Otherwise standing still behind the menu would
        // prove nothing.
        Assert.DoesNotContain(Places().Zip(before), place => place.First == place.Second);

        Drive(OpenMenu, "wait UIBattleMenuModal");
        before = Places();
        _test.Run(1);
        Assert.Equal(before, Places());

        // ConvertAll makes a new list of values, so "before" stays as it was while the objects
        // drift on.
        List<System.Numerics.Vector3> Places() => drifting.ConvertAll(one => one.LocalPosition);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_behind_a_boss_does_looking_about_cost_no_time(bool isBoss)
    {
        _test.Start(mode: BattleAutoMode.MANUAL);
        // The flag is set before the enemy falls, since the win has to find it there.
        Battle.Enemies[0].Data.Boss = isBoss;
        Do(Deed.DefeatEnemies);
        _test.Until(() => Battle.IsWin, "The stage isn't won");
        // One second lets the end of the fight settle before the three that are measured. The
        // clock should then gain 0 behind a boss and 3 otherwise, give or take 0.1.
        _test.Run(1);
        var elapsed = Battle.ElapsedTime;
        _test.Run(3);
        Assert.Equal(isBoss ? 0 : 3, Battle.ElapsedTime - elapsed, 0.1f);
        _test.AssertNoErrors();
    }

    [Fact]
    public void Who_gives_up_while_the_last_blow_is_shown_leaves_everybody_standing_still()
    {
        _test.Start(mode: BattleAutoMode.MANUAL);
        // Changing the condition brings the win about without a blow. The controller clock at rate
        // 0 is the sign that the last blow is being shown.
        Battle.StageClearCondition = StageClearCondition.BossHpRatio;
        _test.Until(() => BattleClocks.Controller.Rate == 0, "The last blow isn't shown");
        Drive(OpenMenu, "wait UIBattleMenuModal", "click UIBattleMenuModal/retiredButton", "wait UIGenericModal", Yes);
        _test.Reach("Failed");
        // The rate is checked after each of 90 frames, a second and a half, because one look at
        // the end would miss a clock that ran for a moment.
        for (var frame = 0; frame < 90; frame++)
        {
            _test.Run(1 / 60f);
            Assert.Equal(0, BattleClocks.Controller.Rate);
        }
        _test.AssertNoErrors();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_wears_a_boss_down_has_won_unless_a_scene_goes_on_from_there(bool isFollowed)
    {
        _test.Start(mode: BattleAutoMode.MANUAL);
        // The stage is changed first, because the scene added below is tied to the current stage
        // index.
        Quest.GoToStage(Quest.stages!.Length - 1);
        Quest.SkipScenes(false);
        Battle.IsLastWave = true;
        if (isFollowed)
        {
            _test.Game.Get<UserInfo>().adventureDatas.Add(
                new() { type = QuestStoryConnectionType.AfterStageClear, value = Quest.currentStageIndex });
        }
        Battle.StageClearCondition = StageClearCondition.BossHpRatio;

        _test.Reach("Clear");
        _test.Run(0.1f);

        // If a scene follows, the win is reached as well, but neither the result nor the cheer may
        // come before it.
        Assert.Equal(!isFollowed, _test.World.Scenes.All<UIBattleResultOverlayView>().Single().HasEntity);
        Assert.Equal(!isFollowed, Battle.CurrentPlayer!.HasCheered);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_a_quest_that_is_won_can_no_longer_be_given_up(bool isLastStage)
    {
        _test.Start(mode: BattleAutoMode.MANUAL);
        // IsLastWave is set by hand, so both cases can be played in the first stage: winning it
        // locks retreat and retry just when nothing comes after it.
        Battle.IsLastWave = isLastStage;
        Do(Deed.DefeatEnemies);
        _test.Until(() => Battle.IsWin, "The stage isn't won");
        Drive(OpenMenu, "wait UIBattleMenuModal");
        var menu = _test.World.Scenes.All<UIBattleMenuModal>().Single();
        Assert.Equal((isLastStage, isLastStage), (menu.retiredButton.isLock, menu.challengeAgainButton.isLock));
    }

    [Fact]
    public void A_game_that_ends_between_two_stages_offers_its_quest_at_the_next_start()
    {
        _test.Start();
        // The game is ended at "End", after the first stage and before the second, and a new one
        // is started from the same folder. What it knows of the quest can therefore come from what
        // was saved there.
        _test.Reach("End", 9000);
        _test.Dispose();

        _test = TestBattle.Resumed(_folder.Path);

        Assert.Equal(TestBattle.LowRoad, Quest.masterQuestChapterId);
        // The mode is set on battle and quest alike, so that the party fights by itself in this
        // stage and keeps doing so in the next.
        Battle.AutoMode = Quest.AutoMode = BattleAutoMode.AUTO;
        Assert.True(_test.FightToEnd());
        _test.AssertNoErrors();
    }

    [Fact]
    public void An_old_circle_leads_past_a_stage()
    {
        _test.LendParty(size: 3, level: 20);
        _test.Enter(TestBattle.Gloamwood, asksServer: false);
        // Stage and mode are set between Enter and "Playing", before the stage is built.
        Quest.GoToStage(3);
        Quest.AutoMode = BattleAutoMode.MANUAL;
        _test.Reach("Playing");
        var circle = _test.World.Scenes.All<MagicCircleCollisionGimmick>().Single();
        Do(Deed.DefeatEnemies);
        _test.Until(() => circle.IsActive, "The circle stays dark");

        Battle.CurrentPlayer!.SetPosition(circle.Transform.Position);

        // The circle leads from stage 3 to stage 5, so 4 is the one passed over; the ordinary exit
        // isn't used.
        _test.Until(() => Quest.currentStageIndex == 5 && _test.Step == "Playing", "The stage isn't missed");
        _test.AssertNoErrors();
    }

    [Fact]
    public void A_chest_that_is_a_trap_shuts_the_gate_until_its_ambush_is_beaten()
    {
        _test.LendParty(size: 3, level: 20);
        _test.Start(TestBattle.Gloamwood);
        // The party plays by itself until a deferred enemy is alive, which is the ambush. The
        // limit is high because several stages may come before it.
        _test.Until(() => _test.Step == "Playing" && Battle.Enemies.Exists(enemy =>
            enemy is { StageEnemyData.isDeferred: true, CurrentHp: > 0 }), "No ambush", 20_000);

        Assert.False(_test.World.Scenes.All<StageClearCollisionGimmick>().Single().IsActive);
        Assert.True(_test.FightToEnd());
        // The comparison includes the order, so the chests have to be reported in the order of
        // this list, each once.
        Assert.Equal([2100100011051, 2100100011052], Quest.BattleResultData.TreasureChestIds);
        _test.AssertNoErrors();
    }

    [Fact]
    public void What_a_chest_gives_can_be_used_at_once_and_is_the_players_only_with_the_win()
    {
        const long ChestWithALoaf = 2100100011051;
        _test.LendParty(size: 3, level: 20, first: 0, Loaf);
        _test.Start(TestBattle.Gloamwood, mode: BattleAutoMode.MANUAL);
        // Owned asks the player's store and Items the battle. The loaf from the chest must raise
        // the second at once and leave the first alone.
        var (owned, brought) = (Owned(), Battle.Items[0].Count);

        EventDispatcher.I.RaiseEvent(new BattleTreasureChestEvent { TresureChestId = ChestWithALoaf });
        _test.Run(0.2f);
        Assert.Equal((owned, brought + 1), (Owned(), Battle.Items[0].Count));

        Battle.Items[0].Use();
        // One loaf was found and one eaten. With a win the eaten one counts as 1; without it the
        // found loaf isn't the player's, so it makes up for the eaten one and 0 remain to be paid.
        Assert.Equal((1, 0), (Used(isWin: true), Used(isWin: false)));

        int Used(bool isWin) => Battle.GetConsumeBattleItems(isWin)[0].quantity;
        int Owned() => _test.Game.Await(_test.Game.Get<ItemRepository>().Get(Loaf))!.Quantity;
    }

    [Fact]
    public void Who_is_given_a_loaf_and_has_fallen_says_so_and_another_can_still_have_it()
    {
        _test.LendParty(size: 6, level: 20, first: 0, Loaf);
        _test.Start(mode: BattleAutoMode.MANUAL);
        // The whole second team falls, so the key for it later meets nobody who could eat.
        foreach (var member in Battle.FindBattleTeamData(2)!.ValidMembers)
            Battle.OnTestDamage(member.Ctrl!.Object, 99_999);
        _test.Run(3);
        // The count is taken after the fall and before the choice, so the difference is what the
        // two attempts cost together: the refused one nothing, the other one loaf.
        var brought = Battle.Items[0].Count;

        Drive("key Tab", "pause 0.5", "key H", "pause 0.5", "key D2", "contains pcSelection/text fallen", "key D1",
            "pause 1");

        Assert.Equal(brought - 1, Battle.Items[0].Count);
    }

    [Fact]
    public void A_double_click_on_an_item_only_asks_whom_it_is_for_and_one_on_him_gives_it()
    {
        _test.LendParty(size: 6, level: 20, first: 0, Loaf);
        _test.Start(mode: BattleAutoMode.MANUAL);
        // The hero is remembered because a click on a party member could also make him the current
        // player, which mustn't happen while an item is being given.
        var (brought, hero) = (Battle.Items[0].Count, Battle.CurrentPlayer);
        Drive("key Tab", "pause 0.5");
        _test.Game.DoubleClick("commandMenu/command1/button");
        // The question has to be there after both clicks; the second one mustn't have answered it
        // already.
        Drive("see pcSelection/text");
        _test.Game.DoubleClick("party/team2/main/button");
        _test.Run(3);
        Assert.Equal((brought - 1, hero), (Battle.Items[0].Count, Battle.CurrentPlayer));
    }

    [Fact]
    public void A_switch_the_partys_fall_and_the_win_in_one_frame_still_end_the_stage()
    {
        _test.LendParty(size: 6, level: 5);
        _test.Start();
        _test.Run(2);

        // No frame runs between here and the last of the damage, so the game meets the switch, the
        // win and the fall together.
        Battle.SwitchMember(1, ActiveType.InActive1);
        Do(Deed.DefeatEnemies);
        // The loop goes over a copy, so it doesn't matter if the list changes as members fall.
        foreach (var member in Battle.Members.ToArray()) Battle.OnTestDamage(member.Ctrl!.Object, 99_999);

        Drive("wait UIBattleContinueConfirmModal 30");
        // The win counts although the party fell with it: the next stage is entered first, and the
        // continue is asked for there.
        Assert.Equal(1, Quest.currentStageIndex);
        Drive("click UIBattleContinueConfirmModal/continueButton", "wait UIBattleContinueModal",
            "click UIBattleContinueModal/continueButton", "gone UIBattleContinueModal");
        Assert.True(_test.FightToEnd(), $"{_test}");
        _test.AssertNoErrors();
    }

    [Fact]
    public void A_loss_stays_one_though_the_last_enemy_falls_after_it()
    {
        _test.Start(mode: BattleAutoMode.MANUAL);
        Do(Deed.DefeatParty);
        // The verdict has to be reached before the enemies fall. In one and the same frame the win
        // would count, as the test before this one shows.
        _test.Until(() => Battle.IsBattleFinished, "No verdict");

        Do(Deed.DefeatEnemies);

        Drive("wait UIBattleContinueConfirmModal 15");
        Assert.Equal(0, Quest.currentStageIndex);
    }

    [Fact]
    public void An_enemy_that_is_destroyed_in_its_attack_holds_nothing_up()
    {
        _test.LendParty(size: 3, level: 1);
        _test.Start(210010001103, mode: BattleAutoMode.MANUAL);
        // The party is paused so that it doesn't defeat the enemies before they can attack.
        Battle.CharacterAiPauseAll(true);
        for (var left = Battle.Enemies.Count; left > 0; left--)
        {
            _test.Until(() => Attacker() is not null, "Nobody attacks");
            _test.Run(0.3f);
            // An attack that ended within the 0.3 seconds may leave no attacker, and then this
            // turn destroys nobody. The party, set free after the loop, deals with whoever is
            // left.
            Attacker()?.Object.DestroyNow();
        }
        Battle.CharacterAiPauseAll(false);
        Battle.AutoMode = BattleAutoMode.AUTO;

        _test.Until(() => Quest.currentStageIndex == 1, "The next stage doesn't follow");
        _test.AssertNoErrors();

        // IsValidData is asked first, so an enemy already destroyed isn't taken for an attacker.
        UnitController? Attacker() =>
            Battle.Enemies.Find(enemy => enemy is { IsValidData: true, Ctrl.UnitState: UnitState.Attack })?.Ctrl;
    }

    [Theory]
    [InlineData("row")]
    [InlineData("field")]
    [InlineData("AI")]
    [InlineData("timelines")]
    public void What_cant_be_loaded_ends_the_loading_with_an_error_and_the_way_back(string broken)
    {
        // The quest is entered but no frame of loading has run, so the damage below is in place
        // when the loading gets to it.
        _test.Enter();
        var (assets, stage) = (_test.Game.Get<AssetStore>(), Quest.QuestEnemies![0]);
        if (broken == "row") stage.stageEnemyDatas[0].enemyId = 404;
        if (broken == "field") stage.field = "stages/fields/none";
        if (broken == "AI") assets.Add(Broken<AIAsset>);
        if (broken == "timelines") assets.Add(Broken<TimelineSet>);

        Drive("wait UIGenericModal 20", "contains UIGenericModal/message \"set out again\"",
            "click UIGenericModal/negativeButton");
        _test.Game.WaitForScreen("OutGame");

        // The screen name alone isn't enough: the fader has to be clear and the loading sign gone
        // before the player sees anything.
        _test.Until(() => _test.Game.Root is { uiFader.canvasGroup.Alpha: 0 } root && !root.IsShowingLoading(),
            "It stays dark");
        Assert.Equal("Quest", _test.Game.Place);

        // The exception is thrown at the call itself and not through the returned task, so the
        // loading has to cope with a loader that never gives one back.
        static Task<T> Broken<T>(AssetContext context) => throw new DocumentException(context.Address, 1, "broken");
    }

    private void Drive(params string[] steps) => _test.Game.Drive(steps);
}
