using Tarnel.Engine.Timelines;

namespace Tarnel.Engine.Rigs;

/// <summary>
/// Has a brain show the virtual cameras of its clips, blended as these fade and overlap. Without a binding it takes the
/// brain of the main camera.
/// </summary>
public class CameraTrack : Track
{
    protected internal override Type ClipType => typeof(CameraClip);

    protected internal override TrackMixer CreateMixer(TimelinePlayer player) => new Mixer();

    private sealed class Mixer : TrackMixer
    {
        private CameraBrain? _brain;

        protected internal override void OnFrame()
        {
            Shot? earlier = null, later = null;
            for (var i = 0; i < Inputs.Count; i++)
            {
                if (Inputs[i] is Shot { Weight: > 0 } shot && shot.Camera.Exists()) (earlier, later) = (later, shot);
            }
            if (later is null)
            {
                OnStop();
                return;
            }
            _brain ??= Bound<CameraBrain>() ?? Player.World.Cameras.Main?.Get<CameraBrain>();
            _brain?.Override(later.Camera, later.Weight, earlier?.Camera);
        }

        protected internal override void OnStop()
        {
            _brain?.Override(null);
            _brain = null;
        }
    }

    internal sealed class Shot(CameraClip clip) : ClipBehaviour
    {
        public VirtualCamera? Camera { get; private set; }

        protected internal override void OnBegin() => Camera = Player.Resolve<VirtualCamera>(clip.Camera);
    }
}

/// <summary>
/// A stretch in which one virtual camera is shown. That may be switched off, so that it counts at no other time.
/// </summary>
public sealed class CameraClip : TrackClip
{
    /// <summary>The player's reference, or the path below it.</summary>
    [Field] public string Camera { get; set; } = "";

    protected internal override bool CanBlend => true;

    protected internal override ClipBehaviour CreateBehaviour(TimelinePlayer player) => new CameraTrack.Shot(this);
}
