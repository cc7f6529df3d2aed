namespace Tarnel.Engine.Trees;

/// <summary>Whatever a behaviour tree's document names under "is". Each running tree has parts of its own.</summary>
public abstract class TreePart
{
    public BehaviourTree Tree { get; internal set; } = null!;

    /// <summary>The object of its tree; whom it steers is found from there upwards.</summary>
    public SceneObject Object => Tree.Object;

    /// <summary>Seconds of this frame on that object's clock.</summary>
    protected float Delta => Object.Clock.Delta;

    /// <summary>What is wrong with its fields as a whole; told with the line of the document.</summary>
    protected internal virtual string? Fault => null;

    public override string ToString() => GetType().Name;

    /// <summary>Called once, when all parts of the tree are made.</summary>
    protected internal virtual void OnAwake() { }
}
