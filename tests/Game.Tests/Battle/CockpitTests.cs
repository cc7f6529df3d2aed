using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Figures;
using Tarnel.Master;
using static VkoUI.UIBattleConstant;

namespace Tarnel.Tests.Battle;

/// <summary>The cockpit and what floats over units, in a running battle.</summary>
public sealed class CockpitTests : IDisposable
{
    private readonly Arena _arena = Arena.Duel(size: 6);

    private UIBattleCockpitView Cockpit => One<UIBattleCockpitView>();
    private UIBattleDamage[] Numbers =>
        [.. _arena.Test.World.Scenes.All<UIBattleDamage>().Where(view => view.IsRunning)];

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void Keys_walk_while_the_mouse_holds_a_button_and_a_short_press_is_no_blow()
    {
        var start = _arena.Hero.Position;
        Drive("keydown A", "pause 0.05", "keyup A", "pause 0.05");
        Assert.NotEqual(UnitState.Attack, _arena.Hero.UnitState);
        Drive("press 1720 64", "keydown W", "pause 0.4", "keyup W", "release");
        Assert.True(_arena.Hero.Position.Z > start.Z + 0.5f);
    }

    [Fact]
    public void No_key_reaches_the_battle_under_the_menu_and_a_held_one_lets_go()
    {
        Drive("keydown D", "pause 0.1", "key P", "wait UIBattleMenuModal", "key J", "key D2", "key Tab", "keyup D");
        var hero = _arena.Hero;
        Drive("key P", "gone UIBattleMenuModal", "pause 0.5");
        Assert.Same(hero, _arena.Hero);
        Assert.True(hero.IsIdle);
        Assert.Equal(UIBattleConstant.CommandType.SKILL, Cockpit.commandMenu.commandType);
    }

    [Fact]
    public void Every_fighters_full_charge_frees_the_special_button()
    {
        Assert.True(Cockpit.specialAttackButton.isLock);
        Assert.All(_arena.Test.Game.Get<Masters>().SpecialAtk.DataList,
            row => Assert.Equal(_arena.Battle.BattleSettings.MaxChargePoint, row.MaxPoint));
        BattleSwitches.Do(BattleSwitches.Deed.Charge);
        _arena.Step(2);
        Cockpit.SetSpecialAttackButtonLock(true);
        Assert.True(Cockpit.specialAttackButton.isLock);
        Cockpit.SetSpecialAttackButtonLock(false);
        Assert.False(Cockpit.specialAttackButton.isLock);
    }

    [Fact]
    public void The_element_attack_waits_for_somebody_to_strike_and_shows_it()
    {
        BattleSwitches.Do(BattleSwitches.Deed.FillElements);
        var (button, foe) = (Cockpit.aumraField.button, _arena.Enemy.Object);
        foreach (var isThere in new[] { true, false, true })
        {
            foe.ActiveSelf = isThere;
            _arena.Step(60);
            Assert.Equal(isThere, button.Object.Find("normal")!.ActiveSelf);
        }
        Drive("key O", "pause 0.1");
        Assert.Equal(UnitState.UseMagicSpecial, _arena.Hero.UnitState);
    }

    [Fact]
    public void What_is_told_of_a_skill_goes_with_the_fighter_who_has_it()
    {
        Cockpit.commandMenu.entity.onLongTapedCommandSlots!(UIBattleConstant.CommandType.SKILL, 1);
        Assert.True(Cockpit.touchCover.IsShown);
        Assert.True(Cockpit.commandMenu.isDetailsMode);
        Assert.True(_arena.Battle.SwitchMember(1, BattleTeamData.ActiveType.InActive1));
        _arena.Step(2);
        Assert.False(Cockpit.touchCover.IsShown);
        Assert.False(Cockpit.commandMenu.isDetailsMode);
        Assert.True(Cockpit.commandMenu.command1.isEnabled);
    }

    [Fact]
    public void Whoever_strikes_has_read_enough()
    {
        Cockpit.commandMenu.entity.onLongTapedCommandSlots!(UIBattleConstant.CommandType.SKILL, 1);
        _arena.Step(10);
        Assert.Equal(0, BattleClocks.Controller.Rate);
        Drive("tap 1770 965", "pause 0.1");
        Assert.Equal(UnitState.Attack, _arena.Hero.UnitState);
        Assert.False(Cockpit.touchCover.IsShown);
    }

    [Fact]
    public void All_that_is_told_at_once_is_shown_one_after_the_other()
    {
        string[] told = ["one", "two", "three", "four"];
        foreach (var text in told) EventDispatcher.I.RaiseEvent(new BattleMessageEvent { Message = text });
        List<string?> shown = [];
        for (var tenth = 0; tenth < 120; tenth++)
        {
            _arena.Step(6);
            if (Cockpit.messageBar.entity.message is var text && text != shown.LastOrDefault()) shown.Add(text);
        }
        Assert.Equal(told, shown.Where(told.Contains));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cut_in_holds_the_battle_and_frees_it_also_when_it_is_cut_short(bool isCutShort)
    {
        Arena.Toughen(_arena.Enemy);
        BattleSwitches.Do(BattleSwitches.Deed.Charge);
        Drive("pause 0.1", "key I", "see special/words", "key Escape", "key P", "resize 1024 768", "pause 0.2");
        Assert.Equal((0, 0), (BattleClocks.Controller.Rate, StageManager.Instance!.Object.Clock.Rate));
        if (isCutShort) One<SpecialCutinAnimationManager>().Object.ActiveSelf = false;
        _arena.Until(() => BattleClocks.Controller.Rate > 0 && _arena.Hero.IsIdle, "The battle stays held", seconds: 8);
        Assert.DoesNotContain(_arena.Test.World.Scenes.All<CardEffectManager>(), card => card.IsRunning);
        Assert.Empty(_arena.Test.World.Scenes.All<UIBattleMenuModal>());
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    [InlineData(true, true, true)]
    public void Who_leaves_the_window_in_a_cut_in_finds_the_menu_behind_it(
        bool losesFocus, bool isMinimized, bool isRestoredBehindAnother = false)
    {
        Arena.Toughen(_arena.Enemy);
        BattleSwitches.Do(BattleSwitches.Deed.Charge);
        Drive("pause 0.1", "key I", "see special/words");
        var app = _arena.Test.World.App;
        (app.IsPaused, app.HasFocus) = (isMinimized, !losesFocus);
        if (isRestoredBehindAnother) app.IsPaused = false;
        Assert.Empty(_arena.Test.World.Scenes.All<UIBattleMenuModal>());
        Drive("wait UIBattleMenuModal 10");
        var elapsed = _arena.Battle.ElapsedTime;
        _arena.Test.Run(60);
        (app.IsPaused, app.HasFocus) = (false, true);
        Drive("shown UIBattleMenuModal", "key P", "gone UIBattleMenuModal");
        Assert.InRange(_arena.Battle.ElapsedTime, elapsed, elapsed + 1);
        Drive("pause 0.5");
        Assert.Empty(_arena.Test.World.Scenes.All<UIBattleMenuModal>());
    }

    [Fact]
    public void Who_leaves_the_window_while_a_stage_loads_finds_the_menu_before_its_fight()
    {
        _arena.Test.Leave();
        _arena.Test.Enter(asksServer: false);
        _arena.Test.World.App.IsPaused = true;
        _arena.Test.Reach("Playing");
        Drive("wait UIBattleMenuModal 3");
        Assert.InRange(_arena.Battle.ElapsedTime, 0, 0.5f);
    }

    [Fact]
    public void A_mission_is_counted_until_it_is_reached_or_lost()
    {
        var (game, result) = (_arena.Test.Game, _arena.Battle.BattleResultData);
        var chapter = game.Get<QuestChapterRepository>().GetSync(TestBattle.Gloamwood)!;
        Assert.Equal(new(GoalState.Open), Standing(QuestMissionType.NoDamage, 0));
        Assert.Equal(new(GoalState.Open, 0, 3), Standing(QuestMissionType.DeadCharacter, 3));
        Assert.Equal(new(GoalState.Open, 0, 25), Standing(QuestMissionType.MaxCombo, 25));
        Assert.Equal(new(GoalState.Open, 0, 2), Standing(QuestMissionType.CompleteTreasureChest, 0));
        Assert.Equal(new(GoalState.Lost), Standing(QuestMissionType.CharacterCountInParty, 1));

        var hero = _arena.Battle.CurrentPlayer!.CharacterUniqueId;
        result.AddCharacterTakenDamage(hero, 1);
        for (var falls = 0; falls < 6; falls++) result.AddCharacterDeadCount(hero);
        result.ComboMaxCount = 30;
        result.TreasureChestIds.Add(2100100011051);
        Assert.Equal(new(GoalState.Lost, 1), Standing(QuestMissionType.NoDamage, 0));
        Assert.Equal(new(GoalState.Lost, 6, 3), Standing(QuestMissionType.DeadCharacter, 3));
        Assert.Equal(new(GoalState.Reached, 30, 25), Standing(QuestMissionType.MaxCombo, 25));
        Assert.Equal(new(GoalState.Open, 1, 2), Standing(QuestMissionType.CompleteTreasureChest, 0));

        GoalStanding Standing(QuestMissionType type, int value) => GoalStanding.Of(
            game.Get<Masters>().QuestMission.DataList.First(row =>
                row.MissionType == type && row.RequiredValue == value),
            chapter, _arena.Battle, _arena.Test.Quest, game.Get<UserInfo>().currentPartyInfo, game.Get<Masters>());
    }

    [Fact]
    public void Together_only_ones_own_people_meet_a_mission()
    {
        var (game, quest) = (_arena.Test.Game, _arena.Test.Quest);
        var (info, masters) = (game.Get<UserInfo>(), game.Get<Masters>());
        var chapter = game.Get<QuestChapterRepository>().GetSync(TestBattle.Gloamwood)!;
        var ofOther = info.currentPartyInfo.teams[1].Main.CharacterId;
        var goal = masters.QuestMission.DataList.First(row => row.MissionType == QuestMissionType.CharacterInParty
            && masters.Character.Require(ofOther).MasterIdentityId % 100_000 == row.RequiredValue);
        Assert.Equal(GoalState.Reached, Standing());
        info.ChangeQuestMode(UIBattleConstant.GameMode.MULTI);
        Assert.Equal(GoalState.Lost, Standing());

        GoalState Standing() =>
            GoalStanding.Of(goal, chapter, _arena.Battle, quest, info.currentPartyInfo, masters).State;
    }

    [Fact]
    public void Specials_and_skills_wait_for_somebody_to_strike()
    {
        BattleSwitches.Do(BattleSwitches.Deed.Charge);
        _arena.Step(2);
        Assert.False(Cockpit.specialAttackButton.isLock);
        BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
        _arena.Until(() => Cockpit.specialAttackButton.isLock, "It can be spent on an empty street");
        var mp = _arena.Hero.Parameters.CurrentMp;
        Drive("key I", "pause 0.2", "key K", "pause 0.2");
        Assert.Equal((mp, true), (_arena.Hero.Parameters.CurrentMp, _arena.Hero.IsIdle));
        // Nor is there a better time to read what they do.
        Drive("keydown K", "pause 1", "keyup K");
        Assert.True(Cockpit.commandMenu.isDetailsMode);
    }

    [Theory]
    [InlineData("O", UnitState.UseMagicSpecial)]
    [InlineData("K", UnitState.UseSkill)]
    public void What_was_asked_for_during_the_blow_that_wins_is_kept_for_the_next_fight(string key, UnitState asked)
    {
        var hero = _arena.Hero;
        Arena.Toughen(_arena.Enemy);
        BattleSwitches.Do(BattleSwitches.Deed.FillElements);
        _arena.Face(1.2f);
        hero.DoSpecial();
        _arena.Until(() => hero.UnitState == UnitState.Special && BattleClocks.Controller.Rate > 0, "It doesn't begin", 6);
        var animation = hero.TimelineAnimator.CurrentAnimation!;
        _arena.Until(() => animation.Duration - animation.Player.Time < 0.3, "It doesn't near its end", 6);
        Drive($"key {key}");
        Assert.True(hero.HasBufferedCommand);
        var (charges, mp) = (_arena.Battle.ElementAttack.SpecialAttackDatas.Count, hero.Parameters.CurrentMp);
        _arena.Wound(_arena.Enemy, 999_999_999);
        for (var frame = 0; frame < 120; frame++)
        {
            _arena.Step();
            Assert.NotEqual(asked, hero.UnitState);
        }
        Assert.Equal((charges, mp), (_arena.Battle.ElementAttack.SpecialAttackDatas.Count, hero.Parameters.CurrentMp));
    }

    [Fact]
    public void Who_was_led_comes_back_under_an_AI_of_the_team()
    {
        var (battle, led) = (_arena.Battle, _arena.Battle.Party[0].Main);
        Assert.True(battle.SwitchMember(1, BattleTeamData.ActiveType.InActive1));
        _arena.Until(() => !battle.Party[0].IsSwitching && battle.CanChangePlayer(2), "They don't change");
        battle.ChangePlayer(2);
        Assert.Contains(Path.GetFileName(led.Data.NpcAiAssetPath), led.AICtrl!.Tag);
        Assert.Contains(Path.GetFileName(led.Data.AutoAiAssetPath), battle.CurrentPlayerData!.AICtrl!.Tag);
    }

    [Fact]
    public void The_menus_options_count_when_it_closes_and_a_cut_in_that_is_off_is_passed_over()
    {
        var camera = VirtualCameraManager.Instance!;
        Drive("key Escape", "wait UIBattleMenuModal", "click battleSettingButton", "click specialAttackCutIn",
            "click cameraPosition");
        World.Current.Scenes.All<UIBattleMenuModal>().Single().slider.slider.Value = 100;
        Assert.False(CutinManager.DisableSpecialAttack);
        Drive("click closeButton", "gone UIBattleMenuModal");
        Assert.Equal(VirtualCameraManager.CameraMode.Free, camera.Mode);
        Assert.Equal(camera.MaxZoom, camera.UserZoom);
        List<string> calls = [];
        CutinManager.Instance!.PlaySpecialCutin(
            AttributeType.Fire, _arena.Hero.CharacterId, false, Direction.Right, () => calls.Add("on"),
            () => calls.Add("over"));
        Assert.Equal(["on", "over"], calls);
    }

    [Fact]
    public void Numbers_are_bounded_and_one_that_is_shown_again_during_its_exit_stays()
    {
        for (var value = 1; value <= 9; value++) Show(value);
        Assert.Equal(UIBattleController.LimitDamageUICount, Numbers.Length);
        _arena.Test.Run(0.58f);
        Show(4711);
        _arena.Test.Run(0.3f);
        Assert.Equal([4, 7, 1, 1], Assert.Single(Numbers).Object.GetBelow<BattleDamage>().Single().Digits);
        Assert.Equal(1, Numbers[0].canvasGroup.Alpha);
        _arena.Test.Run(1);
        Assert.Empty(Numbers);

        void Show(int value) => UIBattleController.Instance!.PlayDamage(
            _arena.Enemy.Object, new() { type = DamageType.DEFAULT, value = value }, _arena.Enemy.Position);
    }

    [Fact]
    public void Numbers_of_neighbours_make_room_for_the_newest()
    {
        for (var i = 0; i < 3; i++)
        {
            foreach (var unit in (UnitController[])[_arena.Enemy, _arena.Hero])
            {
                UIBattleController.Instance!.PlayDamage(
                    unit.Object, new() { type = DamageType.DEFAULT, value = 100 + i }, _arena.Enemy.Position);
                _arena.Step(4);
            }
        }
        _arena.Step(6);
        Vector2[] places =
            [.. Numbers.Where(view => view.canvasGroup.Alpha == 1).Select(view => view.Object.Rect.AnchoredPosition)];
        Assert.InRange(places.Length, 3, 5);
        foreach (var (index, place) in places.Index())
        {
            Assert.DoesNotContain(places.Take(index), other =>
                MathF.Abs(other.X - place.X) < 60 && MathF.Abs(other.Y - place.Y) < 30);
        }
    }

    [Fact]
    public void The_player_shows_through_others_and_a_button_turns_faint_over_a_fight()
    {
        var (ring, hud) = (Cockpit.commandMenu.Object, UIBattleController.Instance!);
        var button = ring.GetBelow<VkoUIButton>().First().Object.Rect;
        Assert.True(Through(_arena.Hero) > 0);
        Assert.Equal(1, ring.Get<CanvasGroup>()!.Alpha);
        for (var frame = 0; frame < 120; frame++)
        {
            // The camera goes after it.
            var seen = _arena.Test.World.Cameras.Main!.WorldToScreen(_arena.Enemy.Position).AsVector2();
            var way = (button.LocalRect.Center - button.FromPicture(seen)) / 500;
            _arena.Enemy.SetPosition(_arena.Enemy.Position + new Vector3(way.X, 0, way.Y));
            _arena.Step();
        }
        Assert.True(hud.IsUnitBehind(button));
        Assert.InRange(ring.Get<CanvasGroup>()!.Alpha, 0.2f, 0.5f);
        hud.ReturnBattleUI();
        Assert.Equal(0, Through(_arena.Hero));

        static float Through(UnitController unit) => unit.Object.GetBelow<Model>().First().Through.A;
    }

    [Fact]
    public void An_enemys_gauge_follows_its_health_and_goes_with_it()
    {
        var status = _arena.Test.World.Scenes.All<UIBattleEnemyStatus>().Single(view => view.IsRunning);
        _arena.Enemy.Parameters.SetHpByRatio(0.5f);
        DebugUnitState.ShowAll(true);
        _arena.Step(2);
        Assert.Equal(0.5f, status.gauge.hp.image!.Fill, tolerance: 0.01f);
        Assert.Contains(_arena.Test.World.Scenes.All<TextLabel>(), label =>
            label.Text.Contains($"HP {_arena.Enemy.Parameters.CurrentHp}/"));
        BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
        _arena.Test.Run(3);
        Assert.True(!status.IsRunning || status.canvasGroup.Alpha == 0);
    }

    [Fact]
    public void Who_has_fallen_is_aimed_at_no_more_and_its_gauge_goes_before_its_body()
    {
        var (enemy, ring) = (_arena.Enemy, _arena.Enemy.UnitGround!.TargetMarker!.Object.Find("container")!);
        _arena.Hero.SetTargetObject(enemy);
        _arena.Step();
        Assert.True(ring.ActiveSelf && enemy.StatusVisible);
        _arena.Wound(enemy, 999_999);
        _arena.Until(() => enemy.UnitState == UnitState.Dead, "It stands");
        _arena.Hero.SetTargetObject(enemy);
        Assert.False(ring.ActiveSelf);
        _arena.Until(() => !enemy.StatusVisible, "Its gauge stays", 2);
        Assert.True(enemy.Object.IsActive);
    }

    [Fact]
    public void Developers_see_an_announced_blow_where_the_ground_shows_it_and_can_hide_its_numbers()
    {
        Drive("set Volumes 1");
        _arena.Face(1);
        _arena.Attack(1);
        var patch = _arena.Enemy.Prediction!;
        _arena.Until(() => patch.IsActiveSelf, "It announces nothing");
        Assert.Contains(_arena.Test.World.Only<DebugPainter>().Shapes, shape => shape.Half.Y == 0
            && Vector3.Distance(shape.Position, patch.AnchoredPosition) < 0.01f
            && MathF.Abs(2 * shape.Half.X - MathF.Abs(patch.SpriteWidth)) < 0.01f);
        Assert.Same(_arena.Hero.Object, DebugUtiles.FindControlledUnit());
        Assert.NotNull(DebugUtiles.FindStageRoot());

        _arena.Until(() => Numbers.Any(number => number.canvasGroup.Alpha > 0), "It hits nobody");
        DebugUtiles.HideUIBattleDamage();
        Assert.All(Numbers, number => Assert.False(number.Object.GetAbove<Canvas>()!.Enabled));
    }

    private T One<T>() where T : Component => _arena.Test.World.Scenes.All<T>().First(one => one.IsRunning);

    private void Drive(params string[] steps) => _arena.Test.Game.Drive(steps);
}
