using static VkoUI.UIConstant;

namespace Tarnel;

/// <summary>Tells about the thing that its opener's <see cref="ItemDetailsModalConfig"/> names.</summary>
public sealed class ItemDetailsModalState : ModalState<UIItemDetailsModal>
{
    [Inject] private readonly ItemDetailsModalConfig _config = null!;
    [Inject] private readonly CharacterRepository _characters = null!;
    [Inject] private readonly EquipmentRepository _equipment = null!;
    [Inject] private readonly ItemRepository _items = null!;
    [Inject] private readonly MemoryGemRepository _memoryGems = null!;
    [Inject] private readonly MessageRepository _messages = null!;
    [Inject] private readonly PointRepository _points = null!;

    private bool _isClosed;

    private UserItem? OwnedItem => _config.AssetType switch
    {
        ThumbnailAssetType.GEM => _items.GetSync(item => item.ItemCategory == ItemCategory.Gem),
        ThumbnailAssetType.ITEM or ThumbnailAssetType.POINT => _items.GetSync(_config.ItemId),
        _ => null,
    };

    protected override IRepository[] Needs =>
        [_characters, _equipment, _items, _memoryGems, _messages, _points];

    protected override void Show()
    {
        var owned = OwnedItem;
        view.Initialize(new UIItemDetailsModal.Entity
        {
            item =
            {
                thumb = owned?.Icon ?? _config.Thumb, assetType = _config.AssetType, rarity = _config.Rarity,
                attributeIcon = _config.AttributeIcon, weaponIcon = _config.WeaponIcon,
            },
            name = owned?.Name ?? Name(),
            description = Description(owned),
            amount = _config.ShowAmount ? Amount(owned) : "",
            layout = _config.LayoutType,
            closeButton = { onClick = Close },
            modal = { onClickBackground = Close },
            onSellBtnClick = _config.OnSellButtonItemDetailModalState,
            onUseBtnClick = owned is null ? null : () => _config.OnUseButtonItemDetailModalState?.Invoke(owned),
        });
    }

    protected override void OnLoadFailed(Exception error) => Close();

    private string? Name() => _config.AssetType switch
    {
        ThumbnailAssetType.EQUIPMENT => _messages.GetMessage("Other.EquipmentName", _config.Name),
        ThumbnailAssetType.WEAPON => _messages.GetMessage("Other.WeaponName", _config.Name),
        ThumbnailAssetType.TITLE => _messages.GetMessage("Other.TitleName", _config.Name),
        _ => _config.Name,
    };

    /// <summary>What has no words of its own is described by its kind.</summary>
    private string Description(UserItem? owned) =>
        owned?.Description is { Length: > 0 } own ? own
        : _config.Description is { Length: > 0 } given ? given
        : _messages.GetMessage($"ItemDetails.Kind.{_config.AssetType}");

    private string? Amount(UserItem? owned) => _config.AssetType switch
    {
        ThumbnailAssetType.GEM => Wording.Culture.Number(_points.GetGemSync()?.CurrentQuantity ?? 0),
        ThumbnailAssetType.CHARACTER => $"{_characters.GetsSync(it => it.MasterCharacterId == _config.ItemId).Count()}",
        ThumbnailAssetType.MEMORY_GEM =>
            $"{_memoryGems.GetsSync(it => it.MasterMemoryGemId == _config.ItemId).Count()}",
        ThumbnailAssetType.EQUIPMENT => $"{_equipment.GetEquipmentCount(_config.MasterEquipmentId)}",
        _ => owned is null ? null : Wording.Culture.Number(owned.Quantity),
    };

    private void Close()
    {
        if (_isClosed) return;
        _isClosed = true;
        _config.RemoveItemDetailsModalState?.Invoke();
        Exit();
    }
}
