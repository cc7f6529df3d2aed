namespace Tarnel.Engine;

/// <summary>Rotations as people write them: degrees about x, y and z, applied z first, then x, then y.</summary>
public static class Angles
{
    private const float Degree = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    public static Vector3 ToDegrees(Quaternion q)
    {
        var sine = 2 * (q.W * q.X - q.Y * q.Z);
        // Straight up or down, turning about y and about z are the same: all of it counts as y.
        if (MathF.Abs(sine) > 0.99999f)
            return new Vector3(MathF.CopySign(90, sine), 2 * MathF.Atan2(q.Y, q.W) / Degree, 0);
        return new Vector3(
            MathF.Asin(sine),
            MathF.Atan2(2 * (q.W * q.Y + q.Z * q.X), 1 - 2 * (q.X * q.X + q.Y * q.Y)),
            MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z))) / Degree;
    }
}
