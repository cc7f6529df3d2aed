/*
 * Checks the event dispatcher: which listeners an event reaches, how often, and what happens when
 * the list changes during a raise. Listeners write into _heard, whose order is compared.
 */
namespace Tarnel.Tests.Frame;

public class EventDispatcherTests
{
    private readonly EventDispatcher _events = new();
    private readonly List<string> _heard = [];

    private record Hit(int Damage);
    private sealed record CriticalHit(int Damage) : Hit(Damage);

    private void Hear(Hit hit) => _heard.Add($"{hit.Damage}");

    [Fact]
    public void An_event_reaches_the_listeners_of_its_type_as_often_as_they_were_added()
    {
        _events.AddEventListener<Hit>(Hear);
        _events.AddEventListener<Hit>(Hear);
        _events.AddEventListener<CriticalHit>(_ => _heard.Add("critical"));
        // The type argument decides, not the object: raised as Hit, a CriticalHit passes its own
        // type's listener by.
        _events.RaiseEvent<Hit>(new CriticalHit(1));
        Assert.Equal(["1", "1"], _heard);
        // Takes away one of the two entries. Each use of Hear makes a new delegate, but delegates
        // with the same target and method are equal.
        _events.RemoveEventListener<Hit>(Hear);
        Assert.True(_events.HasEventListener<Hit>(Hear));
        _events.RaiseEvent(new Hit(2));
        _events.ClearListeners();
        _events.RaiseEvent(new Hit(3));
        Assert.Equal(["1", "1", "2"], _heard);
    }

    [Fact]
    public void Listeners_may_come_and_go_while_an_event_is_raised()
    {
        Action<Hit> last = _ => _heard.Add("last");
        _events.AddEventListener<Hit>(hit =>
        {
            _heard.Add("first");
            _events.RemoveEventListener(last);
            _events.AddEventListener<Hit>(_ => _heard.Add("new"));
        });
        _events.AddEventListener<Hit>(Hear);
        _events.AddEventListener(last);
        _events.RaiseEvent(new Hit(1));
        // A removal takes effect within the same raise, an addition only after it.
        Assert.Equal(["first", "1"], _heard);
    }
}
