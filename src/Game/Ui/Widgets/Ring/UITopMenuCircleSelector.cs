/*
 * Joins the ornament of a ring menu with its circle of entries, so that both come and go as one
 * animation. Set passes the entries down to the circle view. On the way in, the ornament's clip
 * starts the circle by calling OnStartCircleViewInAnimation; on the way out, both start together.
 * The animation finishes when the clip and the circle have each reported to Count.
 */
namespace VkoUI;

/// <summary>The whole ring menu: its ornament and the circle of entries.</summary>
public sealed class UITopMenuCircleSelector
    : UITopMenuCircleLayer<UITopMenuCircleSelector, UITopMenuCircleSelectorAnimation>
{
    [Field] public UITopMenuCircleView circleView { get; private set; } = null!;

    [Spare] public XIUITopMenuCircleSelector? xiui => Get<XIUITopMenuCircleSelector>();
    public Entity entity { get; private set; } = new();

    public void Set(Entity given)
    {
        entity = given;
        Set(given.circleView.circleItems);
    }

    public void Set(UITopMenuCircleItem.Entity[]? entities)
    {
        Initialize();
        // Also writes the array into the current entity, which may be the caller's own object.
        circleView.Set(entity.circleView.circleItems = entities);
    }

    public sealed class Entity
    {
        public UITopMenuCircleView.Entity circleView = new();
    }
}

/// <summary>Plays the ornament's clips "in", "inloop" and "out" together with the circle.</summary>
public sealed class UITopMenuCircleSelectorAnimation : UITopMenuCircleAnimation
{
    /// <summary>
    /// The clip and the circle. With the one the base class adds, the count goes 3, 2 after Begin,
    /// 1 and 0 as these two end.
    /// </summary>
    protected override int Movements => 2;

    private UITopMenuCircleView Circle => Get<UITopMenuCircleSelector>()!.circleView;
    private ClipPlayer Ornament => Object.GetOrAdd<ClipPlayer>();

    /// <summary>The clip "in" calls it when the entries are to appear.</summary>
    public void OnStartCircleViewInAnimation() => Circle.StartInAnimation();

    [ClipEnd("in"), ClipEnd("out")]
    public void OnFinishedBaseAnimation()
    {
        // A clip may lack that call.
        if (state == State.IN) OnStartCircleViewInAnimation();
        Count();
    }

    protected override void OnInitialize(bool isNormalInit)
    {
        base.OnInitialize(isNormalInit);
        // Sets up the circle's own animation first, so that its handlers run before the Count
        // added here.
        Circle.Initialize();
        Circle.Animation.onFinishedIn += Count;
        Circle.Animation.onFinishedOut += Count;
        // Once in, goes on to the looping clip with the circle at rest.
        onFinishedIn += DoInLoop;
    }

    protected override void DoWait()
    {
        Circle.ResetAnimation();
        Ornament.Play("Default");
    }

    protected override void DoInLoop()
    {
        Circle.StartInLoopAnimation();
        Ornament.Play("inloop");
    }

    protected override void Begin(bool isIn)
    {
        // The way in leaves the circle out here, since the clip "in" decides when the entries
        // appear.
        if (!isIn) Circle.StartOutAnimation();
        Ornament.Play(isIn ? "in" : "out");
    }
}
