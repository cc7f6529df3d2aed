namespace Tarnel;

/// <summary>Tells who opened a graph that it wants to be left.</summary>
public interface IStateExitable
{
    Action<string>? onStateExit { get; set; }
}

/// <summary>A state that ends its graph; the module that opened the graph knows what follows.</summary>
public sealed class StateExit : StateBehaviour, IStateExitable
{
    public const string DefaultName = nameof(StateExit);

    [Field] public string methodName { get; set; } = DefaultName;

    public Action<string>? onStateExit { get; set; }

    protected override void OnStateBegin() => onStateExit?.Invoke(methodName);
}
