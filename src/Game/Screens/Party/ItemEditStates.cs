namespace Tarnel;

/// <summary>Chooses the battle items of a party, over the screen that shows it.</summary>
public sealed class ItemEditModalState : SavingModalState<UIItemEditModal>
{
    [Field] private readonly GraphTemplate itemDetailsModalState = null!;

    [Inject] private readonly ItemEditModalConfig _config = null!;
    [Inject] private readonly BattleItemPicker _picker = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;

    protected override Action? Remove => _config.RemoveItemEditModalState;

    protected override IRepository[] Needs => [.. _picker.Repositories];

    protected override void Show()
    {
        var party = _config.Party!;
        var entity = new UIItemEditModal.Entity
        {
            modal = { onClickBackground = Close, closeButton = { onClick = Close } },
            setButton = { onClick = () => Save(SetAsync, _config.UpdatePartyItem) },
        };
        _picker.Fill(
            entity, party, view.battleItems.Refresh,
            details => OpenWith(itemDetailsModalState, details));
        view.Initialize(entity);

        Task SetAsync() => _partyDomainService.SetBattleItemsAsync(party, _picker.ChosenIds);
    }
}

/// <summary>The same as a screen of its own.</summary>
public sealed class ItemEditState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!;
    [Field] private readonly GraphTemplate itemDetailsModalState = null!;

    [Inject] private readonly ItemEditConfig _config = null!;
    [Inject] private readonly BattleItemPicker _picker = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;

    private readonly ViewModule<UIItemEditView> _view = new();

    protected override IRepository[] Needs => [.. _picker.Repositories];
    protected override IStateModule[] Modules => [_view];

    protected override Task RunAsync(CancellationToken visit)
    {
        var entity = new UIItemEditView.Entity { setButton = { onClick = () => Act(SetAsync) } };
        _picker.Fill(
            entity, _config.Party!, _view.View.battleItems.Refresh,
            details => OpenWith(itemDetailsModalState, details));
        _view.View.Initialize(entity);

        // It also runs outside the village, where there is no header.
        return Object.GetAbove<OutGameState>() is null
            ? uiFade.FadeInAsync(visit)
            : UncoverAsync(() => Leave(backState), visit);
    }

    private async Task SetAsync(CancellationToken visit)
    {
        await _partyDomainService.SetBattleItemsAsync(_config.Party!, _picker.ChosenIds).During(visit);
        await LeaveAsync(backState, visit);
    }
}
