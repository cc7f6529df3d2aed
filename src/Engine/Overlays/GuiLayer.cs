using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Overlays;

/// <summary>A canvas over everything else, filled each frame by one method.</summary>
public sealed class GuiLayer : Component, ILateUpdate
{
    private const int Order = 30_000;

    private Gui _gui = null!;
    private Action<Gui> _draw = null!;

    /// <summary>How many units high the screen is for it.</summary>
    public float Height
    {
        get => Get<CanvasScaler>()!.ReferenceSize.Y;
        set
        {
            if (value != Height) Get<CanvasScaler>()!.ReferenceSize = new Vector2(value);
        }
    }

    /// <summary>The screen in its units.</summary>
    public Vector2 Size => Object.Rect.Size;

    /// <summary>Makes one that outlives scene changes.</summary>
    public static GuiLayer Create(string name, Action<Gui> draw, float height = 1080)
    {
        var root = SceneObject.CreateRect(name);
        root.MoveTo(root.World.Scenes.Lasting);
        root.Add<Canvas>(canvas => canvas.Order = Order);
        root.Add<CanvasScaler>(scaler => (scaler.ReferenceSize, scaler.Match) = (new Vector2(height), 1));
        return Within(root, draw);
    }

    /// <summary>Makes one that is empty while its owner doesn't run, and goes with it.</summary>
    public static GuiLayer Create(Component owner, Action<Gui> draw) => Create(owner.GetType().Name + "Gui", gui =>
    {
        if (!owner.Exists()) gui.Layer.Object.Destroy();
        else if (owner.IsRunning) draw(gui);
    });

    /// <summary>Fills a rectangle of another canvas instead.</summary>
    public static GuiLayer Within(SceneObject area, Action<Gui> draw) =>
        area.Add<GuiLayer>(layer => (layer._gui, layer._draw) = (new Gui(area), draw));

    void ILateUpdate.LateUpdate() => _gui.Run(_draw);
}
