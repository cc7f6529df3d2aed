namespace Tarnel.Models;

/// <summary>A growth board. Characters share it; which panels are unlocked is each one's own.</summary>
public sealed class ModelAumraBoard(
    MasterAumraBoard master, ModelAumraBoardPanel[] panels, long commonRequiredItemId, ModelRelease release)
{
    private const long FirstItemId = 1040000;

    public long MasterAumraBoardId => master.MasterAumraBoardId;
    public string AumraBoardName => master.Name;
    public int AumraBoardGroupId => master.MasterAumraBoardPanelGroupId;
    public bool IsActive => release.IsActive();
    public ModelAumraBoardPanel[] ModelAumraBoardPanels => panels;

    public ModelAumraBoardPanel? FindPanel(long id) => Array.Find(panels, panel => panel.MasterAumraBoardPanelId == id);

    public ModelAumraBoardPanel[] FindAumraBoardPanelsByStatusType(StatusType type) => OfType(panels, type);

    public ModelAumraBoardPanel[] FindUnlockAumraBoardPanels(long[] unlockedIds) =>
        Array.FindAll(panels, panel => unlockedIds.Contains(panel.MasterAumraBoardPanelId));

    public ModelAumraBoardPanel[] FindLockAumraBoardPanels(long[] unlockedIds) =>
        Array.FindAll(panels, panel => !unlockedIds.Contains(panel.MasterAumraBoardPanelId));

    public ModelAumraBoardPanel[] FindUnlockAumraBoardPanelsByStatusType(StatusType type, long[] unlockedIds) =>
        OfType(FindUnlockAumraBoardPanels(unlockedIds), type);

    public ModelAumraBoardPanel[] FindLockAumraBoardPanelsByStatusType(StatusType type, long[] unlockedIds) =>
        OfType(FindLockAumraBoardPanels(unlockedIds), type);

    /// <summary>Amounts by item id: up to three items of the character's element, and the common one.</summary>
    public IReadOnlyDictionary<long, int> FindRequiredItemList(long panelId, int attribute)
    {
        var needs = new Dictionary<long, int>();
        if (FindPanel(panelId) is not { } panel) return needs;
        Need(CreateRequiredItemId(attribute, 1), panel.RequiredItemAmount1);
        Need(CreateRequiredItemId(attribute, 2), panel.RequiredItemAmount2);
        Need(CreateRequiredItemId(attribute, 3), panel.RequiredItemAmount3);
        Need(commonRequiredItemId, panel.RequiredItemAmount4);
        return needs;

        void Need(long itemId, int amount)
        {
            if (amount > 0) needs[itemId] = needs.GetValueOrDefault(itemId) + amount;
        }
    }

    public long CreateRequiredItemId(int attribute, int itemType) => FirstItemId + attribute * 1000L + itemType;

    private static ModelAumraBoardPanel[] OfType(ModelAumraBoardPanel[] some, StatusType type) =>
        Array.FindAll(some, panel => panel.StatusType == type);
}
