/*
 * Checks the composite load observer, which joins several loads into one, and the counter that
 * joins several lock flags. The nested Load finishes or fails when a test tells it to and raises
 * its events synchronously, so results can be checked on the next line.
 */
namespace Tarnel.Tests.Frame;

public class LoadObserverTests
{
    private sealed class Load : ILoadObserver
    {
        public event Action? complete;
        public event Action? onError;

        public string? error { get; private set; }
        public bool isLoaded { get; private set; }

        public void Succeed()
        {
            // Set before the event, so that a listener asking for isLoaded already sees the new
            // state.
            isLoaded = true;
            complete?.Invoke();
        }

        public void Fail(string text)
        {
            error = text;
            onError?.Invoke();
        }

        public void Reset() => (error, isLoaded) = (null, false);
        public void Unload() => Reset();
        public void Dispose() => Unload();
    }

    [Fact]
    public void A_group_is_loaded_with_its_last_load_and_fails_anew_after_a_reset()
    {
        var heard = new List<string>();
        var (one, two) = (new Load(), new Load());
        var group = new CompositeLoadObserver { one, two };
        group.complete += () => heard.Add("complete");
        group.onError += () => heard.Add(group.error!);

        group.Start();
        one.Succeed();
        Assert.Empty(heard);
        two.Succeed();
        Assert.Equal(["complete"], heard);

        // A failed load counts as finished too, so the group still completes after the second one.
        // Its listener hears the first error alone. The second round shows that a reset clears the
        // old error and that starting again doesn't report things twice.
        for (var attempt = 1; attempt <= 2; attempt++)
        {
            heard.Clear();
            group.Reset();
            group.Start();
            one.Fail($"lost {attempt}");
            two.Fail("too late");
            Assert.Equal([$"lost {attempt}", "complete"], heard);
        }
    }

    [Fact]
    public void A_group_that_nobody_asks_for_errors_ends_all_the_same_and_throws()
    {
        var load = new Load();
        var group = new CompositeLoadObserver { load };
        group.Start();
        // With no listener on onError the group throws instead, and the exception comes out
        // through the load's own Fail. The group must count as loaded even so.
        Assert.Contains("lost", Assert.Throws<InvalidOperationException>(() => load.Fail("lost")).Message);
        Assert.True(group.isLoaded);
    }

    [Fact]
    public void The_first_lock_and_the_last_unlock_count()
    {
        var heard = new List<string>();
        var counter =
            new LockFlag.LockCounter { OnLock = () => heard.Add("lock"), OnUnlock = () => heard.Add("unlock") };
        var (a, b) = (new LockFlag("a"), new LockFlag("b") { IsLock = true });
        counter.Add(a);
        // This flag is already locked when it is added, which alone calls OnLock.
        counter.Add(b);
        a.IsLock = true;
        // Setting the same value again must not count twice, or removing the flag would leave one
        // lock behind.
        a.IsLock = true;
        b.IsLock = false;
        Assert.Equal(["lock"], heard);
        // Taking away a flag that is still locked gives up its lock, here the last one.
        counter.Remove(a);
        Assert.Equal(["lock", "unlock"], heard);
    }
}
