namespace Tarnel.Battle;

/// <summary>Water on the floor of a stage: a circle of 1 m round its object, stretched as that is.</summary>
public sealed class Puddle : Component
{
    [Field] private readonly SceneObject _rim = null!;

    /// <summary>Whether it can be seen as something to walk round.</summary>
    public bool HasRim { get => _rim.ActiveSelf; set => _rim.ActiveSelf = value; }

    public bool Contains(Vector3 place) => Transform.ToLocal(place).Flat().LengthSquared() < 1;
}
