namespace Tarnel.Tests.Frame;

public sealed class SingletonTests : IDisposable
{
    private readonly World _world = new();

    public void Dispose() => _world.Dispose();

    private sealed class Stage : StaticBehaviour<Stage>;

    private sealed class Helper : InvariablyStaticBehaviour<Helper>;

    private sealed class Service : SystemInstanceBase<Service>;

    [Fact]
    public void A_scene_singleton_goes_with_its_scene_and_is_missed_once()
    {
        using var log = Log.Capture();
        Assert.Null(Stage.Instance);
        Assert.Null(Stage.Instance);
        Assert.Single(log.Lines);
        var first = new SceneObject("One").Add<Stage>();
        var second = new SceneObject("Two").Add<Stage>();
        Assert.Same(second, Stage.Instance);
        second.Object.DestroyNow();
        Assert.Same(first, Stage.Instance);
        _world.Scenes.Open("Next");
        Assert.Null(Stage.Instance);
    }

    [Fact]
    public void A_lasting_helper_is_made_on_demand_anew_after_its_destruction_and_not_while_the_game_closes()
    {
        var first = Helper.Instance!;
        Assert.Same(first, Helper.Instance);
        Helper.DestroyInstance();
        Assert.False(Helper.HasInstance);
        var second = Helper.Instance;
        Assert.NotSame(first, second);
        _world.Step();
        _world.Scenes.Open("Next");
        Assert.Same(second, Helper.Instance);
        Assert.True(first.IsDestroyed);

        Helper.DestroyInstance();
        new SceneObject("Last").Add(new AtEnd(() => Assert.Null(Helper.Instance)));
        using var log = Log.Capture();
        _world.Dispose();
        Assert.Empty(log.Errors);
    }

    private sealed class AtEnd(Action action) : Component
    {
        protected override void OnDestroy() => action();
    }

    [Fact]
    public void A_service_lives_through_scene_changes()
    {
        var service = Service.CreateInstanceWithoutTemplate("Service");
        _world.Scenes.Open("Next");
        Assert.Same(service, Service.Instance);
        Assert.Same(service, Service.CreateInstanceWithoutTemplate("Again"));
    }
}
