namespace Tarnel.Engine.Trees;

public enum NodeStatus { Idle, Running, Succeeded, Failed }

/// <summary>A node of a behaviour tree: it runs when its decorators let it, over as many steps as it needs.</summary>
public abstract class TreeNode : TreePart
{
    private bool _hasBegun;

    /// <summary>For whoever reads or watches the tree.</summary>
    [Field] public string Name { get; private set; } = "";
    [Field] public List<TreeDecorator> Decorators { get; private set; } = [];
    [Field] public List<TreeService> Services { get; private set; } = [];

    /// <summary>Running, or how it last ended; idle before its first run and after an abort.</summary>
    public NodeStatus Status { get; private set; }

    public virtual IReadOnlyList<TreeNode> Below => [];

    public override string ToString() => Name.Length > 0 ? Name : base.ToString();

    internal NodeStatus Tick()
    {
        if (Status != NodeStatus.Running)
        {
            if (!MayRun()) return Status = NodeStatus.Failed;
            Enter();
        }
        else if (MustGiveUp())
        {
            Abort();
            return Status = NodeStatus.Failed;
        }
        foreach (var service in Services) service.OnUpdate();
        if (!_hasBegun)
        {
            _hasBegun = true;
            Begin();
        }
        var result = Run();
        return result == NodeStatus.Running ? result : Finish(result == NodeStatus.Succeeded);
    }

    /// <summary>
    /// Whether a decorator that watches for it has come to hold since it was last asked, and all others hold.
    /// </summary>
    internal bool ClaimsTurn()
    {
        var hasTurned = false;
        foreach (var decorator in Decorators)
        {
            if ((decorator.Aborts & Aborts.Later) != 0) hasTurned |= !decorator.HasHeld & decorator.Check();
        }
        return hasTurned && MayRun();
    }

    internal void Abort()
    {
        if (Status != NodeStatus.Running) return;
        Status = NodeStatus.Idle;
        if (_hasBegun) End(isAborted: true);
        Leave();
    }

    private protected abstract void Begin();
    private protected abstract NodeStatus Run();
    private protected abstract void End(bool isAborted);

    /// <summary>Asks all, so that each knows how it stood.</summary>
    private bool MayRun()
    {
        var may = true;
        foreach (var decorator in Decorators) may &= decorator.Check();
        return may;
    }

    private bool MustGiveUp()
    {
        foreach (var decorator in Decorators)
        {
            if ((decorator.Aborts & Aborts.Self) != 0 && !decorator.Check()) return true;
        }
        return false;
    }

    private void Enter()
    {
        (Status, _hasBegun) = (NodeStatus.Running, false);
        foreach (var decorator in Decorators) decorator.OnStart();
        foreach (var service in Services) service.OnStart();
    }

    private NodeStatus Finish(bool success)
    {
        _hasBegun = false;
        End(isAborted: false);
        foreach (var decorator in Decorators)
        {
            // From the next step on, so that each step ends.
            if (decorator.OnRepeatCheck(success)) return NodeStatus.Running;
            success = decorator.OnFinish(success);
        }
        Status = success ? NodeStatus.Succeeded : NodeStatus.Failed;
        Leave();
        return Status;
    }

    private void Leave()
    {
        foreach (var service in Services) service.OnEnd();
        foreach (var decorator in Decorators) decorator.OnEnd();
    }
}
