/*
 * Holds one chosen type per strategy category while the modal is open. Show fills the choices from
 * the character, the check boxes change them, and Close compares them with the character again
 * before it saves.
 */
namespace Tarnel;

/// <summary>The choice is sent once, as it closes, and only if it is another.</summary>
public sealed class CharacterStrategyChangeModalState : CharacterOutfitModalState<UICharacterStrategyChangeModal>
{
    [Inject] private readonly CharacterStrategyChangeModalStateParam _param = null!;
    [Inject] private readonly Masters _masters = null!;

    private readonly Dictionary<StrategyCategory, int> _strategyTypes = [];

    /// <summary>
    /// Both ways out run through Close, which saves, so a cancelled request must still close the
    /// modal; the opener's callback is then skipped.
    /// </summary>
    protected override bool ClosesOnFailure => true;

    protected override void Show()
    {
        var entity = new UICharacterStrategyChangeModal.Entity
            { closeButton = { onClick = Close }, modal = { onClickBackground = Close } };
        foreach (var (index, group) in entity.Groups.Index())
        {
            // Position decides the meaning: group n is the category n after Target, and box n
            // within it is type n. The view's order must match.
            var category = StrategyCategory.Target + (uint)index;
            _strategyTypes[category] = TypeOf(category);
            foreach (var (type, box) in group.Index()) SetCheckBoxEntity(box, category, type);
        }
        view.Initialize(entity);
    }

    /// <summary>
    /// A category without a strategy counts as type 0.
    /// </summary>
    private int TypeOf(StrategyCategory category) => Character.GetMasterStrategy(category)?.Type ?? 0;

    private void SetCheckBoxEntity(XIUICheckBox.Entity box, StrategyCategory category, int type)
    {
        box.isChecked = _strategyTypes[category] == type;
        box.onValueChanged = isChecked =>
        {
            // Unchecking is ignored, so each category keeps its last checked type.
            if (isChecked) _strategyTypes[category] = type;
        };
    }

    private void Close()
    {
        if (_strategyTypes.All(chosen => chosen.Value == TypeOf(chosen.Key)))
        {
            Exit();
            return;
        }
        // The fallback of -1 keeps a category without a group from matching type 0.
        long[] ids =
        [
            .. _masters.CharacterStrategy.DataList.Where(
                row => _strategyTypes.GetValueOrDefault(row.Category, -1) == row.Type)
                .Select(row => row.MasterCharacterStrategyId),
        ];
        var character = Character;
        Save(
            () => _characterDomainService.RequestCharacterSetsAsync(
                character.CharacterId, character.EquippedMasterWeaponId, character.MasterCostumeId, ids,
                character.IsTemporaryLockStatus),
            _param.Callback);
    }
}
