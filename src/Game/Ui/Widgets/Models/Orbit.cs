using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>A camera's place as seen from what it looks at.</summary>
/// <param name="Yaw">Degrees: with 0 it looks along z, with 180 a figure in the face.</param>
/// <param name="Pitch">Degrees by which it looks down.</param>
public readonly record struct Orbit(Vector3 Target, float Yaw, float Pitch, float Distance, float FieldOfView = 30)
{
    /// <summary>As battles see a stage.</summary>
    public static readonly Orbit Battle = new(new Vector3(0, 1.8f, 0), 0, 7, 11, 36);

    /// <summary>From where all of a model is seen, from the front and a little from its right.</summary>
    public static Orbit Around(Model model)
    {
        var (min, max) = model.Extent;
        var reach = MathF.Max(max.Y - min.Y, (max - min).Flat().Length() * 1.1f);
        return new Orbit(model.Transform.ToWorld((min + max) / 2), 205, 8, MathF.Max(reach, 0.2f) * 2.3f);
    }

    /// <summary>What a camera sees, about a point as far ahead as in a battle.</summary>
    public static Orbit Of(Camera camera)
    {
        var (ahead, distance) = (camera.Transform.Forward, Battle.Distance);
        var yaw = float.RadiansToDegrees(MathF.Atan2(ahead.X, ahead.Z));
        var pitch = float.RadiansToDegrees(MathF.Asin(-ahead.Y));
        return new Orbit(camera.Transform.Position + ahead * distance, yaw, pitch, distance, camera.FieldOfView);
    }

    public void ApplyTo(Camera camera)
    {
        camera.FieldOfView = FieldOfView;
        camera.Near = Distance / 30;
        camera.Transform.Rotation = Angles.ToRotation(new Vector3(Pitch, Yaw, 0));
        camera.Transform.Position = Target - camera.Transform.Forward * Distance;
    }
}
