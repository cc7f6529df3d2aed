using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Figures;

/// <summary>
/// A model with a line around it whose named objects are nodes: each moves, hides and shows with the solids on it and
/// below it. It faces along z. A scale below 0 on it or above it mirrors it.
/// </summary>
public class Figure : Model
{
    private Transform? _root;
    private Vector3 _rootRest;

    /// <summary>What it holds when it is made.</summary>
    [Field] public Template? Holds { get; set; }

    /// <summary>
    /// Has timelines move the object by the way that clips move the node "Root", which then stays in place.
    /// </summary>
    [Field] public bool AppliesRootMotion { get; set; }

    /// <summary>
    /// Gets the place that root motion leads to and the step there, and then moves the figure itself.
    /// </summary>
    public event Action<Vector3, Vector3>? RootMoved;

    /// <summary>Raised by the clips' events: call="Mark" with="step".</summary>
    public event Action<string>? Marked;

    public SceneObject? FindNode(string name) => Array.Find(Nodes, node => node.Name == name) ?? Object.FindDeep(name);

    /// <summary>Shows or hides a node with all below it; false where there is none of that name.</summary>
    public bool Show(string node, bool isShown = true)
    {
        if (FindNode(node) is not { } found) return false;
        found.ActiveSelf = isShown;
        return true;
    }

    /// <summary>
    /// Takes a weapon in place of what it holds, one copy for each of the weapon's grips that it has.
    /// </summary>
    public void Equip(Template gear)
    {
        Unequip();
        Hold(gear);
    }

    /// <summary>Takes it beside what it holds. The copies are named as their document.</summary>
    public void Hold(Template gear)
    {
        var name = Path.GetFileNameWithoutExtension(gear.ToString());
        foreach (var grip in gear.Root.Get<Gear>()?.Grips ?? throw new ArgumentException($"{gear} is no Gear"))
        {
            if (FindNode(grip) is { } node)
                gear.Create(node, made => made.SetLayerRecursively(Object.Layer)).Name = name;
            else Log.Warning($"{Object.Path} has no node \"{grip}\" for {gear}");
        }
    }

    public void Unequip()
    {
        foreach (var gear in Object.GetBelow<Gear>().Where(gear => gear != this && !gear.IsKept).ToArray())
            gear.Object.DestroyNow();
    }

    public void Mark(string name) => Marked?.Invoke(name);

    protected override void OnCreate()
    {
        _root = FindNode(Clips.Clip.RootNode)?.Transform;
        _rootRest = _root?.LocalPosition ?? default;
        if (Holds is not null) Equip(Holds);
    }

    /// <param name="place">Where clips have the root, from its rest.</param>
    /// <param name="step">How far this frame has moved it.</param>
    internal void MoveRoot(Vector3 place, Vector3 step)
    {
        PlaceRoot(AppliesRootMotion ? Vector3.Zero : place);
        if (!AppliesRootMotion) return;
        step = Vector3.TransformNormal(step, Transform.WorldMatrix);
        if (RootMoved is null) Transform.Position += step;
        else RootMoved(Transform.Position + step, step);
    }

    internal void PlaceRoot(Vector3 place) => _root?.LocalPosition = _rootRest + place;
}

/// <summary>Something that figures hold, with its origin in the hand.</summary>
public sealed class Gear : Figure
{
    /// <summary>The nodes that it goes to: two for a pair of gloves.</summary>
    [Field] public string[] Grips { get; set; } = ["GripR"];

    /// <summary>Whether it stays when the weapon is changed, as a shield or a lantern does.</summary>
    [Field] public bool IsKept { get; set; }
}
