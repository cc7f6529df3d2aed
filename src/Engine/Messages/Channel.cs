/*
 * Calls handlers in the order they were added, while letting them subscribe, leave or publish
 * again in the middle: leaving only empties a subscriber's Handler, and Tidy drops the emptied
 * ones once no publish is running, so that indices hold still.
 */
namespace Tarnel.Engine.Messages;

/// <summary>The subscribers of one message type. One who joins during a publish hears from the next message on, one
/// who leaves hears nothing more.</summary>
internal sealed class Channel<T>
{
    private readonly List<Subscriber> _subscribers = [];
    private int _publishing;
    private bool _hasGone;

    public IDisposable Add(Action<T> handler)
    {
        var subscriber = new Subscriber(this, handler);
        _subscribers.Add(subscriber);
        return subscriber;
    }

    public void Publish(T message)
    {
        _publishing++;
        // The count is taken once, so that a handler added during this message waits for a later
        // one.
        for (int i = 0, present = _subscribers.Count; i < present; i++)
        {
            try
            {
                _subscribers[i].Handler?.Invoke(message);
            }
            catch (Exception e)
            {
                Log.Error($"A subscriber of {typeof(T).Name} failed: {e.Message}", e);
            }
        }
        _publishing--;
        Tidy();
    }

    private void Tidy()
    {
        // Publishes may nest: when an inner one ends, the count falls from 2 to 1 and the list
        // stays whole for the outer loop.
        if (!_hasGone || _publishing > 0) return;
        _subscribers.RemoveAll(static subscriber => subscriber.Handler == null);
        _hasGone = false;
    }

    private sealed class Subscriber(Channel<T> channel, Action<T> handler) : IDisposable
    {
        public Action<T>? Handler { get; private set; } = handler;

        public void Dispose()
        {
            if (Handler == null) return;
            Handler = null;
            channel._hasGone = true;
            channel.Tidy();
        }
    }
}
