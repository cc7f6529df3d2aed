using Tarnel.Engine.Figures;

namespace Infra;

/// <summary>Turns something flat to the light, so that its shadow has its whole shape.</summary>
public sealed class BillboardShadowRenderer : Component, IUpdate
{
    [Field] private readonly bool _reversed = false, _upLocked = true;

    /// <summary>A lamp or a sky; without one, the sky of the place.</summary>
    [Field] private Visible? _shadowingLight;

    public void Update()
    {
        if (_shadowingLight is not { IsDestroyed: false } light) return;
        var towards = light is Sky sky
            ? Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(new Vector3(-sky.LightFrom.Y, sky.LightFrom.X, 0)))
            : light.Transform.Position - Transform.Position;
        if (_upLocked) towards.Y = 0;
        if (towards != Vector3.Zero) Transform.Rotation = (_reversed ? -towards : towards).ToRotation();
    }

    protected override void OnStart() =>
        _shadowingLight ??= World.Scenes.All<Sky>().FirstOrDefault(sky => sky.IsRunning);
}
