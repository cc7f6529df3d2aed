/*
 * Plays each clip's sound as a voice that the clip's behaviour holds from OnBegin on. OnEnd pauses
 * or stops that voice, and the next OnBegin resumes it if it hasn't ended, or else plays the sound
 * anew.
 */
using Tarnel.Engine.Sound;

namespace Tarnel.Engine.Timelines;

public sealed class SoundTrack : Track
{
    protected internal override Type ClipType => typeof(TimelineSound);
}

/// <summary>A sound that begins and ends with its clip and pauses with the player.</summary>
public sealed class TimelineSound : TrackClip
{
    /// <summary>
    /// These settings are read only when a voice starts, so changing them doesn't reach one that
    /// plays.
    /// </summary>
    [Field] public SoundClip? Sound { get; set; }
    [Field] public string Category { get; set; } = "Sound";
    [Field] public float Volume { get; set; } = 1;
    [Field] public bool Loop { get; set; }

    protected internal override ClipBehaviour CreateBehaviour(TimelinePlayer player) => new Behaviour();

    private sealed class Behaviour : ClipBehaviour
    {
        private Voice? _voice;

        protected internal override void OnBegin()
        {
            var clip = (TimelineSound)Clip;
            if (_voice is { HasEnded: false }) _voice.Paused = false;
            else if (clip.Sound is not null)
            {
                _voice = Player.World.Sound?.Play(clip.Sound, clip.Category, clip.Volume, clip.Loop);
            }
        }

        protected internal override void OnEnd()
        {
            if (_voice is null) return;
            // With the player still inside the clip this is a pause, so the voice is kept for the
            // next OnBegin.
            if (Clip.Contains(Player.Time)) _voice.Paused = true;
            else _voice.Stop();
        }

        protected internal override void OnDestroy() => _voice?.Stop();
    }
}
