/*
 * Brings in the cells of a scrolling list of drops one after the other. OnSet hides the container
 * inside each cell, PresentAsync plays the containers in with a short gap, and ShowEnd switches
 * them on together.
 */
namespace VkoUI;

/// <summary>What enemies and chests have dropped; the cells that can be seen appear one after the other.</summary>
public sealed partial class XIUIQuestResultDropItems : XIUIQuestResultStep
{
    private const int FramesApart = 2;

    [Part] public readonly XIUIQuestResultDropItemVirtualScrollView items;

    [Field] private readonly SceneObject _none;

    public override void OnSet()
    {
        _none.ActiveSelf = entity.items is null or [];
        foreach (var cell in items.listItems) cell.item.container.ActiveSelf = false;
    }

    protected override async Task PresentAsync(CancellationToken skip)
    {
        var last = Task.CompletedTask;
        // A negative index marks a cell without an entry. Sorting gives the order of the data,
        // whatever the order of the cells, and the array keeps the set fixed while the loop waits
        // between cells.
        var cells = items.listItems.Where(cell => cell.dataIndex >= 0).OrderBy(cell => cell.dataIndex).ToArray();
        foreach (var cell in cells)
        {
            last = PlayClip(cell.item.container, "In", skip);
            // The clips overlap: four cells start about 0, 2, 4 and 6 frames after the first.
            await Wait.Frames(FramesApart, skip);
        }
        // Waits for the clip that started last; with no cells this is the completed task from
        // above.
        await last;
        PlaySound(UISoundPlayer.SEList.RESULT_GET01);
    }

    protected override void ShowEnd()
    {
        foreach (var cell in items.listItems) cell.item.container.ActiveSelf = true;
    }
}

public sealed class XIUIQuestResultDropItemVirtualScrollView
    : XIUIVirtualScrollView<XIUIQuestResultDropItem.Entity, XIUIQuestResultDropItem>;

/// <summary>A reward with its amount.</summary>
public sealed partial class XIUIQuestResultDropItem : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail item;
    [Part<int>] public readonly XIUITextExtends amount;
    [Field] public readonly SceneObject container;

    [Field] private readonly SceneObject _bonus;

    public override void OnSet()
    {
        _bonus.ActiveSelf = entity.hasBonus;
        amount.SetColor(entity.hasBonus ? XIUITextExtends.ColorType.EXTRA : XIUITextExtends.ColorType.DEFAULT);
    }

    public partial class Entity
    {
        /// <summary>Whether it is the bonus on the entry before it.</summary>
        public bool hasBonus;
    }
}
