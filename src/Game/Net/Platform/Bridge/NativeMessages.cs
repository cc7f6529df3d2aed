namespace PelkKestLib;

/// <summary>Takes the messages that native services send to its name.</summary>
public interface INativeReceiver
{
    void Receive(string method, string json);
}

/// <summary>The way back from native services: one text, for a method of a named receiver.</summary>
public sealed class NativeMessages
{
    private readonly World _world = World.Current;
    private readonly Dictionary<string, INativeReceiver> _receivers = [];

    public void Listen(string objectName, INativeReceiver receiver) => _receivers[objectName] = receiver;

    /// <summary>From any thread; it arrives on the main one, at the beginning of a frame.</summary>
    public void Send(string objectName, string method, string json) =>
        _world.Post(() => _receivers.GetValueOrDefault(objectName)?.Receive(method, json));
}
