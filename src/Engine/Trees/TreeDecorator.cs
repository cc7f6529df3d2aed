namespace Tarnel.Engine.Trees;

/// <summary>What a decorator cuts off when its condition changes.</summary>
[Flags]
public enum Aborts
{
    /// <summary>Nothing: it is only asked before its node starts.</summary>
    None = 0,
    /// <summary>Its own node, which fails, when it holds no more.</summary>
    Self = 1,
    /// <summary>A later child of the same selector, when it comes to hold.</summary>
    Later = 2,
    Both = Self | Later,
}

/// <summary>Says whether its node may run, and what becomes of the node's result.</summary>
public abstract class TreeDecorator : TreePart
{
    [Field] public Aborts Aborts { get; private set; }

    /// <summary>Its last answer.</summary>
    public bool HasHeld { get; private set; }

    internal bool Check() => HasHeld = OnConditionCheck();

    protected virtual bool OnConditionCheck() => true;

    /// <summary>Its node starts and ends; once for all repetitions.</summary>
    protected internal virtual void OnStart() { }
    protected internal virtual void OnEnd() { }

    /// <summary>Whether its node, which has finished, starts again in the next step.</summary>
    protected internal virtual bool OnRepeatCheck(bool success) => false;

    protected internal virtual bool OnFinish(bool success) => success;
}
