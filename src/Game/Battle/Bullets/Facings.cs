namespace Tarnel.Battle;

public static class Facings
{
    /// <summary>What is written for a unit that faces right, for one that faces this way.</summary>
    public static Vector3 Facing(this Vector3 ahead, Direction direction) =>
        direction == Direction.Left ? ahead with { X = -ahead.X } : ahead;
}
