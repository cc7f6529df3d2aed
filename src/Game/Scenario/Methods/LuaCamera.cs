using System.Numerics;
using Tarnel.Engine.Tweens;

namespace LuaMethods;

/// <summary>Moves and zooms the rig "VCam" of a field.</summary>
public static class LuaCamera
{
    public static IEnumerator<Yield> MoveCamera(LuaProxy proxy, float x, float y, float duration)
    {
        if (!proxy.stock.TryGet(LuaNovel.KEY_VCAM, out SceneObject? rig))
        {
            if (proxy.stock.ContainsKey(LuaNovel.KEY_VCAM)) yield break;
            if ((rig = World.Current.Scenes.Find(LuaNovel.KEY_VCAM)) is null) yield break;
            rig.Transform.Position = default;
            proxy.stock.Register(LuaNovel.KEY_VCAM, rig);
        }
        var from = rig.Transform.Position;
        yield return Routines.End(rig.World.Tweens.Run(
            rig, from, from + new Vector3(x, y, 0), duration, static (moved, at) => moved.Transform.Position = at));
    }

    public static IEnumerator<Yield> ZoomCamera(LuaProxy proxy, float orthoSize, float duration, bool wait)
    {
        if (!proxy.stock.TryGet(LuaNovel.KEY_VCAM, out SceneObject? rig) || rig.Get<VirtualCamera>() is not { } lens)
            yield break;
        var zoom = rig.World.Tweens
            .Run(lens, lens.OrthographicSize, orthoSize, duration, static (l, size) => l.OrthographicSize = size)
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
}
