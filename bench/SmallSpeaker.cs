using System.Numerics;
using Tarnel.Engine.Sound;

namespace Tarnel.Bench;

/// <summary>
/// What a laptop gives of the game's mix: nothing below 200 Hz. It plays each sound by itself, so that one can tell which
/// is heard over all others.
/// </summary>
internal sealed class SmallSpeaker : ISoundOutput
{
    public const int Rate = 24000;
    private const int Window = 1024, Frame = Rate / 60;

    /// <summary>Thirds of an octave from 200 Hz to 10 kHz, as the ear tells sounds apart.</summary>
    private const int Bands = 17;
    private const double Lowest = 200;

    /// <summary>What is softer than all together by so much is heard by nobody, even where it has a band to itself.</summary>
    private const double Faint = 0.003;

    /// <summary>A sound leads when it is louder than all others together in so many bands.</summary>
    private const int LeastBands = 3;
    private const int Beginning = 40;

    private static readonly double[] Shape =
        [.. Enumerable.Range(0, Window).Select(i => 0.5 - 0.5 * Math.Cos(Math.Tau * i / Window))];

    private static readonly int[] BandOf =
    [
        .. Enumerable.Range(0, Window / 2)
            .Select(bin => (int)Math.Floor(3 * Math.Log2(Math.Max(1, bin * (double)Rate / Window) / Lowest))),
    ];

    private static readonly int[] Reversed =
        [.. Enumerable.Range(0, Window).Select(i => Enumerable.Range(0, 10).Sum(bit => (i >> bit & 1) << 9 - bit))];

    private static readonly Complex[] Turns = [.. Enumerable.Range(0, Window / 2)
        .Select(i => Complex.FromPolarCoordinates(1, -Math.Tau * i / Window))];

    private static readonly Complex[] Spectrum = new Complex[Window];

    private readonly List<Heard> _playing = [];

    /// <summary>What was started, in that order.</summary>
    public List<Heard> All { get; } = [];

    public IPlayingSound Start(SoundClip clip, bool loop, in SoundLevels levels, long from = 0)
    {
        var sound = new Heard(clip, loop, levels.Volume);
        _playing.Add(sound);
        All.Add(sound);
        return sound.Mixer.Start(clip, loop, levels, from);
    }

    /// <summary>To be called after each frame of the game.</summary>
    public void Listen()
    {
        foreach (var sound in _playing) sound.Play();
        var all = new double[Bands];
        foreach (var sound in _playing)
            for (var band = 0; band < Bands; band++) all[band] += sound.Power[band];
        foreach (var sound in _playing.Where(one => one.Frames <= Beginning))
        {
            var leads = 0;
            for (var band = 0; band < Bands; band++)
            {
                var own = sound.Power[band];
                if (own > all[band] - own && own > Faint * all.Sum()) leads++;
            }
            if (leads >= LeastBands) sound.Leads++;
        }
        _playing.RemoveAll(static sound => sound.IsOver);
    }

    public void Dispose() => _playing.Clear();

    internal sealed class Heard(SoundClip clip, bool loop, float volume) : Ear(new Mixer(Rate))
    {
        public SoundClip Clip => clip;
        public float Volume => volume;
        public int Frames { get; private set; }

        /// <summary>Frames of its beginning in which it leads.</summary>
        public int Leads { get; set; }

        /// <summary>It may play a little slower than it was recorded.</summary>
        public bool IsOver => !loop && Frames > 60 * 1.2 * clip.Seconds + 10;

        public void Play()
        {
            Frames++;
            Listen();
        }
    }

    /// <summary>Hears a mix that has this speaker's rate.</summary>
    internal class Ear(Mixer mixer)
    {
        private readonly float[] _mix = new float[2 * Frame];
        private readonly double[] _samples = new double[Window];

        public Mixer Mixer => mixer;
        public double[] Power { get; } = new double[Bands];

        /// <summary>To be called after each frame of the game.</summary>
        public void Listen()
        {
            mixer.Mix(_mix);
            _samples.AsSpan(Frame).CopyTo(_samples);
            for (var i = 0; i < Frame; i++) _samples[Window - Frame + i] = _mix[2 * i] + _mix[2 * i + 1];
            Array.Clear(Power);
            if (!_samples.AsSpan().ContainsAnyExcept(0)) return;
            for (var i = 0; i < Window; i++) Spectrum[Reversed[i]] = _samples[i] * Shape[i];
            Transform(Spectrum);
            for (var bin = 0; bin < Window / 2; bin++)
            {
                if (BandOf[bin] is >= 0 and < Bands and var band)
                    Power[band] += (Spectrum[bin] * Complex.Conjugate(Spectrum[bin])).Real;
            }
        }

        /// <summary>From samples in the order of their reversed bits to frequencies.</summary>
        private static void Transform(Complex[] points)
        {
            for (var half = 1; half < Window; half *= 2)
            {
                for (var start = 0; start < Window; start += 2 * half)
                {
                    for (var i = start; i < start + half; i++)
                    {
                        var turned = points[i + half] * Turns[(i - start) * (Window / 2 / half)];
                        (points[i], points[i + half]) = (points[i] + turned, points[i] - turned);
                    }
                }
            }
        }
    }
}
