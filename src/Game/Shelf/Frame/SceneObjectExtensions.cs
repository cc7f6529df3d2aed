namespace Tarnel;

public static class SceneObjectExtensions
{
    /// <summary>Its own switch, unlike the property of this name, which follows its parents too.</summary>
    public static bool IsActive(this SceneObject sceneObject) => sceneObject.ActiveSelf;
}
