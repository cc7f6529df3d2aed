using System.Numerics;
using Tarnel.Battle;
using Tarnel.Master;

namespace Tarnel.Tests.Battle;

/// <summary>What is different in a battle that other players take part in.</summary>
public sealed class CoopTests : IDisposable
{
    private readonly Sparring _ring = new(isScripted: false);
    private readonly TestRoom _room = new();

    public CoopTests() => Roomnet.CurrentRoom = _room;

    private CharacterUnitController Hero => _ring.Hero;
    private EnemyUnitController Foe => _ring.Foe;

    public void Dispose() => _ring.Dispose();

    [Fact]
    public void The_likeness_of_another_players_unit_lives_by_what_that_player_reports()
    {
        Foe.DisableParametersUpdate = true;
        var (hp, asleep) = (Foe.Parameters.CurrentHp, EfficacyAilmentType.Sleep);
        Foe.Parameters.Current.DurabilityData.Sleep = Hero.Parameters.Current.DurabilityData.Sleep = 1_000_000;

        Foe.AddDamage(new InstantDamage(hp, Foe.Position) { IgnoreInvincible = true });
        Foe.AddEfficacyDirectly(EfficacyCategory.Ailment, Arena.Sleep, true, true, true, Hero);
        Hero.AddEfficacyDirectly(EfficacyCategory.Ailment, Arena.Sleep, true, true, true, Foe);
        _ring.Run(2);
        Assert.Equal((hp, true, false), (Foe.Parameters.CurrentHp, Foe.IsAilment(asleep), Hero.IsAilment(asleep)));

        Foe.SetSyncParameters(hp - 7, 3, new UnitDurabilityData(), isSuicide: false);
        Assert.Equal((hp - 7, 3), (Foe.Parameters.CurrentHp, Foe.Parameters.CurrentMp));
    }

    [Fact]
    public void What_another_player_has_worked_out_is_repeated_here()
    {
        var stats = Hero.Parameters.Current.StatusData;
        (stats.Hp, stats.Mp) = (1, 1);
        foreach (var (type, value) in new[]
        {
            (EfficacyCommonType.RecoveryHp, 30), (EfficacyCommonType.RecoveryHPByAttack, 5),
            (EfficacyCommonType.RecoveryMp, 7), (EfficacyCommonType.AddChargePoint, 12),
        })
        {
            Hero.UpdateEfficacyDirectly(EfficacyCategory.Common, (int)type, value, true, true, true, null);
        }
        Assert.Equal((36, 8, 12), (stats.Hp, stats.Mp, (int)_ring.Battle.GetChargePoint(Hero.Object)));

        Hero.AddEfficacyDirectly(EfficacyCategory.Status, 106, false, false, false, null);
        Assert.True(Hero.StatusEfficacyController.HasEfficacy(106));
        Foe.AddDamageDirectly(new InstantDamage(9, Foe.Position));
        _ring.Run(2);
        Assert.Equal(9, Sparring.Lost(Foe));
    }

    [Fact]
    public void A_likeness_walks_for_as_long_as_it_is_moved()
    {
        Hero.AddStateCommand(UnitState.Move, true, (int)MoveParamType.SyncRemote, 9, Vector3.UnitX);
        for (var i = 0; i < 90; i++)
        {
            _ring.Run(1);
            Hero.SetPosition(Hero.Position + new Vector3(0.01f, 0, 0));
        }
        Assert.Equal(UnitState.Move, Hero.UnitState);
        Assert.InRange(_ring.RunUntil(() => Hero.UnitState == UnitState.Wait), 55, 65);
    }

    [Fact]
    public void Without_a_limit_a_unit_stays_invincible_until_that_is_reset()
    {
        Hero.SetInvincible(-1);
        Foe.SetInvincible(0.5f);
        _ring.Run(60);
        Assert.Equal((true, false), (Hero.IsInvincible, Foe.IsInvincible));
        Hero.ResetInvincible();
        Assert.False(Hero.IsInvincible);
    }

    [Fact]
    public void Of_two_teams_that_want_the_element_attack_the_master_lets_one_have_it()
    {
        var (attack, team) = (_ring.Battle.ElementAttack, Hero.BattleTeamData!.TeamId);
        var begun = _ring.Hear<BattleUseElementAttackEvent>();
        Fill();

        Ask();
        Assert.Equal(("BattleReserveMagicSpecial 1,5", UnitState.UseMagicSpecial), (_room.Sent[^1], Hero.UnitState));
        attack.ReserveMagicSpecial(team + 1, 5);
        _ring.Run(2);
        Assert.Equal((UnitState.Wait, 0), (Hero.UnitState, begun.Count));

        attack.ReserveMagicSpecial(-1, -1);
        Ask();
        attack.ReserveMagicSpecial(team, 5);
        _ring.Run(1);
        Assert.Single(begun);

        Hero.SetIdleState();
        _ring.Run(1);
        _room.MasterActorNumber = 1;
        attack.MagicSpecialId = 6;
        Fill();
        Ask();
        Assert.Equal((6, team), (attack.MagicSpecialReservedId, attack.MagicSpecialReservedTeamId));
        Assert.Contains("BattleFireMagicSpecial 1,6", _room.Sent);
        _ring.Run(1);
        Assert.Equal(2, begun.Count);

        void Ask()
        {
            Hero.TryUseMagicSpecial(1, AttributeType.Fire);
            _ring.Run(1);
        }

        void Fill()
        {
            if (attack.MagicSpecialId < 5) attack.MagicSpecialId = 5;
            Hero.SetTargetObject(Foe);
            attack.ElementAttackAttribute = AttributeType.Fire;
            attack.SpecialAttackDatas.Clear();
            for (var i = 0; i < 3; i++)
                attack.SpecialAttackDatas.Add(new() { AttributeType = AttributeType.Fire, CharacterId = 1 });
        }
    }

    [Fact]
    public void Only_the_master_summons_breaks_and_strikes_from_afar()
    {
        var waiting = _ring.Battle.Enemies.First(enemy => enemy.Ctrl != Foe);
        (waiting.StageEnemyData.summonData, waiting.StageEnemyData.IsAppeared) = (new() { groupId = 1 }, false);
        waiting.Ctrl!.Object.ActiveSelf = false;

        Try();
        Assert.Equal((false, 0), (waiting.IsActive, _room.Sent.Count(IsOfEnemy)));
        _room.MasterActorNumber = 1;
        Try();
        Assert.True(waiting.IsActive);
        Assert.Equal(["SummonEnemy System.String[]", "BattleForceAttack Tarnel.SyncAttackTrigger"],
            _room.Sent.Where(IsOfEnemy).Select(sent => sent.Split(" {")[0]));

        void Try()
        {
            _ring.Signal(Foe, "SummonEnemy", "'enemyGroupId': 1");
            _ring.Signal(Foe, "ForceAttack", "'masterAttackId': 10101001");
        }

        static bool IsOfEnemy(string sent) => sent.StartsWith("SummonEnemy") || sent.StartsWith("BattleForceAttack");
    }
}
