using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Graphics;

/// <summary>Draws a world's picture: each camera with its canvases, then the canvases that lie over all.</summary>
public sealed class CameraList(World world)
{
    private readonly List<Camera> _cameras = [];

    /// <summary>Running cameras in the order in which they draw.</summary>
    public IReadOnlyList<Camera> InOrder
    {
        get
        {
            Sort();
            return _cameras;
        }
    }

    /// <summary>The first running camera whose object is tagged "MainCamera".</summary>
    public Camera? Main => _cameras.Find(static camera => camera.Object.Tag == "MainCamera");

    public DrawQuality Quality { get; } = new();

    /// <summary>For drawing over what a camera has seen in space, below its canvases.</summary>
    public event Action<Camera>? SceneDrawn;

    internal List<Visible> Visibles { get; } = [];

    private ImagePainter Images => field ??= new ImagePainter(world.Graphics);
    private ScenePainter Scenes => field ??= new ScenePainter(world.Graphics, Images, Quality);

    /// <summary>
    /// A picture of the window as it is drawn now, which its caller disposes. Not for use while drawing.
    /// </summary>
    public RenderTarget Capture()
    {
        var picture = world.Graphics.CreateTarget((int)world.Screen.Size.X, (int)world.Screen.Size.Y);
        world.Draw();
        world.Graphics.Copy(null, picture);
        return picture;
    }

    internal void Add(Camera camera) => _cameras.Add(camera);
    internal void Remove(Camera camera) => _cameras.Remove(camera);

    internal void Draw()
    {
        var graphics = world.Graphics;
        Sort();
        world.Canvases.Prepare();
        graphics.SetTarget(null);
        graphics.Clear(Color.Black);
        foreach (var camera in _cameras)
        {
            graphics.SetTarget(camera.Target);
            if (!IsHidden(camera)) DrawScene(camera);
            world.Canvases.Draw(camera);
            if (!IsHidden(camera)) ApplyPasses(camera);
        }
        graphics.SetTarget(null);
        world.Canvases.Draw(null);
        Images.EndPicture();
    }

    private bool IsHidden(Camera camera) => camera.Target is null && world.Canvases.IsBehindCover;

    private void DrawScene(Camera camera)
    {
        if (camera.Background is { } background) world.Graphics.Clear(background);
        Scenes.Draw(camera, Visibles);
        SceneDrawn?.Invoke(camera);
    }

    private void ApplyPasses(Camera camera)
    {
        var components = camera.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ImagePass { IsRunning: true, HasEffect: true } pass) continue;
            var copy = Images.Rent((int)camera.PixelSize.X, (int)camera.PixelSize.Y);
            world.Graphics.Copy(camera.Target, copy);
            pass.Apply(Images, copy.Texture, camera.Target);
            Images.Return(copy);
        }
    }

    // By insertion: the order hardly ever changes, and equal depths must keep theirs.
    private void Sort()
    {
        for (var i = 1; i < _cameras.Count; i++)
        {
            for (var j = i; j > 0 && _cameras[j - 1].Depth > _cameras[j].Depth; j--)
            {
                (_cameras[j - 1], _cameras[j]) = (_cameras[j], _cameras[j - 1]);
            }
        }
    }
}
