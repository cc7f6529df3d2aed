namespace Tarnel.Engine.Timelines;

/// <summary>A component that a timeline's clip keeps at the clip's time.</summary>
public interface ITimeFollower
{
    void OnControlTimeStart();
    void SetTime(double time);
    void OnControlTimeStop();
}

/// <summary>Its clips run other objects: nested timelines, and whatever takes its time from outside.</summary>
public sealed class ControlTrack : Track
{
    protected internal override Type ClipType => typeof(ControlClip);
}

/// <summary>
/// Shows an object while it lasts and keeps its timeline players and time-controlled components in step.
/// </summary>
public sealed class ControlClip : TrackClip
{
    /// <summary>The player's reference, or the path below it.</summary>
    [Field] public string Source { get; set; } = "";

    protected internal override ClipBehaviour CreateBehaviour(TimelinePlayer player) => new Behaviour();

    private sealed class Behaviour : ClipBehaviour
    {
        private SceneObject? _object;
        private bool _wasActive;

        protected internal override void OnBegin()
        {
            if (_object is null)
            {
                _object = Player.Resolve<SceneObject>(((ControlClip)Clip).Source);
                _wasActive = _object?.ActiveSelf ?? false;
            }
            if (!_object.Exists()) return;
            _object.ActiveSelf = true;
            // What this frame already covers of the clip counts, so that a marker at its start is sent.
            var from = Math.Max(Clip.Skipped, Time - Player.Delta * Player.Speed * Clip.Speed);
            for (var i = 0; i < _object.Components.Count; i++)
            {
                if (_object.Components[i] is TimelinePlayer nested) (nested.IsManual, nested.Time) = (true, from);
                else if (_object.Components[i] is ITimeFollower controlled) controlled.OnControlTimeStart();
            }
        }

        protected internal override void OnFrame()
        {
            for (var i = 0; i < _object?.Components.Count; i++)
            {
                if (_object.Components[i] is TimelinePlayer nested) nested.Follow(Time);
                else if (_object.Components[i] is ITimeFollower controlled) controlled.SetTime(Time);
            }
        }

        protected internal override void OnEnd()
        {
            for (var i = 0; i < _object?.Components.Count; i++)
            {
                if (_object.Components[i] is TimelinePlayer nested) nested.Pause();
                else if (_object.Components[i] is ITimeFollower controlled) controlled.OnControlTimeStop();
            }
            // A pause leaves the picture as it is.
            if (!Clip.Contains(Player.Time)) Restore();
        }

        protected internal override void OnDestroy() => Restore();

        private void Restore()
        {
            if (_object.Exists()) _object.ActiveSelf = _wasActive;
        }
    }
}
