namespace Tarnel.Tests.Ui;

public sealed class ViewLifeTests : IDisposable
{
    private const string WithClips = """
        <TestEmptyView><clip name="In" length="0.5"/><clip name="Out" length="0.25"/></TestEmptyView>
        """;

    private readonly ViewStage _stage = new();
    private readonly List<string> _ends = [];

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(WithClips, 30, 15)]
    [InlineData("<TestEmptyView/>", 12, 8)]
    [InlineData("<TestEmptyView usesDefaultMotion='false'/>", 0, 0)]
    [InlineData("<TestEmptyView><clip name='In' length='0.1' loop='true'/></TestEmptyView>", 7, 8)]
    public void A_view_takes_no_touches_while_it_comes_and_goes(string document, int inFrames, int outFrames)
    {
        var view = _stage.Make<TestEmptyView>(document);

        view.Initialize(new());
        Assert.Equal(inFrames == 0, view.canvasGroup.BlocksTouches);
        Assert.Equal(inFrames, FramesUntil(() => view.isInAnimationFinish), 1.0);
        Assert.True(view.canvasGroup.BlocksTouches);

        // A new record doesn't spare it its way out.
        view.Set(new());
        view.Out();
        Assert.Equal(outFrames, FramesUntil(() => view.isOutAnimationFinish));
        Assert.False(view.canvasGroup.BlocksTouches);
    }

    [Fact]
    public void A_movement_that_is_cut_short_is_told_to_have_ended_and_leaves_nothing_behind()
    {
        var view = _stage.Make<TestEmptyView>(WithClips);

        view.InWithAnimation(() => _ends.Add("in"));
        view.OutWithAnimation(() => _ends.Add("out"));
        Assert.False(view.canvasGroup.BlocksTouches);
        view.InWithAnimation(() => _ends.Add("in again"));
        Assert.Equal(["in", "out"], _ends);
        Assert.False(view.isOutAnimationFinish);

        _stage.Step(40);
        view.In();
        Assert.Equal(["in", "out", "in again"], _ends);
        Assert.False(view.isPlayingInOutAnimation);
    }

    [Theory]
    [InlineData("nothing")]
    [InlineData("hidden")]
    [InlineData("destroyed")]
    public void A_removal_ends_whatever_happens_meanwhile(string meanwhile)
    {
        var view = _stage.Make<TestEmptyView>(WithClips);
        var mayGo = false;
        view.In();
        view.SetObjectDestroyAction(() => mayGo);
        view.AddDisposable(R3.Disposable.Create(() => _ends.Add("disposed")));

        view.Remove(() => _ends.Add("removed"));
        _stage.Step(60);
        Assert.Empty(_ends);
        mayGo = true;
        _stage.Step(2);
        if (meanwhile == "hidden") view.Object.ActiveSelf = false;
        if (meanwhile == "destroyed") view.Object.DestroyNow();
        _stage.Step(16);

        Assert.Equal(["disposed", "removed"], _ends.Order());
        Assert.False(view.Exists());
    }

    [Fact]
    public void Every_fade_calls_back_and_a_late_one_never_overtakes_its_opposite()
    {
        var handler = Add<TestEmptyView>();
        var group = handler.view.canvasGroup;

        handler.FadeOut(1, () => _ends.Add("out"));
        _stage.Step(30);
        handler.FadeOut(1, () => _ends.Add("out too"));
        Assert.Equal((0.5, false), (Math.Round(group.Alpha, 2), group.BlocksTouches));
        handler.FadeIn(0.5f, () => _ends.Add("in"));
        _stage.Step(30);
        Assert.Equal((1, true), (group.Alpha, group.BlocksTouches));

        handler.FadeOut(0.1f, () => _ends.Add("late"), delay: 1);
        handler.FadeIn(0);
        _stage.Step(90);
        Assert.Equal(1, group.Alpha);

        handler.FadeOut(1, () => _ends.Add("destroyed"));
        handler.Destroy();
        handler.FadeIn(1, () => _ends.Add("no view"));
        Assert.Equal(["out too", "out", "in", "late", "destroyed", "no view"], _ends);
    }

    [Fact]
    public void A_view_that_its_handler_fades_in_again_is_seen_again()
    {
        var handler = Add<TestEmptyView>();
        handler.view.Initialize(new());
        _stage.Play("wait TestEmptyView");

        handler.FadeOut(0.3f);
        _stage.Play("gone TestEmptyView", "pause 0.3");
        handler.FadeIn(0.1f);
        _stage.Play("wait TestEmptyView", "pause 0.1");

        Assert.All(handler.view.Object.GetBelow<CanvasGroup>(), group => Assert.Equal(1, group.Alpha));
    }

    [Fact]
    public void A_short_hide_remembers_the_opacity()
    {
        var handler = Add<TestEmptyView>();
        var alphas = new List<float>();

        Action[] calls =
        [
            () => handler.ShortVisible(true), () => handler.ShortVisible(false), () => handler.ShortVisible(false),
            () => handler.ShortVisible(true), () => handler.ShortVisible(false), () => handler.SetAlpha(0.5f),
            () => handler.ShortVisible(true),
        ];
        foreach (var call in calls)
        {
            call();
            alphas.Add(handler.view.canvasGroup.Alpha);
        }

        Assert.Equal([1, 0, 0, 1, 0, 0, 0.5f], alphas);
    }

    [Fact]
    public void A_view_goes_with_the_last_of_its_holders_and_not_by_its_own_removal()
    {
        var handler = Add<TestEmptyView>();
        var (view, clone) = (handler.view, handler.Clone());

        view.Remove(() => _ends.Add("removed"));
        handler.Destroy();
        handler.Destroy();
        new UIViewHandler<TestEmptyView>(view).Destroy();
        _stage.Step(2);
        Assert.True(view.Exists());
        Assert.Equal(["removed"], _ends);

        clone.Destroy();
        _stage.Step();
        Assert.False(view.Exists());
    }

    [Fact]
    public void A_kept_view_is_only_hidden_and_outlives_a_release_while_anybody_holds_it()
    {
        var prepared = Task.WhenAll(
            UIViewPool.CreateCache<UISampleLetterModal>(), UIViewPool.CreateCache<UISampleLetterModal>());
        var early = Add<UISampleLetterModal>();
        _stage.Game.Await(prepared);
        var (first, second) = (Add<UISampleLetterModal>(), Add<UISampleLetterModal>());
        var view = first.view;
        Assert.Same(first, second);
        Assert.Equal(0, view.canvasGroup.Alpha);

        early.Destroy();
        first.Destroy();
        UIViewPool.ReleaseUnusedViews();
        _stage.Step();
        Assert.Equal([view], _stage.World.Scenes.All<UISampleLetterModal>());

        second.Destroy();
        _stage.Step();
        Assert.False(view.Exists());
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_view_that_is_worth_keeping_comes_again_unless_memory_is_low(bool isLow, bool isKept)
    {
        if (isLow) UIViewPool.SetLowMemoryMode();
        UIViewPool.UIViewPoolCache(true);
        var first = Add<UIMemoryGemDetailsCardView>();
        var view = first.view;
        Assert.Equal(0, view.canvasGroup.Alpha);

        first.Destroy();
        _stage.Step();

        Assert.Equal((isKept, isKept), (view.Exists(), view == Add<UIMemoryGemDetailsCardView>().view));
    }

    [Fact]
    public void Preparing_a_view_ends_when_it_cannot_be_loaded_or_is_released()
    {
        AssetLoaderExtension.IsIgnoreAssetErrors = true;
        var unknown = UIViewPool.CreateCache<TestEmptyView>();
        var released = UIViewPool.CreateCache<UISampleLetterModal>();

        UIViewPool.Release();
        _stage.Step(10);

        Assert.True(unknown.IsFaulted);
        Assert.True(released.IsCanceled);
        Assert.Empty(_stage.World.Scenes.All<UIClassBase>());
    }

    [Theory]
    [InlineData(2400, 1080, 2400, 1080)]
    [InlineData(960, 720, 1920, 1440)]
    public void Canvas_and_safe_area_follow_the_window(int width, int height, int unitsWide, int unitsHigh)
    {
        var area = _stage.Make<SafeAreaController>("<SafeAreaController isLandscapeSymmetry='true'/>");

        _stage.World.Screen.Set(new(width, height), new(width / 20f, 0, 0, 0));

        Assert.Equal(new(unitsWide, unitsHigh), CanvasContainer.GetDefaultUICanvas().Object.Rect.Size);
        Assert.Equal(new(unitsWide * 0.9f, unitsHigh), area.Object.Rect.Size);
    }

    private UIViewHandler<T> Add<T>() where T : UIClassBase => UIViewPool.AddView<T>(_stage.Load<T>());

    private int FramesUntil(Func<bool> holds)
    {
        var start = _stage.World.Frame;
        _stage.World.StepUntil(holds);
        return (int)(_stage.World.Frame - start);
    }
}
