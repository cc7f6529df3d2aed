using System.Numerics;

namespace Tarnel.Battle;

/// <summary>On the object around an effect that is moved and scaled in the effect's place, as an emoticon is.</summary>
public interface IVfxCover;

/// <summary>Plays effects by the labels that a script gave them. An unknown label does nothing.</summary>
public sealed class VfxController : Component
{
    private const int BackDrawLayer = 6, ForeDrawLayer = 7;

    private readonly List<VfxData> _vfxDatas = [];
    private SceneObject? _targetObj;

    /// <summary>What effects are put below.</summary>
    public Transform GetTransform()
    {
        if (_targetObj.Exists()) return _targetObj.Transform;
        _targetObj = new SceneObject("VfxTargetObj", Object);
        _targetObj.Transform.LocalPosition = Vector3.UnitZ;
        return _targetObj.Transform;
    }

    public void RegisterVfx(string label, SceneObject obj)
    {
        UIBattleController.MoveToLayer(obj, Layers.AdvVfx);
        if (KVFXInstance.In(obj) is not { } instance)
        {
            Log.Error($"Not Found KvfxInstance : {label}");
            return;
        }
        var hasCover = obj.Get<IVfxCover>() is not null;
        _vfxDatas.Add(new VfxData(label, instance, hasCover ? instance.Object.Parent ?? obj : instance.Object));
    }

    public void PlayVfx(string label, bool fore, string? trigger)
    {
        if (Find(label) is not { } data) return;
        data.Instance.DrawLayer = fore ? ForeDrawLayer : BackDrawLayer;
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

    protected override void OnDestroy() => _vfxDatas.Clear();

    private VfxData? Find(string label) => _vfxDatas.Find(data => data.Label == label && data.Instance.Exists());

    private sealed record VfxData(string Label, KVFXInstance Instance, SceneObject Placed)
    {
        public void Play(string? trigger)
        {
            if (!Instance.IsPlaying) Instance.Play();
            Instance.KickTrigger(trigger);
        }
    }
}
