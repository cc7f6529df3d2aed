using System.Numerics;
using Tarnel.Battle;
using Tarnel.Master;

namespace Tarnel.Tests.Battle;

/// <summary>
/// Somebody who steers by hand, with the usual help in walking: he steps out of what is announced, a third of a second
/// after he sees it, and uses what is ready. A few presses a second are all that he needs.
/// </summary>
sealed class GoodPlayer
{
    private const int FramesAPressAtFirst = 24;

    private int _seenFor, _dangers;

    /// <summary>He sees the same, but later, presses half as often, and stays in each third danger.</summary>
    public bool IsAverage { get; init; }

    private int ReactionFrames => IsAverage ? 36 : 20;
    private int FramesAPress => IsAverage ? 16 : 8;

    /// <summary>He steps out of what is announced, but gives what he has at once, whatever the messages ask for.</summary>
    public bool IsHasty { get; init; }

    /// <summary>Keeps the element attack for the boss's end.</summary>
    public bool SavesElementAttack { get; init; }

    public void Play(BattleManager battle)
    {
        if (battle.CurrentPlayer is not { IsAlive: true, PlayerInputClient.Enabled: true } hero) return;
        var danger = WayOut(hero);
        _seenFor = danger is null ? 0 : _seenFor + 1;
        if (_seenFor == 1) _dangers++;
        if (IsAverage && _dangers % 3 == 0) danger = null;
        if (World.Current.Frame % FramesAPress != 0) return;
        if (danger is { } way && _seenFor >= ReactionFrames) hero.AddStateCommand(UnitState.Step, vectorValue: way);
        else if (hero.TargetController is EnemyUnitController enemy)
            Strike(battle, hero, IsHasty ? enemy : TurnFrom(enemy, battle, hero));
        else hero.OnTapAction(new() { IsButtonAction = true });
    }

    /// <summary>For whole quests.</summary>
    public void Lead(BattleManager battle)
    {
        if (IsToPlay(battle, BattleAutoMode.SEMI_AUTO)) Play(battle);
    }

    /// <summary>Whoever plays, the party walks on by itself once all have fallen.</summary>
    public static bool IsToPlay(BattleManager battle, BattleAutoMode mode)
    {
        // Where one boss decides, the others have left alive.
        var fights = !battle.IsWon && battle.Enemies.Exists(enemy => enemy.CurrentHp > 0);
        if (!fights) mode = BattleAutoMode.AUTO;
        if (battle.AutoMode != mode) battle.AutoMode = mode;
        return fights && !battle.Paused && !BattleClocks.Root.Paused;
    }

    /// <summary>As somebody does who has held nothing but the attack button so far.</summary>
    public static void OnlyStrike(BattleManager battle)
    {
        if (World.Current.Frame % FramesAPressAtFirst == 0 && battle.CurrentPlayer is { IsAlive: true } hero)
            hero.OnTapAction(new() { IsButtonAction = true });
    }

    /// <summary>Where the numbers over a boss are small and grey, and somebody else stands there, he goes for that one.</summary>
    private static EnemyUnitController TurnFrom(
        EnemyUnitController enemy, BattleManager battle, CharacterUnitController hero)
    {
        if (!enemy.IsBoss || Openness(enemy) > 0.2f || battle.Enemies.Where(one => one is { CurrentHp: > 0, Data.Boss: false })
                .MinBy(one => Vector3.Distance(one.Ctrl!.Position, hero.Position))?.Ctrl is not { } other)
        {
            return enemy;
        }
        hero.SetTargetObject(other);
        return other;
    }

    /// <summary>What gets through, as the colour of the numbers tells.</summary>
    private static float Openness(EnemyUnitController enemy) =>
        enemy.GetAttackCategoryDamageReduceRate(AttackCategory.Physical);

    private void Strike(BattleManager battle, CharacterUnitController hero, EnemyUnitController enemy)
    {
        // What is strong is kept for when it counts.
        var isWorthIt = IsHasty || (enemy.IsBoss ? Openness(enemy) > 0.5f : enemy.Parameters.CurrentHpRatio() > 0.4f);
        // Some needn't be felled: worn down so far, they give in.
        var end = battle.StageClearCondition == StageClearCondition.BossHpRatio
            ? battle.StageClearConditionValue / 10_000f
            : 0;
        // An element attack takes a tenth to a fifth of most bosses.
        var isTime = !SavesElementAttack || (enemy.IsBoss && enemy.Parameters.CurrentHpRatio() < end + 0.2f);
        if (hero.CanUseMagicSpecial() && isWorthIt && isTime) hero.TryUseMagicSpecial();
        else if (battle.CanSpecial(hero.Object) && isWorthIt) hero.DoSpecial();
        else if (IsSomebodyHurt(battle) && hero.CanPayFor(2)) hero.TryUseSkill(2, battle.GetTeamId(hero.Object));
        else if (isWorthIt && hero.CanPayFor(1)) hero.TryUseSkill(1, 0);
        else hero.OnTapAction(new() { IsButtonAction = true });
    }

    private static bool IsSomebodyHurt(BattleManager battle) => battle.Party.Exists(team =>
        team.ActiveMember is { IsDead: false, Ctrl: { } unit } && unit.Parameters.CurrentHpRatio() < 0.5f);

    /// <summary>The direction of the shortest way out of a patch or a mark; none where there is no danger.</summary>
    private static Vector3? WayOut(CharacterUnitController hero)
    {
        var own = hero.Position;
        if (hero.FindPredictionAimingEnemy(own, false)?.Prediction is { } patch)
        {
            return (EscapeCommandAction.LeaveRectangle(
                own, patch.AnchoredPosition, patch.SpriteWidth, patch.SpriteDepth) - own).Normalized();
        }
        var spawner = BulletSpawner.Instance;
        var center = spawner?.FindDangerTargetSignBullet(own)?.TargetSignPosition
            ?? spawner?.FindDangerImpactPointBullet(own)?.ImpactPointEffectPosition;
        return center is { } mark ? ((own - mark) with { Y = 0 } is var way && way.LengthSquared() > 0.01f
            ? way.Normalized()
            : -hero.DirectionVector) : null;
    }
}
