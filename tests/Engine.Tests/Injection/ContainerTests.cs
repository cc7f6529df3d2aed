using Tarnel.Engine.Injection;

namespace Tarnel.Engine.Tests.Injection;

public class ContainerTests
{
    private interface IReset { void Reset(); }
    private interface IGems { }
    private class Gems : IGems, IReset { public void Reset() { } }
    private class Items(IGems gems) : IReset { public IGems Gems => gems; public void Reset() { } }
    private class Loader<T> { }
    private class Settings(int volume, Gems gems) { public int Volume => volume; public Gems Gems => gems; }

    private class Favourite(long id, Gems gems)
    {
        public long Id => id;
        public Gems Gems => gems;
        public class Factory : Factory<long, Favourite>;
    }

    [Fact]
    public void Lifetimes_decide_who_shares_an_instance()
    {
        var container = new Container();
        container.BindSelfAndInterfaces<Gems>().Cached();
        Assert.Same(container.Resolve<Gems>(), container.Resolve<IGems>());
        Assert.Same(container.Resolve<Gems>(), container.CreateChild().Resolve<IReset>());

        container = new Container();
        container.Bind<Gems>().Single();
        container.Bind<IGems>().To<Gems>().Single();
        container.Bind<IReset>().To<Gems>().Cached();
        Assert.Same(container.Resolve<Gems>(), container.Resolve<IGems>());
        Assert.NotSame(container.Resolve<Gems>(), container.Resolve<IReset>());

        container = new Container();
        container.Bind<Gems>().Fresh();
        Assert.NotSame(container.Resolve<Gems>(), container.Resolve<Gems>());
    }

    [Fact]
    public void An_open_generic_gives_one_instance_for_each_closed_type()
    {
        var container = new Container();
        container.Bind(typeof(Loader<>));
        container.Bind(typeof(IEquatable<>)).To(typeof(Equal<>)).Fresh();

        Assert.Same(container.Resolve<Loader<Gems>>(), container.CreateChild().Resolve<Loader<Gems>>());
        Assert.NotSame(container.Resolve<Loader<Gems>>(), container.Resolve<Loader<Items>>());
        Assert.IsType<Equal<int>>(container.Resolve<IEquatable<int>>());
        Assert.Throws<InjectionException>(() => container.Bind(typeof(IEquatable<>)).To(typeof(Loader<>)));
    }

    private class Equal<T> : IEquatable<T> { public bool Equals(T? other) => false; }

    [Fact]
    public void All_implementations_come_in_binding_order_parents_first()
    {
        var container = new Container();
        container.BindSelfAndInterfaces<Gems>();
        container.BindSelfAndInterfaces<Items>();
        var child = container.CreateChild();
        var own = new Gems();
        child.BindInstance<IReset>(own);

        Assert.Equal([container.Resolve<Gems>(), container.Resolve<Items>(), own], child.ResolveAll<IReset>());
        Assert.Equal(2, container.Resolve<IReadOnlyList<IReset>>().Count);
        Assert.Empty(container.ResolveAll<ContainerTests>());
        Assert.Contains("2 bindings", Assert.Throws<InjectionException>(container.Resolve<IReset>).Message);
    }

    [Fact]
    public void Rebinding_is_seen_by_what_is_injected_afterwards_and_hides_the_parents_binding()
    {
        var container = new Container();
        var (first, second) = (new Gems(), new Gems());
        container.BindInstance(first);
        var child = container.CreateChild();
        Assert.Same(first, child.Create<Settings>(1).Gems);

        child.BindInstance(second);
        Assert.Same(second, child.CreateChild().Create<Settings>(1).Gems);
        Assert.Same(first, container.Create<Settings>(1).Gems);

        child.Unbind<Gems>();
        Assert.Same(first, child.Create<Settings>(1).Gems);
        container.Unbind<Gems>();
        container.BindInstance(second);
        Assert.Same(second, child.Create<Settings>(1).Gems);
    }

    [Fact]
    public void A_nested_factory_makes_a_new_object_from_each_argument()
    {
        var container = new Container();
        container.Bind<Gems>();
        container.Bind<Favourite.Factory>();
        var factory = container.Resolve<Favourite.Factory>();

        var (one, two) = (factory.Create(7), factory.Create(7));
        Assert.NotSame(one, two);
        Assert.Equal(7, one.Id);
        Assert.Same(container.Resolve<Gems>(), two.Gems);
    }

    private abstract class ScreenBase
    {
        public readonly List<string> Calls = [];
        [Inject] private readonly Gems _gems = null!;
        public Gems GemsOfBase => _gems;
        [Inject] protected virtual void Ready() => Calls.Add($"base {GemsOfBase != null}");
    }

    private class Screen : ScreenBase
    {
        [Inject] private readonly Presenter _gems = null!;
        [Inject] private readonly Container _container = null!;
        public Presenter Presenter => _gems;
        public Container Container => _container;
        [Inject] protected override void Ready() => Calls.Add($"derived {GemsOfBase != null}");
        [Inject] private void Later(Gems gems) => Calls.Add($"later {gems == GemsOfBase}");
    }

    private class Presenter { [Inject] public Screen Screen = null!; }

    [Fact]
    public void Marked_members_are_filled_from_the_base_class_on_and_may_lead_in_a_circle()
    {
        var container = new Container();
        container.Bind<Gems>();
        container.Bind<Presenter>();
        container.Bind<Screen>();

        var screen = container.Resolve<Screen>();
        Assert.Same(screen, screen.Presenter.Screen);
        Assert.Same(container, screen.Container);
        Assert.Equal(["derived True", "later True"], screen.Calls);
    }

    private class Outer(Inner inner) { public Inner Inner => inner; }
    private class Inner(Outer outer) { public Outer Outer => outer; }
    private class Endless { [Inject] public Endless Next = null!; }
    private class Broken { public Broken() => throw new FormatException("bad data"); }

    [Fact]
    public void Errors_name_the_chain_of_those_who_asked()
    {
        var container = new Container();
        container.Bind<Items>();
        container.Bind<Presenter>();
        container.Bind<Screen>();
        container.Bind<Outer>();
        container.Bind<Inner>();
        container.Bind<Endless>().Fresh();
        container.Bind<Broken>();

        var missing = Assert.Throws<InjectionException>(container.Resolve<Presenter>);
        Assert.Equal("""
            Nothing is bound for ContainerTests.Gems
              wanted by the field ContainerTests.ScreenBase._gems
              wanted by the field ContainerTests.Presenter.Screen
            """, missing.Message);
        container.Bind<IGems>();
        Assert.Equal("""
            ContainerTests.IGems is abstract: bind it to a concrete type
              wanted by the argument "gems" of ContainerTests.Items
            """, Assert.Throws<InjectionException>(container.Resolve<Items>).Message);
        Assert.StartsWith("ContainerTests.Outer is needed to construct itself",
            Assert.Throws<InjectionException>(container.Resolve<Outer>).Message);
        Assert.Contains("without end", Assert.Throws<InjectionException>(container.Resolve<Endless>).Message);
        Assert.Throws<FormatException>(container.Resolve<Broken>);
        Assert.Throws<InjectionException>(() => container.Bind<IGems>().To<Items>());

        // A failure leaves nothing half made behind.
        container.Bind<Gems>();
        Assert.NotNull(container.Resolve<Presenter>().Screen.GemsOfBase);
    }

    private class Store(List<string> log) : IDisposable { public void Dispose() => log.Add("store"); }
    private class Cache(Store store, List<string> log) : IDisposable
    {
        public void Dispose() => log.Add(store != null ? "cache" : "");
    }

    [Fact]
    public void Disposes_the_shared_objects_it_made_last_first_and_nothing_else()
    {
        var log = new List<string>();
        var container = new Container();
        container.BindInstance(log);
        container.BindSelfAndInterfaces<Cache>();
        container.BindSelfAndInterfaces<Store>();
        var given = new Store(log);
        container.Bind<object>().ToInstance(given);
        container.Resolve<object>();
        container.Resolve<Cache>();

        container.Dispose();
        container.Dispose();
        Assert.Equal(["cache", "store"], log);
    }

    private class Label : Component
    {
        [Inject] private readonly Gems _gems = null!;
        public bool HadGemsWhenCreated { get; private set; }
        protected override void OnCreate() => HadGemsWhenCreated = _gems is not null;
    }

    [Fact]
    public void A_whole_object_tree_is_injected_before_it_is_activated()
    {
        using var world = new World();
        var container = new Container();
        container.Bind<Gems>();
        var root = new SceneObject("Root") { ActiveSelf = false };
        var hidden = new SceneObject("Hidden", root) { ActiveSelf = false };
        var labels = new[] { root.Add<Label>(), hidden.Add<Label>(), new SceneObject("Leaf", hidden).Add<Label>() };

        container.InjectTree(root);
        root.ActiveSelf = true;
        hidden.ActiveSelf = true;
        Assert.All(labels, label => Assert.True(label.HadGemsWhenCreated));
    }
}
