using Tarnel.Battle;
using Tarnel.Engine;
using Tarnel.Engine.Figures;
using Tarnel.Master;
using Tarnel.Models;
using Tarnel.Tests.Battle;
using static Tarnel.Bench.BenchBattle;

namespace Tarnel.Bench;

/// <summary>
/// For how much of a fight those who strike from near are hidden behind the large boss that they strike: in
/// the hands of a good player, and in those of a beginner, who does nothing but strike.
/// </summary>
internal static class OwnFigure
{
    /// <summary>He strikes the boss for half a minute, unless others keep him from it for long.</summary>
    private const int Looks = 300, EachOf = 6, MostFrames = 60 * 180, FramesAPress = 12;

    /// <summary>Their last stages have the Millstone, the Gloamhart, Old Drowse, the Frozen Hart and the Snuffer.</summary>
    private static readonly long[] Chapters =
        [210010001104, 210010001105, 210010001205, 210010001302, 210010001305];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var rig = new BenchBattle(() => world.Step(draw: false));
        var fighters = rig.Game.Create<QuickBattle>().Fighters.ToList();
        foreach (var weapon in new[] { WeaponType.Axe, WeaponType.Glove, WeaponType.Knife })
        {
            var leader = fighters.Find(
                id => rig.Game.Resolve<Masters>().Character.Require(id).WeaponType == weapon);
            foreach (var isGood in new[] { true, false })
            {
                var shares = Chapters.Select(chapter => ShareHidden(rig, chapter, leader, isGood)).ToList();
                Console.Error.WriteLine($"{weapon}, {(isGood ? "good player" : "beginner")}: {string.Join(", ", shares.Select(share => $"{share:0.000}"))}");
                yield return ($"share of the time in which the {weapon} of a {(isGood ? "good player" : "beginner")} is "
                    + "more than half behind the boss that it strikes, at the worst of them", shares.Max(), 0.1);
            }
        }
    }

    private static double ShareHidden(BenchBattle rig, long chapter, long leader, bool isGood)
    {
        rig.Enter(chapter, level: 30, BattleAutoMode.SEMI_AUTO, asksServer: false, leader);
        BattleSight.GoToTheBoss(rig);
        var (player, silhouettes, near, hidden) = (new GoodPlayer(), new Silhouettes(), 0, 0);
        for (var frame = 0; frame < MostFrames && near < Looks; frame++)
        {
            rig.Run(1);
            if (Fight is not { InQuest: true, Paused: false } || BattleClocks.Root.Paused) continue;
            if (isGood) player.Play(Fight);
            else if (frame % FramesAPress == 0) Fight.CurrentPlayer?.OnTapAction(new() { IsButtonAction = true });
            // Nobody chooses where he is thrown.
            if (frame % EachOf > 0 || Fight.CurrentPlayer is not { IsAlive: true, IsHelpless: false } hero) continue;
            if (hero.TargetController is not EnemyUnitController { IsBoss: true } boss) continue;
            // Who is on his way to it doesn't strike it yet.
            if (hero.GetTargetDistanceFromDamageCollider() > 2) continue;
            near++;
            if (silhouettes.HiddenShare(World.Current.Cameras.Main!, FigureOf(hero), FigureOf(boss)) > 0.5f) hidden++;
        }
        Fights.Leave(rig);
        return (double)hidden / Math.Max(1, near);
    }

    private static Figure FigureOf(UnitController unit) => unit.Object.GetBelow<Figure>().First();
}
