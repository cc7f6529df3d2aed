/*
 * Puts fights into set places and measures what the player gets to see: units in the camera's
 * picture, damage numbers, messages, gauges and pointers. Tests that need a chapter of the story
 * start a TestBattle, the others build an Arena around one; either way the units are placed, time
 * runs, and only then are camera and views read. Viewport values go from 0 to 1 across the
 * picture, so 0.01 to 0.99 means just inside it. Singletons such as VirtualCameraManager.Instance
 * are read only after a fight has begun.
 */
using System.Numerics;
using Tarnel.Battle;

namespace Tarnel.Tests.Battle;

/// <summary>What the player sees of a fight, and what points to the rest.</summary>
public sealed class SightTests
{
    /// <summary>
    /// A chapter's id, not an enemy's: the theory that takes it enters the chapter and jumps to its
    /// last stage to find the boss.
    /// </summary>
    private const long FirstBoss = 210010001104;

    [Fact]
    public void A_stage_may_bring_a_camera_of_its_own()
    {
        var zooms = new List<float>();
        foreach (var chapter in new[] { TestBattle.LowRoad, TestBattle.Gloamwood })
        {
            // Disposed at the end of each pass, so the first battle is gone before the second one
            // starts.
            using var test = new TestBattle();
            test.Start(chapter, asksServer: false);
            zooms.Add(Assert.Single(test.World.Scenes.All<VirtualCameraManager>()).DefaultZoom);
            test.AssertNoErrors();
        }
        // The order is that of the chapters above: the second must have a default zoom more than a
        // tenth above the first's.
        Assert.True(zooms[1] > zooms[0] * 1.1f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-2.5f)]
    public void The_picture_widens_for_a_boss_behind_a_near_enemy_and_comes_back_when_both_are_close(float depth)
    {
        using var arena = new Arena();
        arena.Test.LendParty(1, level: 10);
        arena.Begin(BattleAutoMode.MANUAL, Arena.Place(Arena.Hushling, x: -5), Arena.Place(Arena.Gloamhart, x: 6));
        arena.Hold();
        // The zoom is read before anybody is moved, as the value to compare with at the end.
        var (hero, boss, zoom) = (arena.Hero, arena.Battle.Enemies[1].Ctrl!, VirtualCameraManager.Instance!.Zoom);
        Arena.Put(hero, new(-6, 0, 0), Direction.Right);
        Arena.Put(boss, new(7, 0, depth), Direction.Left);
        // The near enemy is the target, so the boss has to get into the picture without being
        // aimed at.
        hero.SetTargetObject(arena.Enemy);
        arena.Test.Run(3);
        var lens = arena.Test.World.Cameras.Main!;
        // With the hero at -6 and the boss at 7, the boss's centre must lie right of the middle
        // and at least 2% inside the edge.
        Assert.InRange(lens.WorldToViewport(boss.GetCenter()).X, 0.6f, 0.98f);
        // Has to be kept before the boss moves to -3, only 3 from the hero; the field of view must
        // then shrink by more than 1.
        var wide = lens.FieldOfView;
        Arena.Put(boss, new(-3, 0, 0), Direction.Left);
        arena.Test.Run(5);
        Assert.True(lens.FieldOfView < wide - 1);
        Assert.Equal(zoom, VirtualCameraManager.Instance.Zoom);
    }

    /// <summary>
    /// Side -1 puts the hero at -12.5 and the boss at 11, side 1 at 12.5 and -11, so each boss is
    /// seen near both ends.
    /// </summary>
    [Theory]
    [InlineData(FirstBoss, -1)]
    [InlineData(FirstBoss, 1)]
    [InlineData(Multi.CoopBattleTests.LastOfEpisode2, -1)]
    [InlineData(Multi.CoopBattleTests.LastOfEpisode2, 1)]
    public void All_of_a_great_boss_is_in_the_picture_from_one_end_of_his_place_to_the_other(long chapter, int side)
    {
        using var test = new TestBattle();
        test.LendParty(1, level: 24);
        test.Enter(chapter, asksServer: false);
        // Stages are counted from 0, so this is the last one.
        test.Quest.GoToStage(test.Quest.stages!.Length - 1);
        test.Quest.AutoMode = BattleAutoMode.MANUAL;
        test.Reach("Playing");
        // With the AI of both sides paused, the units don't walk off by its choice while the
        // camera has 4 seconds to settle.
        AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = true;
        var boss = test.Battle.GetFirstPriorityBoss()!.Ctrl!;
        Arena.Put(test.Battle.CurrentPlayer!, new(12.5f * side, 0, 0), Direction.Left);
        Arena.Put(boss, new(-11 * side, 0, -2), Direction.Left);
        test.Run(4);
        var (lens, body) = (test.World.Cameras.Main!, boss.DamageTrigger!.Collider!.Bounds);
        // Extents are half sizes: a body with its centre at 11 and an extent of 3 is checked at 8
        // and at 14. A check of the centre alone would pass with half of him cut off.
        foreach (var edge in new[] { -1, 1 })
            Assert.InRange(lens.WorldToViewport(body.Center + Vector3.UnitX * edge * body.Extents.X).X, 0.01f, 0.99f);
    }

    /// <summary>Also in the street's front row, and while an attack comes closer.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-2.9f)]
    public void One_sees_oneself_however_far_away_a_boss_is(float depth)
    {
        using var arena = new Arena();
        arena.Test.LendParty(1, level: 30);
        arena.Begin(BattleAutoMode.MANUAL, Arena.Place(Arena.Hushling, x: -3), Arena.Place(Arena.Gloamhart, x: 8));
        arena.Hold();
        var (hero, boss, lens) = (arena.Hero, arena.Battle.Enemies[1].Ctrl!, arena.Test.World.Cameras.Main!);
        Arena.Toughen(arena.Enemy, boss);
        Arena.Put(hero, new(-9, 0, depth), Direction.Right);
        hero.SetTargetObject(arena.Enemy);
        BattleSwitches.Do(BattleSwitches.Deed.FillElements);
        arena.Test.Run(4);
        hero.TryUseMagicSpecial();
        // Without this wait the loop below could meet another state first and end without a single
        // check.
        arena.Until(() => hero.UnitState == UnitState.UseMagicSpecial, "He doesn't");
        // Checks before it steps, so the first frame of the special counts too, and stops with the
        // frame in which the hero leaves that state.
        for (; hero.UnitState == UnitState.UseMagicSpecial; arena.Step())
        {
            // The middle parts the two: the hero stays in the left half and the boss in the right,
            // each with a small margin to the edge.
            Assert.InRange(lens.WorldToViewport(hero.GetCenter()).X, 0.04f, 0.5f);
            Assert.InRange(lens.WorldToViewport(boss.GetCenter()).X, 0.5f, 0.97f);
        }
    }

    [Fact]
    public void Where_a_great_boss_falls_he_is_seen_down_to_his_feet()
    {
        using var arena = Arena.Duel(Arena.OldDrowse);
        // A smaller Z is nearer to the camera. Both stand far in front here, where feet are the
        // first to drop out of the picture.
        Arena.Put(arena.Enemy, new(3, 0, -2.2f), Direction.Left);
        Arena.Put(arena.Hero, new(1.5f, 0, -3), Direction.Right);
        arena.Test.Run(1);
        arena.Wound(arena.Enemy, 999_999);
        arena.Test.Run(1.5f);
        // He must still be there 1.5 seconds after the blow, or the check of his place would say
        // nothing about what is seen.
        Assert.True(arena.Enemy.Object.IsActive);
        // Takes Position and not GetCenter, because the feet matter here: they have to be in the
        // lower part of the picture, but at least 3% above its edge.
        Assert.All([arena.Enemy, (UnitController)arena.Hero], unit =>
            Assert.InRange(arena.Test.World.Cameras.Main!.WorldToViewport(unit.Position).Y, 0.03f, 0.4f));
    }

    /// <summary>It only follows the steps of one who throws his lances.</summary>
    [Theory]
    [InlineData(0, Master.WeaponType.Bow, 0.1f)]
    [InlineData(8, Master.WeaponType.Lance, 0.5f)]
    public void The_picture_stands_still_while_an_archer_shoots_at_a_boss_again_and_again(
        int fighter, Master.WeaponType weapon, float most)
    {
        using var arena = Arena.Duel(Arena.Snuffer, first: fighter);
        // The allowed drift belongs to the weapon, so a row is worthless if the fighter at that
        // place carries another one.
        Assert.Equal(weapon, arena.Hero.WeaponType);
        Arena.Toughen(arena.Enemy);
        arena.Face(7);
        var (lens, places) = (arena.Test.World.Cameras.Main!.Transform, new List<float>());
        // Five attacks of 96 frames each; the last four are measured, which gives 384 camera
        // positions.
        for (var shot = 0; shot < 5; shot++)
        {
            arena.Hero.AddStateCommand(UnitState.Attack);
            for (var frame = 0; frame < 96; frame++)
            {
                arena.Step();
                // For the first one it glides over to them.
                if (shot > 0) places.Add(lens.Position.X);
            }
        }
        // Compares the outermost positions, not the first with the last, so a camera that swings
        // out and returns fails as well.
        Assert.InRange(places.Max() - places.Min(), 0, most);
    }

    [Theory]
    [InlineData(2.2f, 0)]
    [InlineData(0.4f, 0.9f)]
    [InlineData(0.2f, -0.9f)]
    [InlineData(-1, 0.6f)]
    public void Who_strikes_a_large_enemy_comes_to_stand_before_its_outline_on_the_cameras_side(
        float distance, float depth)
    {
        // Odrick, with his axe.
        using var arena = Arena.Duel(Arena.OldDrowse, first: 1);
        Arena.Toughen(arena.Enemy);
        arena.Face(distance, depth);
        // The health before the first blow, for the last check.
        var (hero, health) = (arena.Hero, arena.Enemy.Parameters.CurrentHp);
        // Six attacks, 0.4 seconds apart, give him 2.4 seconds to find his place.
        for (var blow = 0; blow < 6; blow++)
        {
            hero.AddStateCommand(UnitState.Attack);
            arena.Test.Run(0.4f);
        }
        var (place, box) = (hero.Position, arena.Enemy.DamageTrigger!.Collider!.Bounds);
        // Center minus Extents in Z is the side of the box that faces the camera; he must be in
        // front of that.
        Assert.True(place.Z < box.Center.Z - box.Extents.Z, $"{place}");
        // Left and right are both allowed. He stands at least as far out as the edge of the box
        // and at most 0.9 beyond it.
        Assert.InRange(MathF.Abs(place.X - box.Center.X), box.Extents.X, box.Extents.X + 0.9f);
        // Keeps the test from passing when he takes the right place but hits nothing.
        Assert.True(arena.Enemy.Parameters.CurrentHp < health);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_step_into_the_depth_leads_past_a_large_enemy_and_not_behind_it(int side)
    {
        using var arena = Arena.Duel(Arena.OldDrowse);
        var box = arena.Enemy.DamageTrigger!.Collider!.Bounds;
        // Puts him 0.15 outside a front corner of the box. With the centre at X 2, Z 0 and extents
        // of 1 and 0.5, side 1 gives X 3.15 and Z -0.65. The multiplication goes by component, so
        // the 0 keeps him on the ground.
        Arena.Put(arena.Hero, box.Center with { Y = 0 } + new Vector3(side, 0, -1) * (box.Extents + new Vector3(0.15f)), Direction.Left);
        var start = arena.Hero.Position;
        // UnitZ leads away from the camera, along the flank of the enemy.
        arena.Hero.AddStateCommand(UnitState.Step, vectorValue: Vector3.UnitZ);
        arena.Test.Run(0.6f);
        Assert.True(arena.Hero.Position.Z > start.Z + 0.5f, $"{arena.Hero.Position}");
        // He began 0.15 beside the box and must end more than 0.4 beside it: the step has to give
        // way sideways as well as go deeper.
        Assert.True(MathF.Abs(arena.Hero.Position.X - box.Center.X) > box.Extents.X + 0.4f, $"{arena.Hero.Position}");
    }

    [Fact]
    public void Numbers_stay_below_a_tall_bosss_face()
    {
        using var arena = Arena.Duel(Arena.Snuffer);
        var top = arena.Enemy.GetModelTopPos();
        // Five numbers at the very same point, so they have to find room for each other without
        // climbing into the face.
        for (var i = 0; i < 5; i++)
            UIBattleController.Instance!.PlayDamage(arena.Enemy.Object, new() { value = 10 + i }, top);
        arena.Test.Run(0.2f);
        // Only the height is scaled: a top at (2, 4, 0) gives a chin at (2, 2.6, 0).
        var chin = arena.Test.World.Cameras.Main!.WorldToScreen(top * new Vector3(1, 0.65f, 1)).AsVector2();
        var shown = arena.Test.World.Scenes.All<VkoUI.UIBattleDamage>().Where(view => view.Object.IsActive).ToList();
        // Assert.All passes on an empty list, so it has to be certain first that numbers are
        // shown.
        Assert.NotEmpty(shown);
        // FromPicture brings the chin from screen coordinates into those of the controller's rect,
        // where a greater Y is higher.
        Assert.All(shown, view => Assert.True(
            view.Object.Rect.AnchoredPosition.Y < UIBattleController.Instance!.Object.Rect.FromPicture(chin).Y));
    }

    /// <summary>
    /// Two ways to mark a message as one to be read: a skill message with a time of its own, or an
    /// enemy's skill without one.
    /// </summary>
    [Theory]
    [InlineData(VkoUI.UIBattleConstant.MessageType.SKILL, 3)]
    [InlineData(VkoUI.UIBattleConstant.MessageType.ENEMY_SKILL, 0)]
    public void What_is_to_be_read_comes_at_once_and_names_of_skills_are_short_where_others_wait(
        VkoUI.UIBattleConstant.MessageType type, float seconds)
    {
        using var arena = Arena.Duel();
        var bar = BattleCache.Instance.UiBattleCockpitView!.messageBar;
        // The first name is on the bar by now and the other two wait behind it.
        foreach (var name in new[] { "Kindle", "Timber", "Startle" }) Say(name);
        Say("Strike the lamps!", type, seconds);
        Assert.Equal("Strike the lamps!", bar.entity.message);
        // A message without a time of its own stays for the bar's waitTime; with 3 seconds, the
        // longer of the two counts. The 0.1 carries the test safely past the change.
        arena.Test.Run(MathF.Max(seconds, bar.waitTime) + 0.1f);
        // It had been cut off before anybody could read it.
        Assert.Equal("Kindle", bar.entity.message);
        // While others wait, a name has to give way within 0.75 seconds, and they come in the
        // order in which they were said.
        arena.Test.Run(0.75f);
        Assert.Equal("Timber", bar.entity.message);
        arena.Test.Run(0.75f);
        Assert.Equal("Startle", bar.entity.message);

        // Of several that are to be read, the one that asks for something at once is first.
        foreach (var news in new[] { "Bram left", "Suvi left" }) Say(news, seconds: 1);
        // Said last, it overtakes "Suvi left" but doesn't cut off "Bram left", which is already
        // being read.
        Say("Its cage is open", VkoUI.UIBattleConstant.MessageType.ENEMY_SKILL);
        Assert.Equal("Bram left", bar.entity.message);
        arena.Test.Run(bar.waitTime + 0.1f);
        Assert.Equal("Its cage is open", bar.entity.message);

        // Lets 0.1 seconds pass after the event so that the bar can take the message up; this time
        // adds to the waits above.
        void Say(
            string text, VkoUI.UIBattleConstant.MessageType type = VkoUI.UIBattleConstant.MessageType.SKILL, float seconds = 0)
        {
            EventDispatcher.I.RaiseEvent(new BattleMessageEvent { Message = text, Seconds = seconds, MessageType = type });
            arena.Test.Run(0.1f);
        }
    }

    [Fact]
    public void Names_of_skills_that_still_wait_go_with_the_fight()
    {
        using var arena = Arena.Duel();
        // Raised without any time in between, so the names pile up before the enemy falls.
        foreach (var name in new[] { "Kindle", "Timber", "Startle", "Knead", "Tempered" })
        {
            EventDispatcher.I.RaiseEvent(
                new BattleMessageEvent { Message = name, MessageType = VkoUI.UIBattleConstant.MessageType.SKILL });
        }
        arena.Wound(arena.Enemy, 999_999);
        var said = arena.Test.Game.Get<MessageRepository>().GetMessage("BattleMassage.BeatEnemy");
        // The message of victory has to be on the bar within the limit of 3 given here, so it
        // can't wait for all the names to be played out.
        arena.Until(() => BattleCache.Instance.UiBattleCockpitView!.messageBar.entity.message == said, "Not yet said", 3);
    }

    [Fact]
    public void The_victors_have_the_middle_of_the_picture_after_a_boss_has_fallen_far_from_them()
    {
        using var test = new TestBattle();
        test.LendParty(3, level: 24);
        test.Enter(Multi.CoopBattleTests.LastOfEpisode2, asksServer: false);
        test.Quest.GoToStage(test.Quest.stages!.Length - 1);
        test.Quest.AutoMode = BattleAutoMode.AUTO;
        test.Reach("Playing");
        // Five seconds of automatic play let the party move before the enemies are defeated.
        test.Run(5);
        BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
        test.Reach("Clear");
        var row = test.Battle.Party.Average(team => team.ActiveMember.Ctrl!.Position.X);
        // The last argument is a tolerance: the camera may be up to 0.6 beside the average place
        // of the active members.
        Assert.Equal(row, test.World.Cameras.Main!.Transform.Position.X, 0.6f);
    }

    [Fact]
    public void Wherever_on_a_stage_a_fight_ends_the_victors_stand_side_by_side()
    {
        using var arena = new Arena();
        arena.Test.LendParty(3, level: 10);
        foreach (var place in new Vector3[]
            {
                new(-13, 0, 0), new(-12, 0, 3), new(-11, 0, -3), new(0, 0, 0),
                new(9.4f, 0, 7), new(11, 0, -3), new(12, 0, 3), new(13, 0, 0),
            })
        {
            arena.Begin(BattleAutoMode.MANUAL, Arena.Place(Arena.Hushling));
            arena.Hold();
            // Set before the enemy falls, since his defeat is what ends the wave.
            arena.Battle.IsLastWave = true;
            foreach (var (i, unit) in arena.Party.Index())
            {
                // The three begin only 0.4 apart in X, at offsets of 0, 0.4 and 0.8. That is less
                // than the 0.9 asked for below, so they have to move apart by themselves.
                var beside = place + new Vector3(0.4f, 0, 0.3f) * i;
                // Some of the places are near the ends of the stage, so each is first moved to the
                // nearest position the stage manager offers.
                Arena.Put(unit, StageManager.Instance!.GetNearestPosition(beside), Direction.Right);
            }
            arena.Wound(arena.Enemy, 999_999);
            arena.Until(() => arena.Party.All(unit => unit.HasCheered), "They don't cheer", 8);
            arena.Test.Run(1);
            // Sorted, because it doesn't matter who stands where in the row.
            float[] row = [.. arena.Party.Select(unit => unit.Position.X).Order()];
            // Pairs each place with the next: 1, 2.1 and 3.2 give the pairs (1, 2.1) and (2.1,
            // 3.2), both with a gap of 1.1.
            Assert.All(row.Zip(row.Skip(1)),
                pair => Assert.True(pair.Second - pair.First > 0.9f, $"At {place}: {string.Join(' ', row)}"));
            // The arena is used for all places, so each fight is left before the next one begins.
            arena.Test.Leave();
        }
    }

    [Fact]
    public void GO_points_to_an_exit_only_while_that_is_out_of_the_picture()
    {
        using var arena = Arena.Duel();
        arena.Wound(arena.Enemy, 999_999);
        var sign = arena.Test.World.Scenes.All<VkoUI.UIBattleCockpitGameStatusView>().Single().goSign;
        arena.Until(() => sign.Object.IsActive, "No exit opens");
        // A stage may hold several exits; exactly one must be active, or Single throws.
        var exit = arena.Test.World.Scenes.All<StageClearCollisionGimmick>().Single(one => one.IsActive).Transform;
        var seen = new HashSet<int>();
        // Walks towards the exit in steps of 0.5 and stops 1.5 before it.
        for (var x = -12f; x < exit.Position.X - 1.5f; x += 0.5f)
        {
            Arena.Put(arena.Hero, new(x, 0, -2), Direction.Right);
            arena.Test.Run(1);
            var place = arena.Test.World.Cameras.Main!.WorldToViewport(exit.Position).X;
            // The scale tells both whether the sign shows and where it points: 1 is to the right,
            // 0 is hidden and -1 would be to the left.
            var side = Math.Sign(sign.Object.Transform.WorldScale.X);
            // The hero's place is in both tuples only so that a failure names it.
            Assert.Equal((x, place > 1 ? 1 : 0), (x, side));
            // Sorts the exit's place into steps of 5% of the picture's width: 0.87 becomes 17 and
            // 1.02 becomes 20.
            seen.Add((int)(place * 20));
        }
        // The expected set comes first and must be contained in the other. It proves that the walk
        // met the exit both close inside the edge (17, 18) and just outside it (20).
        Assert.Superset(new HashSet<int> { 17, 18, 20 }, seen);
    }

    [Fact]
    public void An_arrow_points_at_enemies_beyond_the_edge_and_a_boss_has_its_gauge_and_name_at_the_top()
    {
        using var arena = new Arena();
        arena.Test.LendParty(1, level: 10);
        arena.Begin(BattleAutoMode.MANUAL, Arena.Place(Arena.Hushling, x: 12.5f), Arena.Place(Arena.Gloamhart, x: -2, z: 1));
        arena.Hold();
        // From -12.5 the farther enemy is 25 away to the right; from 9 both fit into the picture
        // and neither arrow shows.
        Assert.Equal((false, true), Pointers(heroAt: -12.5f));
        Assert.Equal((false, false), Pointers(heroAt: 9));
        var (gauge, other) = (Gauge(arena.Battle.Enemies[1]), Gauge(arena.Battle.Enemies[0]));
        Assert.Equal((arena.Battle.Enemies[1].Ctrl!.GetName(), ""), (gauge.bossName.Text, other.bossName.Text));
        // The boss's gauge is high above the anchor, the ordinary enemy's below it.
        Assert.True(gauge.Object.Rect.AnchoredPosition.Y > 300 && other.Object.Rect.AnchoredPosition.Y < 0);

        (bool Left, bool Right) Pointers(float heroAt)
        {
            Arena.Put(arena.Hero, new(heroAt, 0, 0), Direction.Right);
            arena.Test.Run(3);
            return (IsShown("foesLeft"), IsShown("foesRight"));
        }

        bool IsShown(string name) => arena.Test.World.Scenes.Find(name)!.Find("aim")!.ActiveSelf;

        // Tells gauges apart by name alone, and an ordinary enemy's is empty. With two such
        // enemies Single would find two views and throw.
        VkoUI.UIBattleEnemyStatus Gauge(BattleEnemyData enemy) => arena.Test.World.Scenes.All<VkoUI.UIBattleEnemyStatus>()
            .Single(view => view.IsRunning && view.bossName.Text == (enemy.Data.Boss ? enemy.Ctrl!.GetName() : ""));
    }

    [Fact]
    public void A_sum_takes_the_place_of_its_hits_and_where_it_is_full_the_companions_numbers_go()
    {
        using var arena = Arena.Duel();
        for (var i = 0; i < 6; i++) Show(arena.Enemy, 10 + i, isAside: true);
        for (var i = 0; i < 4; i++) Show(arena.Hero, 100 + i);
        // Ten numbers were asked for but eight are shown: all four of the hero's stay, and two of
        // the six set aside had to go.
        Assert.Equal((8, 4), (Shown().Length, Shown().Count(view => !view.entity.isAside)));
        for (var i = 0; i < 3; i++) Show(arena.Enemy, 200 + i);
        // 603 is the sum of 200, 201 and 202, the three hits before it.
        Show(arena.Enemy, 603, type: VkoUI.UIBattleConstant.DamageType.TOTAL);
        arena.Test.Run(0.25f);
        // Earlier numbers are all below 200, so this finds only the hits and their sum, and just
        // the sum may be left.
        Assert.Equal(603, Assert.Single(Shown(), view => view.entity.value >= 200).entity.value);

        void Show(
            UnitController unit, int value, bool isAside = false,
            VkoUI.UIBattleConstant.DamageType type = VkoUI.UIBattleConstant.DamageType.DEFAULT) =>
            UIBattleController.Instance!.PlayDamage(
                unit.Object, new() { type = type, value = value, isAside = isAside }, unit.Position);

        VkoUI.UIBattleDamage[] Shown() =>
            [.. arena.Test.World.Scenes.All<VkoUI.UIBattleDamage>().Where(view => view.Object.IsActive)];
    }
}
