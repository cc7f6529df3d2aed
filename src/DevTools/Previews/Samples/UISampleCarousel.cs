namespace VkoUI;

public sealed partial class UISampleCarousel : UIClassBase
{
    [Part] public readonly XIUISampleCarouselItemCarouselRect scrollView;
    [Part] public readonly XIUISampleCarouselItemCarouselList slides;
    [Part] public readonly XIUISampleCarouselItemRing ring;
    [Field] public readonly CarouselRect places;
    [Field] private readonly CarouselScaleController[] _pages = [];

    protected override void OnFirstSet()
    {
        scrollView.CarouselPager!.SetPagerOnClick(scrollView.SetCurentPageIndexWhileAnimation);
        places.onScrollPositionChanged += () =>
        {
            foreach (var page in _pages) page.SetScaleByPos(page.Object.Rect.AnchoredPosition.X);
        };
        places.Initialize(_pages.Select(page => page.Object.Rect));
        ring.SetOnUpdateItems(ScaleRing);
        ScaleRing();
    }

    /// <summary>The farther back, the smaller.</summary>
    private void ScaleRing()
    {
        var backs = ring.angles.Select(angle => MathF.Sin(float.DegreesToRadians(angle)));
        foreach (var (cell, back) in ring.listItems.Zip(backs).OrderBy(pair => pair.Second))
        {
            cell.item.Transform.LocalScale = new Vector3(0.55f - 0.2f * back);
            cell.item.Object.SiblingIndex = 0;
        }
    }
}

public sealed partial class XIUISampleCarouselItem : XIUICustomBase
{
    [Part<int>] public readonly XIUIText number;
    [Part<int>] public readonly XIUIImageChanger iconWeaponType;

    public static Entity[] Samples(int count) =>
        [.. Enumerable.Range(0, count).Select(i => new Entity { number = i, iconWeaponType = i % 11 })];
}

public sealed class XIUISampleCarouselItemCarouselRect
    : XIUICarouselRect<XIUISampleCarouselItem.Entity, XIUISampleCarouselItem>;

public sealed class XIUISampleCarouselItemCarouselList
    : XIUICarouselList<XIUISampleCarouselItem.Entity, XIUISampleCarouselItem>;

public sealed class XIUISampleCarouselItemRing
    : XIUIDynamicCircularCarousel<XIUISampleCarouselItem.Entity, XIUISampleCarouselItem>;

public sealed class UISampleCarouselTestController : SamplePreview<UISampleCarousel, UISampleCarousel.Entity>
{
    protected override string About => "Pages that are dragged, turned by arrows or by time, and a ring.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Turn back from the first page", "click scrollView/leftArrow"),
        Check("It loops", () => view.scrollView is { IsOperating: false, CurrentItem.entity.number: 4 }),
        Step("Tap a dot", "click scrollView/pager/cell2"),
        Check("It goes there", () => view.scrollView.GetCurrentPageIndex() == 2),
        Drag("Swipe the slides", () => view.slides.Object.Rect, new Vector2(-200, 0)),
        CheckLogged("Slid to 1"),
        Drag("Turn the ring", () => view.ring.Object.Rect, new Vector2(-450, 0)),
        Check("It rests on a later record", () => view.ring.focusedIndex > 0
            && view.ring.rotationAngle == 45 * (view.ring.focusedIndex - view.ring.padding)),
        Step("Put it back", () => view.ring.ImmediateRotateEnd(0)),
        Step("Turn it with the wheel", "scrolldown ring 1"),
        Check("It has gone one step", () => view.ring is { focusedIndex: 1, isPlayingTween: false }),
        Check("The places turn by themselves", () => view.places.GetCurrentPageIndex() > 0),
    ];

    protected override UISampleCarousel.Entity CreateEntity()
    {
        view.slides.onSlideFinished = () => Log($"Slid to {view.slides.currentDataIndex}");
        view.ring.SetOnTouchEnd(touched => view.ring.OnRotateEnd(
            touched?.GetAbove<XIUISampleCarouselItem>()?.entity.number ?? view.ring.focusedIndex));
        return new()
        {
            scrollView = XIUISampleCarouselItem.Samples(5),
            slides = XIUISampleCarouselItem.Samples(3),
            ring = XIUISampleCarouselItem.Samples(20),
        };
    }
}
