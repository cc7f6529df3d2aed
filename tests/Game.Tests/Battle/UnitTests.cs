/*
 * Puts units into a running battle, commands them by hand and checks their states, places and
 * damage. Each test owns an Arena, takes Hero and Enemy from it, and disposes of it at the end.
 * Where a certain moment matters, such as a stone in flight, the test waits for it with Until
 * before it acts. The two tests that finish with FightToEnd first arrange their awkward moment,
 * then let the AI play the battle out.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Timelines;
using Tarnel.Master;
using static Tarnel.Battle.UnitState;
using static Tarnel.Tests.Battle.Arena;

namespace Tarnel.Tests.Battle;

/// <summary>How commands become states, and what happens when things end at the worst moment.</summary>
public sealed class UnitTests
{
    private const int Fenna = 0, Odrick = 1, Ysmay = 4;

    [Fact]
    public void The_most_urgent_command_of_a_frame_wins_if_the_state_lets_it()
    {
        using var arena = Duel();
        var (hero, enemy) = (arena.Hero, arena.Enemy);
        // Step is asked for last and KnockBack still wins, so urgency decides and not the order of
        // asking. The forced Appeal then overtakes even KnockBack.
        foreach (var state in new[] { Move, Attack, UseSkill, KnockBack, Step }) hero.AddStateCommand(state);
        Assert.Equal(KnockBack, hero.GetTopPriorityCommand()!.State);
        hero.AddStateCommand(new StateCommand(Appeal) { IsForceChange = true });
        Assert.Equal(Appeal, hero.GetTopPriorityCommand()!.State);

        (UnitController Unit, UnitState In, UnitState[] Takes, UnitState[] Refuses)[] gates =
        [
            (hero, UnitState.Wait, [Move, Attack, Step, Charge, UseSkill, Appeal], [Guard, Change]),
            (hero, Attack, [Step, UseSkill, UseItem, Special, KnockBack], [Move, Attack, Charge]),
            (hero, UseSkill, [KnockBack, Down, Stun, Dead], [Step, Special, Attack]),
            (hero, KnockBack, [KnockBack, Down], [Step, Stun, UseItem]),
            (hero, Down, [Down, Dead], [KnockBack, Step]),
            (hero, Change, [Down, Dead], [KnockBack, Move]),
            (hero, Dead, [Invalid], [Down, Move]),
            (enemy, Attack, [Attack, Move, KnockBack, Guard], [UseSkill]),
            (enemy, UnitState.Sleep, [KnockBack, Stun, Dead], [Attack, Move]),
            (enemy, Stone, [Dead], [Down, Attack]),
        ];
        foreach (var (unit, state, takes, refuses) in gates)
        {
            unit.SetUnitState(state);
            // The filter keeps the order, so one comparison proves both halves: a refused state of
            // Takes would be absent, an accepted one of Refuses would be surplus. In Wait eight
            // states are asked for, and exactly the first six must come back.
            Assert.Equal(takes, takes.Concat(refuses).Where(asked =>
            {
                unit.SetStateCommand(new StateCommand(asked));
                return unit.CanExecuteStateCommand();
            }));
        }
    }

    [Fact]
    public void Taps_chain_three_blows_and_a_skill_asked_for_during_a_step_is_kept()
    {
        using var arena = Duel(first: Odrick);
        var hero = arena.Hero;
        Toughen(arena.Enemy);
        arena.Face(1.2f);
        List<string> played = [];
        for (var frame = 0; frame < 130; frame++)
        {
            // Thirteen taps, at frames 0, 10 and so on up to 120.
            if (frame % 10 == 0) hero.AddStateCommand(Attack, true);
            arena.Step();
            if (hero.UnitState == Attack) played.Add(hero.TimelineAnimator.CurrentAnimation!.Id);
        }
        // The list has one entry for each frame of a blow; Distinct leaves each animation once, in
        // the order of its first frame.
        Assert.Equal(["Battle_Attack1", "Battle_Attack2", "Battle_Attack3"], played.Distinct());
        // A blow still in the buffer would get mixed up with the step and the skill that follow.
        arena.Until(() => hero is { IsIdle: true, HasBufferedCommand: false }, "The chain doesn't end");

        var (mp, ended) = (hero.Parameters.CurrentMp, 0);
        hero.ButtonStep();
        arena.Step(5);
        hero.TryUseSkill(1, 0, () => ended++);
        arena.Step();
        // Still in the step one frame after the request, so the skill can only begin later if the
        // request was kept.
        Assert.Equal(Step, hero.UnitState);
        arena.Until(() => hero.UnitState == UseSkill, "The skill is lost", 1);
        arena.Until(() => hero.IsIdle, "The skill doesn't end");
        // The cost is taken once and the callback runs once, although the skill had to wait.
        Assert.Equal((mp - hero.GetSkillData(1)!.Mp, 1), (hero.Parameters.CurrentMp, ended));

        hero.Parameters.SetMpByRatio(0);
        hero.TryUseSkill(1, 0);
        // Without MP the request is dropped at once and not queued for later.
        Assert.Empty(hero.StateCommands);
    }

    [Fact]
    public void With_move_assist_every_fighter_runs_near_enough_for_its_blows_skills_and_special_to_hit()
    {
        using var arena = new Arena();
        List<string> misses = [];
        foreach (var id in arena.Test.Game.Get<Masters>().Character.DataList
            .Where(row => row.WeaponType != WeaponType.None && row.MasterSkillLevelGroupId > 0)
            .Select(row => row.MasterCharacterId))
        {
            arena.Test.Game.Await(arena.Test.Quick.LendPartyAsync([id], level: 10));
            arena.Begin(BattleAutoMode.SEMI_AUTO, Place(Hushling));
            arena.Hold();
            var (hero, enemy) = (arena.Hero, arena.Enemy);
            Toughen(enemy);
            // The slot tells the two skills apart; the blow and the special pass 0.
            foreach (var (state, slot) in new[] { (Attack, 0), (UseSkill, 1), (UseSkill, 2), (Special, 0) })
            {
                // Both must rest before they are placed again, or the last action could still move
                // them or do damage that counts for this one.
                arena.Until(() => enemy.IsIdle && hero.IsIdle, "They don't rest");
                // The distance is set anew for each action, as the one before has already brought
                // the hero close.
                arena.Face(12, depth: 2);
                var hp = enemy.Parameters.CurrentHp;
                // Full MP, so that an action can't fail for its cost and look like a failure to
                // reach.
                hero.Parameters.SetMpByRatio(1);
                hero.AddStateCommand(state, intValue: slot);
                arena.Until(() => hero.UnitState == state, $"{id} doesn't begin {state}");
                // Four seconds are 240 frames for the run and the hit.
                arena.Test.Run(4);
                // A skill with efficacies may leave the enemy's HP as they were and isn't a miss.
                // Blows and the special, with slot 0, get no such pardon.
                var helps = slot > 0 && hero.GetSkillData(slot)!.EfficacyGroupData?.EfficacyList.Count > 0;
                // Misses are gathered instead of asserted here, so that one run names all fighters
                // concerned.
                if (enemy.Parameters.CurrentHp == hp && !helps) misses.Add($"{id} {state} {slot}");
            }
            arena.Test.Leave();
        }
        Assert.Empty(misses);
    }

    [Fact]
    public void Nobody_gets_into_a_boss_who_falls()
    {
        using var arena = Duel(Gloamhart);
        var (hero, boss) = (arena.Hero, arena.Enemy);
        arena.Face(2);
        arena.Wound(boss, 999_999);
        // The step stands in the loop's last part, so each of the 60 frames gets a fresh move
        // command before it is played.
        for (var frames = 0; frames < 60; frames++, arena.Step()) hero.AddMoveCommand(true, hero.RunSpeed, Vector3.UnitX);
        Assert.True(boss.Object.IsActive);
        // The lower bound proves that the hero did run, the upper one that he stopped before the
        // near edge of the boss's collider.
        Assert.InRange(hero.Position.X, 1.2f, boss.Position.X - boss.CollisionCollider!.Bounds.Extents.X);
    }

    [Fact]
    public void A_character_is_stopped_by_an_enemys_body_and_slides_along_it()
    {
        using var arena = Duel(Mossback);
        var hero = arena.Hero;
        arena.Face(3);

        Run(Vector3.UnitX, 90);
        // Comes to 2.15, give or take 0.1: the hero stops short of the enemy at 3.
        Assert.Equal(3 - 0.6f - 0.25f, hero.Position.X, 0.1f);
        Run(Vector3.Normalize(new Vector3(1, 0, 0.5f)), 60);
        // An X beyond 3 shows that he got past the enemy, and the Z that he went around it.
        Assert.True(hero.Position is { X: > 3.5f, Z: > 0.6f }, $"{hero.Position}");

        void Run(Vector3 way, int frames)
        {
            for (var i = 0; i < frames; i++, arena.Step()) hero.AddMoveCommand(true, hero.RunSpeed, way);
        }
    }

    [Fact]
    public void One_who_lies_or_has_just_got_up_is_spared()
    {
        using var arena = Duel(Mossback);
        var hero = arena.Hero;
        arena.Face(3);
        arena.Attack(1);
        arena.Until(() => hero.IsLyingDown, "The ram doesn't throw");
        arena.Until(() => hero.IsIdle, "The hero doesn't get up");

        // The hero is idle again, so it is the time after getting up that refuses this damage, not
        // the lying. Once that time has run out, the same damage must count.
        Assert.False(hero.AddDamage(new InstantDamage(5, default)));
        arena.Test.Run(arena.Battle.BattleSettings.CharaInvincibleTimeAfterDown);
        Assert.True(hero.AddDamage(new InstantDamage(5, default)));
    }

    [Fact]
    public void A_held_press_charges_an_axe_and_lets_a_whip_pull_its_owner_past_the_enemy()
    {
        // The block ends the axe's battle before the whip's begins, so the two never exist side by
        // side.
        using (var axe = Duel(first: Odrick))
        {
            Press(axe, seconds: 3);
            Assert.InRange(axe.Battle.GetChargePoint(axe.Hero.Object), 25, 31);
            axe.Until(() => axe.Hero.IsIdle, "The charge goes on", 2);
        }
        // No fighter has a whip yet.
        using var whip = Duel(first: Ysmay);
        using var set = whip.Test.Game.Get<AssetStore>().Load<TimelineSet>("timelines/Battle/Weapons/Whip");
        foreach (var name in new[] { "Battle_Charge", "Battle_Attack4", "Battle_StepWhip" })
        {
            // The clips are added by hand because this fighter's own weapon is no whip; the weapon
            // type is changed to match below.
            whip.Hero.TimelineAnimator.AddAnimation(name, whip.Test.Game.Await(set.AsTask()).Find(name)!);
        }
        whip.Hero.CharacterData!.UnitData.WeaponType = WeaponType.Whip;
        Toughen(whip.Enemy);
        whip.Face(3);
        Press(whip, seconds: 1.5f);
        // The enemy stands at 3, so 3.3 lies behind it.
        whip.Until(() => whip.Hero is { IsIdle: true, Position.X: > 3.3f }, "The whip doesn't pull", 3);

        static void Press(Arena arena, float seconds)
        {
            // A held press is one Charge command in each frame, 90 of them for 1.5 seconds.
            // Letting go means that no more follow.
            for (var i = 0; i < seconds * 60; i++, arena.Step()) arena.Hero.AddStateCommand(Charge);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_enemy_may_go_in_the_middle_of_its_attack_or_before_its_stone_lands(bool isDestroyed)
    {
        using var arena = new Arena();
        arena.Test.LendParty(size: 3, level: 30);
        // The Hushling is left alone, so an enemy remains once the other two are gone.
        arena.Begin(BattleAutoMode.AUTO, Place(Mossback), Place(Mossback, z: 2), Place(Hushling, x: 8));
        arena.Hold();
        var (thrower, rammer) = (arena.Enemy, arena.Battle.Enemies[1].Ctrl!);
        arena.Face(5);
        arena.Attack(2);
        rammer.AddStateCommand(Attack, false, 1, 0, StateCommand.AllClips);
        arena.Until(() => BulletSpawner.Instance!.Bullets.Count > 0, "No stone flies");
        // Makes sure that the second enemy is caught in mid-attack too, at the moment when the
        // first one's stone is in the air.
        Assert.Equal(Attack, rammer.UnitState);

        foreach (var enemy in new[] { thrower, rammer })
        {
            // Removal takes the object away without any damage, while the wound goes by way of the
            // unit's HP.
            if (isDestroyed) enemy.Object.Destroy();
            else arena.Wound(enemy, 999_999);
        }
        AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = false;

        // True only if the quest is cleared: a beaten party gives false, and a battle that hangs
        // fails inside FightToEnd.
        Assert.True(arena.Test.FightToEnd());
    }

    [Fact]
    public void A_switch_a_death_and_a_win_may_fall_into_one_frame()
    {
        using var arena = Duel(size: 6, first: Fenna);
        var leaving = arena.Hero;
        leaving.AddStateCommand(Attack);
        arena.Until(() => BulletSpawner.Instance!.Bullets.Count > 0, "No arrow flies");
        arena.Until(() => arena.Battle.CheckCanMemberSwitch(1, out _), "Nobody can come in");

        foreach (var unit in new UnitController[] { leaving, arena.Party[1], arena.Enemy })
        {
            // No step lies between the three blows, so all of them fall into the same frame, with
            // the arrow still flying.
            unit.AddDamage(new InstantDamage(999_999, default));
        }
        // Asked again because Party[1] has been struck since the first call, whose answer was
        // thrown away.
        arena.Battle.CheckCanMemberSwitch(1, out var next);
        Assert.True(arena.Battle.SwitchMember(1, next));
        AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = false;
        // The mode is kept by the battle and by the quest, so both are set, as TestBattle.Start
        // does.
        arena.Battle.AutoMode = arena.Test.Quest.AutoMode = BattleAutoMode.AUTO;

        Assert.True(arena.Test.FightToEnd());
    }
}
