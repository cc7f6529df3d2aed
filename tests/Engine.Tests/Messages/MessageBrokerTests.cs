/*
 * Checks message delivery by type, in order, during changes to the subscribers, and past a
 * subscriber that throws. Each test writes what its subscribers hear to the shared list and
 * compares the whole list, so a wrong order, a missing message and an extra one all fail.
 */
using R3;
using Tarnel.Engine.Messages;

namespace Tarnel.Engine.Tests.Messages;

public class MessageBrokerTests
{
    private readonly MessageBroker _broker = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void Messages_arrive_at_once_by_type_in_the_order_of_subscribing()
    {
        _broker.Subscribe<int>(n => _heard.Add($"a{n}"));
        using (_broker.Receive<int>().Where(n => n > 1).Subscribe(n => _heard.Add($"b{n}")))
        {
            _broker.Publish(1);
            _broker.Publish(2);
            _broker.Publish("nobody listens to text");
        }
        _broker.Publish(3);
        Assert.Equal(["a1", "a2", "b2", "a3"], _heard);
    }

    [Fact]
    public void Subscribers_may_join_leave_and_publish_while_a_message_is_handed_out()
    {
        IDisposable? first = null, third = null;
        first = _broker.Subscribe<int>(n =>
        {
            _heard.Add($"first {n}");
            first!.Dispose();
            third!.Dispose();
            _broker.Subscribe<int>(m => _heard.Add($"late {m}"));
            // This inner message is handed out completely before the outer one goes on, so "second
            // 2" comes before "second 1". "late" hears 2 but not 1, since it joined after 1 had
            // begun, and "third" is gone before its turn.
            _broker.Publish(n + 1);
        });
        _broker.Subscribe<int>(n => _heard.Add($"second {n}"));
        third = _broker.Subscribe<int>(n => _heard.Add($"third {n}"));

        _broker.Publish(1);
        _broker.Publish(5);
        Assert.Equal(["first 1", "second 2", "late 2", "second 1", "second 5", "late 5"], _heard);
    }

    [Fact]
    public void A_subscriber_that_fails_keeps_the_message_from_no_other()
    {
        using var log = Log.Capture();
        _broker.Subscribe<int>(_ => throw new FormatException("bad"));
        _broker.Subscribe<int>(n => _heard.Add($"{n}"));
        _broker.Publish(1);
        Assert.Equal(["1"], _heard);
        // The exception ends in the log, exactly once, and doesn't reach the caller of Publish.
        Assert.Contains("bad", Assert.Single(log.Errors));
    }
}
