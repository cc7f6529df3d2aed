using Tarnel.Engine.Graphics;

namespace Tarnel;

/// <summary>Finds what a developer wants to inspect, among the active objects of all scenes.</summary>
public static class DebugUtiles
{
    private static readonly string[] StageCameraNames =
        ["StageFarPerspectiveCamera", "StageFarCamera", "StageGroundCamera", "StageBackCamera", "StageNearCamera"];

    public static SceneObject? FindControlledUnit() =>
        FindAll<PlayerInputClient>().FirstOrDefault(client => client.activeInput)?.Object.Parent;

    public static Camera[] FindAllCameras() => FindAll<Camera>();

    public static Camera[] FindCharacterCameras() => FindCameras("Main Camera");

    public static Camera[] FindStageCameras() => FindCameras(StageCameraNames);

    private static Camera[] FindCameras(params string[] names) =>
        Array.FindAll(FindAllCameras(), camera => names.Contains(camera.Object.Name));

    private static T[] FindAll<T>() where T : Component =>
        [.. World.Current.Scenes.All<T>().Where(component => component.Object.IsActive)];
}
