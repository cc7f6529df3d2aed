namespace Tarnel.Battle;

/// <summary>
/// Plays effects by the labels that a script gave them, before one of the cameras of a story. An unknown label does
/// nothing.
/// </summary>
public sealed class VfxController : Component
{
    private readonly List<VfxData> _vfxDatas = [];

    /// <param name="obj">Hidden until it is played.</param>
    public void RegisterVfx(string label, SceneObject obj)
    {
        _vfxDatas.RemoveAll(data => !data.Instance.Exists());
        obj.SetLayerRecursively(Layers.AdvVfx);
        obj.ActiveSelf = false;
        if (KVFXInstance.In(obj) is { } instance) _vfxDatas.Add(new VfxData(label, instance, obj));
        else Log.Error($"Not Found KvfxInstance : {label}");
    }

    /// <param name="fore">Before the portraits; else behind them.</param>
    public void PlayVfx(string label, bool fore, string? trigger)
    {
        if (Find(label) is not { } data) return;
        var name = fore ? UICameraManager.ADVForeLayerCamera : UICameraManager.ADVBackLayerCamera;
        data.Placed.SetParent(UICameraManager.GetCamera(name)?.Object ?? Object);
        data.Play(trigger);
    }

    public void PlayTrigger(string label, string? trigger)
    {
        if (Find(label) is not { } data)
        {
            Log.Error($"[PlayTrigger] NotFound Label:{label} Trigger:{trigger}");
            return;
        }
        data.Play(trigger);
        AdventureLogger.Log($"[PlayTrigger] Label:{label} Trigger:{trigger}");
    }

    public void StopVfx(string label) => Find(label)?.Instance.Stop();

    public void SetScale(string label, float x, float y, float z) =>
        Find(label)?.Placed.Transform.LocalScale = new Vector3(x, y, z);

    public void SetPosition(string label, float x, float y, float z) =>
        Find(label)?.Placed.Transform.LocalPosition = new Vector3(x, y, z);

    private VfxData? Find(string label) => _vfxDatas.Find(data => data.Label == label && data.Instance.Exists());

    /// <param name="Placed">What was registered, which may be more than the effect: a sign with its pivot.</param>
    private sealed record VfxData(string Label, KVFXInstance Instance, SceneObject Placed)
    {
        /// <summary>One that plays goes on, and only hears of the trigger.</summary>
        public void Play(string? trigger)
        {
            Placed.ActiveSelf = true;
            if (!Instance.IsPlaying) Instance.Play();
            Instance.KickTrigger(trigger);
        }
    }
}
