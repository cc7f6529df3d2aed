namespace Tarnel.Battle;

/// <summary>Water on the floor of a stage: a circle of 1 m round its object, stretched as that is.</summary>
public sealed class Puddle : Component
{
    public bool Contains(Vector3 place) => Transform.ToLocal(place).Flat().LengthSquared() < 1;
}
