namespace Tarnel.Battle;

/// <summary>Plays effects of the table for its object. Without an effect manager it does nothing.</summary>
public sealed class EffectController : Component
{
    /// <summary>What the points of effects follow, by name. A node of that name below it needn't be listed.</summary>
    [Field] public List<BinderTransform> BinderTransforms { get; private set; } = [];

    private VfxManager? Manager => World.IsClosing ? null : VfxManager.Instance;

    public Transform? FindBinder(string name)
    {
        foreach (var binder in BinderTransforms)
        {
            if (binder.Name == name) return binder.Transform;
        }
        // A figure has a node "Root" of its own, which turns with it; the feet of a unit are its object.
        var found = name == "Root" ? null : Object.FindDeep(name)?.Transform;
        BinderTransforms.Add(new BinderTransform { Name = name, Transform = found });
        return found;
    }

    public VfxManager.Vfx? PlayVfx(long effectId, bool isTimelineEffect = false) =>
        Manager?.PlayVfx(this, effectId, isTimelineEffect);

    public void TriggerVfx(long effectId, string? trigger) => Manager?.TriggerVfx(this, effectId, trigger);
    public void TriggerVfx(long effectId, int triggerId) => Manager?.TriggerVfx(this, effectId, triggerId);
    public void StopVfx(long effectId) => Manager?.StopVfx(this, effectId, destroy: false);
    public void DestroyVfx(long effectId) => Manager?.StopVfx(this, effectId, destroy: true);
    public void StopAll() => Manager?.StopVfxAll(this, destroy: false);
    public void DestoryAll() => Manager?.StopVfxAll(this, destroy: true);
    public void ReplayVfx(long effectId) => Manager?.ReplayVfx(this, effectId);
    public void StopTimelineVfxAll() => Manager?.StopTimelineVfxAll(this);
    public void StopEndlessTimelineVfx() => Manager?.StopEndlessTimelineVfx(this);

    public void ReserveDestroyVfx(long effectId, float destroyTime) =>
        Manager?.ReserveForceDestroyVfx(this, effectId, destroyTime);

    protected override void OnDestroy() => DestoryAll();

    public sealed class BinderTransform
    {
        [Field] public string Name { get; set; } = "";
        [Field] public Transform? Transform { get; set; }
    }
}
