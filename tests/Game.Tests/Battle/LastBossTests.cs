/*
 * Plays the story's last fight and checks how the boss passes from part to part, where his life is
 * held and when his cage opens. Begin must come first, since Boss, Part and Lamps read the running
 * battle. Tests then either wear him down with Strike, or set his life and change his mode to
 * start at a later part, and wait with Reach or Until for a mode, an animation or a message. The
 * battle in _test is shared by the helpers of one test and disposed of after it.
 */
using Tarnel.Battle;
using Tarnel.Master;
using static Tarnel.Battle.AIMode;

namespace Tarnel.Tests.Battle;

/// <summary>The story's last fight has parts: none can be skipped, and each ends when it gets what it asks for.</summary>
public sealed class LastBossTests : IDisposable
{
    private const long Chapter = 210010001305;

    private readonly TestBattle _test = new();

    /// <summary>
    /// Looked up on each use, so it also holds after a second fight has begun within one test. It
    /// throws when there is no boss.
    /// </summary>
    private EnemyUnitController Boss => _test.Battle.GetFirstPriorityBoss()!.Ctrl!;
    private Mode Part => Boss.AIController!.CurrentAIMode;
    /// <summary>
    /// Only living enemies that aren't the boss count, so a felled lamp drops out. Each use builds
    /// a new array, which lets a loop over it strike the lamps down without disturbing itself.
    /// </summary>
    private UnitController[] Lamps =>
        [.. _test.Battle.Enemies.Where(enemy => enemy is { CurrentHp: > 0, Data.Boss: false }).Select(enemy => enemy.Ctrl!)];

    [Fact]
    public void Each_part_holds_his_life_until_it_is_over()
    {
        Begin();
        Reach(Mode.BATTLE);
        // Damage of twice his whole life, and still he keeps 0.85: the part stops the loss there,
        // however hard the blow.
        Strike(Boss, 2);
        Assert.Equal(0.85f, Boss.Parameters.CurrentHpRatio(), 0.001f);

        // With lamps out he can be struck for as long as one likes.
        Reach(Mode.MODE_1);
        Assert.Equal(3, Lamps.Length);
        // Twenty strikes of a thousandth each are about 2% of his life. They and the time between
        // them must not end the part while lamps are out.
        for (var i = 0; i < 20; i++)
        {
            Strike(Boss, 0.001f);
            _test.Run(1);
            // Repeated in each round, or the party might fall during the long wait.
            Arena.Toughen(_test.Battle.Members.Select(member => member.Ctrl!));
        }
        Assert.Equal(Mode.MODE_1, Part);
        foreach (var lamp in Lamps) Strike(lamp, 1);
        _test.Run(0.2f);
        Strike(Boss, 0.001f);
        _test.Until(() => Boss.TimelineAnimator.CurrentAnimation?.Id == "Battle_Attack12", "The lamps don't dazzle him", 240);

        Reach(Mode.MODE_2);
        // From here on each strike is worth his whole life or twice that, yet MODE_3 stops at 0.3
        // and MODE_4 at 0.17. Nothing holds him in MODE_6, where the same share of 1 fells him.
        Strike(Boss, 2);
        Reach(Mode.MODE_3);
        Strike(Boss, 2);
        Assert.Equal(0.3f, Boss.Parameters.CurrentHpRatio(), 0.001f);
        Reach(Mode.MODE_4);
        Strike(Boss, 1);
        Assert.Equal(0.17f, Boss.Parameters.CurrentHpRatio(), 0.001f);
        Reach(Mode.MODE_6);
        Strike(Boss, 1);
        _test.Until(() => Boss.IsDead, "He doesn't fall");
        _test.AssertNoErrors();
    }

    /// <summary>Worn down while he puts them out, he has them all in his cage before one could have been lit.</summary>
    [Fact]
    public void Lamps_that_are_left_in_the_dark_ask_for_nothing_once_he_has_them_all()
    {
        Begin();
        Reach(Mode.BATTLE);
        Boss.Parameters.SetHpByRatio(0.58f);
        Boss.AIController!.ChangeMode(Mode.MODE_2);
        _test.Until(() => Lamps.Length == 3, "He doesn't put the lamps out", 60 * 60);
        // A tenth is enough to end MODE_2 from 0.58, so the next part begins with all three lamps
        // still out.
        Strike(Boss, 0.1f);
        Reach(Mode.MODE_3);
        // Listening starts only once MODE_3 is reached, so whatever was said about the lamps
        // before doesn't count.
        using var listeners = new EventListeners();
        var said = new List<string>();
        listeners.Add<BattleMessageEvent>(message => said.Add(message.Message));
        _test.Run(15);
        Assert.DoesNotContain(_test.Game.Get<MessageRepository>().GetMessage("Enemy.LampsAreOut"), said);
        // Nobody gives to them what he was to save.
        Assert.Empty(Lamps);
    }

    /// <summary>Whoever strikes him while he breathes in wants to break him, and not to shut his cage.</summary>
    [Theory]
    [InlineData(0.02f, "Battle_Attack15")]
    [InlineData(0.1f, "Battle_Attack16")]
    public void Only_enough_blows_end_his_breath(float share, string then)
    {
        Begin();
        Boss.Parameters.SetHpByRatio(0.49f);
        Boss.AIController!.ChangeMode(Mode.MODE_3);
        _test.Until(() => Boss.BreakParam.IsChargeAction, "He doesn't breathe in", 60 * 40);
        // The knock-back is asked for apart from the damage, so it is the same in both cases and
        // only the share decides: 0.02 leads to one animation, 0.1 to the other.
        Boss.AddStateCommand(UnitState.KnockBack);
        Strike(Boss, share);
        _test.Run(0.2f);
        Assert.Equal(then, Boss.TimelineAnimator.CurrentAnimation?.Id);
    }

    /// <summary>Else a strong party would be through with the cage before it has understood it.</summary>
    [Fact]
    public void However_much_one_has_saved_his_cage_must_be_opened_twice()
    {
        var save = _test.Game.Get<MessageRepository>().GetMessage("Enemy.AllForty");
        Begin();
        Boss.Parameters.SetHpByRatio(0.49f);
        Boss.AIController!.ChangeMode(Mode.MODE_3);
        Opens();
        // Listening begins after the first opening, because the same text is also said before the
        // cage opens and would end the strikes below at once.
        using var listeners = new EventListeners();
        var said = new List<string>();
        listeners.Add<BattleMessageEvent>(message => said.Add(message.Message));
        StrikeUntil(() => said.Contains(save), "He doesn't take them back");
        // From 0.49 the strikes of 0.05 could go on below this, but the first opening gives up no
        // more than 0.16. Only the second one leads on to MODE_4.
        Assert.Equal(0.33f, Boss.Parameters.CurrentHpRatio(), 0.001f);
        Opens();
        StrikeUntil(() => Part == Mode.MODE_4, "It never ends");

        void Opens() => _test.Until(() => Boss.BreakParam.IsChargeAction, "It doesn't open", 60 * 40);
    }

    /// <summary>Where he could be worn down before he has begun a part, that part would never be seen.</summary>
    [Theory]
    [InlineData(Mode.MODE_2, 0.5f, "Battle_Attack14")]
    [InlineData(Mode.MODE_9, 0.3f, "Battle_Attack17")]
    public void Blows_on_him_while_he_lies_there_take_nothing_from_the_next_part(Mode part, float life, string next)
    {
        Begin();
        LayDown();
        // Just 0.02 above the limit, so that a single strike of 0.05 would pass it: 0.52 would
        // become 0.47 if the coming part didn't hold his life at 0.5 already.
        Boss.Parameters.SetHpByRatio(life + 0.02f);
        Boss.AIController!.ChangeMode(part);
        StrikeUntil(() => Boss.UnitState != UnitState.Down, "He doesn't get up");
        _test.Until(() => Boss.TimelineAnimator.CurrentAnimation?.Id == next, "He doesn't go on", 60 * 5);
        Assert.Equal(life, Boss.Parameters.CurrentHpRatio(), 0.001f);
    }

    [Fact]
    public void His_cage_stays_open_for_a_special_attack_that_was_begun_in_time()
    {
        Begin();
        Boss.Parameters.SetHpByRatio(0.49f);
        Boss.AIController!.ChangeMode(Mode.MODE_3);
        _test.Until(() => Boss.BreakParam.IsChargeAction, "He doesn't breathe in", 60 * 40);
        // The special begins 4.6 after the opening, and at 5.4 he must still be open, or broken by
        // it. After 4 more it must be over, so the attack puts off the closing but doesn't prevent
        // it.
        _test.Run(4.6f);
        _test.Battle.CurrentPlayer!.DoSpecial();
        _test.Run(0.8f);
        Assert.True(Boss.BreakParam is { IsChargeAction: true } or { IsBreak: true });
        _test.Run(4);
        Assert.False(Boss.BreakParam.IsChargeAction);
    }

    /// <summary>Whoever is told to save his best has something to save, and is given the time for it.</summary>
    [Fact]
    public void His_cage_opens_at_a_time_of_its_own_in_each_fight_and_never_soon_after_it_has_closed()
    {
        var texts = _test.Game.Get<MessageRepository>();
        var (open, closed) = (texts.GetMessage("Enemy.CageOpens"),
            new[] { texts.GetMessage("Enemy.AllForty"), texts.GetMessage("Enemy.BreathedIn") });
        var openings = new List<float>[2];
        for (var fight = 0; fight < openings.Length; fight++)
        {
            using var listeners = new EventListeners();
            // times is the very list that is stored in openings, so what the listener adds is
            // there for the comparison after both fights. NaN means that the cage has not closed
            // yet; an opening before that would add NaN, which fails the check for more than 6.
            var (times, since) = (openings[fight] = [], float.NaN);
            listeners.Add<BattleMessageEvent>(message =>
            {
                // Either message starts the count anew, so each opening is measured from the
                // latest closing.
                if (closed.Contains(message.Message)) since = _test.Battle.ElapsedTime;
                if (message.Message == open) times.Add(_test.Battle.ElapsedTime - since);
            });
            Begin(seed: fight + 1);
            Boss.Parameters.SetHpByRatio(0.5f);
            Boss.AIController!.ChangeMode(Mode.MODE_3);
            _test.Until(() => !float.IsNaN(since), "He doesn't take them", 60 * 20);
            _test.Run(4);
            // Four after the closing, the active member of each team must already be able to give
            // a special attack.
            Assert.All(_test.Battle.Party, team => Assert.True(_test.Battle.CanSpecial(team.ActiveMember.Ctrl!.Object)));
            // The last one is that of the cracked cage.
            _test.Until(() => Part == Mode.MODE_7, "It doesn't crack", 60 * 120);
            // The count is kept on reaching MODE_7, so that only an opening in that part can
            // satisfy the wait.
            var before = times.Count;
            _test.Until(() => times.Count > before, "It doesn't open any more", 60 * 40);
            Assert.All(times, seconds => Assert.True(seconds > 6, $"{seconds} s to save anything"));
            // Left here, so that Begin can enter the chapter again with the next seed.
            _test.Leave();
        }
        // Two seeds must give different waiting times, or a player could learn them by heart.
        Assert.NotEqual(openings[0], openings[1]);
    }

    [Fact]
    public void He_takes_the_lamps_before_his_cage_opens_also_when_he_lay_and_when_a_party_gets_up_again()
    {
        Begin();
        LayDown();
        Boss.Parameters.SetHpByRatio(0.49f);
        Boss.AIController!.ChangeMode(Mode.MODE_3);
        TakesThem();
        Reach(Mode.MODE_8);
        // Sent through STANDBY, from which he finds his part again by his life, as after a party
        // has fallen. He has to take the lamps once more and not go on where MODE_8 was.
        Boss.AIController.ChangeMode(Mode.STANDBY);
        Reach(Mode.MODE_3);
        TakesThem();

        // Mode and animation are asked for together, so the same animation in another part doesn't
        // count.
        void TakesThem() => _test.Until(() => Part == Mode.MODE_3
            && Boss.TimelineAnimator.CurrentAnimation?.Id == "Battle_Attack14", "He doesn't take them", 60 * 10);
    }

    /// <summary>Whoever pays to get up again is told anew to save something, and has as much time for it.</summary>
    [Theory]
    [InlineData(Mode.MODE_3, 0.49f, 1)]
    [InlineData(Mode.MODE_8, 0.49f, 0)]
    [InlineData(Mode.MODE_8, 0.49f, 12)]
    [InlineData(Mode.MODE_9, 0.32f, 2)]
    [InlineData(Mode.MODE_7, 0.49f, 2)]
    public void His_cage_stays_shut_for_as_long_before_a_party_that_fell_in_that_part_and_got_up(
        Mode part, float life, float seconds)
    {
        var texts = _test.Game.Get<MessageRepository>();
        var (save, open) = (texts.GetMessage("Enemy.AllForty"), texts.GetMessage("Enemy.CageOpens"));
        Begin(asksServer: true);
        Boss.Parameters.SetHpByRatio(0.49f);
        Boss.AIController!.ChangeMode(part);
        // How far the part has come when the party is made to fall: from its very start at 0 to
        // well into it at 12.
        _test.Run(seconds);
        // With a ten-thousandth of their life left, nearly any hit of his fells them.
        foreach (var member in _test.Battle.Members) member.Ctrl!.Parameters.SetHpByRatio(0.0001f);
        _test.Until(() => _test.Battle.IsLose, "He doesn't fell them", 60 * 90);
        // What he breathes in meanwhile does him good.
        Boss.Parameters.SetHpByRatio(life);
        _test.Game.Drive("wait UIBattleContinueConfirmModal 15", "click UIBattleContinueConfirmModal/continueButton",
            "wait UIBattleContinueModal", "click UIBattleContinueModal/continueButton", "gone UIBattleContinueModal");

        // Added only after the party has got up, so that messages from before its fall don't
        // count.
        using var listeners = new EventListeners();
        var said = new List<(string Text, float Time)>();
        listeners.Add<BattleMessageEvent>(message => said.Add((message.Message, _test.Battle.ElapsedTime)));
        Arena.Toughen(_test.Battle.Members.Select(member => member.Ctrl!));
        _test.Until(() => said.Exists(one => one.Text == open), "It doesn't open any more", 60 * 60);
        // He takes the lamps once.
        Assert.Equal([save, open], said.ConvertAll(one => one.Text).Where(text => text == save || text == open));
        var wait = said.Find(one => one.Text == open).Time - said.Find(one => one.Text == save).Time;
        Assert.True(wait > 6, $"{wait} s to save anything");
    }

    [Fact]
    public void Companions_save_their_special_attacks_until_the_player_gives_his()
    {
        Begin();
        var companions = _test.Battle.Party[1..].Select(team => team.ActiveMember.Ctrl!).ToArray();
        // All are fully charged, so a companion who holds back does so by choice and not for want
        // of charge.
        foreach (var member in _test.Battle.Members) _test.Battle.SetChargePoint(member.Ctrl!.Object, 100);
        Reach(Mode.BATTLE);
        Assert.True(Give());
        Boss.Parameters.SetHpByRatio(0.49f);
        Boss.AIController!.ChangeMode(Mode.MODE_3);
        Reach(Mode.MODE_3);
        Assert.False(Give());
        _test.Battle.CurrentPlayer!.DoSpecial();
        _test.Until(Give, "They don't follow", 120);

        // Only asks whether each companion would now spend a special attack; none is given by it.
        // In BATTLE the answer is yes, in MODE_3 it is no until the player has given his.
        bool Give() => companions.All(unit => unit.AIController!.Means.IsEnough(ActionLabel.SpecialAttack));
    }

    /// <summary>What he was about to do would only be waited for.</summary>
    [Fact]
    public void The_blow_that_ends_a_part_breaks_off_his_attack()
    {
        Begin();
        Reach(Mode.BATTLE);
        _test.Until(() => Boss.UnitState == UnitState.Attack, "He doesn't attack", 60 * 20);
        // Struck in the middle of his attack. Only 0.2 later the animation that closes the part
        // must run, so the attack can't have been played to its end.
        Strike(Boss, 1);
        _test.Run(0.2f);
        Assert.Equal("Battle_Attack11", Boss.TimelineAnimator.CurrentAnimation?.Id);
    }

    /// <summary>A fight that all have lost begins again where it was, once somebody stands again.</summary>
    [Theory]
    [InlineData(0.58f, Mode.MODE_1)]
    [InlineData(0.4f, Mode.MODE_3)]
    [InlineData(0.1f, Mode.MODE_4)]
    public void He_goes_on_in_the_part_in_which_he_lost_sight_of_everybody(float life, Mode part)
    {
        Begin();
        Boss.Parameters.SetHpByRatio(life);
        // STANDBY is told no part, so the one he goes on with must follow from his life: 0.58
        // gives MODE_1, 0.4 gives MODE_3 and 0.1 gives MODE_4.
        Boss.AIController!.ChangeMode(Mode.STANDBY);
        Reach(part);
    }

    public void Dispose() => _test.Dispose();

    private void Begin(int seed = 1, bool asksServer = false)
    {
        _test.LendParty(size: 3, level: 40);
        _test.Enter(Chapter, seed, asksServer);
        // Jumps to the last stage, where the boss is. The mode is set before the fight is awaited,
        // so that it is played by hand from its beginning.
        _test.Quest.GoToStage(_test.Quest.stages!.Length - 1);
        _test.Quest.AutoMode = BattleAutoMode.MANUAL;
        _test.Reach("Playing");
        Arena.Toughen(_test.Battle.Members.Select(member => member.Ctrl!));
        // What his parts ask for is given by the test alone.
        AIManager.Instance!.IsPauseCharacter = true;
    }

    /// <summary>
    /// Takes a share of the unit's greatest life, not of what is left, so 1 is enough for anyone
    /// whom nothing protects. It is rounded up, so that even a tiny share costs at least one point:
    /// 0.001 of 500 is 0.5 and becomes 1. The single step lets the game take up the damage before
    /// the caller looks at the result.
    /// </summary>
    private void Strike(UnitController unit, float share)
    {
        unit.AddDamage(new InstantDamage((int)MathF.Ceiling(share * unit.Parameters.MaxHp), unit.Position));
        _test.World.Step(draw: false);
    }

    /// <summary>
    /// Waits for BATTLE first, so that he is laid down in the running fight, and returns only once
    /// he really lies there.
    /// </summary>
    private void LayDown()
    {
        Reach(Mode.BATTLE);
        Boss.AddStateCommand(new StateCommand(UnitState.Down) { IsForceChange = true });
        _test.Until(() => Boss.UnitState == UnitState.Down, "He doesn't fall", 60);
    }

    /// <summary>
    /// Strikes within the condition that Until asks again and again: in each sixth frame 5% of his
    /// greatest life, with the end checked right after it. Many small blows let a part end in its
    /// own time, where a single great one would be cut off at its limit.
    /// </summary>
    private void StrikeUntil(Func<bool> isOver, string complaint) => _test.Until(() =>
    {
        if (World.Current.Frame % 6 == 0) Strike(Boss, 0.05f);
        return isOver();
    }, complaint, 60 * 10);

    private void Reach(Mode part) => _test.Until(() => Part == part, $"{part} doesn't come", 60 * 40);
}
