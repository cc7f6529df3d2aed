using Tarnel.Engine.Sound;

namespace Tarnel.Tests.Assets;

public sealed class ShippedSoundTests : SoundTest
{
    [Fact]
    public void Every_cue_that_the_code_names_has_a_score()
    {
        string[] listed =
        [
            .. Enum.GetNames<UISoundPlayer.SEList>(), .. Enum.GetNames<SoundParam.SEList>(),
            .. Enum.GetNames<SoundParam.SeScenarioCueName>(), .. Enum.GetNames<SoundParam.BGM>(),
        ];
        Assert.All(listed, cue =>
        {
            using var handle = Sound.Play(cue);
            Assert.Equal(cue, handle.soundKey);
        });

        var shortcuts = typeof(SoundManager).GetMethods()
            .Where(method => method.Name is ['P', 'l', 'a', 'y', _, .., 'B', 'G', 'M']).ToArray();
        Assert.NotEmpty(shortcuts);
        Assert.All(shortcuts, method =>
        {
            method.Invoke(Sound, [.. method.GetParameters().Select(_ => (object)1)]);
            Assert.Equal(Sound.CurrentCueName(), Sound.bgm.ActiveSoundHandler!.soundKey);
        });
    }

    [Fact]
    public void Unpacked_again_effects_end_in_silence_and_loops_repeat_without_a_click()
    {
        var loaders = Sound.GetAllSoundLoader().Cast<FenwaSoundLoader>().ToList();
        loaders.ForEach(loader => loader.Load());
        Assert.All(loaders.Select(loader => loader.Sheet!.Find(loader.SoundKey!)!).Distinct(), cue =>
        {
            Assert.True(Enum.TryParse<MainGroup>(cue.Category, out _));
            Assert.All(cue.Clips, clip =>
            {
                var end = Before(clip, clip.Frames);
                if (cue.LoopStart is not { } start)
                {
                    Assert.All(end, sample => Assert.InRange(sample, -30, 30));
                    return;
                }
                // The jump goes unheard when the end is what stands before the loop's start.
                var before = Before(clip, start);
                Assert.All(end.Zip(before), pair => Assert.InRange(pair.First - pair.Second, -300, 300));
            });
        });
    }

    private static int[] Before(SoundClip clip, long frame)
    {
        var samples = new short[8 * clip.Channels];
        clip.Read(frame - 8, samples);
        return [.. samples];
    }
}
