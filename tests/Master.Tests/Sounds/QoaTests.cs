/*
 * Packs two sines with QoaWriter, plays them through SoundClip and Mixer with one jump back, and
 * compares what is heard with the samples. Clips and cue sheets that are cut short must fail with
 * a FormatException.
 */
using Tarnel.Content.Sounds;
using Tarnel.Engine.Sound;

namespace Tarnel.Master.Tests;

public sealed class QoaTests
{
    [Theory]
    [InlineData(1, 9000)]
    [InlineData(2, 9000)]
    [InlineData(2, 19000)]
    [InlineData(2, 40)]
    public void PackedSoundIsLikeTheOriginalAlsoAfterAJump(int channels, int height)
    {
        const int Frames = 12345, LoopStart = 4321;
        var samples = new short[channels * Frames];
        for (var i = 0; i < samples.Length; i++)
        {
            var angle = i / channels * Math.Tau / 44100;
            // The sines reach at most 1.7 times the height: 19000 gives 32,300, which still fits a
            // short.
            samples[i] = (short)(height * (Math.Sin(angle * 440) + 0.7 * Math.Sin(angle * (1 + i % channels) * 1870)));
        }
        var clip = SoundClip.Load(QoaWriter.Write(samples, channels, 44100));
        Assert.Equal((44100, channels, Frames), (clip.Rate, clip.Channels, (int)clip.Frames));

        clip.SetLoop(LoopStart, Frames);
        var mixer = new Mixer(44100);
        mixer.Start(clip, loop: true, new SoundLevels(1, 0, 1, false));
        // Room for the whole tune and its loop once more: 2 * 12345 - 4321 = 20,369 stereo frames.
        var heard = new float[2 * (2 * Frames - LoopStart)];
        mixer.Mix(heard);
        var wanted = samples.Concat(samples[(channels * LoopStart)..]);
        // For stereo the index is the same on both sides; for mono sample 3 is compared with
        // heard[6], the left one of its pair.
        var error = wanted.Select((sample, i) => Math.Pow(sample - 32768 * heard[i * 2 / channels], 2)).Average();
        // The error may grow with the sound: 2.4 for a height of 40, 92 for 9000.
        Assert.InRange(Math.Sqrt(error), 0, 2 + height / 100.0);
    }

    [Fact]
    public void CutFilesAreRefused()
    {
        var packed = QoaWriter.Write(new short[6000], 1, 44100);
        Assert.Throws<FormatException>(() => SoundClip.Load(packed[..^1]));
        Assert.Throws<FormatException>(() => SoundClip.Load(packed[..9]));

        var sheet = new CueSheet([new Cue(["A"], "BGM", [packed])]).Write();
        foreach (var size in new[] { 0, 6, 12, sheet.Length - 1 })
            Assert.Throws<FormatException>(() => CueSheet.Read(sheet[..size]));
    }
}
