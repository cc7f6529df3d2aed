namespace Tarnel.Engine.Trees;

/// <summary>Work beside a node: updated in each step that the node runs in, before the node and all below it.</summary>
public abstract class TreeService : TreePart
{
    protected internal virtual void OnStart() { }
    protected internal abstract void OnUpdate();
    protected internal virtual void OnEnd() { }
}
