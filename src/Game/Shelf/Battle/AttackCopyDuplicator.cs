using Tarnel.Engine.Figures;

namespace Tarnel.Battle;

/// <summary>Makes the double that joins in one attack, and points the attack's timeline and effect at it.</summary>
public sealed class AttackCopyDuplicator : Component, IUpdate
{
    private const string MotionEffectRoot = "MotionEffectRoot";

    private SceneObject? _copy;

    /// <summary>Whom the double looks the same way as.</summary>
    [Field] public SceneObject? TargetObject { get; set; }

    /// <summary>The figure of the double, and the points that its effects follow.</summary>
    [Field] public Template? CopiedObject { get; set; }
    [Field] public Template? TargetBinder { get; set; }

    [Field] public SceneObject? Root { get; set; }
    [Field] public TimelinePlayer? BaseTimeline { get; set; }
    [Field] public KVFXInstance? TargetEffect { get; set; }

    public void Update()
    {
        if (BaseTimeline is null || !_copy.Exists()) return;
        if (!BaseTimeline.IsPlaying) Root?.ActiveSelf = false;
        if (_copy.IsActive && TargetObject.Exists())
            _copy.Transform.LocalScale = _copy.Transform.LocalScale with { X = TargetObject.Transform.LocalScale.X };
    }

    protected override void OnCreate()
    {
        if (CopiedObject is null || TargetBinder is null) return;
        var (copy, binder) = (_copy = CopiedObject.Create(Root), TargetBinder.Create(Root));
        copy.Transform.LocalPosition = binder.Transform.LocalPosition = Vector3.Zero;
        foreach (var constraint in binder.GetBelow<PositionConstraint>())
        {
            if (constraint is { Object.Name: MotionEffectRoot, Sources: [{ Transform: { } former } source, ..] })
                (source.Transform, source.Weight) = (copy.FindDeep(former.Object.Name)?.Transform, 1);
        }
        BaseTimeline?.Bind("DuplicatedAnimationTrack", copy.GetBelow<Figure>().FirstOrDefault()?.Object);
        BaseTimeline?.Bind("DuplicatedObjectActivationTrack", Root);
        foreach (var point in (string[])[MotionEffectRoot, "Center"])
        {
            if (binder.FindDeep(point) is { } found) TargetEffect?.Effect.Bind($"Sub{point}", found.Transform);
        }
    }
}
