namespace Tarnel;

/// <summary>
/// Joins an object to its likenesses on the other machines of the room: calls reach them, and what its owner's
/// observed parts write, theirs read.
/// </summary>
public sealed class RoomView : Component
{
    public int ViewId { get; internal set; }
    public int OwnerActorNumber { get; internal set; }

    /// <summary>What the object was made with; only the view of the object itself has it.</summary>
    public IReadOnlyList<object?> InstantiationData { get; internal set; } = [];

    /// <summary>Whose call runs now, as the service says; 0 while none does. Calls check it before they obey.</summary>
    public int CallerActorNumber { get; internal set; }

    public bool IsMine => Roomnet.InRoom && OwnerActorNumber == Roomnet.ActorNumber;

    public void Call(string method, RoomReceivers receivers, params object?[] arguments) =>
        Roomnet.CurrentRoom?.Call(this, method, receivers, arguments);

    public void RequestOwnership() => Roomnet.CurrentRoom?.RequestOwnership(this);
}

/// <summary>Marks a method of a component beside a <see cref="RoomView"/> that other machines may call.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RoomCallAttribute : Attribute
{
    /// <summary>It changes nothing, and is left out where one player shows too much.</summary>
    public bool OnlyShows { get; init; }
}

/// <summary>Told once, on every machine, when an object of the room has been made.</summary>
public interface IRoomInstantiated
{
    void OnRoomInstantiate(RoomView view);
}

/// <summary>
/// Told on every machine, of the object itself and its children alike, to all of its parts that are enabled.
/// </summary>
public interface IRoomOwnership
{
    void OnOwnershipRequest(RoomView view, RoomPlayer player);

    /// <summary>Also when the master asks for what is its own already, and when its objects pass to a new master.</summary>
    void OnOwnershipTransferred(RoomView view, int previousOwner);
}

/// <summary>A component beside a <see cref="RoomView"/> whose values go from its owner to the others, several times a
/// second. Where the owner writes nothing, nothing is sent.</summary>
public interface IRoomObservable
{
    void OnSerializeView(RoomStream stream);
}

/// <summary>Values in the order in which they were written.</summary>
public sealed class RoomStream
{
    private readonly List<object?> _values;
    private int _next;

    public RoomStream() => (_values, IsWriting) = ([], true);
    public RoomStream(IEnumerable<object?> received) => _values = [.. received];

    public bool IsWriting { get; }
    public IReadOnlyList<object?> Values => _values;

    public void SendNext(object? value) => _values.Add(value);

    /// <summary>Throws where the next value is of another type or there is none: the update is then dropped.</summary>
    public T ReceiveNext<T>() => _next < _values.Count && _values[_next++] is T value
        ? value
        : throw new FormatException($"The stream has no {typeof(T).Name} as value {_next}");
}

/// <summary>
/// What can be made in a room, by name: each fills the object that it is given, before that wakes. A world has one,
/// <c>World.Only&lt;RoomObjects&gt;()</c>.
/// </summary>
public sealed class RoomObjects
{
    private readonly System.Collections.Generic.Dictionary<string, Action<SceneObject>> _builders = [];

    public void Register(string name, Action<SceneObject> build) => _builders[name] = build;
    public Action<SceneObject>? Find(string name) => _builders.GetValueOrDefault(name);
}
