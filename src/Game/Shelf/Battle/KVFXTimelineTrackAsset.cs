/*
 * Drives one effect from a timeline track. On each frame the mixer finds the effect under the
 * bound object, compares the present clip with the last one applied, and acts only when that
 * changes. Before the first clip touches the effect, its look and place are remembered; clips add
 * to that place, and the mixer's end puts everything back.
 */
namespace Tarnel.Battle;

public enum KVFXTimelineClipMode { ForceStop, KeepPlaying }

/// <summary>Plays the effect that it is bound to, with the look that each clip gives it.</summary>
public sealed class KVFXTimelineTrackAsset : Track
{
    protected override Type ClipType => typeof(KVFXTimelineClip);

    protected override TrackMixer CreateMixer(TimelinePlayer player) => new KVFXMixerBehaviour();

    private sealed class KVFXMixerBehaviour : TrackMixer
    {
        private KVFXInstance? _instance;
        /// <summary>
        /// The effect's own look, held as a clip so that Apply can restore it. Its additions keep
        /// their neutral values, so the effect also returns to its resting place.
        /// </summary>
        private KVFXTimelineClip _defaults = new();
        private KVFXTimelineClip? _activeClip;
        /// <summary>
        /// The local place before any clip. Apply starts from it each time, so the additions of
        /// successive clips don't pile up.
        /// </summary>
        private (Vector3 Position, Quaternion Rotation, Vector3 Scale) _rest;

        protected override void OnFrame()
        {
            // Tried again each frame until an effect is found, then kept.
            if (_instance is null && Bound<SceneObject>() is { } bound) Take(KVFXInstance.In(bound));
            if (!_instance.Exists()) return;
            var present = FirstFull()?.Clip as KVFXTimelineClip;
            if (present is not null && present != _activeClip)
            {
                _instance.Object.ActiveSelf = true;
                // Look and speed are written once, as the clip becomes active, with the player's
                // speed at that moment.
                Apply(_instance, _activeClip = present, (float)Player.Speed);
                // An effect still playing from the clip before, or kept playing through a gap,
                // takes the new look without starting over.
                if (!_instance.IsPlaying) _instance.Play();
            }
            else if (present is null && _activeClip is not null)
            {
                // The mode counts only when no clip follows directly; a change from clip to clip
                // doesn't stop the effect.
                if (_activeClip.KvfxClipMode == KVFXTimelineClipMode.ForceStop) _instance.Stop();
                // Forgetting the clip lets the same one be applied again when the timeline comes
                // back to it.
                _activeClip = null;
            }
        }

        protected override void OnDestroy()
        {
            // The speed is 1 here because the remembered PlaySpeed is already the effect's own,
            // without the player's factor.
            if (_instance.Exists()) Apply(_instance, _defaults, 1);
        }

        private void Take(KVFXInstance? instance)
        {
            if ((_instance = instance) is null) return;
            var place = _instance.Transform;
            _rest = (place.LocalPosition, place.LocalRotation, place.LocalScale);
            _defaults = new KVFXTimelineClip
            {
                DrawLayer = _instance.DrawLayer, Color = _instance.Color, Opacity = _instance.Opacity,
                PlaySpeed = _instance.PlaySpeed, StartFrame = _instance.StartFrame,
            };
        }

        private void Apply(KVFXInstance instance, KVFXTimelineClip clip, float speed)
        {
            (instance.DrawLayer, instance.Color, instance.Opacity) = (clip.DrawLayer, clip.Color, clip.Opacity);
            (instance.PlaySpeed, instance.StartFrame) = (clip.PlaySpeed * speed, clip.StartFrame);
            instance.Transform.LocalPosition = _rest.Position + clip.AdditionalPosition;
            instance.Transform.LocalRotation = _rest.Rotation * Angles.ToRotation(clip.AdditionalRotate);
            instance.Transform.LocalScale = _rest.Scale * clip.AdditionalScale;
        }
    }
}

public sealed class KVFXTimelineClip : TrackClip
{
    [Field] public KVFXTimelineClipMode KvfxClipMode { get; set; }
    [Field] public int DrawLayer { get; set; } = 3;
    [Field] public Color Color { get; set; } = Color.White;
    [Field] public float Opacity { get; set; } = 1;
    [Field] public float PlaySpeed { get; set; } = 1;
    [Field] public int StartFrame { get; set; }
    [Field] public Vector3 AdditionalScale { get; set; } = Vector3.One;
    [Field] public Vector3 AdditionalRotate { get; set; }
    [Field] public Vector3 AdditionalPosition { get; set; }
}
