namespace Tarnel.Engine.Graphics;

/// <summary>
/// One pass over a picture. Cameras draw by depth, lowest first, into the window or a texture; canvases that belong to
/// one are drawn with it, after the scene. It looks along its z, with x to the right and y up, whatever its scale.
/// </summary>
public sealed class Camera : Component
{
    public const int AllLayers = ~0;

    [Field] public float Depth { get; set; }

    /// <summary>What the picture is filled with first; without, it keeps what earlier cameras drew.</summary>
    [Field] public Color? Background { get; set; }

    /// <summary>Bit n is set where it sees objects of layer n. One that only carries canvases sees none.</summary>
    [Field] public LayerMask LayerMask { get; set; } = AllLayers;

    /// <summary>Degrees from the lower to the upper edge of the picture.</summary>
    [Field] public float FieldOfView { get; set; } = 40;

    [Field] public bool IsOrthographic { get; set; }

    /// <summary>Half the height of what it sees without perspective.</summary>
    [Field] public float OrthographicSize { get; set; } = 5;

    /// <summary>It sees what lies between these two distances.</summary>
    [Field] public float Near { get; set; } = 0.3f;
    [Field] public float Far { get; set; } = 300;

    /// <summary>Draws into this texture in place of the window.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>While this is set it shows its last picture of the scene again: for a scene that stands still.</summary>
    public bool HoldsPicture { get; set; }

    public Vector2 PixelSize => Target is { } target ? new Vector2(target.Width, target.Height) : World.Screen.Size;

    /// <summary>Width by height.</summary>
    public float Aspect => PixelSize.X / PixelSize.Y;

    /// <summary>From the world's space to its own.</summary>
    public Matrix4x4 View => Matrix4x4.CreateTranslation(-Transform.Position)
        * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Transform.Rotation));

    /// <summary>From its own space to the cube from -1 to 1 that is drawn.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var (half, range) = (HalfSizeAt(1), Far - Near);
            var matrix = Matrix4x4.CreateScale(1 / half.X, 1 / half.Y, (IsOrthographic ? 2 : Far + Near) / range);
            matrix.M43 = -(IsOrthographic ? Far + Near : 2 * Far * Near) / range;
            if (!IsOrthographic) (matrix.M34, matrix.M44) = (1, 0);
            return matrix;
        }
    }

    public bool Sees(int layer) => LayerMask.Has(layer);

    /// <summary>Half the width and height of what it sees at a distance.</summary>
    public Vector2 HalfSizeAt(float distance) => new Vector2(Aspect, 1)
        * (IsOrthographic ? OrthographicSize : distance * MathF.Tan(float.DegreesToRadians(FieldOfView / 2)));

    /// <summary>
    /// x and y from 0 to 1 from the picture's lower left; z is the distance ahead, below 0 behind it.
    /// </summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var local = Vector3.Transform(point, View);
        var half = HalfSizeAt(local.Z == 0 ? 1e-6f : local.Z);
        return new Vector3(new Vector2(local.X, local.Y) / half / 2 + new Vector2(0.5f), local.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var local = new Vector3((new Vector2(point.X, point.Y) * 2 - Vector2.One) * HalfSizeAt(point.Z), point.Z);
        return Transform.Position + Vector3.Transform(local, Transform.Rotation);
    }

    /// <summary>x and y in pixels from the picture's lower left; z is the distance ahead.</summary>
    public Vector3 WorldToScreen(Vector3 point) => WorldToViewport(point) * new Vector3(PixelSize, 1);

    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(point / new Vector3(PixelSize, 1));

    /// <summary>All that lies under a pixel, from the nearest that it sees.</summary>
    public Ray ScreenToRay(Vector2 pixel)
    {
        var origin = ScreenToWorld(new Vector3(pixel, Near));
        return new Ray(origin, Vector3.Normalize(ScreenToWorld(new Vector3(pixel, Near + 10)) - origin));
    }

    protected override void OnEnable() => World.Cameras.Add(this);
    protected override void OnDisable() => World.Cameras.Remove(this);
}
