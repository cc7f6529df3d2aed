/*
 * Joins a board's master row with its panels and answers which of them match an id, a status or a
 * list of unlocked ids. It holds no character's progress: callers pass in the unlocked ids, so one
 * instance can serve many characters. Searches by status and lock state first split the panels by
 * those ids and then filter the rest with OfType.
 */
namespace Tarnel.Models;

/// <summary>A growth board. Characters share it; which panels are unlocked is each one's own.</summary>
public sealed class ModelAumraBoard(
    MasterAumraBoard master, ModelAumraBoardPanel[] panels, long commonRequiredItemId, ModelRelease release)
{
    public long MasterAumraBoardId => master.MasterAumraBoardId;
    public string AumraBoardName => master.Name;
    [Spare] public int AumraBoardGroupId => master.MasterAumraBoardPanelGroupId;
    [Spare] public bool IsActive => release.IsActive();
    /// <summary>
    /// The board's own array, not a copy; sorting or writing to it would change the board for all
    /// who share it.
    /// </summary>
    public ModelAumraBoardPanel[] ModelAumraBoardPanels => panels;

    public ModelAumraBoardPanel? FindPanel(long id) => Array.Find(panels, panel => panel.MasterAumraBoardPanelId == id);

    public ModelAumraBoardPanel[] FindAumraBoardPanelsByStatusType(StatusType type) => OfType(panels, type);

    public ModelAumraBoardPanel[] FindUnlockAumraBoardPanels(long[] unlockedIds) =>
        Array.FindAll(panels, panel => unlockedIds.Contains(panel.MasterAumraBoardPanelId));

    /// <summary>
    /// The counterpart of the unlocked search: with panels 1, 2, 3 and ids 2, 9 it gives 1 and 3,
    /// while the other gives 2. Empty ids leave the whole board locked.
    /// </summary>
    public ModelAumraBoardPanel[] FindLockAumraBoardPanels(long[] unlockedIds) =>
        Array.FindAll(panels, panel => !unlockedIds.Contains(panel.MasterAumraBoardPanelId));

    [Spare] public ModelAumraBoardPanel[] FindUnlockAumraBoardPanelsByStatusType(StatusType type, long[] unlockedIds) =>
        OfType(FindUnlockAumraBoardPanels(unlockedIds), type);

    public ModelAumraBoardPanel[] FindLockAumraBoardPanelsByStatusType(StatusType type, long[] unlockedIds) =>
        OfType(FindLockAumraBoardPanels(unlockedIds), type);

    /// <summary>Amounts by item id.</summary>
    public IReadOnlyDictionary<long, int> FindRequiredItemList(long panelId, int attribute) =>
        FindPanel(panelId)?.Master.Needs(attribute, commonRequiredItemId) ?? [];

    [Spare]
    public long CreateRequiredItemId(int attribute, int itemType) => AumraBoardRules.ItemOf(attribute, itemType);

    private static ModelAumraBoardPanel[] OfType(ModelAumraBoardPanel[] some, StatusType type) =>
        Array.FindAll(some, panel => panel.StatusType == type);
}
