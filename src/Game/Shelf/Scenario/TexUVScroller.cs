namespace Infra;

/// <summary>
/// Lets a texture of the material of the graphic on its object run by. Others that share it stay still.
/// </summary>
public sealed class TexUVScroller : Component, IUpdate
{
    private const float Period = 2;

    [Field] private readonly string _targetTextureName = "_MainTex";
    [Field] private readonly float _scrollSpeedU = 0, _scrollSpeedV = 0, _speedScale = 1;
    [Field] private readonly bool _randomizeInitialU = false, _randomizeInitialV = false;

    private Material? _clonedMaterial;

    /// <summary>The value whose third and fourth numbers shift that texture.</summary>
    private string Tiling => field ??= _targetTextureName + "_ST";

    public void Update() => Shift(new Vector2(_scrollSpeedU, _scrollSpeedV) * _speedScale * Object.Clock.Delta);

    protected override void OnStart()
    {
        if (Get<Graphic>() is not { Material: { } shared } graphic) return;
        graphic.Material = _clonedMaterial = new Material(shared);
        Shift(new Vector2(Chance(_randomizeInitialU), Chance(_randomizeInitialV)));

        static float Chance(bool isWanted) => isWanted ? World.Current.Chance.NextSingle() * Period : 0;
    }

    private void Shift(Vector2 by)
    {
        if (_clonedMaterial is null) return;
        var tiling = _clonedMaterial.Find(Tiling) ?? new Vector4(1, 1, 0, 0);
        _clonedMaterial.Set(Tiling, tiling with { Z = Wrapped(tiling.Z + by.X), W = Wrapped(tiling.W + by.Y) });

        static float Wrapped(float offset) => offset - MathF.Floor(offset / Period) * Period;
    }
}
