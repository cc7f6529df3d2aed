using R3;

namespace Tarnel.Engine.Messages;

/// <summary>Hands messages to whoever subscribed to exactly their type, at once and in the order of subscribing.
/// For the main thread only.</summary>
public sealed class MessageBroker
{
    private readonly Dictionary<Type, object> _channels = [];

    public void Publish<T>(T message)
    {
        if (_channels.TryGetValue(typeof(T), out var channel)) ((Channel<T>)channel).Publish(message);
    }

    public IDisposable Subscribe<T>(Action<T> handler)
    {
        if (!_channels.TryGetValue(typeof(T), out var channel)) _channels[typeof(T)] = channel = new Channel<T>();
        return ((Channel<T>)channel).Add(handler);
    }

    /// <summary>
    /// Ends when the work of all who subscribed with <see cref="SubscribeAsync"/> has, however it ended.
    /// </summary>
    public async Task PublishAsync<T>(T message)
    {
        var awaited = new Awaited<T>(message, []);
        Publish(awaited);
        foreach (var work in awaited.Work)
        {
            work.Forget($"A subscriber of {typeof(T).Name}");
            await work.Settled();
        }
    }

    public IDisposable SubscribeAsync<T>(Func<T, Task> handler) =>
        Subscribe<Awaited<T>>(awaited => awaited.Work.Add(handler(awaited.Message)));

    /// <summary>The messages of a type as a stream; each subscription to it is one to the broker.</summary>
    public Observable<T> Receive<T>() =>
        Observable.Create<T, MessageBroker>(this, static (observer, broker) => broker.Subscribe<T>(observer.OnNext));

    private sealed record Awaited<T>(T Message, List<Task> Work);
}
