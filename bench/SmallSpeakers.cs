/*
 * Finds out what share of the blows, voices and sounds of struck bodies fails to stand out on a
 * small speaker. Listen plays a minute of each fight in a world of its own, with a SmallSpeaker as
 * the output, and pairs each sound that starts with its cue. Run writes a summary by cue to the
 * error stream and gives one share for each kind. A sound is lost when it leads in fewer frames
 * than its kind needs.
 */
using Tarnel.Battle;
using Tarnel.Engine;
using Tarnel.Engine.Sound;
using Tarnel.Models;

namespace Tarnel.Bench;

/// <summary>What of a fight is lost on the speakers of a laptop.</summary>
internal static class SmallSpeakers
{
    private const int Frames = 60 * 60;
    /// <summary>
    /// Put before the cue of the one sound in a frame that is taken for the blow on the player.
    /// Kinds finds those sounds by this prefix.
    /// </summary>
    private const string OnPlayer = "on the player: ";

    // From the middle of the story, where all sorts of enemies strike in all ways. Each time somebody else leads, who goes
    // near them: Corin, Odrick, Calder and Maud.
    private static readonly (long Chapter, int Level, long Leader)[] Fights =
    [
        (210010001202, 16, 600211101001), (210010001203, 18, 600210202001), (210010001301, 24, 600210204001),
        (210010001302, 26, 600210306001),
    ];

    /// <summary>A blow is heard by its beginning, a phrase takes longer.</summary>
    private static readonly (string What, string Cues, int LeastFrames)[] Kinds =
        [("blows on the player", OnPlayer, 3), ("voices", "VC_", 6), ("sounds of what was struck", "BTL_BODY_", 3)];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var heard = Fights.SelectMany(one => Listen(one.Chapter, one.Level, one.Leader)).ToList();
        foreach (var cue in heard.GroupBy(one => one.Cue).OrderBy(cue => cue.Key, StringComparer.Ordinal))
        {
            // In rising order, so the entry a fifth of the way up bounds the weakest fifth: of 10
            // sounds it is the third lowest.
            var leads = cue.Select(one => one.Sound.Leads).Order().ToList();
            Console.Error.WriteLine($"{cue.Key}: {leads.Count}, a fifth leads for at most {leads[leads.Count / 5]} frames, "
                + $"half for {leads[leads.Count / 2]}");
        }
        foreach (var (what, cues, least) in Kinds)
        {
            // With 50 voices, of which 8 lead in fewer than 6 frames, the share is 0.16 and within
            // the bound.
            var all = heard.FindAll(one => one.Cue.StartsWith(cues, StringComparison.Ordinal));
            yield return ($"share of {all.Count} {what} that is lost on small speakers",
                (double)all.Count(one => one.Sound.Leads < least) / all.Count, 0.2);
        }
    }

    private static List<(string Cue, SmallSpeaker.Heard Sound)> Listen(long chapter, int level, long leader)
    {
        using var world = new World();
        using var thread = world.OwnThread();
        var speaker = new SmallSpeaker();
        using var player = new Engine.Sound.SoundPlayer(world, speaker);
        using var rig = new BenchBattle(() => world.Step(draw: false));
        rig.Enter(chapter, level, BattleAutoMode.AUTO, asksServer: false, leader);
        rig.ReachTheFight();
        // Enough life that the enemies outlast the minute. Both the origin and the current value
        // are set, so that the two agree.
        foreach (var enemy in BenchBattle.Fight.Enemies.Select(one => one.Ctrl!))
            enemy.Parameters.Origin.StatusData.Hp = enemy.Parameters.Current.StatusData.Hp = 10_000_000;
        var (cues, isStruck, heard) = (Recordings.ByCue(), false, new List<(string, SmallSpeaker.Heard)>());
        CharacterUnitController[] party = [.. BenchBattle.Fight.Members.Select(one => one.Ctrl!)];
        // Whoever is controlled at the moment of the hit counts, not whoever led at the start.
        foreach (var one in party) one.OnDamage += _ => isStruck |= one.IsControlled;
        // Drops what started on the way to the fight from the count. The speaker still plays it to
        // its end, so it can still drown out others.
        speaker.All.Clear();
        for (var frame = 0; frame < Frames; frame++)
        {
            // The order matters: the flag is cleared, the frame raises it through OnDamage, and
            // only then are the sounds that started in that frame judged.
            isStruck = false;
            rig.Run(1);
            speaker.Listen();
            // A wide blow also lands on his companions, who are softer.
            var blow = isStruck ? speaker.All.Where(sound => IsBlow(sound.Clip)).MaxBy(sound => sound.Volume) : null;
            foreach (var sound in speaker.All)
            {
                // Sounds without a known cue are left out. The object is kept, not its figures,
                // because the speaker goes on raising Leads in later frames.
                if (cues.TryGetValue(sound.Clip, out var cue)) heard.Add((sound == blow ? OnPlayer + cue : cue, sound));
            }
            speaker.All.Clear();
            // Healed after each frame, so that damage doesn't add up and thin out the party.
            // Whoever falls within a single frame stays down.
            foreach (var one in party.Where(one => one.IsAlive))
                one.Parameters.Current.StatusData.Hp = one.Parameters.Origin.StatusData.Hp;
        }
        return heard;

        bool IsBlow(SoundClip clip) => cues.GetValueOrDefault(clip, "").StartsWith("BTL_DAMAGE", StringComparison.Ordinal);
    }
}
