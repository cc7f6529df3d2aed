namespace Tarnel.Fadv;

/// <summary>A track that acts on somebody in the field, one clip at a time. Its group is their label.</summary>
public abstract class FadvCharacterTrack<TClip> : Track where TClip : TrackClip
{
    protected override Type ClipType => typeof(TClip);

    /// <summary>Called when another clip, or none, has become the present one.</summary>
    protected virtual void Enter(FadvCharacterHolder holder, TClip? clip) { }

    /// <summary>Called in each step of the timeline.</summary>
    protected virtual void Step(FadvCharacterHolder holder, TClip? clip, double time) { }

    protected override TrackMixer CreateMixer(TimelinePlayer player) => new Mixer(this);

    private sealed class Mixer(FadvCharacterTrack<TClip> track) : TrackMixer
    {
        private TClip? _current;

        protected override void OnFrame()
        {
            if (Bound<FadvCharacterHolder>() is not { Actor: not null } holder) return;
            var clip = FirstFull()?.Clip as TClip;
            if (clip != _current) track.Enter(holder, _current = clip);
            track.Step(holder, clip, Player.Time);
        }
    }
}
