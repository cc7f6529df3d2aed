using Brelix;

namespace Tarnel;

/// <summary>
/// Writes title, version, build and asset hash at the bottom left, so that a picture tells what it is of.
/// </summary>
public sealed class DebugAppVersionDisplay : InvariablyStaticBehaviour<DebugAppVersionDisplay>
{
    private const float GUIScreenHeight = 512;

    private static readonly Rect Place = new(0, GUIScreenHeight - 24, 1024, 128);

    public bool IsShown { get; private set; }

    public void Show() => IsShown = true;

    public void Hide() => IsShown = false;

    protected override void OnCreate()
    {
        base.OnCreate();
        GuiLayer.Create(this, Draw);
    }

    private void Draw(Gui gui)
    {
        if (!IsShown) return;
        DebugGUIUtil.SetGUIScreenHeight(gui, GUIScreenHeight);
        gui.FontSize = 13;
        using var area = gui.Area(Place);
        gui.Label(
            $"{Application.Title} {Application.Version}({Application.BuildNumber})({ServerSettings.ShortAssetHash})");
    }
}
