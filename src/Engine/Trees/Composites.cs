namespace Tarnel.Engine.Trees;

/// <summary>Runs its children one after the other; when one finishes, the next starts in the same step.</summary>
internal abstract class Composite(NodeStatus goesOnAfter) : TreeNode
{
    [Field] private readonly List<TreeNode> _children = [];

    public override IReadOnlyList<TreeNode> Below => _children;

    protected internal override string? Fault => _children.Count == 0 ? $"a {GetType().Name} needs \"children\"" : null;

    protected int Current { get; set; }

    private protected override void Begin() => Current = 0;

    private protected override NodeStatus Run()
    {
        for (; Current < _children.Count; Current++)
        {
            if (Tree.IsStopping) return NodeStatus.Running;
            var result = _children[Current].Tick();
            if (result != goesOnAfter) return result;
        }
        return goesOnAfter;
    }

    private protected override void End(bool isAborted)
    {
        if (isAborted && Current < _children.Count) _children[Current].Abort();
    }
}

/// <summary>Succeeds when all its children have; fails with the first that fails.</summary>
internal sealed class Sequence() : Composite(NodeStatus.Succeeded);

/// <summary>Succeeds with the first child that does; fails when all have failed.</summary>
internal sealed class Selector() : Composite(NodeStatus.Failed)
{
    private protected override NodeStatus Run()
    {
        for (var earlier = 0; earlier < Current; earlier++)
        {
            if (!Below[earlier].ClaimsTurn()) continue;
            Below[Current].Abort();
            Current = earlier;
        }
        return base.Run();
    }
}
