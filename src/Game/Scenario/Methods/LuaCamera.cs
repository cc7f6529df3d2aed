using Tarnel.Fadv;

namespace LuaMethods;

/// <summary>Moves and zooms the view of a field: whatever rig it is seen through, or else the one called "VCam".</summary>
public static class LuaCamera
{
    private const float UsualDistance = 4;

    /// <summary>
    /// By metres to the right and up. One that begins while another is under way, as somebody reads fast, adds to it.
    /// </summary>
    public static IEnumerator<Yield> MoveCamera(LuaProxy proxy, float x, float y, float duration)
    {
        if (FindRig(proxy) is not { } rig) yield break;
        var done = Vector3.Zero;
        yield return Routines.End(rig.World.Tweens.Run(rig, done, new Vector3(x, y, 0), duration, (moved, way) =>
        {
            moved.Transform.Position += way - done;
            done = way;
        }));
    }

    /// <param name="orthoSize">Half of the height, in metres, that is to be seen of where people stand.</param>
    public static IEnumerator<Yield> ZoomCamera(LuaProxy proxy, float orthoSize, float duration, bool wait)
    {
        if (FindRig(proxy) is not { } rig || rig.World.Cameras.Main is not { } camera) yield break;
        var tweens = rig.World.Tweens;
        var angle = 2 * float.RadiansToDegrees(MathF.Atan(Math.Max(orthoSize, 0.01f) / DistanceToPeople(camera)));
        var zoom = (camera.IsOrthographic
            ? tweens.Run(rig, rig.OrthographicSize, orthoSize, duration, static (r, size) => r.OrthographicSize = size)
            : tweens.Run(rig, rig.FieldOfView, angle, duration, static (r, view) => r.FieldOfView = view))
            .With(Ease.QuadInOut);
        if (wait) yield return Routines.End(zoom);
    }

    // Older scripts call all that follows; it takes a frame and has no effect.
    public static IEnumerator<Yield> MoveCameraBy(
        LuaProxy proxy, LuaAvatarPosition luaAvatarPosition, float duration, float x, float y, float z) =>
        Routines.Frames(1);

    public static IEnumerator<Yield> MoveCameraToModel(LuaProxy proxy, string targetModelLabel, float duration) =>
        Routines.Frames(1);

    public static IEnumerator<Yield> MoveCameraToBetween(
        LuaProxy proxy, string targetAName, string targetBName, float duration) => Routines.Frames(1);

    public static IEnumerator<Yield> ZoomCameraToModel(
        LuaProxy proxy, string targetModelLabel, string boneName, float duration, float z) => Routines.Frames(1);

    /// <summary>Timelines have rigs of their own, which the picture may be seen through at the moment.</summary>
    private static VirtualCamera? FindRig(LuaProxy proxy)
    {
        if (World.Current.Cameras.Main?.Get<CameraBrain>()?.Live is { } live) return live;
        return proxy.stock.TryGet(LuaNovel.KEY_VCAM, out SceneObject? own)
            ? own.Get<VirtualCamera>()
            : World.Current.Scenes.Find(LuaNovel.KEY_VCAM)?.Get<VirtualCamera>();
    }

    private static float DistanceToPeople(Tarnel.Engine.Graphics.Camera camera)
    {
        var (sum, count) = (0f, 0);
        foreach (var place in FadvHolder.Instance?.Places ?? [])
        {
            if (camera.WorldToViewport(place + Vector3.UnitY) is not { X: > 0 and < 1, Y: > 0 and < 1 }) continue;
            var forward = Vector3.Transform(Vector3.UnitZ, camera.Transform.Rotation);
            (sum, count) = (sum + Vector3.Dot(place - camera.Transform.Position, forward), count + 1);
        }
        return count > 0 ? sum / count : UsualDistance;
    }
}
