using System.Numerics;
using Tarnel.Battle;
using Tarnel.Tests.Battle;

namespace Tarnel.Tests.Multi;

/// <summary>One battle on several machines.</summary>
public sealed class CoopBattleTests
{
    public const long LastOfEpisode2 = 210010001205;
    private const long ForSix = 210010002901;

    /// <summary>A passive skill that always holds.</summary>
    private const long MoreAttack = 901;

    [Theory]
    [InlineData(3, TestBattle.LowRoad)]
    [InlineData(6, ForSix)]
    public void All_fight_the_same_enemies_to_the_same_end(int players, long chapterId)
    {
        using var coop = new CoopBattle(players, delay: 0.15, jitter: 0.05);
        coop.Start(chapterId);
        coop.Reach("Playing");
        var full = coop.EnemyHpOf(0).Sum();
        coop.Until(() => coop.EnemyHpOf(0).Sum() < 0.9 * full, "Nobody is hurt");

        coop.Halt();
        coop.Run(2);
        // Somebody may fall or come in at this very moment, of which the others hear a little later.
        coop.Until(() => coop.Everyone.All(SeesTheSame), "They don't see the same fight", 300);

        coop.Halt(false);
        coop.HasFrailEnemies = true;
        coop.Reach("Clear", 60 * 240);
        foreach (var player in coop.Everyone)
        {
            var battle = coop.BattleOf(player);
            Assert.True(battle is { BattleResultData.IsCleared: true, Heartbeat.IsMasterClientHeartbeatLost: false });
            Assert.Contains(battle.BattleResultData.Characters, character => character.damage > 0);
            AssertNobodyCovered([.. battle.Party.Select(team => team.ActiveMember)
                .Where(member => !member.IsDead).Select(member => member.Ctrl!.Position.X)]);
        }
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));

        bool SeesTheSame(int player)
        {
            var (there, here) = (coop.PlacesOf(0), coop.PlacesOf(player));
            return coop.EnemyHpOf(0).SequenceEqual(coop.EnemyHpOf(player)) && there.Length == here.Length
                && there.Zip(here).All(place => Vector3.Distance(place.First, place.Second) < 0.5f);
        }
    }

    /// <summary>In each game the victors stand in one row.</summary>
    private static void AssertNobodyCovered(float[] places)
    {
        Array.Sort(places);
        Assert.All(places.Zip(places.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, 0.7f, 6));
    }

    /// <summary>One of the two is late with all that he says and hears.</summary>
    [Fact]
    public void Every_victor_cheers_once_in_every_window()
    {
        using var coop = new CoopBattle(2, delay: 0.05) { HasFrailEnemies = true };
        coop.Start(TestBattle.LowRoad, stage: 3);
        coop.Reach("Playing");
        coop.Games.RoadOf(1).Delay = 0.9;
        var cheers = new HashSet<StateCommand>[2, 2];
        foreach (var player in coop.Everyone)
            foreach (var team in coop.Everyone) cheers[player, team] = [];
        coop.Until(() =>
        {
            foreach (var player in coop.Everyone.Where(player => coop.StepOf(player) == "Playing"))
            {
                foreach (var team in coop.Everyone)
                {
                    var unit = coop.BattleOf(player).FindBattleTeamDataByTeamId(team + 1)!.ActiveMember.Ctrl!;
                    if (unit is { UnitState: UnitState.Appeal, CurrentStateCommand: { State: UnitState.Appeal } cheer })
                        cheers[player, team].Add(cheer);
                }
            }
            return coop.Everyone.All(player => coop.StepOf(player) is "End" or "Clear");
        }, "They don't win", 60 * 120);
        Assert.Equal([1, 1, 1, 1], cheers.Cast<HashSet<StateCommand>>().Select(begun => begun.Count));
    }

    [Fact]
    public void Nobody_has_to_hurry_who_reads_and_who_has_waited_for_long_may_go_on()
    {
        using var coop = new CoopBattle(2);
        coop.Start(TestBattle.LowRoad);
        coop.Games.In(1, () => RoomnetPropertiesUtils.SetPace(PlayerPace.Reading));
        coop.Games.Step();
        coop.Games.Stuck = 1;
        coop.Run(320);
        Assert.Equal(2, coop.Games.In(0, () => Roomnet.Players.Count));
        coop.Games.Drive(0, "contains UIRoomPaceView/b/text \"still reading\"", "click UIRoomPaceView/goOnButton");
        coop.Until(() => coop.StepOf(0) == "Playing", "The first can't go on");

        coop.Games.Stuck = null;
        coop.Until(() => coop.StepOf(1) == "Playing", "He who has read doesn't get into the fight");
        Assert.False(coop.Games.In(1, () => Roomnet.InRoom));
    }

    [Fact]
    public void Who_is_seconds_behind_sees_the_row_of_victors_before_the_banner_too()
    {
        using var coop = new CoopBattle(2, delay: 0.05) { HasFrailEnemies = true };
        coop.Start(TestBattle.LowRoad, stage: 3);
        coop.Until(() => coop.StepOf(0) == "Playing" && coop.BattleOf(0).IsBattleFinished, "They don't win", 60 * 120);
        coop.Games.Stuck = 1;
        coop.Until(() => coop.StepOf(0) == "Clear", "The first one waits for him");
        coop.Games.Stuck = null;
        coop.Until(() => coop.StepOf(1) == "Clear", "He doesn't come to the end");
        var victors = coop.BattleOf(1).Party.Select(team => team.ActiveMember).Where(member => !member.IsDead)
            .Select(member => member.Ctrl!).ToList();
        Assert.All(victors, victor => Assert.True(victor.HasCheered));
        AssertNobodyCovered([.. victors.Select(victor => victor.Position.X)]);
    }

    [Fact]
    public void In_every_window_a_boss_has_fallen_before_the_victors_cheer()
    {
        using var coop = new CoopBattle(2, delay: 0.05);
        coop.Start(LastOfEpisode2, stage: 5);
        coop.Reach("Playing");
        coop.Run(3);
        // His fall has the camera of whoever knows by then that it is the end.
        HashSet<int> watching = [], cheering = [];
        foreach (var player in coop.Everyone)
        {
            coop.Games.In(player, () => EventDispatcher.I.AddEventListener<BattleBeginDeadEnemy>(fallen =>
            {
                if (fallen.IsBoss && BattleManager.Instance!.IsWin) watching.Add(player);
            }));
        }
        coop.Games.Drive(0, "set Battle DefeatEnemies");
        coop.Until(() =>
        {
            foreach (var player in coop.Everyone.Where(player => !cheering.Contains(player)))
            {
                var battle = coop.BattleOf(player);
                if (!battle.FindBattleTeamData(1)!.ActiveMember.Ctrl!.HasCheered) continue;
                cheering.Add(player);
                Assert.DoesNotContain(battle.Enemies, enemy => enemy is { Data.Boss: true, IsActive: true });
            }
            return cheering.Count == 2;
        }, "They don't cheer");
        Assert.Equal(coop.Everyone, watching.Order());
    }

    [Fact]
    public void A_trap_calls_nobody_whom_only_one_of_a_room_would_see()
    {
        const long aLetterWithNoName = 210010001202;
        using var coop = new CoopBattle(2);
        coop.Start(aLetterWithNoName, stage: 2);
        coop.Reach("Playing");
        coop.Games.In(1, () =>
            EventDispatcher.I.RaiseEvent(new BattleTreasureChestEvent { TresureChestId = 1, IsTrap = true }));
        coop.Run(1);
        Assert.DoesNotContain(
            coop.BattleOf(1).Enemies, enemy => enemy.StageEnemyData is { isDeferred: true, IsAppeared: true });
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void Whoever_drops_out_and_whenever_everybody_goes_on(int leaver)
    {
        using var coop = new CoopBattle(3, delay: 0.1) { HasFrailEnemies = true };
        (string When, Func<bool> Holds, string Goal)[] phases =
        [
            ("while the stage is loaded", () => coop.StepOf(1) == "Prepare", "Playing"),
            ("when some have loaded it", () => coop.StepOf(1) == "WaitForStages", "Playing"),
            ("while the units are joined", () => coop.StepOf(1) == "WaitForUnits", "Playing"),
            ("during the title", () => coop.StepOf(1) == "Start", "Playing"),
            ("when some have seen it", () => coop.StepOf(1) == "WaitForTitles", "Playing"),
            ("in the fight", () => coop.StepOf(1) == "Playing" && coop.BattleOf(1).ElapsedTime > 2, "End"),
            ("before the room can tell him that it is won",
                () => coop.StepOf(leaver) == "Playing" && coop.BattleOf(leaver).IsBattleFinished, "End"),
            ("before the room can tell him that he is through the exit", () => coop.StepOf(leaver) == "End"
                || coop.BattleOf(leaver) is { PriorityClearGimmick.IsActive: false }, "End"),
            ("when the stage is won", () => coop.StepOf(1) == "End", "Playing"),
            ("before the last stage", () => coop.StepOf(1) == "Prepare" && coop.StageOf(1) == 1, "Playing"),
            ("when the quest is won", () => coop.StepOf(1) == "Clear", "Clear"),
        ];
        foreach (var (when, holds, goal) in phases)
        {
            coop.Start(TestBattle.LowRoad);
            coop.Until(holds, $"It doesn't come to that: {when}", 60 * 120);
            coop.Games.RoadOf(leaver).Cut();
            coop.Reach(goal, 60 * 120, $"after player {leaver + 1} has left {when}");
            Assert.True(!coop.Errors.Any(), $"{when}: {coop}");
            if (goal != "Clear") coop.Leave();
        }
    }

    [Fact]
    public void Who_is_slow_is_waited_for_at_every_stage()
    {
        using var coop = new CoopBattle(2) { HasFrailEnemies = true };
        coop.Start(TestBattle.LowRoad);
        coop.Games.RoadOf(1).Delay = 1.5;
        coop.Until(() => coop.StepOf(1) == "WaitForTitles", "The title isn't shown");
        coop.Run(2);
        // He misses the whole fight: all that the room tells of it comes to him in one frame.
        coop.Games.Stuck = 1;
        coop.Until(() => coop.StageOf(0) == 1 && coop.StepOf(0) == "WaitForStages", "The stage isn't won", 60 * 120);
        coop.Games.Stuck = null;
        coop.Until(() => coop.Everyone.All(player => coop.StageOf(player) == 1 && coop.StepOf(player) == "Playing"),
            "They don't fight on");
        Assert.All(coop.Everyone, player => Assert.Equal(2, coop.Games.In(player, () => Roomnet.Players.Count)));
    }

    [Fact]
    public void Who_is_far_too_late_fights_on_alone()
    {
        using var coop = new CoopBattle(2, delay: 0.1) { HasFrailEnemies = true };
        coop.Start(TestBattle.LowRoad);
        var (told, labels) = (new List<string>(), new[] { "Breakaway", "SingleMode" });
        foreach (var player in coop.Everyone)
        {
            var alone = coop.Games[player].Get<MessageRepository>()
                .GetMessage($"BattleMassage.Multi.{labels[player]}", coop.Games.In(player, () => Roomnet.Players[1].ShownName));
            coop.Games.In(player, () => EventDispatcher.I.AddEventListener<BattleMessageEvent>(news =>
            {
                if (news.Message == alone) told.Add(labels[player]);
            }));
        }
        coop.Until(() => coop.StepOf(1) == "WaitForUnits", "The stage isn't loaded");
        coop.Games.Stuck = 1;
        coop.Until(() => coop.StepOf(0) == "Playing", "The master waits for ever", 60 * 60);
        coop.Games.Stuck = null;
        // The first to win waits for the other, for there is no server that would settle the quest.
        coop.Until(() => coop.Everyone.Any(player => coop.StepOf(player) == "Clear"), "Nobody wins", 60 * 120);
        coop.Games.Stuck = coop.StepOf(0) == "Clear" ? 0 : 1;
        coop.Until(() => coop.Everyone.All(player => coop.StepOf(player) == "Clear"), "Only one wins", 60 * 120);
        Assert.Equal([1, 0], coop.Everyone.Select(player => coop.Games.In(player, () => Roomnet.Players.Count)));
        // Once, and not again at each stage.
        Assert.Equal(labels, told.Order());
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));
    }

    [Fact]
    public void The_fallen_watch_until_one_of_them_continues_and_wins_for_all()
    {
        using var coop = new CoopBattle(3, delay: 0.05);
        coop.Start(TestBattle.LowRoad, asksServer: true);
        coop.Reach("Playing");
        coop.Run(1);
        coop.Halt();
        // His menu is open as he falls, and closes under the offer to go on.
        coop.Games.Drive(0, "key P", "wait UIBattleMenuModal");
        coop.Defeat(0);
        coop.Games.Drive(0, "wait UIBattleContinueConfirmModal 15", "pause 0.5", "tap 150 250",
            "gone UIBattleMenuModal", "pause 0.2");
        Assert.True(coop.Games.In(0, () => World.Current.Scenes.All<UIBattleCockpitGameStatusView>().Single()
            .menuButton.uiButton!.IsTouchableLock));
        coop.Games.Drive(0, "click UIBattleCockpitView/stampButton/button",
            "pause 0.2", "click UIBattleCockpitView/carouselRect/cells/button");
        coop.Games.Drive(1, "see UIBattleCockpitView/multiPlayer/stampBalloon/stamp");
        coop.Run(12);
        Assert.All(coop.Everyone, player => Assert.Equal("Playing", coop.StepOf(player)));

        coop.Rule(battle => battle.FindBattleTeamDataByTeamId(2)!.ValidMembers.ToList()
            .ForEach(member => member.Ctrl!.PassiveSkillController.Add(MoreAttack, disableVisibility: false)));
        coop.Defeat(1, 2);
        coop.Games.Drive(1, "wait UIBattleContinueConfirmModal 15", "click UIBattleContinueConfirmModal/continueButton",
            "wait UIBattleContinueModal", "click UIBattleContinueModal/continueButton", "gone UIBattleContinueModal");
        coop.Run(12);
        foreach (var player in coop.Everyone)
        {
            Assert.Equal("Playing", coop.StepOf(player));
            var fallen = coop.BattleOf(player).Party.Where(team => team.IsTeamDead);
            Assert.Equal([1, 3], fallen.Select(team => team.TeamId).Order());
        }
        var own = GivenToSecondTeam(1);
        Assert.Equal(3, own.Length);
        Assert.All([0, 2], player => Assert.Equal(own, GivenToSecondTeam(player)));

        coop.Halt(false);
        coop.HasFrailEnemies = true;
        coop.Reach("End", 60 * 60);
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));

        long[] GivenToSecondTeam(int player) => coop.Games.In(player, () => BattleManager.Instance!
            .FindBattleTeamDataByTeamId(2)!.ValidMembers
            .SelectMany(member => member.Ctrl!.StatusEfficacyController.Efficacies())
            .Select(efficacy => efficacy.EfficacyId).ToArray());
    }

    [Fact]
    public void A_team_whose_player_has_left_wins_for_the_fallen()
    {
        using var coop = new CoopBattle(2, delay: 0.05) { HasFrailEnemies = true };
        coop.Start(TestBattle.LowRoad);
        coop.Reach("Playing");
        coop.Games.RoadOf(1).Cut();
        coop.Until(() => coop.Games.In(0, () => Roomnet.Players.Count) == 1, "He stays in the room");
        coop.Defeat(0);
        coop.Reach("Clear", 60 * 120);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void When_all_have_fallen_one_count_runs_out_for_them_whoever_leaves(int leaver)
    {
        using var coop = new CoopBattle(3, delay: 0.05);
        coop.Start(TestBattle.LowRoad, asksServer: true);
        coop.Reach("Playing");
        coop.Run(1);
        coop.Defeat(0, 1, 2);
        coop.Games.Drive(1, "wait UIBattleContinueConfirmModal 15", "contains prospects \"Everybody is down.\"",
            "see UIBattleContinueConfirmModal/timer");
        coop.Run(3);
        coop.Games.RoadOf(leaver).Cut();
        coop.Reach("Failed", 60 * 20);
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));
    }

    [Fact]
    public void Who_has_paid_gets_up_although_the_others_win_meanwhile()
    {
        using var coop = PayingToGetUp(framesToAnswer: 120);
        coop.Games.Drive(0, "set Battle DefeatEnemies");
        coop.Until(() => coop.BattleOf(1).IsWon, "The others don't win");
        Assert.True(coop.BattleOf(1).FindBattleTeamData(1)!.IsTeamDead);
        coop.Until(() => !coop.BattleOf(1).FindBattleTeamData(1)!.IsTeamDead, "He has paid for nothing", 600);
        coop.Games[1].World.Outside.Lag = 0;
        coop.Halt(false);
        coop.Reach("End");
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));
    }

    [Fact]
    public void Who_still_pays_as_the_others_move_on_stands_in_the_next_stage()
    {
        using var coop = PayingToGetUp(framesToAnswer: 1800);
        coop.Run(0.1f);
        coop.Games[1].World.Outside.Lag = 0;
        coop.Halt(false);
        coop.Games.Drive(0, "set Battle DefeatEnemies");
        coop.Until(() => coop.StageOf(0) == 1, "The others don't move on");
        Assert.True(coop.BattleOf(1).FindBattleTeamData(1)!.IsTeamDead);
        coop.Until(() => coop.Everyone.All(player => coop.StageOf(player) == 1 && coop.StepOf(player) == "Playing"),
            "He is left behind", 60 * 60);
        Assert.False(coop.BattleOf(1).FindBattleTeamData(1)!.IsTeamDead);
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));
    }

    [Fact]
    public void Who_has_paid_gets_up_and_wins_alone_although_his_room_is_lost_meanwhile()
    {
        using var coop = PayingToGetUp(framesToAnswer: 600);
        var own = coop.BattleOf(1).FindBattleTeamData(1)!;
        coop.Games.RoadOf(1).Cut();
        coop.Until(() => !coop.Games.In(1, () => Roomnet.InRoom), "He keeps the room");
        Assert.True(own.IsTeamDead);
        coop.Until(() => !own.IsTeamDead, "He has paid for nothing", 1200);
        coop.Games[1].World.Outside.Lag = 0;
        coop.Games.In(1, () => AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = false);
        coop.Until(() => coop.StepOf(1) == "Clear", "The fighter whom he leads stands still", 60 * 120);
    }

    [Fact]
    public void Who_continues_as_the_others_give_up_fights_on_alone()
    {
        using var coop = new CoopBattle(3, delay: 0.05) { HasFrailEnemies = true };
        coop.Start(TestBattle.LowRoad, asksServer: true);
        coop.Reach("Playing");
        coop.Run(1);
        coop.Defeat(0, 1, 2);
        coop.Games.Drive(2, "wait UIBattleContinueConfirmModal 15", "click UIBattleContinueConfirmModal/continueButton",
            "wait UIBattleContinueModal");
        coop.Games.RoadOf(2).Delay = 2;
        coop.Until(() => coop.StepOf(0) == "Failed", "The count doesn't run out", 60 * 20);
        coop.Games.Drive(2, "click UIBattleContinueModal/continueButton");
        coop.Until(() => coop.StepOf(2) == "Clear", "He waits for one who has given up", 60 * 120);
        Assert.Equal([2, 2, 0], coop.Everyone.Select(player => coop.Games.In(player, () => Roomnet.Players.Count)));
    }

    [Fact]
    public void What_a_boss_calls_and_whom_it_hits_from_afar_is_the_same_for_all()
    {
        using var coop = new CoopBattle(3, delay: 0.05);
        coop.Start(LastOfEpisode2, stage: 5);
        coop.Reach("Playing");
        coop.Halt();
        coop.Run(3);

        string[] Present(int player) =>
            [.. coop.BattleOf(player).Enemies.Where(enemy => enemy.Ctrl!.Object.IsActive).Select(enemy => enemy.UniqueId)];
        int[] Hp(int player) => [.. coop.BattleOf(player).Party.OrderBy(team => team.TeamId)
            .Select(team => team.ActiveMember.Ctrl!.Parameters.CurrentHp)];

        Assert.Single(Present(0));
        coop.Games.Drive(0, "set Attack 7");
        coop.Run(6);
        Assert.All(coop.Everyone, player => Assert.Equal(3, Present(player).Length));
        Assert.All(coop.Everyone, player => Assert.Equal(Present(0), Present(player)));

        var before = Hp(0);
        coop.Games.Drive(0, "set Attack 5");
        coop.Until(() => before.Zip(Hp(0)).All(hp => hp.Second < hp.First), "Not all are hit", 60 * 20);
        coop.Run(1);
        Assert.All(coop.Everyone, player => Assert.Equal(Hp(0), Hp(player)));
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));
    }

    [Fact]
    public void A_leader_shows_itself_once_to_everybody()
    {
        const long letterWithNoName = 210010001202;
        using var coop = new CoopBattle(2, delay: 0.05);
        coop.Start(letterWithNoName, stage: 5);
        coop.Reach("Playing");
        int[] looks = [0, 0], frames = [0, 0];
        var were = new bool[2];
        coop.Rule(_ => AIManager.Instance!.IsPauseCharacter = true);
        for (var frame = 0; frame < 60 * 8; frame++)
        {
            coop.Games.Step();
            foreach (var player in coop.Everyone)
            {
                var isLooking = coop.Games.In(player, () => VirtualCameraManager.Instance!.Directors.Count > 0);
                if (isLooking && !were[player]) looks[player]++;
                if (isLooking) frames[player]++;
                were[player] = isLooking;
            }
        }
        Assert.Equal([1, 1], looks);
        Assert.All(frames, shown => Assert.InRange(shown, 60, 90));
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));
    }

    [Fact]
    public void The_blows_of_the_others_are_heard_too()
    {
        using var coop = new CoopBattle(2, delay: 0.05);
        coop.Start(TestBattle.LowRoad);
        coop.Reach("Playing");
        // Only the first one's party fights.
        coop.Rule(_ => AIManager.Instance!.IsPauseEnemy = true);
        coop.Games.In(1, () => AIManager.Instance!.IsPauseCharacter = true);
        coop.Run(1);
        HashSet<FenwaSoundHandler>[] blows = [[], []];
        coop.Until(() =>
        {
            foreach (var player in coop.Everyone)
            {
                blows[player].UnionWith(coop.Games.In(player, () => SoundManager.Instance.Module.GetActiveSources()
                    .Select(source => source.Handle!)
                    .Where(sound => sound.soundKey.Contains("_HIT", StringComparison.Ordinal)).ToArray()));
            }
            return blows[0].Count >= 8;
        }, "Nobody is hit");
        coop.Run(0.5f);
        Assert.InRange(blows[1].Count, 5, 12);
    }

    [Fact]
    public void The_step_into_the_depth_that_a_blow_takes_is_seen_in_every_window()
    {
        using var coop = new CoopBattle(2, delay: 0.05);
        coop.Start(TestBattle.LowRoad);
        coop.Reach("Playing");
        coop.Halt();
        coop.Run(1);
        coop.Games.In(1, () =>
        {
            var (battle, hero) = (BattleManager.Instance!, BattleManager.Instance!.CurrentPlayer!);
            battle.AutoMode = BattleAutoMode.MANUAL;
            hero.SetPosition(battle.Enemies[0].Ctrl!.Position - new Vector3(0.8f, 0, 1.5f));
        });
        coop.Run(2);
        // So many frames the news is on its way, first to the room and then to the other.
        const int late = 6;
        var (before, own, farthest) = (coop.PlacesOf(1)[1], new List<Vector3>(), 0f);
        coop.Games.In(1, () => BattleManager.Instance!.CurrentPlayer!.OnTapAction(new() { IsButtonAction = true }));
        for (var frame = 0; frame < 30; frame++)
        {
            coop.Games.Step();
            own.Add(coop.PlacesOf(1)[1]);
            if (frame >= late) farthest = Math.Max(farthest, Vector3.Distance(coop.PlacesOf(0)[1], own[frame - late]));
        }
        Assert.True(coop.PlacesOf(1)[1].Z - before.Z > 0.7f, $"He only comes from {before} to {coop.PlacesOf(1)[1]}");
        Assert.InRange(farthest, 0, 0.5f);
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));
    }

    [Fact]
    public void One_team_fires_the_element_attack_that_all_have_filled_and_all_have_felled_the_boss_by_it()
    {
        using var coop = new CoopBattle(3, delay: 0.05);
        coop.Start(LastOfEpisode2, stage: 5);
        coop.Reach("Playing");
        coop.Halt();
        coop.Run(3);
        for (var i = 0; i < 3; i++)
        {
            coop.Games.In(0, () => BattleManager.Instance!.ChargeElementAttack(slotId: 1, level: 1));
            coop.Run(0.5f);
        }
        Assert.All(coop.Everyone, player => Assert.Equal(3, AttackOf(player).SpecialAttackDatas.Count));

        // Both guests ask in the same frame.
        foreach (var guest in (int[])[1, 2])
            coop.Games.In(guest, () => BattleManager.Instance!.CurrentPlayer!.TryUseMagicSpecial());
        coop.Run(1);
        Assert.All(coop.Everyone, player => Assert.Equal(
            AttackOf(0).MagicSpecialReservedTeamId, AttackOf(player).MagicSpecialReservedTeamId));
        coop.HasFrailEnemies = true;
        coop.Until(() => coop.Everyone.All(player => coop.BattleOf(player).BattleResultData.IsDefeatBossWithElementAttack),
            "Not for all has the boss fallen to the element attack", 600);
        Assert.All(coop.Everyone, player => Assert.Empty(AttackOf(player).SpecialAttackDatas));
        Assert.All(coop.Everyone, player => Assert.Equal(coop.EnemyHpOf(0), coop.EnemyHpOf(player)));
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));

        ElementAttack AttackOf(int player) => coop.BattleOf(player).ElementAttack;
    }

    /// <summary>Each game sees the others where they were a moment ago.</summary>
    [Fact]
    public void Players_who_stand_in_one_place_part_until_each_is_seen()
    {
        using var coop = new CoopBattle(3, delay: 0.2, jitter: 0.05);
        coop.Start(TestBattle.LowRoad);
        coop.Reach("Playing");
        coop.Halt();
        var place = PlaceOf(0);
        foreach (var player in coop.Everyone)
            coop.Games.In(player, () => BattleManager.Instance!.CurrentPlayer!.SetPosition(place));
        coop.Run(0.5f);
        Assert.All(coop.Everyone, player => Assert.Distinct(coop.Games.In(player, NamesOverHeads)));
        coop.Run(3);

        var parted = coop.Everyone.Select(PlaceOf).ToArray();
        Assert.Equal(place, parted[0]);
        foreach (var (one, other) in (ReadOnlySpan<(int, int)>)[(0, 1), (0, 2), (1, 2)])
            Assert.True(MathF.Abs(parted[one].X - parted[other].X) > 0.5f, string.Join(", ", parted));
        coop.Run(2);
        Assert.Equal(parted, coop.Everyone.Select(PlaceOf));

        Vector3 PlaceOf(int player) => coop.Games.In(player, () => BattleManager.Instance!.CurrentPlayer!.Position);

        // By the line on which each stands.
        static int[] NamesOverHeads()
        {
            var names = UIBattleController.Instance!.Object.GetBelow<TextLabel>()
                .Where(label => label.Object.IsActive && label.Text is ['1' or '2' or '3', 'P', ' ', ..])
                .Select(label => label.Object.Rect).ToArray();
            Assert.Equal(2, names.Length);
            return [.. names.Select(name => (int)MathF.Round((name.AnchoredPosition - names[0].AnchoredPosition).Y / name.Size.Y))];
        }
    }

    [Fact]
    public void No_guest_decides_for_the_others()
    {
        using var coop = new CoopBattle(2);
        coop.Start(TestBattle.LowRoad);
        coop.Reach("Playing");
        coop.Halt();
        coop.Run(1);
        var (places, hp) = (coop.PlacesOf(0), coop.EnemyHpOf(0));
        coop.Games.In(1, () =>
        {
            var (room, battle) = (Roomnet.CurrentRoom!, BattleManager.Instance!);
            RaiseEventSender.SendBattleFinishEvent(win: true, 1);
            RaiseEventSender.SendStageFinishEvent(win: true, timeover: false);
            RaiseEventSender.SendBattleTimeEvent(9999);
            RaiseEventSender.SendRecoverEvent(teamId: 1);
            RaiseEventSender.SendSwitchMemberEvent(teamId: 1, BattleTeamData.ActiveType.InActive1);
            room.RaiseEvent((byte)RaiseEventSender.RaiseEventType.SwitchMember, "nonsense", RoomReceivers.All);
            room.RaiseEvent((byte)RaiseEventSender.RaiseEventType.Achievement, new[] { 2 }, RoomReceivers.All);
            foreach (RemoteUnitController unit in (RemoteUnitController[])
                [battle.FindBattleTeamDataByTeamId(1)!.Main.RemoteCtrl!, battle.Enemies[0].RemoteCtrl!])
            {
                unit.View.Call("SetUnitState", RoomReceivers.Others, new Vector3(5, 0, 0), 0,
                    new StateCommand(UnitState.Dead));
            }
        });
        coop.Run(2);
        Assert.Equal(["Playing", "Playing"], coop.Everyone.Select(coop.StepOf));
        Assert.Equal(places, coop.PlacesOf(0));
        Assert.Equal(hp, coop.EnemyHpOf(0));
        Assert.True(coop.BattleOf(0) is { IsBattleFinished: false, ElapsedTime: < 60 });
        Assert.Equal(BattleTeamData.MemberType.Main, coop.BattleOf(0).FindBattleTeamData(1)!.ActiveMemberType);
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));
    }

    /// <summary>The second player has fallen, and the answer to his payment is on its way; all others stand still.</summary>
    private static CoopBattle PayingToGetUp(int framesToAnswer)
    {
        var coop = new CoopBattle(2, delay: 0.05) { HasFrailEnemies = true };
        coop.Start(TestBattle.LowRoad, asksServer: true);
        coop.Reach("Playing");
        coop.Run(1);
        coop.Halt();
        coop.Defeat(1);
        coop.Games.Drive(1, "wait UIBattleContinueConfirmModal 15", "click UIBattleContinueConfirmModal/continueButton",
            "wait UIBattleContinueModal");
        coop.Games[1].World.Outside.Lag = framesToAnswer;
        coop.Games.Drive(1, "click UIBattleContinueModal/continueButton");
        return coop;
    }
}
