/*
 * Each late update centres the capsule between both points, turns it along them and sets its
 * length.
 */
namespace Tarnel.Battle;

/// <summary>Keeps the capsule beside it between two moving points, with room around both ends.</summary>
public sealed class StretchCapsule : Component, ILateUpdate
{
    [Field] public Transform? TopTransform { get; set; }
    [Field] public Transform? BottomTransform { get; set; }

    public void LateUpdate()
    {
        if (TopTransform is null || BottomTransform is null || Get<CapsuleCollider>() is not { } capsule) return;
        var span = TopTransform.Position - BottomTransform.Position;
        Transform.Position = BottomTransform.Position + span / 2;
        // ToRotation lays z along the span; the quarter turn about x lays y there instead.
        // Coinciding points give no direction, so the last rotation stays.
        if (span != Vector3.Zero) Transform.Rotation = span.ToRotation() * Angles.ToRotation(new Vector3(90, 0, 0));
        // A span of 6 and a radius of 0.5 give 8, two radii beyond each point.
        capsule.Height = span.Length() + 4 * capsule.Radius;
    }
}
