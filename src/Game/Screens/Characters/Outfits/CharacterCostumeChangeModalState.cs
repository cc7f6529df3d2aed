/*
 * Shows the costumes that can be worn, previews the one tapped and saves it on request. Show
 * builds one array, whose first entry is null for the character's own clothes, and its order gives
 * both the cells and their indexes. Select remembers the id and redraws the preview; only
 * OnClickChange sends it.
 */
namespace Tarnel;

/// <summary>
/// The costumes that the player owns for the hub's character, after a first cell for its own clothes.
/// </summary>
public sealed class CharacterCostumeChangeModalState : CharacterOutfitModalState<UICharacterCostumeChangeModal>
{
    [Inject] private readonly CharacterCostumeChangeModalConfig _config = null!;
    [Inject] private readonly UserCostumeRepository _userCostumeRepository = null!;

    private long _decideCostumeId;

    protected override IRepository[] Needs => [_userCostumeRepository];

    protected override void Show()
    {
        // Only costumes of the same identity are offered, so other characters' costumes are left
        // out.
        MasterCostume?[] costumes =
            [null, .. _userCostumeRepository.GetsSync(it => it.IdentityId == Character.MasterIdentityId)
                .Select(it => it.masterCostume)];
        // FindIndex gives -1 when no costume matches, and Max turns that into 0, the cell for the
        // own clothes.
        var worn =
            Math.Max(0, Array.FindIndex(costumes, costume => costume?.MasterCostumeId == Character.MasterCostumeId));
        // Set before Initialize starts on the figure, so that the weapon is attached once the
        // figure has loaded.
        view.preview.unitPreview.onComplete = () => view.preview.unitPreview.Arm(Character.GetEquippedMasterWeapon());
        view.Initialize(new UICharacterCostumeChangeModal.Entity
        {
            preview = CreatePreview(costumes[worn]),
            items = [.. costumes.Select(CreateCell)],
            selectedItemIndex = worn,
            changeButton = { onClick = OnClickChange },
            backButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
    }

    private XIUICharacterCostumePreviewPanel.Entity CreatePreview(MasterCostume? costume) => new()
    {
        name = costume?.Name ?? LocalizeTranslator.Translate("Growth.OwnClothes"),
        description = costume?.Description,
        unitPreview = costume?.AssetPath ?? Character.UIAssetPath,
        unitAnimationName = "Battle_Idle",
    };

    private XIUICharacterDressUpItemCell.Entity CreateCell(MasterCostume? costume, int index) => new()
    {
        entityIndex = index,
        item =
        {
            thumb = costume?.IconPath ?? "OwnClothes", assetType = UIConstant.ThumbnailAssetType.COSTUME,
            button = { onClick = () => Select(costume, index) },
        },
    };

    private void Select(MasterCostume? costume, int index)
    {
        // An id of 0 stands for the own clothes, whose cell has no costume.
        _decideCostumeId = costume?.MasterCostumeId ?? 0;
        foreach (var cell in view.entity.items!) cell.isSelected = cell.entityIndex == index;
        view.items.Refresh();
        // The new preview goes into the view's entity as well as the panel, so the two agree.
        view.preview.Set(view.entity.preview = CreatePreview(costume));
        view.UpdateButtonState();
    }

    /// <summary>
    /// Starts from the character's present data and replaces only the costume, so the rest is sent
    /// unchanged.
    /// </summary>
    private void OnClickChange() => Save(
        () => _characterDomainService.RequestCharacterSetsAsync(
            [Character.CreateUserData() with { masterCostumeId = _decideCostumeId }]),
        _config.Callback);
}
