namespace Tarnel;

/// <summary>The filter modal of every list of characters. The filter changes only when the player applies it.</summary>
public sealed class CharacterFilterState : ModalState<UICharacterFilterModal>
{
    [Inject] private readonly CharacterCollectionConfig _config = null!;

    private CharacterFilterConfig Filter => _config.Filter;

    protected override void Show()
    {
        view.Initialize(new UICharacterFilterModal.Entity
        {
            rarities = view.rarities.CreateEntities(Filter.IsOn),
            attributes = view.attributes.CreateEntities(Filter.IsOn),
            weapons = view.weapons.CreateEntities(Filter.IsOn),
            allSelectButton = { onClick = () => CheckAll(true) },
            resetButton = { onClick = () => CheckAll(false) },
            applyButton = { onClick = Apply },
            cancelButton = { onClick = Close },
            modal = { onClickBackground = Close },
        });
        view.SetEnableAttributeChange(Filter.EnableAttributeType);
    }

    protected override void OnLoadFailed(Exception error) => Close();

    private void CheckAll(bool isChecked)
    {
        view.SetCheck(isChecked);
        if (!Filter.EnableAttributeType) view.attributes.SetCheckByFilteredList(Filter.AttributeTypes);
    }

    private void Apply()
    {
        Filter.Rarities = view.rarities.FilteredList;
        Filter.AttributeTypes = view.attributes.FilteredList;
        Filter.WeaponTypes = view.weapons.FilteredList;
        _config.CollectionState?.OnUpdateFilter(Filter.IsFiltered);
        Close();
    }

    private void Close()
    {
        if (_config.CollectionState is { } list) list.RemoveFilterState();
        else Exit();
    }
}
