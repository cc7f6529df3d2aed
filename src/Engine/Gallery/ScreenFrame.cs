using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery;

/// <summary>What a canvas that keeps all of 1920 by 1080 in the window has for room, scaled to fit into its parent.</summary>
internal sealed class ScreenFrame : Component, ILateUpdate
{
    private static readonly Vector2 Least = new(1920, 1080);

    public static SceneObject Create(SceneObject parent)
    {
        var frame = SceneObject.CreateRect("ScreenFrame", parent);
        frame.Add<Canvas>();
        frame.Add<Image>(back => (back.Color, back.TakesTouches) = (Color.FromBytes(9, 14, 26), false));
        frame.Add<RectMask>();
        frame.Add<ScreenFrame>().LateUpdate();
        return frame;
    }

    public void LateUpdate()
    {
        var scales = World.Screen.Size / Least;
        var size = Object.Rect.SizeDelta = World.Screen.Size / Math.Min(scales.X, scales.Y);
        var room = Object.Parent!.Rect.Size / size;
        Get<Canvas>()!.Zoom = Math.Min(room.X, room.Y);
    }
}
