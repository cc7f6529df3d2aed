using System.Diagnostics.CodeAnalysis;

namespace Tarnel.Engine;

public static class Existence
{
    /// <summary>Whether there is an object that has not been destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? sceneObject) =>
        sceneObject is { IsDestroyed: false };

    /// <summary>Whether there is a component that has not been destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this Component? component) =>
        component is { IsDestroyed: false };
}
