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

    private static readonly string[] Cues =
    [
        .. from kind in (string[])["SLASH_HIT", "STRIKE_HIT", "SHOT_HIT", "MAGIC_HIT", "DAMAGE"]
           from weight in Enumerable.Range(1, 3)
           select $"BTL_{kind}{weight:00}",
        "BTL_GUARD_HIT",
    ];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var player = new Engine.Sound.SoundPlayer(world, new Mixer(44100));
        using var rig = new BenchBattle(() => world.Step(draw: false));
        rig.Enter(LowRoad, level: 10, BattleAutoMode.AUTO, asksServer: false);
        rig.ReachTheFight();
        foreach (var enemy in BenchBattle.Fight.Enemies.Select(one => one.Ctrl!))
            enemy.Parameters.Origin.StatusData.Hp = enemy.Parameters.Current.StatusData.Hp = 10_000_000;

        var recordings = Recordings();
        var (heard, seen) = (new Dictionary<SoundClip, int>(), new HashSet<Voice>());
        for (var frame = 0; frame < Frames; frame++)
        {
            rig.Run(1);
            foreach (var voice in player.Voices.Where(voice => recordings.ContainsKey(voice.Clip) && seen.Add(voice)))
                heard[voice.Clip] = heard.GetValueOrDefault(voice.Clip) + 1;
        }
        var all = heard.Values.Sum();
        var cues = heard.GroupBy(one => recordings[one.Key], one => one.Value);
        return
        [
            ($"the commonest recording among a minute's {all} hits", (double)heard.Values.Max() / all, 0.2),
            ("their different sounds, missing from 5", Math.Max(0, 5 - cues.Count()), 0),
        ];
    }

    private static Dictionary<SoundClip, string> Recordings()
    {
        var found = new Dictionary<SoundClip, string>();
        foreach (var cue in Cues)
        {
            var loader = (FenwaSoundLoader)SoundManager.Instance.CreateLoader();
            loader.LoadByCueName(cue);
            foreach (var clip in loader.Sheet!.Find(cue)!.Clips) found[clip] = cue;
        }
        return found;
    }
}
