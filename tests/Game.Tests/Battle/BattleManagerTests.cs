/*
 * Checks the rules of a running battle and the key and tap commands that reach it. The constructor
 * lends a party, starts a manual battle and stops the AI; xUnit builds the class anew for each
 * test, so its fields carry nothing over. A test collects events in lists through Heard where it
 * needs them, acts on the manager or drives the input, lets time pass, and then compares the
 * manager's state and the lists. Dispose closes a test by asserting that no errors came up.
 */
using Tarnel.Battle;
using static Tarnel.Battle.BattleTeamData;
using DyingState = VkoUI.UIBattleCockpitGameStatusView.DyingState;

namespace Tarnel.Tests.Battle;

/// <summary>The manager's rules and the cockpit's commands, in a battle in which nobody acts unbidden.</summary>
public sealed class BattleManagerTests : IDisposable
{
    private const long Loaf = 1010001;

    private readonly TestBattle _test = new();
    private readonly EventListeners _listeners = new();

    public BattleManagerTests()
    {
        _test.LendParty(size: 6, level: 10, first: 0, Loaf);
        _test.Start(mode: BattleAutoMode.MANUAL, asksServer: false);
        AIManager.Instance!.IsPauseCharacter = AIManager.Instance.IsPauseEnemy = true;
        _test.Run(1);
    }

    private BattleManager Battle => _test.Battle;
    /// <summary>
    /// Looks up slot 1 again on every read, so it gives whichever team the player holds now. A test
    /// that needs the team it began with must keep it in a local, because a change of team moves
    /// that one to another slot.
    /// </summary>
    private BattleTeamData Own => Battle.FindBattleTeamData(1)!;

    public void Dispose()
    {
        _test.AssertNoErrors();
        _test.Dispose();
    }

    [Fact]
    public void A_combo_steps_up_ends_with_its_timer_and_counts_from_two_hits()
    {
        var steps = Heard<BattleComboDameUpEvent>();
        // The hits of a round come at one moment, and each asks for 1 extra second. Twelve of them
        // still end between 0.9 and 1.1 seconds past ComboTimer, so the extra time doesn't add up
        // over the hits.
        foreach (var hits in new[] { 1, 12, 5 })
        {
            for (var i = 0; i < hits; i++) Battle.Combo.DoCombo(addComboTime: 1, isLocal: true);
            _test.Run(Battle.BattleSettings.ComboTimer + 0.9f);
            Assert.Equal(hits, Battle.Combo.ComboCount);
            _test.Run(0.2f);
        }

        // The lone hit is left out of the total: 12 + 5 = 17 and not 18. The single step heard
        // belongs to the round of 12, which passes ten hits; the rounds of 1 and 5 don't get
        // there.
        Assert.Equal((0, 12, 17),
            (Battle.Combo.ComboCount, Battle.BattleResultData.ComboMaxCount, Battle.BattleResultData.ComboTotalCount));
        var first = Battle.BattleSettings.GetComboDamageRatio(10);
        Assert.Equal(first, Assert.Single(steps).ComboDamageRatio);
        Roomnet.CurrentRoom = new TestRoom();
        Assert.Equal(first, Battle.BattleSettings.GetComboDamageRatio(10));
        Roomnet.CurrentRoom = null;
    }

    [Fact]
    public void Only_the_member_on_the_field_shares_its_charge_and_three_specials_fill_the_element_field()
    {
        // The share is looked up by the rarity of the member that receives it, and its ratio
        // counts in ten-thousandths: at 5000, the 20 points would bring Sub1 another 10.
        var share = BattleMaster.Instance.MasterCharacterChargePointContainer
            .RarityIndexer[Own.Sub1.Data.Rarity].First();
        var ratio = Own.Main.Data.AttributeType == Own.Sub1.Data.AttributeType
            ? share.AttributeChargePointRatio
            : share.DefaultChargePointRatio;
        var ready = Heard<BattleElementAttackButtonEnableEvent>();

        Battle.ChargePoint(Own.Main.Ctrl!, 20, subBonus: true);
        Battle.ChargePoint(Own.Sub1.Ctrl!, 5, subBonus: true);
        // One call more than the field holds. The fourth must neither add an entry nor raise the
        // enable event again, and the level given as 0 is kept as 1.
        for (var i = 0; i < 4; i++) Battle.ChargeElementAttack(slotId: 1, level: 0);

        // Still 20, because the 5 points given to Sub1 off the field don't flow back to Main.
        Assert.Equal(20, Own.Main.CurrentChargePoint);
        Assert.Equal(5 + 20 * ratio / 10000f, Own.Sub1.CurrentChargePoint, 0.001f);
        Assert.Equal([1, 1, 1], Battle.ElementAttack.SpecialAttackDatas.Select(given => given.Level));
        Assert.Single(ready);
    }

    [Fact]
    public void A_fallen_member_is_replaced_and_a_fallen_team_hands_the_player_the_next()
    {
        var team = Own;
        Fell(team.Main);
        _test.Until(() => team is { ActiveMemberType: MemberType.Sub1, IsSwitching: false }, "Nobody comes in");
        Assert.True(team.Sub1 is { IsActiveInput: true, Ctrl.IsInvincible: true });
        Assert.False(Battle.CheckCanMemberSwitch(1, out _));

        // With Sub1 down too, the team has nobody left to send in. The next team takes slot 1 and
        // the fallen one gets slot 2 in exchange, while the battle itself isn't lost.
        Fell(team.Sub1);
        _test.Run(3);

        Assert.Equal((2, 2), (Own.TeamId, team.SlotId));
        Assert.Equal([Own.Main], Battle.Members.Where(member => member.IsActiveInput));
        Assert.False(Battle.CanChangePlayer(2) || Battle.IsLose);

        // IgnoreInvincible is needed for the second fall, as the member who has just come in is
        // invincible.
        static void Fell(BattleCharacterData member) =>
            member.Ctrl!.AddDamage(new InstantDamage(99_999, default) { IgnoreInvincible = true });
    }

    [Fact]
    public void Keys_switch_members_change_teams_and_use_skills()
    {
        var (first, skills) = (Own, Heard<BattleUseSkillEvent>());

        // The second press follows right after the first and must have no effect; were it obeyed,
        // Main would be back on the field.
        _test.Game.Drive("key Q", "key Q", "pause 2");
        Assert.Equal([first.Sub1], first.ValidMembers.Where(member => member.Ctrl!.Object.IsActive));
        _test.Game.Drive("key D3", "pause 1", "key K", "pause 1");

        Assert.Equal((3, 3), (Own.TeamId, first.SlotId));
        Assert.Equal(Own.Main.Data.Skill1!.Id, Assert.Single(skills).SkillId);
        // Own is team 3 by now, so the skill and the MP are those of its Main. The sum over the
        // logs would no longer match if the MP were booked twice.
        Assert.Equal(Own.Main.OriginMp - Own.Main.CurrentMp,
            Battle.BattleResultData.Characters.Sum(log => log.consumeTotalMp));
    }

    [Fact]
    public void An_item_holds_the_battle_until_its_target_is_chosen_and_a_tap_beside_takes_it_back()
    {
        var (hurt, brought) = (Battle.FindBattleTeamData(2)!.Main, Battle.GetItemCount(1));
        // Leaves exactly 1 HP, so a value above 1 at the end proves that the healing reached this
        // member.
        hurt.Ctrl!.Parameters.OnDamage(hurt.OriginHp - 1);

        _test.Game.Drive("key Tab", "pause 0.7", "key H", "pause 0.5");
        Assert.True(BattleClocks.Root.Paused);
        _test.Game.Drive("tap 960 600", "pause 0.7");
        Assert.Equal((false, brought), (BattleClocks.Root.Paused, Battle.GetItemCount(1)));
        // Who lies on the ground gives it when he has got up.
        Own.Main.Ctrl!.AddStateCommand(UnitState.Down);
        // While an item waits for its target, D2 picks team 2 as the receiver instead of handing
        // that team to the player, which is why TeamId stays 1. The last 3 seconds leave time to
        // get up and give the item.
        _test.Game.Drive("pause 0.1", "key Tab", "pause 0.7", "key H", "pause 0.5", "key D2", "pause 3");

        Assert.True(hurt.CurrentHp > 1);
        Assert.Equal((1, brought - 1), (Own.TeamId, Battle.GetItemCount(1)));
    }

    [Fact]
    public void The_crisis_is_told_once_for_each_change()
    {
        var told = Heard<BattleDyingOverlayEvent>();

        // The player's own slot comes last. Slot 2 brings NPC_DYING, slot 3 changes nothing
        // because a companion is dying already, and slot 1 turns the state to BOTH_DYING: three
        // members, two events.
        foreach (var slot in new[] { 2, 3, 1 })
        {
            var member = Battle.FindBattleTeamData(slot)!.Main;
            member.Ctrl!.Parameters.OnDamage(member.CurrentHp - 1);
            _test.Run(0.1f);
        }

        Assert.Equal([DyingState.NPC_DYING, DyingState.BOTH_DYING], told.Select(crisis => crisis.State));
    }

    [Fact]
    public void The_ranking_score_weighs_both_totals_and_never_falls_below_nothing()
    {
        // A rate of 20000 makes damage taken weigh double: 1,000,000 - 300,000 x 2 = 400,000.
        Battle.Ranking.TotalPlayerTakenDamageRate = 20000;
        EventDispatcher.I.RaiseEvent(new BattleRankingPlayerDealtDamageEvent { Damage = 1_000_000 });
        EventDispatcher.I.RaiseEvent(new BattleRankingPlayerTakenDamageEvent { Damage = 300_000 });
        Assert.Equal(400_000, Battle.Ranking.GetRankingScore());

        Battle.Ranking.IsRankingScoreBossOnly = true;
        // This hit carries no boss mark and must not count, while the next one does. On top of the
        // earlier totals that makes 1,000,000 - 600,000 x 2 = -200,000, which is held at 0.
        EventDispatcher.I.RaiseEvent(new BattleRankingPlayerDealtDamageEvent { Damage = 1_000_000 });
        EventDispatcher.I.RaiseEvent(new BattleRankingPlayerTakenDamageEvent { Damage = 300_000, IsBossAttack = true });
        Assert.Equal(0, Battle.Ranking.GetRankingScore());
    }

    [Fact]
    public void The_player_takes_the_next_enemy_while_the_nearest_cannot_be_aimed_at()
    {
        var hero = Battle.CurrentPlayer!;
        var enemies = Battle.Enemies.Select(enemy => enemy.Ctrl!)
            .OrderBy(enemy => System.Numerics.Vector3.Distance(enemy.Position, hero.Position)).ToList();
        enemies[0].IgnoreTarget = true;
        // Dropping the present target first makes sure that the result comes from the new search.
        hero.ClearTargetObject();
        hero.SelectDirectionTarget();
        Assert.Same(enemies[1], hero.TargetController);
    }

    [Fact]
    public void A_guest_of_a_room_tells_of_its_combo_and_misses_a_silent_master_once()
    {
        var (room, lost) = (new TestRoom(), Heard<BattleMasterClientHeartbeatLost>());
        Roomnet.CurrentRoom = room;

        // Two hits but one ComboCountUp in the room's list: the hit that isn't local is not sent
        // on.
        Battle.Combo.DoCombo(0, isLocal: true);
        Battle.Combo.DoCombo(0, isLocal: false);
        // Alone, the same call adds an entry; for a guest the list must stay empty. The six
        // seconds that follow are enough for the combo to end and for the master to be missed,
        // which is told once although the silence goes on.
        Battle.ChargeElementAttack(slotId: 1, level: 0);
        _test.Run(6);

        Assert.Equal(["ComboCountUp 0", "Achievement 1,7,1", "ComboEnd "], room.Sent);
        Assert.Empty(Battle.ElementAttack.SpecialAttackDatas);
        Assert.Single(lost);
    }

    /// <summary>
    /// Call it before the act under test: the list fills as events are raised and holds nothing
    /// from earlier.
    /// </summary>
    private List<T> Heard<T>()
    {
        var heard = new List<T>();
        _listeners.Add<T>(heard.Add);
        return heard;
    }
}
