namespace Tarnel;

/// <summary>Beside a scene view: dragging goes round what it shows, the wheel goes nearer.</summary>
public sealed class OrbitControl : Component, IDrag, IScroll, ILateUpdate
{
    public Orbit Orbit { get; set; } = Orbit.Battle;

    void IDrag.OnDrag(PointerEvent e)
    {
        var degrees = e.Delta / World.Screen.Size.Y * 240;
        Orbit = Orbit with { Yaw = Orbit.Yaw + degrees.X, Pitch = Math.Clamp(Orbit.Pitch - degrees.Y, -5, 89) };
    }

    void IScroll.OnScroll(PointerEvent e) =>
        Orbit = Orbit with { Distance = Math.Clamp(Orbit.Distance * MathF.Pow(0.88f, e.Scroll.Y), 0.5f, 120) };

    void ILateUpdate.LateUpdate() => Orbit.ApplyTo(Get<SceneView>()!.Camera);
}
