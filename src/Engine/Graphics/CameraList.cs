using Tarnel.Engine.Ui;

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
            camera.Begin(graphics);
            world.Canvases.Draw(camera);
            camera.End();
        }
        graphics.SetTarget(null);
        world.Canvases.Draw(null);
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
