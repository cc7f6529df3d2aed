/*
 * Keeps one entry object for each given entity, copied from a template, and spreads them evenly
 * over the circle. UpdateMenu adds or removes entries at the end of the list, then sets and turns
 * them all. The circle's animation passes each movement on to the entries, whose ends come back
 * through the Count handlers that AddMenuItem attaches.
 */
namespace VkoUI;

/// <summary>The circle of a ring menu: it makes the entries and spaces them, clockwise from the top.</summary>
public sealed class UITopMenuCircleView : UITopMenuCircleLayer<UITopMenuCircleView, UITopMenuCircleViewAnimation>
{
    private readonly List<UITopMenuCircleItem> _circleItems = [];

    /// <summary>What the entries are copied from.</summary>
    [Field] public UITopMenuCircleItem item { get; private set; } = null!;

    public Entity entity { get; private set; } = new();
    public int menuItemCount => _circleItems.Count;

    internal IReadOnlyList<UITopMenuCircleItem> Items => _circleItems;

    public UITopMenuCircleItem? GetMenuItemAt(int index) => _circleItems.ElementAtOrDefault(index);

    public void Set(Entity given)
    {
        entity = given;
        Set(given.circleItems);
    }

    public void Set(UITopMenuCircleItem.Entity[]? entities)
    {
        Initialize();
        UpdateMenu(entity.circleItems = entities);
    }

    /// <summary>
    /// Does nothing for an index outside the list. The array in the entity is left as it is, so
    /// updating from that array again undoes the change.
    /// </summary>
    public void Set(int index, UITopMenuCircleItem.Entity given) => GetMenuItemAt(index)?.Set(given);

    /// <summary>Does nothing while the circle moves.</summary>
    public void UpdateMenu(UITopMenuCircleItem.Entity[]? entities)
    {
        // The number of movements was fixed when the animation began, so adding or removing
        // entries now would upset its count.
        if (isAnimation) return;
        entities ??= [];
        item.Object.ActiveSelf = false;
        while (menuItemCount > entities.Length)
        {
            _circleItems[^1].Object.ActiveSelf = false;
            _circleItems[^1].Object.Destroy();
            _circleItems.RemoveAt(menuItemCount - 1);
        }
        while (menuItemCount < entities.Length) AddMenuItem();
        foreach (var (index, entry) in _circleItems.Index())
        {
            entry.Set(entities[index]);
            // Four entries stand at 0, -90, -180 and -270 degrees, negative being clockwise.
            // Without entries the loop does not run.
            entry.SetRotation(-360f / menuItemCount * index);
        }
    }

    private void AddMenuItem()
    {
        var made = item.Object.Copy(Object);
        (made.Name, made.ActiveSelf) = ($"item{menuItemCount:D2}", true);
        var entry = made.Get<UITopMenuCircleItem>()!;
        entry.Initialize();
        // An entry added while the circle is shown appears at once instead of waiting for the next
        // way in.
        if (Animation.isInType) entry.StartInLoopAnimation();
        // Attached after Initialize, so that the entry has come to rest before its end is counted.
        entry.Animation.onFinishedIn += Animation.Count;
        entry.Animation.onFinishedOut += Animation.Count;
        _circleItems.Add(entry);
    }

    public sealed class Entity
    {
        public UITopMenuCircleItem.Entity[]? circleItems;
    }
}

public sealed class UITopMenuCircleViewAnimation : UITopMenuCircleAnimation
{
    /// <summary>
    /// May be 0; the base class counts the beginning as one more, so an empty circle still
    /// finishes.
    /// </summary>
    protected override int Movements => Items.Count;

    private IReadOnlyList<UITopMenuCircleItem> Items => Get<UITopMenuCircleView>()!.Items;

    protected override void DoWait()
    {
        foreach (var item in Items) item.ResetAnimation();
    }

    protected override void DoInLoop()
    {
        foreach (var item in Items) item.StartInLoopAnimation();
    }

    protected override void Begin(bool isIn)
    {
        foreach (var item in Items)
        {
            if (isIn) item.StartInAnimation();
            else item.StartOutAnimation();
        }
    }
}
