namespace Tarnel;

/// <summary>Tells what a party's battle items do.</summary>
public sealed class PartyItemDetailsModalState : ModalState<UIPartyItemDetailsModal>
{
    private const int Places = 3;

    [Inject] private readonly PartyItemDetailsModal _partyItemDetails = null!;

    protected override void Show()
    {
        var items = _partyItemDetails.Party?.FindBattleItems() ?? [];
        view.Initialize(new()
        {
            partyItems = [.. Enumerable.Range(0, Places).Select(place => RowOf(items.ElementAtOrDefault(place)))],
            modal = { onClickBackground = Exit },
            closeButton = { onClick = Exit },
        });
    }

    private static XIUIPartyItemDetailsItem.Entity RowOf(MasterBattleItem? item) => item is null
        ? new() { state = XIUIPartyItemDetailsItem.State.Disable }
        : new()
        {
            icon = item.Icon, itemName = item.Name, itemLimitNum = item.BattleBringLimit,
            itemDescription = item.Description,
        };
}
