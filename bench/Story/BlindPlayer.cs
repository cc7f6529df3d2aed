/*
 * Fights without looking at the enemies, by pressing a fixed row of keys at a fixed pace. Play and
 * Strike are meant to be called in each frame and keep no state: the world's frame number decides
 * both whether a key is due and which one.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine;

namespace Tarnel.Bench.Story;

/// <summary>Somebody who has found a row of keys that works, and presses it until the fight is over.</summary>
internal static class BlindPlayer
{
    private const int FramesAPress = 12;

    /// <summary>
    /// The row has 20 entries, so it starts again after 240 frames.
    /// </summary>
    private static readonly Action<BattleManager, CharacterUnitController>[] Keys =
    [
        Attack, Attack, Attack, Attack, (_, hero) => hero.TryUseSkill(1, 0), Attack, Attack, Attack,
        (battle, hero) =>
        {
            if (battle.CanSpecial(hero.Object)) hero.DoSpecial();
        },
        Attack, Attack, Attack,
        (_, hero) =>
        {
            if (hero.CanUseMagicSpecial()) hero.TryUseMagicSpecial();
        },
        Attack, Attack, Attack, (battle, hero) => hero.TryUseSkill(2, battle.GetTeamId(hero.Object)), Attack, Attack,
        (_, hero) => hero.AddStateCommand(UnitState.Step, vectorValue: -Vector3.UnitX),
    ];

    public static void Play(BattleManager battle)
    {
        // While the hero is dead or his input is off the presses are lost, but the row moves on
        // with the frames.
        if (battle.CurrentPlayer is { IsAlive: true, PlayerInputClient.Enabled: true } hero
            && World.Current.Frame % FramesAPress == 0)
        {
            // Frame 48 gives entry 4, the first skill.
            Keys[World.Current.Frame / FramesAPress % Keys.Length](battle, hero);
        }
    }

    /// <summary>With the attack key alone.</summary>
    public static void Strike(BattleManager battle)
    {
        // Unlike Play, this asks only whether the hero is alive.
        if (World.Current.Frame % FramesAPress == 0 && battle.CurrentPlayer is { IsAlive: true } hero) Attack(battle, hero);
    }

    private static void Attack(BattleManager battle, CharacterUnitController hero) =>
        hero.OnTapAction(new() { IsButtonAction = true });
}
