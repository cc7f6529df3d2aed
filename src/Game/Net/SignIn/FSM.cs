using System.Reflection;

namespace WyvSequences;

/// <summary>
/// A state machine whose handlers are its owner's methods, found by the state's name: "Start_Init" on entry,
/// "Start_Proc" at each update, "Start_Term" on leaving.
/// </summary>
public sealed class FSM<TId> where TId : struct, Enum
{
    private readonly Dictionary<TId, (Action? Init, Action? Proc, Action? Term)> _handlers;
    private TId? _next;

    public FSM(object owner) =>
        _handlers = Enum.GetValues<TId>().ToDictionary(
            id => id, id => (Find(owner, $"{id}_Init"), Find(owner, $"{id}_Proc"), Find(owner, $"{id}_Term")));

    public TId? State { get; private set; }

    /// <summary>Moves at once; states that decide on entry are walked through inside this call.</summary>
    public void Next(TId id)
    {
        _next = id;
        Move();
    }

    public void Proc()
    {
        if (State is { } state) _handlers[state].Proc?.Invoke();
    }

    /// <summary>Leaves the present state for none.</summary>
    public void Term()
    {
        _next = null;
        Move();
    }

    private static Action? Find(object owner, string name)
    {
        const BindingFlags Own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var type = owner.GetType(); type is not null; type = type.BaseType)
        {
            if (type.GetMethod(name, Own, []) is { } method) return method.CreateDelegate<Action>(owner);
        }
        return null;
    }

    private void Move()
    {
        if (Nullable.Equals(State, _next)) return;
        var left = State;
        // Out of the state first, so that its exit handler can choose another way without being called again.
        State = null;
        if (left is { } old) _handlers[old].Term?.Invoke();
        if (State is not null) return;
        State = _next;
        if (State is { } entered) _handlers[entered].Init?.Invoke();
    }
}
