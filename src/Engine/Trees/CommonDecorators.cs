namespace Tarnel.Engine.Trees;

internal sealed class Condition : TreeDecorator
{
    [Field] private readonly ITreeValue<bool> _holds = null!;

    protected override bool OnConditionCheck() => _holds.Value;
}

/// <summary>Runs its node so many times, or without a count again and again; a failure ends it.</summary>
internal sealed class Repeat : TreeDecorator
{
    private int _done;

    [Field] private int Count { get; set; }

    protected internal override void OnStart() => _done = 0;
    protected internal override bool OnRepeatCheck(bool success) => success && (Count <= 0 || ++_done < Count);
}

/// <summary>Its node has succeeded, however it finishes.</summary>
internal sealed class Succeed : TreeDecorator
{
    protected internal override bool OnFinish(bool success) => true;
}
