namespace Tarnel.Engine.Rigs;

/// <summary>Something that a constraint follows, and how much it counts beside the others.</summary>
public sealed class ConstraintSource
{
    [Field] public Transform? Transform { get; set; }
    [Field] public float Weight { get; set; } = 1;
}

/// <summary>
/// Ties its object to the weighted mean of others, when all have moved and before cameras follow. Sources that are gone
/// or have no weight don't count; without any, the object stays as it is.
/// </summary>
/// <typeparam name="T">What it ties.</typeparam>
[UpdateOrder(100)]
public abstract class Constraint<T> : Component, IAfterAnimation where T : struct
{
    private T _rest;

    [Field] public List<ConstraintSource> Sources { get; private set; } = [];

    /// <summary>
    /// Below 1, the object keeps that much less to its sources, and more to how it was when this was enabled.
    /// </summary>
    [Field] public float Weight { get; set; } = 1;

    private protected abstract T Local { get; set; }

    public void AddSource(Transform source, float weight = 1) =>
        Sources.Add(new ConstraintSource { Transform = source, Weight = weight });

    public void AfterAnimation()
    {
        var (mean, total) = (default(T), 0f);
        foreach (var source in Sources)
        {
            if (source is not { Weight: > 0, Transform: { Object.IsDestroyed: false } transform }) continue;
            mean = total == 0 ? Read(transform) : Mix(mean, Read(transform), source.Weight / (total + source.Weight));
            total += source.Weight;
        }
        if (total == 0) return;
        Write(mean);
        if (Weight < 1) Local = Mix(_rest, Local, Math.Max(0, Weight));
    }

    /// <summary>In the world, as is what is written.</summary>
    private protected abstract T Read(Transform source);
    private protected abstract void Write(T value);
    private protected abstract T Mix(T from, T to, float share);

    protected override void OnEnable() => _rest = Local;
}

public sealed class PositionConstraint : Constraint<Vector3>
{
    /// <summary>In the world.</summary>
    [Field] public Vector3 Offset { get; set; }

    private protected override Vector3 Local { get => Transform.LocalPosition; set => Transform.LocalPosition = value; }

    private protected override Vector3 Read(Transform source) => source.Position;
    private protected override void Write(Vector3 value) => Transform.Position = value + Offset;
    private protected override Vector3 Mix(Vector3 from, Vector3 to, float share) => Vector3.Lerp(from, to, share);
}

public sealed class RotationConstraint : Constraint<Quaternion>
{
    private protected override Quaternion Local
    {
        get => Transform.LocalRotation;
        set => Transform.LocalRotation = value;
    }

    private protected override Quaternion Read(Transform source) => source.Rotation;
    private protected override void Write(Quaternion value) => Transform.Rotation = value;
    private protected override Quaternion Mix(Quaternion from, Quaternion to, float share) =>
        Quaternion.Slerp(from, to, share);
}

/// <summary>A mirrored source mirrors its object.</summary>
public sealed class ScaleConstraint : Constraint<Vector3>
{
    private protected override Vector3 Local { get => Transform.LocalScale; set => Transform.LocalScale = value; }

    private protected override Vector3 Read(Transform source) => source.WorldScale;

    private protected override void Write(Vector3 value)
    {
        var above = Object.Parent?.Transform.WorldScale ?? Vector3.One;
        if (above.X * above.Y * above.Z != 0) Local = value / above;
    }

    private protected override Vector3 Mix(Vector3 from, Vector3 to, float share) => Vector3.Lerp(from, to, share);
}
