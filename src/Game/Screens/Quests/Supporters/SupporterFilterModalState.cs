namespace Tarnel;

/// <summary>The filter changes only when the player applies it.</summary>
public sealed class SupporterFilterModalState : ModalState<UISupporterFilterModal>
{
    [Inject] private readonly QuestSupporterConfig _config = null!;

    protected override void Show() => view.Initialize(new UISupporterFilterModal.Entity
    {
        rarities = view.rarities.CreateEntities(_config.Filter.IsOn),
        weapons = view.weapons.CreateEntities(_config.Filter.IsOn),
        allSelectButton = { onClick = view.AllSelect },
        resetButton = { onClick = view.Reset },
        applyButton = { onClick = Apply },
        cancelButton = { onClick = _config.CollectionState.RemoveFilterState },
        modal = { onClickBackground = _config.CollectionState.RemoveFilterState },
    });

    private void Apply()
    {
        (_config.Filter.Rarities, _config.Filter.WeaponTypes) = (view.rarities.FilteredList, view.weapons.FilteredList);
        _config.CollectionState.OnUpdateFilter(view.rarities.IsFiltered || view.weapons.IsFiltered);
        _config.CollectionState.RemoveFilterState();
    }
}
