using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Preferences;
using Tarnel.Engine.Sound;

namespace Tarnel.Bench;

/// <summary>From the call for a cue to its first sample in the mix, when not even its bundle is open.</summary>
internal static class CueStart
{
    private const int Rate = 44100;
    private const int MostFrames = 60;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var folder = new TemporaryFolder();
        using var world = new World();
        var mixer = new Mixer(Rate);
        using var player = new Engine.Sound.SoundPlayer(world, mixer);
        var preferences = new PreferenceStore(Path.Combine(folder.Path, "preferences.json"));
        var nobody = new Uri("http://127.0.0.1:1/");
        var host = new GameHost(preferences, ContentFolder.OfProgram(), folder.Path, nobody);
        using (GameComposition.Compose(host))
        {
            var mix = new float[2 * Rate / 60];
            foreach (var cue in new[] { "SYS_TAP_DECISION", "BTL_SLASH_HIT01", "BGM_FIELD04" })
            {
                Silence();
                SoundManager.Instance.Play(cue);
                var frames = 1;
                while (!IsHeard() && frames < MostFrames) frames++;
                yield return ($"from the call of {cue} to its first sample, frames", frames, 2);

                var call = Enumerable.Range(0, 10).Min(_ =>
                {
                    Silence();
                    return Timing.BestOf(1, () => SoundManager.Instance.Play(cue));
                });
                yield return ("that call, which verifies and reads its sheet, ms", call, 1000 * World.FrameTime);
            }

            Silence();
            for (var i = 0; i < FenwaSoundModule.CueSheetLoadMaxSize; i++)
            {
                SoundManager.Instance.Play("BGM_BOSS01");
                for (var frame = 0; frame < 8; frame++) IsHeard();
            }
            var second = Timing.BestOf(5, () => Enumerable.Range(0, 60).ToList().ForEach(_ => mixer.Mix(mix)));
            yield return ("mixing a second of all 48 sources, ms", second, 60);

            yield return ("packed sound, MB", PackedMegabytes(), 40);

            bool IsHeard()
            {
                world.Step();
                mixer.Mix(mix);
                return mix.Any(sample => sample != 0);
            }

            void Silence()
            {
                SoundManager.Dispose();
                AddressableManager.ReleaseAll();
                SoundManager.LoadOrInstantiate();
                IsHeard();
                IsHeard();
            }
        }
    }

    private static double PackedMegabytes()
    {
        var loaders = SoundManager.Instance.GetAllSoundLoader().Cast<FenwaSoundLoader>()
            .DistinctBy(loader => loader.CueSheetName).ToList();
        loaders.ForEach(loader => loader.Load());
        var size = loaders.Sum(loader => loader.Sheet!.Cues.Sum(cue => cue.Takes.Sum(file => (long)file.Length)));
        loaders.ForEach(loader => loader.Unload());
        return size / 1e6;
    }
}
