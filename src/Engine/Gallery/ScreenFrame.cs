using System.Numerics;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery;

/// <summary>A rectangle of 1920 by 1080, scaled to fit into its parent.</summary>
internal sealed class ScreenFrame : Component, ILateUpdate
{
    private static readonly Vector2 Size = new(1920, 1080);

    public static SceneObject Create(SceneObject parent)
    {
        var frame = SceneObject.CreateRect("ScreenFrame", parent);
        frame.Rect.SizeDelta = Size;
        frame.Add<Canvas>();
        frame.Add<Image>(back => (back.Color, back.TakesTouches) = (Color.FromBytes(9, 14, 26), false));
        frame.Add<RectMask>();
        frame.Add<ScreenFrame>().LateUpdate();
        return frame;
    }

    public void LateUpdate()
    {
        var room = Object.Parent!.Rect.Size / Size;
        Get<Canvas>()!.Zoom = Math.Min(room.X, room.Y);
    }
}
