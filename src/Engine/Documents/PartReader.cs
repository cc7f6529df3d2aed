/*
 * Adds references to parts of the tree to what AssetReader can read: TryReadReference asks the
 * base first, then ReadPart follows the path to an object and picks the part on it. Root and Here
 * must be set before a reference is read, and Here again for each component's object. PartBinder
 * uses the static lookups too, so both agree on what a part is.
 */
using Tarnel.Engine.Content;

namespace Tarnel.Engine.Documents;

/// <summary>Reads the values of a tree, which also refer to its own parts, by path.</summary>
internal sealed class PartReader(
    AssetContext context, Action<DocumentException> failAsset) : AssetReader(context, failAsset)
{
    /// <summary>The top of the tree, which paths that begin with "/" start from.</summary>
    public SceneObject Root { get; set; } = null!;

    /// <summary>The object whose fields are read: other paths start here.</summary>
    public SceneObject Here { get; set; } = null!;

    public static bool IsPart(Type type) =>
        type == typeof(SceneObject) || type.IsAssignableTo(typeof(Transform)) || type.IsAssignableTo(typeof(Component));

    /// <summary>
    /// A base class or interface as the type also matches, and the first such component wins;
    /// componentName, however, must be the exact class name.
    /// </summary>
    public static object? FindOn(SceneObject sceneObject, Type type, string? componentName = null)
    {
        if (type == typeof(SceneObject)) return sceneObject;
        if (type.IsAssignableTo(typeof(Transform)))
            return type.IsInstanceOfType(sceneObject.Transform) ? sceneObject.Transform : null;
        return sceneObject.Components.FirstOrDefault(component =>
            type.IsInstanceOfType(component) && (componentName is null || component.GetType().Name == componentName));
    }

    protected override bool TryReadReference(DataNode node, Type type, out object? found)
    {
        if (base.TryReadReference(node, type, out found)) return true;
        // Interfaces pass because a component may implement them; FindOn then decides by instance.
        if (!IsPart(type) && !type.IsInterface) return false;
        found = ReadPart(node, type);
        return true;
    }

    private object? ReadPart(DataNode node, Type type)
    {
        if (node.Text.Length == 0) return null;
        // "Row/Ok:Label" asks for the Label on Ok. With ":Label" the path is empty and Follow
        // stays at Here. More than one colon makes the whole text a path.
        var (path, componentName) = node.Text.Split(':') is [var before, var after]
            ? (before, after)
            : (node.Text, null);
        var target = Follow(node, path);
        return FindOn(target, type, componentName)
            ?? throw node.Error($"\"{path}\" has no {componentName ?? type.Name}");
    }

    private SceneObject Follow(DataNode node, string path)
    {
        var at = path.StartsWith('/') ? Root : Here;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            if (name == ".") continue;
            // Stopping at Root keeps a path from climbing to the objects above the tree, and means
            // that Parent is there for each step up.
            if (name == "..") at = at != Root ? at.Parent! : throw node.Error($"\"{path}\" leads out of the document");
            else at = Child(at, name, node);
        }
        return at;
    }

    private static SceneObject Child(SceneObject parent, string name, DataNode node) =>
        parent.Children.FirstOrDefault(child => child.Name == name)
        ?? throw node.Error(
            $"{parent.Name} has no part \"{name}\"{NearMiss.Hint(name, parent.Children.Select(child => child.Name))}");
}
