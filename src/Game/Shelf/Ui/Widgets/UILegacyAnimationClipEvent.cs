namespace VkoUI;

/// <summary>What runs when a clip starts or completes: one action for each, until it is replaced or removed.</summary>
public sealed class UILegacyAnimationClipEvent
{
    private readonly Dictionary<(string Name, State State), Action?> _callbacks = [];

    public enum State { START, COMPETED }

    public void AddCallback(string name, State state, Action? action) => _callbacks[(name, state)] = action;
    public void AddDidStartCallback(string name, Action? action) => AddCallback(name, State.START, action);
    public void AddCompletedCallback(string name, Action? action) => AddCallback(name, State.COMPETED, action);

    public void RemoveCallback(string name, State state) => _callbacks.Remove((name, state));
    public void RemoveDidStartCallback(string name) => RemoveCallback(name, State.START);
    public void RemoveCompletedCallback(string name) => RemoveCallback(name, State.COMPETED);

    public void ClearAll(string name)
    {
        RemoveDidStartCallback(name);
        RemoveCompletedCallback(name);
    }

    public void RiseCallback(string name, State state) => _callbacks.GetValueOrDefault((name, state))?.Invoke();
}
