namespace Tarnel.Engine.Timelines;

/// <summary>
/// Shows the bound object during its clips and hides it between them. After the timeline it is as before.
/// </summary>
public sealed class ActivationTrack : Track
{
    protected internal override TrackMixer CreateMixer(TimelinePlayer player) => new Mixer();

    private sealed class Mixer : TrackMixer
    {
        private SceneObject? _object;
        private bool _wasActive;

        protected internal override void OnFrame()
        {
            if (Bound<SceneObject>() is var bound && bound != _object)
            {
                OnDestroy();
                (_object, _wasActive) = (bound, bound?.ActiveSelf ?? false);
            }
            if (_object.Exists()) _object.ActiveSelf = FirstFull() is not null;
        }

        protected internal override void OnDestroy()
        {
            if (_object.Exists()) _object.ActiveSelf = _wasActive;
        }
    }
}
