/*
 * Drives effects from a timeline. In each frame the mixer holds the player's time against its
 * clips, and the Shown of a clip moves the effect to its target, starts it and kicks its trigger
 * once, or switches its object off. Clips may share one effect: a later one only kicks its trigger
 * while the effect runs, and the object stays on as long as one of them is active.
 */
namespace Tarnel.Battle;

/// <summary>Whether an effect goes with the end of its clip, or stays until the timeline ends.</summary>
public enum KVFXClipMode { Timeline, NotTimeline }

/// <summary>Whether an effect becomes a child of what it is bound to, or only follows it.</summary>
public enum KVFXBindType { In, Out }

/// <summary>Each of its clips shows an effect of its own at an object or a node of a figure.</summary>
public sealed class KVFXInstanceControlTrack : Track
{
    protected override Type ClipType => typeof(KVFXInstanceControlClip);

    protected override TrackMixer CreateMixer(TimelinePlayer player) => new Mixer();

    private sealed class Mixer : TrackMixer
    {
        private Shown[] _shown = [];
        private double _time;

        protected override void OnFrame()
        {
            if (_shown.Length != Inputs.Count)
                _shown = [.. Inputs.Select(input => new Shown((KVFXInstanceControlClip)input.Clip, Player))];
            // Time that has gone back, say from 3.0 to 0.1, makes each clip leave first, so that
            // those active at 0.1 kick their triggers again.
            var isAfresh = Player.Time < _time;
            _time = Player.Time;
            foreach (var shown in _shown)
            {
                // Without the check, a clip that has ended would hide the effect that another
                // clip, earlier in the list, has just shown.
                if (isAfresh || !shown.Clip.IsActiveAt(_time)) shown.Leave(keepsShown: IsWanted(shown.Instance));
                if (shown.Clip.IsActiveAt(_time)) shown.Show();
            }
        }

        protected override void OnDestroy()
        {
            foreach (var shown in _shown) shown.Leave(keepsShown: false);
        }

        private bool IsWanted(KVFXInstance? instance)
        {
            foreach (var other in _shown)
            {
                if (other.Instance == instance && other.Clip.IsActiveAt(_time)) return true;
            }
            return false;
        }
    }

    private sealed class Shown
    {
        private readonly SceneObject? _bound;
        private bool _isPlayed;

        public Shown(KVFXInstanceControlClip clip, TimelinePlayer player)
        {
            Clip = clip;
            Instance = player.Resolve<SceneObject>(clip.KvfxInstance) is { } found ? KVFXInstance.In(found) : null;
            if (Instance is null) Log.Error("KVFXInstance = null: ClipのKVFXInstance参照がNullです。");
            _bound = clip.ParentBindTransform == "" ? null : player.Resolve<SceneObject>(clip.ParentBindTransform);
            // If no node has that name, the object itself stays the target.
            if (clip.BindBoneName != "") _bound = _bound?.FindDeep(clip.BindBoneName) ?? _bound;
        }

        public KVFXInstanceControlClip Clip { get; }
        public KVFXInstance? Instance { get; }

        public void Show()
        {
            if (!Instance.Exists()) return;
            if (_bound.Exists()) Bind(Instance.Transform, _bound);
            if (_isPlayed) return;
            (_isPlayed, Instance.IsLoop, Instance.Object.ActiveSelf) = (true, Clip.IsLoop, true);
            // Play clears the flags of kicked triggers, so the kick comes after it. An effect that
            // another clip has started isn't begun anew, and a Trigger of 0 kicks nothing.
            if (!Instance.IsPlaying) Instance.Play();
            Instance.KickTrigger(Clip.Trigger);
        }

        public void Leave(bool keepsShown)
        {
            if (_isPlayed && !keepsShown && Instance.Exists()) Instance.Object.ActiveSelf = false;
            _isPlayed = false;
        }

        private void Bind(Transform place, SceneObject bound)
        {
            var isInside = Clip.BindType == KVFXBindType.In;
            if (isInside && place.Object.Parent != bound) place.Object.SetParent(bound);
            (place.Position, place.Rotation) = (bound.Transform.Position, bound.Transform.Rotation);
            // The lines above have just reset the place to its target's, so the offsets don't add
            // up from frame to frame.
            place.LocalPosition += Clip.LocalPosition;
            place.LocalRotation *= Angles.ToRotation(Clip.LocalRotation);
            // A child inherits its target's scale, while one outside has to multiply it in: a
            // target at 2 and a clip at 0.5 give 1.
            place.LocalScale = isInside ? Clip.LocalScale : bound.Transform.WorldScale * Clip.LocalScale;
        }
    }
}

public sealed class KVFXInstanceControlClip : TrackClip
{
    /// <summary>The effect and what it is bound to: references of the player, or paths below it.</summary>
    [Field] public string KvfxInstance { get; set; } = "";
    [Field] public string ParentBindTransform { get; set; } = "";

    [Field] public string BindBoneName { get; set; } = "";
    [Field] public KVFXBindType BindType { get; set; }
    [Field] public KVFXClipMode KvfxClipMode { get; set; }
    [Field] public int Trigger { get; set; }
    [Field] public bool IsLoop { get; set; }
    [Field] public Vector3 LocalPosition { get; set; }
    [Field] public Vector3 LocalRotation { get; set; }
    [Field] public Vector3 LocalScale { get; set; } = Vector3.One;

    /// <summary>
    /// Both ends count: with Start 1 and End 2 either mode is active at 2, but only NotTimeline at
    /// 2.5.
    /// </summary>
    public bool IsActiveAt(double time) => Start <= time && (KvfxClipMode == KVFXClipMode.NotTimeline || time <= End);
}
