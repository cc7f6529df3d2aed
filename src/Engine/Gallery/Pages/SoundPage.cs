/*
 * Plays a bell and a looping tune whose samples are computed when the page is made. The buttons
 * start voices and fades, while Update carries the hold toggle and the volume slider over to the
 * sound and shows the tune's state. _music keeps the last tune voice even after it has ended, so
 * its users check HasEnded or allow for null.
 */
using Tarnel.Engine.Sound;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Devices", "Sound",
    "Voices with volume, pan, pause and fades. Without a sound device all of it goes the same way, in silence.")]
public sealed class SoundPage : GalleryPage, IUpdate
{
    private const int Rate = 22050;
    private const string Category = "Gallery";

    private readonly SoundClip _bell = Chimes(0.8f, 12);
    private readonly SoundClip _tune = Chimes(0.4f, 0, 7, 4, 9, 7, 2, 4, -3);

    [Field] private readonly Button _ring = null!;
    [Field] private readonly Slider _pan = null!;
    [Field] private readonly TextLabel _rung = null!;
    [Field] private readonly Button _fadeIn = null!;
    [Field] private readonly Button _fadeOut = null!;
    [Field] private readonly Toggle _hold = null!;
    [Field] private readonly Slider _volume = null!;
    [Field] private readonly TextLabel _playing = null!;
    [Field] private readonly Image _level = null!;
    private Voice? _music;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("The bell says when it has ended", "click ring", "expect rung \"It has died away.\""),
        Step("Fade the tune in", "click fadeIn"),
        Check("It reaches its full volume", () => _music?.Volume == 1),
        Step("Fade it out", "click fadeOut", "expect playing Silent"),
    ];

    public void Update()
    {
        // An ended voice is treated like none at all, which gives "Silent" and an empty level.
        var music = _music is { HasEnded: false } ? _music : null;
        music?.Paused = _hold.IsOn;
        World.Sound.Category(Category).Volume = _volume.Value;
        // Without music the product is null, and ?? turns it into 0.
        _level.Fill = music?.Volume * _volume.Value ?? 0;
        _playing.Text = music is null ? "Silent" : $"At {music.Time:0.0} s";
    }

    protected override void OnCreate()
    {
        _ring.Clicked += Ring;
        // Stopping at the end of the fade ends the voice, so the next fade in starts a new one.
        _fadeOut.Clicked += () => _music?.Fade(0, 1, thenStop: true);
        _fadeIn.Clicked += () =>
        {
            // A voice that is still going is used again, so two tunes never overlap. A new one
            // starts at volume 0 for the fade to raise.
            if (_music is not { HasEnded: false }) _music = World.Sound.Play(_tune, Category, volume: 0, loop: true);
            _music.Fade(1, 1);
        };
    }

    /// <summary>
    /// The tune loops and would not end by itself.
    /// </summary>
    protected override void OnDestroy() => _music?.Stop();

    /// <summary>Notes that die away, each so many half tones above the A.</summary>
    private static SoundClip Chimes(float seconds, params int[] notes)
    {
        // At 0.4 s a note has 8,820 samples, so the eight notes of the tune make 70,560, or 3.2 s.
        var length = (int)(seconds * Rate);
        var samples = new short[length * notes.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            var (note, at) = Math.DivRem(i, length);
            // Twelve half tones double the pitch: note 0 is 440 Hz, note 12 is 880 Hz.
            var angle = MathF.Tau * 440 * MathF.Pow(2, notes[note] / 12f) * at / Rate;
            // Rises over the first 100 samples and then falls to almost nothing, so that notes
            // meet without a click.
            var loudness = Math.Min(1, at / 100f) * MathF.Pow(1 - (float)at / length, 2);
            // The overtone adds at most a quarter, so the peak stays within 8,750 and fits a
            // short.
            samples[i] = (short)(7000 * loudness * (MathF.Sin(angle) + MathF.Sin(angle * 2) / 4));
        }
        return new WaveClip(samples, 1, Rate);
    }

    /// <summary>
    /// Each click starts a voice of its own with the pan of that moment; moving the slider later
    /// doesn't change it. The category isn't the one that the volume slider sets.
    /// </summary>
    private void Ring()
    {
        _rung.Text = "It rings.";
        var voice = World.Sound.Play(_bell, "GalleryBell");
        voice.Pan = _pan.Value;
        voice.Ended += () => _rung.Text = "It has died away.";
    }
}
