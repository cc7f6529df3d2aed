using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Graphics;

/// <summary>What all programs of one picture are told: camera, sky, lamps and where shadows lie.</summary>
internal sealed class SceneValues
{
    public const int MostLamps = 8;

    private const float ShadowDepth = 60;

    private readonly Vector4[] _scene = new Vector4[18];
    private readonly Vector4[] _lamps = new Vector4[2 * MostLamps];
    private readonly List<(float Distance, Lamp Lamp)> _nearest = [];
    private Lighting _lighting = Lighting.Plain;
    private int _lampCount;

    /// <summary>Counts up with each picture.</summary>
    public int Version { get; private set; }

    public ReadOnlySpan<Vector4> Scene => _scene;
    public Matrix4x4 ToPicture { get; private set; }
    public Matrix4x4 ToShadow { get; private set; }

    public bool UsesLamps => _lighting.UsesLamps;

    /// <summary>Half the width, in metres, of what the shadows cover.</summary>
    public float ShadowRange { get; private set; }

    /// <summary>The distances from the light, where there are shadows.</summary>
    public Texture? Shadows { get; private set; }

    /// <param name="height">Of what is drawn into, in pixels.</param>
    public void Fill(Sight sight, int height, Texture? shadows)
    {
        Version++;
        (ToPicture, Shadows, _lighting) = (sight.Camera.View * sight.Camera.Projection, shadows, sight.Lighting);
        FillScene(sight.Camera, sight.Sky, height);
        FillLamps(sight);
        if (shadows is not null) FitShadows(sight, shadows.Width);
    }

    /// <summary>Writes the values of the lamps that shine into a box, and answers how many those are.</summary>
    public int FindLamps(Vector3 min, Vector3 max, bool isFigure, Span<Vector4> found)
    {
        var count = 0;
        for (var i = 0; i < _lampCount; i++)
        {
            var (place, light) = (_lamps[2 * i], _lamps[2 * i + 1]);
            var squared = Vector3.DistanceSquared(place.AsVector3(), Vector3.Clamp(place.AsVector3(), min, max));
            var share = _lighting.ShareOf(_nearest[i].Lamp, isFigure);
            if (squared * place.W >= 1 || share == 0) continue;
            (found[2 * count], found[2 * count + 1]) = (place, light * share);
            count++;
        }
        return count;
    }

    private void FillScene(Camera camera, Sky sky, int height)
    {
        var place = camera.Transform;
        var half = camera.HalfSizeAt(1);
        var lens = camera.IsOrthographic ? new Vector2(camera.Aspect, 1) * 0.35f : half;
        // Without perspective all is seen from one direction, and nothing is far away.
        var eye = camera.IsOrthographic ? place.Position - place.Forward * half.Y * 100 : place.Position;
        var fog = camera.IsOrthographic ? sky.Fog.WithAlpha(0) : sky.Fog;
        var widestOutline = MathF.Max(height / 330f, 1.8f * height / camera.PixelSize.Y);
        var (tint, lift) = (_lighting.Tint.AsVector(), new Vector4(_lighting.Brightness));
        ReadOnlySpan<Vector4> values =
        [
            new(eye, (float)((sky.Object?.Clock ?? camera.World.Clock).Time % 10_000)),
            new(Sky.Towards(sky.LightFrom), sky.Wind),
            sky.Light.AsVector() * tint, sky.Ambient.AsVector() * tint + lift, sky.Bounce.AsVector() * tint + lift,
            sky.Rim.AsVector(), fog.AsVector(),
            new(sky.FogRange.X, 1 / MathF.Max(0.01f, sky.FogRange.Y - sky.FogRange.X),
                height / 2f / half.Y, widestOutline),
            sky.Zenith.AsVector(), sky.Middle.AsVector(), sky.Horizon.AsVector(),
            new(Sky.Towards(sky.OrbAt), float.DegreesToRadians(sky.OrbSize)),
            (sky.OrbSize > 0 ? sky.Orb : Color.Black).WithAlpha(sky.Crescent).AsVector(),
            sky.CloudColor.WithAlpha(sky.Clouds).AsVector(),
            new(place.Right * lens.X, sky.Stars), new(place.Up * lens.Y, 0), new(place.Forward, 0),
            new(_lighting.FigureLimits, _lighting.FigureBrightness, 0),
        ];
        values.CopyTo(_scene);
    }

    private void FillLamps(Sight sight)
    {
        _nearest.Clear();
        foreach (var lamp in sight.Lamps)
        {
            if (_lighting.ShareOf(lamp, isFigure: false) + _lighting.ShareOf(lamp, isFigure: true) > 0)
                _nearest.Add((Vector3.Distance(lamp.Transform.Position, sight.Focus), lamp));
        }
        _nearest.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        _lampCount = Math.Min(_nearest.Count, MostLamps);
        for (var i = 0; i < _lampCount; i++)
        {
            var (distance, lamp) = _nearest[i];
            var light = lamp.Light;
            // One that is about to lose its turn goes out gently.
            var fade = _nearest.Count > MostLamps ? Math.Min(1, (_nearest[MostLamps].Distance - distance) / 2) : 1;
            _lamps[2 * i] = new Vector4(lamp.Transform.Position, 1 / (lamp.Range * lamp.Range));
            _lamps[2 * i + 1] = light.AsVector() * light.A * (lamp.Darkens ? -fade : fade);
        }
    }

    private void FitShadows(Sight sight, int size)
    {
        var distance = Vector3.Distance(sight.Camera.Transform.Position, sight.Focus);
        ShadowRange = MathF.Max(sight.Sky.ShadowRange, MathF.Ceiling(distance / 5) * 4);
        var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse((-Sky.Towards(sight.Sky.LightFrom)).ToRotation()));
        // By whole pixels, or the edges of all shadows would crawl when the camera moves.
        var pixel = 2 * ShadowRange / size;
        var center = Vector3.Round(Vector3.Transform(sight.Focus, turn) / pixel) * pixel;
        ToShadow = turn * Matrix4x4.CreateTranslation(-center)
            * Matrix4x4.CreateScale(1 / ShadowRange, 1 / ShadowRange, 1 / (ShadowDepth + ShadowRange));
    }
}
