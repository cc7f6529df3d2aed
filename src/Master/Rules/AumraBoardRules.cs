namespace Tarnel.Master;

public static class AumraBoardRules
{
    private const long FirstItemId = 1040000;

    /// <param name="grade">From 1 to 3.</param>
    public static long ItemOf(int attribute, int grade) => FirstItemId + attribute * 1000L + grade;

    public static long CommonItem(Masters masters) => masters.Define("CHARACTER_AUMRA_BOARD_COMMON_REQUIRED_ITEM_ID");

    /// <summary>Those of one status are opened in this order.</summary>
    public static IEnumerable<MasterAumraBoardPanel> PanelsOf(MasterCharacter character, Masters masters) =>
        masters.AumraBoard.Find(character.MasterAumraBoardId) is { } board
            ? masters.AumraBoardPanel.MasterAumraBoardPanelGroupIdIndexer[board.MasterAumraBoardPanelGroupId]
            : [];

    /// <summary>Amounts by item id: up to three items of the character's element, and the common one.</summary>
    public static Dictionary<long, int> Needs(this MasterAumraBoardPanel panel, int attribute, long commonItemId)
    {
        var needs = new Dictionary<long, int>();
        Need(ItemOf(attribute, 1), panel.RequiredItemAmount1);
        Need(ItemOf(attribute, 2), panel.RequiredItemAmount2);
        Need(ItemOf(attribute, 3), panel.RequiredItemAmount3);
        Need(commonItemId, panel.RequiredItemAmount4);
        return needs;

        void Need(long itemId, int amount)
        {
            if (amount > 0) needs[itemId] = needs.GetValueOrDefault(itemId) + amount;
        }
    }
}
