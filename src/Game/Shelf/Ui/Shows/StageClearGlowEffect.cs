namespace Pelk.Animation;

/// <summary>Lets a clip move the opacity of the glow beside it, whatever its colour.</summary>
public sealed class StageClearGlowEffect : Component, ILateUpdate
{
    private Graphic? _glow;

    [Field] public float alpha = 1;

    public void LateUpdate() => _glow?.Color = _glow.Color with { A = alpha };

    protected override void OnCreate() => _glow = Get<Graphic>();
}
