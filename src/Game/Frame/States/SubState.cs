namespace Tarnel;

/// <summary>A state that only opens another graph, as its document says.</summary>
public sealed class SubState : VkoStateBehaviour
{
    [Field] private readonly SubStateModule subStateModule = new();

    protected override IStateModule[] Modules => [subStateModule];
}
