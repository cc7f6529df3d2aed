namespace Tarnel.Engine.Figures;

/// <summary>Copies at chosen places.</summary>
public sealed class Spots : Repeater
{
    /// <summary>x, y, z and the degrees about y of each.</summary>
    [Field] public Vector4[] Points { get; set; } = [];

    protected override IEnumerable<Matrix4x4> Places(Random chance) =>
        Points.Select(point => Turned(new Vector3(0, point.W, 0)) * Matrix4x4.CreateTranslation(point.AsVector3()));
}
