/*
 * Plays battles on auto for a minute of frames each and judges the variety of their sounds. Listen
 * counts the hit cues that a party's battle plays, and OnEnemies reports how much the commonest
 * takes up and how many kinds there are. Suffer gathers the weight of blows that land on the
 * party, and OnParty reports the heavy share over all fights. Both keep the battle going by giving
 * enemies far more health than a minute can use up, and each battle has a world of its own.
 */
using Tarnel.Battle;
using Tarnel.Engine;
using Tarnel.Engine.Sound;
using Tarnel.Models;

namespace Tarnel.Bench;

/// <summary>What a minute of fighting sounds like: whether one blow is told from the next.</summary>
internal static class Blows
{
    private const long LowRoad = 210010001102;
    private const int Frames = 60 * 60;

    /// <summary>Hits, but not what was struck.</summary>
    private static bool IsHit(string cue) =>
        (cue.StartsWith("BTL_", StringComparison.Ordinal) && cue.Contains("_HIT", StringComparison.Ordinal))
        || cue.StartsWith("BTL_DAMAGE", StringComparison.Ordinal);

    private const long Corin = 600211101001, Fenna = 600210201001, Odrick = 600210202001, Suvi = 600210203001,
        Calder = 600210204001, Ysmay = 600210205001, Maud = 600210306001;

    /// <summary>
    /// The leaders come first in the party; Enter fills it up to six with the usual fighters.
    /// </summary>
    private static readonly (string Name, long[] Leaders)[] Parties =
    [
        ("who shoot and thrust", [Fenna, Suvi, Odrick]), ("who cut", [Corin, Ysmay, Odrick]),
        ("who strike", [Calder, Maud, Corin]),
    ];

    /// <summary>With a boss at the end of the first.</summary>
    private static readonly (long Chapter, int Stage, int Level)[] Enemies =
        [(210010001105, 6, 12), (LowRoad, 0, 10), (210010001202, 0, 16), (210010001301, 0, 24)];

    /// <summary>
    /// Gives two rows for each party and one for the enemies. OnParty runs at once, as an argument
    /// of Append, while the parties are played when the rows are read, so the last row is worked
    /// out first.
    /// </summary>
    public static IEnumerable<(string Name, double Value, double Bound)> Run() => Parties.SelectMany(OnEnemies).Append(OnParty());

    private static IEnumerable<(string Name, double Value, double Bound)> OnEnemies((string Name, long[] Leaders) party)
    {
        var heard = Listen(party.Leaders);
        var all = heard.Values.Sum();
        // Needs at least one hit, as MaxBy throws on an empty dictionary. 30 of 200 hits with the
        // same cue give 0.15, within the bound of 0.2.
        var (cue, most) = heard.MaxBy(one => one.Value);
        return new[]
        {
            ($"{cue} among the {all} hits of a minute, by those {party.Name}", (double)most / all, 0.2),
            ("their different sounds, missing from 5", Math.Max(0, 5 - heard.Count), 0),
        };
    }

    private static (string Name, double Value, double Bound) OnParty()
    {
        // The blows of all four fights go into one list, so a fight with more blows weighs more.
        var weights = Enemies.SelectMany(one => Suffer(one.Chapter, one.Stage, one.Level)).ToList();
        double Share(HitEffectType weight) => (double)weights.Count(one => one == weight) / weights.Count;
        return ($"of {weights.Count} blows of enemies, {Share(HitEffectType.NORMAL):0%} light and "
            + $"{Share(HitEffectType.MIDDLE):0%} middling, those that sound heavy", Share(HitEffectType.LARGE), 0.5);
    }

    /// <summary>How heavily each blow lands on a party that can't fall.</summary>
    private static List<HitEffectType> Suffer(long chapter, int stage, int level)
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var rig = new BenchBattle(() => world.Step(draw: false));
        rig.Enter(chapter, level, BattleAutoMode.AUTO, asksServer: false);
        // Has to come before the fight is awaited, since the enemies read below belong to the
        // chosen stage.
        rig.Game.Resolve<UserInfo>().currentQuestInfo.GoToStage(stage);
        rig.ReachTheFight();
        foreach (var enemy in BenchBattle.Fight.Enemies.Select(one => one.Ctrl!))
            enemy.Parameters.Origin.StatusData.Hp = enemy.Parameters.Current.StatusData.Hp = 10_000_000;
        CharacterUnitController[] party = [.. BenchBattle.Fight.Members.Select(one => one.Ctrl!)];
        var weights = new List<HitEffectType>();
        foreach (var one in party)
        {
            // The controllers exist once the fight has been reached. Hits that aren't Damage are
            // passed over.
            one.OnDamage += hit =>
            {
                if (hit is Damage blow) weights.Add(blow.Weight);
            };
        }
        for (var frame = 0; frame < Frames; frame++)
        {
            rig.Run(1);
            // Fills up those still alive after each frame, so that wounds don't add up over the
            // minute.
            foreach (var one in party.Where(one => one.IsAlive))
                one.Parameters.Current.StatusData.Hp = one.Parameters.Origin.StatusData.Hp;
        }
        return weights;
    }

    private static Dictionary<string, int> Listen(long[] leaders)
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var player = new Engine.Sound.SoundPlayer(world, new Mixer(44100));
        using var rig = new BenchBattle(() => world.Step(draw: false));
        rig.Enter(LowRoad, level: 10, BattleAutoMode.AUTO, asksServer: false, leaders);
        rig.ReachTheFight();
        foreach (var enemy in BenchBattle.Fight.Enemies.Select(one => one.Ctrl!))
            enemy.Parameters.Origin.StatusData.Hp = enemy.Parameters.Current.StatusData.Hp = 10_000_000;

        var cues = Recordings.ByCue();
        // A voice goes on for several frames and is met in each of them; seen lets it count once.
        // A sound that lasts 20 frames adds 1, not 20.
        var (heard, seen) = (new Dictionary<string, int>(), new HashSet<Voice>());
        for (var frame = 0; frame < Frames; frame++)
        {
            rig.Run(1);
            foreach (var voice in player.Voices)
            {
                // The order matters: seen.Add comes last, so it runs just for voices that are
                // known to be hits.
                if (cues.TryGetValue(voice.Clip, out var cue) && IsHit(cue) && seen.Add(voice))
                    heard[cue] = heard.GetValueOrDefault(cue) + 1;
            }
        }
        return heard;
    }
}
