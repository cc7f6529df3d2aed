/*
 * Packs samples with OpusWriter, loads them as a SoundClip and compares what the Mixer plays with
 * the formula that made the samples. Packed bytes that are cut short must be refused on loading.
 */
using Tarnel.Content.Sounds;
using Tarnel.Engine.Sound;

namespace Tarnel.Master.Tests;

public sealed class OpusTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void APackedTuneIsLikeTheOriginalAlsoWhereItRepeatsAndWhereItIsEntered(int channels)
    {
        const int Height = 9000, LoopStart = 40 * OpusWriter.Grain, Frames = 800 * OpusWriter.Grain;
        var samples = new short[channels * Frames];
        for (var i = 0; i < samples.Length; i++) samples[i] = Wanted(i / channels, i % channels);
        var clip = SoundClip.Load(OpusWriter.Write(samples, channels, LoopStart));
        Assert.Equal((Signal.Rate, channels, Frames), (clip.Rate, clip.Channels, (int)clip.Frames));
        clip.SetLoop(LoopStart, Frames);

        var mixer = new Mixer(Signal.Rate);
        // Starts at the beginning, 30,000 frames before the end, so that half of what is heard
        // comes after the jump, and at a frame amid the tune.
        foreach (var from in new[] { 0, Frames - 30_000, 123_457 })
        {
            var sound = mixer.Start(clip, loop: true, new SoundLevels(1, 0, 1, false), from);
            var heard = new float[2 * 60_000];
            mixer.Mix(heard);
            sound.Stop();
            // Gives the stopped sound 100 frames to end in, so that it doesn't reach into the next
            // round.
            mixer.Mix(new float[200]);
            // The mixer's output is stereo, so i / 2 is the frame; mono is compared with channel 0
            // on both sides. The frame runs on past the loop's end without a jump, since the loop
            // is 760 whole grains long.
            var error = heard.Select((sample, i) => Math.Pow(32768 * sample - Wanted(from + i / 2, i % channels), 2));
            Assert.InRange(Math.Sqrt(error.Average()), 0, Height / 25.0);
        }

        // All of it comes back with each packet, so that a loop may begin and end with any.
        static short Wanted(int frame, int channel)
        {
            var angle = frame * Math.Tau / OpusWriter.Grain;
            return (short)(Height * (0.6 * Math.Sin(angle * 9) + 0.4 * Math.Sin(angle * (17 + 20 * channel))));
        }
    }

    [Fact]
    public void CutFilesAreRefused()
    {
        var packed = OpusWriter.Write(new short[20_000], 1, null);
        foreach (var size in new[] { 5, 12, 40, packed.Length - 1 })
            Assert.Throws<FormatException>(() => SoundClip.Load(packed[..size]));
    }
}
