namespace Tarnel.Engine;

/// <summary>Where a scene object stands, relative to its parent and in the world. y points up.</summary>
public class Transform
{
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;
    private Matrix4x4 _world;
    private bool _outdated = true;

    public SceneObject Object { get; private set; } = null!;

    /// <summary>Counts up when its place in the world may have changed.</summary>
    public int Version { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => _position;
        set
        {
            if (_position == value) return;
            _position = value;
            Invalidate();
        }
    }

    public Quaternion LocalRotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value) return;
            _rotation = value;
            Invalidate();
        }
    }

    public Vector3 LocalScale
    {
        get => _scale;
        set
        {
            if (_scale == value) return;
            _scale = value;
            Invalidate();
        }
    }

    /// <summary>From its own space to its parent's.</summary>
    public Matrix4x4 LocalMatrix
    {
        get
        {
            var local = Matrix4x4.CreateScale(_scale);
            if (!_rotation.IsIdentity) local *= Matrix4x4.CreateFromQuaternion(_rotation);
            local.Translation = LocalPosition;
            return local;
        }
    }

    /// <summary>
    /// From its own space to the world's. Setting it keeps position, rotation and scale as near as can be.
    /// </summary>
    public Matrix4x4 WorldMatrix
    {
        get
        {
            Settle();
            if (_outdated)
            {
                _world = ComputeWorld();
                _outdated = false;
            }
            return _world;
        }
        set
        {
            var local = value;
            if (Object.Parent is { } parent && Matrix4x4.Invert(parent.Transform.WorldMatrix, out var inverse))
            {
                local = value * inverse;
            }
            if (!Matrix4x4.Decompose(local, out var scale, out var rotation, out var position)) return;
            LocalScale = scale;
            LocalRotation = rotation;
            LocalPosition = position;
        }
    }

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Object.Parent is { } parent ? parent.Transform.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get => Object.Parent is { } parent ? parent.Transform.Rotation * _rotation : _rotation;
        set => LocalRotation = Object.Parent is { } parent
            ? Quaternion.Inverse(parent.Transform.Rotation) * value
            : value;
    }

    /// <summary>Its scale and its ancestors', multiplied axis by axis: true where none of them is turned.</summary>
    public Vector3 WorldScale => Object.Parent is { } parent ? parent.Transform.WorldScale * _scale : _scale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, WorldMatrix);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    internal void Attach(SceneObject to) => Object = to;

    /// <summary>Takes over the place that another one has relative to its parent.</summary>
    internal virtual void CopyFrom(Transform other)
    {
        (_position, _rotation, _scale) = (other._position, other._rotation, other._scale);
        Invalidate();
    }

    /// <summary>Marks it and all below it as moved. One that is marked already has marked what is below it.</summary>
    internal void Invalidate()
    {
        if (_outdated) return;
        _outdated = true;
        Version++;
        OnInvalidated();
        Object.NotifyMoved();
    }

    /// <summary>Works out what its place depends on.</summary>
    internal virtual void Settle() { }

    /// <summary>Children were added, removed, put in another order or switched on or off.</summary>
    internal virtual void ChildrenChanged() { }

    internal virtual void ParentChanged() { }

    /// <summary>A component was added, removed or switched, also on a hidden object.</summary>
    internal virtual void ComponentChanged(Component component) { }

    protected virtual void OnInvalidated() { }

    private Matrix4x4 ComputeWorld() =>
        Object.Parent is { } parent ? LocalMatrix * parent.Transform.WorldMatrix : LocalMatrix;
}
