using Tarnel.Engine.Timelines;

namespace Tarnel;

/// <summary>Steps in making content: exchanges materials, and begins a timeline.</summary>
public static class AssetUtils
{
    /// <summary>Gives everything that is drawn on an object and below it one material.</summary>
    public static void ChangeChildrenMaterials(SceneObject root, Material material)
    {
        foreach (var graphic in root.GetBelow<Graphic>()) graphic.Material = material;
    }

    /// <summary>Exchanges one material and leaves all others.</summary>
    public static void ReplaceChildrenMaterials(SceneObject root, Material target, Material replacement)
    {
        foreach (var graphic in root.GetBelow<Graphic>())
        {
            if (graphic.Material == target) graphic.Material = replacement;
        }
    }

    /// <summary>An object of its own with a timeline to fill, which doesn't play by itself.</summary>
    public static TimelinePlayer CreateEmptyTimeline() =>
        new SceneObject("Timeline").Add(new TimelinePlayer { Source = new Timeline() });
}
