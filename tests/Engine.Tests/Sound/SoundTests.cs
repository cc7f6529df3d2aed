/*
 * Checks the sound engine by exact numbers, without a real device. Tests build a small wave file
 * in memory with Wave, load it as a SoundClip, and read what a Mixer makes of it through Mix, as
 * integers on the 16-bit scale. Tests of SoundPlayer add a World, whose steps last a sixtieth of a
 * second: they step the world before they mix, and measure lengths and fades in steps. SlowDevice
 * stands in for hardware where a DeviceOutput is tested, and lets the test decide when a device is
 * found.
 */
using System.Buffers.Binary;
using System.Collections.Concurrent;
using Tarnel.Engine.Sound;

namespace Tarnel.Engine.Tests.Sound;

public class SoundTests
{
    private const int Rate = 8000;

    /// <summary>
    /// Writes the 44 header bytes by hand: the format part from byte 12, the data part from byte
    /// 36, the samples from byte 44. Fields left at zero, such as the RIFF size, are not needed by
    /// the loader. Two spare bytes follow the samples and do not count in the data size.
    /// </summary>
    private static byte[] Wave(int channels, params short[] samples)
    {
        var file = new byte[46 + 2 * samples.Length];
        "RIFF"u8.CopyTo(file);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        file[16] = 16;
        file[20] = 1;
        file[22] = (byte)channels;
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), Rate);
        file[34] = 16;
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), 2 * samples.Length);
        for (var i = 0; i < samples.Length; i++)
        {
            BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(44 + 2 * i), samples[i]);
        }
        return file;
    }

    /// <summary>
    /// 16384 is half of full scale, so at full volume a frame mixes to 0.5, and the expected values
    /// below are simple fractions of it.
    /// </summary>
    private static SoundClip Constant(int frames) =>
        SoundClip.Load(Wave(1, [.. Enumerable.Repeat((short)16384, frames)]));

    /// <summary>
    /// The buffer holds left and right in turn, hence two floats for a frame. Rounding hides float
    /// error, so tests can compare for equality. The number of frames matters: the mixer spreads a
    /// change of level over the buffer it is asked for.
    /// </summary>
    private static int[] Mix(Mixer mixer, int frames)
    {
        var mix = new float[frames * 2];
        mixer.Mix(mix);
        return [.. mix.Select(sample => (int)MathF.Round(sample * 32768))];
    }

    private static readonly SoundLevels Full = new(1, 0, 1, false);

    [Fact]
    public void The_mix_adds_sounds_at_their_speed_and_repeats_loops_without_a_gap()
    {
        var stereo = SoundClip.Load(Wave(2, 1, -1, 2, -2, 3, -3, 4, -4));
        // The end is exclusive: frames 1 and 2 repeat, with the values 2 and 3, and the last frame
        // is not reached.
        stereo.SetLoop(1, 3);
        var mixer = new Mixer(Rate);
        mixer.Start(stereo, loop: true, Full);
        Assert.Equal([1, -1, 2, -2, 3, -3, 2, -2, 3, -3], Mix(mixer, 5));
        Assert.Equal([2, -2, 3, -3], Mix(mixer, 2));

        // At pitch 2 the frames 100, 300 and 500 are heard, and pan 1 puts them on the right
        // alone. Added to the loop's -2, -3, -2 they give 98, 297 and 498; in the fourth frame the
        // sound is over.
        mixer.Start(SoundClip.Load(Wave(1, 100, 200, 300, 400, 500)), loop: false, Full with { Pitch = 2, Pan = 1 });
        Assert.Equal([2, 98, 3, 297, 2, 498, 3, -3], Mix(mixer, 4));
        Assert.Equal([2, -2], Mix(mixer, 1));
    }

    [Fact]
    public void Volumes_pauses_and_stops_arrive_without_a_click()
    {
        var mixer = new Mixer(Rate);
        var sound = mixer.Start(Constant(100), loop: true, Full);
        Assert.Equal([16384, 16384], Mix(mixer, 1));
        sound.Change(Full with { Volume = 0.5f });
        // The way from 16384 to 8192 is spread over the four frames, 2048 in each. The pause below
        // has two frames for the remaining 8192, so it takes 4096 in each.
        Assert.Equal([14336, 14336, 12288, 12288, 10240, 10240, 8192, 8192], Mix(mixer, 4));
        sound.Change(Full with { Paused = true });
        Assert.Equal([4096, 4096, 0, 0], Mix(mixer, 2));
        Assert.Equal([0, 0], Mix(mixer, 1));
        sound.Change(Full with { Pan = -1 });
        Assert.Equal([8192, 0, 16384, 0], Mix(mixer, 2));
        sound.Stop();
        Assert.Equal([8192, 0, 0, 0], Mix(mixer, 2));
        // A stopped sound stays silent, whatever levels it is given later.
        sound.Change(Full);
        Assert.Equal([0, 0], Mix(mixer, 1));
    }

    [Fact]
    public void What_nobody_could_hear_is_over_when_a_device_comes()
    {
        var mixer = new Mixer(Rate);
        var music = SoundClip.Load(Wave(1, 1, 2, 3, 4));
        mixer.Start(music, loop: true, Full);
        mixer.Start(Constant(Rate), loop: false, Full);
        mixer.Start(Constant(Rate), loop: true, Full).Stop();
        mixer.Start(Constant(Rate), loop: true, Full with { Paused = true });

        // This skips 8002 frames. The loop of 4 goes round 2000 times and 2 frames further, so the
        // value 3 comes next; the single sound of 8000 frames has run out. The stopped and the
        // paused loop add nothing to the mix.
        mixer.Skip(seconds: 1 + 2.0 / Rate);

        Assert.Equal([3, 3, 4, 4, 1, 1], Mix(mixer, 3));
    }

    /// <summary>
    /// Find blocks until an answer is released, and the first release comes after Start. A Start
    /// that waited for Find would therefore use up the device's patience and set HasGivenUp.
    /// </summary>
    [Fact]
    public void Nobody_waits_for_a_device_and_music_goes_on_with_the_next_one()
    {
        var device = new SlowDevice();
        using (var output = new DeviceOutput(device))
        {
            output.Start(Constant(Rate), loop: true, Full);
            device.Answers.Release();
            Assert.NotEqual(0, Mix(device.NextMix(), 1)[0]);
            // Set before the second release, so that the output already sees the silence when it
            // may find a device again. The loop must then be heard in the mix handed over next.
            device.Silence = TimeSpan.FromMinutes(1);
            device.Answers.Release();
            Assert.NotEqual(0, Mix(device.NextMix(), 1)[0]);
        }
        Assert.False(device.HasGivenUp);
    }

    [Fact]
    public void A_mix_that_is_too_loud_keeps_its_shape_and_comes_back_up()
    {
        var mixer = new Mixer(Rate);
        var loud = mixer.Start(SoundClip.Load(Wave(1, 16384, 8192)), loop: true, Full with { Volume = 4 });
        // At volume 4 the two frames would reach 2.0 and 1.0. The whole mix is halved to fit the
        // peak, so the second frame comes out near 16384 and keeps its ratio to the first; the 16
        // above that are the gain already rising again.
        Assert.Equal([32768, 32768, 16400, 16400], Mix(mixer, 2));
        loud.Stop();
        mixer.Start(Constant(100), loop: true, Full);
        // Lets the loud sound fade out before the second in which the gain must recover in full.
        Mix(mixer, 2);
        Assert.Equal(16384, Mix(mixer, Rate)[^1]);
    }

    [Fact]
    public void Files_that_cannot_be_played_are_refused_whole()
    {
        var wave = Wave(1, 1, 2, 3);
        Assert.Throws<FormatException>(() => SoundClip.Load([]));
        // Byte 45 lies inside the first sample and byte 20 inside the format part. The six samples
        // further down make one whole frame, so the channel count is what is refused.
        Assert.Throws<FormatException>(() => SoundClip.Load(wave[..45]));
        Assert.Throws<FormatException>(() => SoundClip.Load(wave[..20]));
        Assert.Throws<FormatException>(() => SoundClip.Load(Wave(6, 1, 2, 3, 4, 5, 6)));
    }

    /// <summary>
    /// Mix is not called here, so a voice's length must be counted in world steps, with either
    /// output. The world's clock is paused to show that this does not hold up the voices.
    /// </summary>
    [Fact]
    public void A_voice_ends_when_its_length_has_passed_with_or_without_a_device()
    {
        foreach (var output in new ISoundOutput[] { new SilentOutput(), new Mixer(Rate) })
        {
            using var world = new World();
            using var player = new SoundPlayer(world, output);
            var ended = new List<string>();
            var voice = player.Play(Constant(Rate / 10), "effects");
            voice.Ended += () => ended.Add("short");
            player.Play(Constant(Rate / 10), "music", loop: true).Ended += () => ended.Add("loop");
            world.Clock.Paused = true;

            void Step(int frames)
            {
                for (var i = 0; i < frames; i++) world.Step();
            }

            // The voice lasts 0.1 s, which is 6 steps. Three of them pass, the ten in the pause do
            // not count, and the other half takes 6 steps at half pitch: after 5 nothing has
            // ended, after 1 more it has.
            Step(3);
            voice.Paused = true;
            Step(10);
            voice.Paused = false;
            voice.Pitch = 0.5f;
            Step(5);
            Assert.Empty(ended);
            Step(1);
            Assert.Equal(["short"], ended);
            Assert.Single(player.Voices);
            player.StopAll();
            // The second call must not raise Ended again.
            player.StopAll();
            Assert.Equal(["short", "loop"], ended);
        }
    }

    [Fact]
    public void Fades_and_category_volumes_multiply_and_a_fade_can_end_the_voice()
    {
        using var world = new World();
        var mixer = new Mixer(Rate);
        using var player = new SoundPlayer(world, mixer);
        player.Category("music").Volume = 0.5f;
        var voice = player.Play(Constant(Rate), "music", volume: 0.5f);
        world.Step();
        // 0.5 of the clip, 0.5 of the category and 0.5 of the voice make 0.125, which is 4096.
        Assert.Equal([4096, 4096], Mix(mixer, 1));

        // The second fade replaces the first. It lasts 4 steps, so 2 steps bring the level to
        // half, and the voice ends with the fourth.
        voice.Fade(1, 10);
        voice.Fade(0, 4 / 60f, thenStop: true);
        world.Step();
        world.Step();
        Assert.Equal([2048, 2048], Mix(mixer, 1));
        world.Step();
        Assert.False(voice.HasEnded);
        world.Step();
        Assert.True(voice.HasEnded);
    }

    [Fact]
    public void Equal_sounds_that_begin_together_are_as_loud_as_different_ones()
    {
        using var world = new World();
        var mixer = new Mixer(Rate);
        using var player = new SoundPlayer(world, mixer);
        var blow = Constant(Rate);
        for (var i = 0; i < 4; i++) player.Play(blow, "effects", volume: 0.25f);
        world.Step();
        // Four equal sounds begun in one step count as the root of 4, twice one sound, as
        // unrelated sounds would add up. The one begun a step later adds its full 4096.
        Assert.Equal(2 * 4096, Mix(mixer, 1)[0]);
        world.Step();
        player.Play(blow, "effects", volume: 0.25f);
        world.Step();
        Assert.Equal(3 * 4096, Mix(mixer, 1)[0]);
    }

    [Fact]
    public void Music_steps_back_for_a_jingle_that_is_heard_and_returns_after_it()
    {
        using var world = new World();
        using var player = new SoundPlayer(world, new Mixer(Rate));
        player.Category("music").GiveWayTo(player.Category("jingles"), background: 0.25f);
        var music = player.Play(Constant(Rate), "music", loop: true);
        float LevelAfter(float seconds)
        {
            for (var i = 0; i < seconds * 60; i++) world.Step();
            return music.Level;
        }

        // Level includes the loudness of the clip, hence 0.5 at full volume. A jingle lasts one
        // second: half a second in, the music is at a quarter, 0.125, and 2 seconds later it is
        // back.
        Assert.Equal(0.5f, LevelAfter(0.1f));
        player.Play(Constant(Rate), "jingles");
        Assert.Equal(0.125f, LevelAfter(0.5f));
        Assert.Equal(0.5f, LevelAfter(2));

        player.Category("jingles").Volume = 0;
        player.Play(Constant(Rate), "jingles");
        Assert.Equal(0.5f, LevelAfter(0.5f));
    }

    /// <summary>Is found only when a test says so.</summary>
    private sealed class SlowDevice : ISoundDevice
    {
        /// <summary>
        /// Limits both waits, so that a failing test ends with an error instead of hanging.
        /// </summary>
        private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

        /// <summary>
        /// Hands each mixer from the thread that calls Play to the test, which waits in NextMix.
        /// </summary>
        private readonly BlockingCollection<Mixer> _mixes = [];

        public SemaphoreSlim Answers { get; } = new(0);
        public TimeSpan Silence { get; set; }
        public bool HasGivenUp { get; private set; }

        /// <summary>
        /// One release of Answers lets one call succeed. HasGivenUp stays set once a wait has run
        /// out, even if a later call succeeds.
        /// </summary>
        public bool Find()
        {
            var isFound = Answers.Wait(Patience);
            HasGivenUp |= !isFound;
            return isFound;
        }

        public Mixer NextMix() => _mixes.TryTake(out var mix, Patience) ? mix : throw new TimeoutException();
        public void Play(Mixer mix) => _mixes.Add(mix);
        public void Close() { }
    }
}
