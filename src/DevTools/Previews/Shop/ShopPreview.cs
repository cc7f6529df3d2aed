/*
 * Gives shop previews made-up goods: single thumbnails and a table of twelve exchange lines. Lines
 * builds on AnyGoods and AnyItem. Kinds, prices and marks follow from the index, while pictures,
 * rarity and icons are random and differ from call to call.
 */
using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>A preview with goods to show.</summary>
public abstract class ShopPreview<TView, TEntity> : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    protected string AnyItem() => GetRandomPath("ImageAssets/Thumb/Item/{0}");

    /// <summary>Items, characters, memory gems and equipment by turns.</summary>
    protected XIUIThumbnail.Entity AnyGoods(int i = 0)
    {
        // Counts on four kinds in a row from ITEM on: 5 % 4 = 1 gives the one after ITEM. The
        // index must not be negative, or the result would lie before ITEM.
        var type = ThumbnailAssetType.ITEM + i % 4;
        return new()
        {
            assetType = type,
            rarity = type == ThumbnailAssetType.ITEM ? 0 : Random.Next(2, 5),
            attributeIcon = Random.Next(1, 9),
            weaponIcon = Random.Next(1, 11),
            thumb = GetRandomPath(type switch
            {
                ThumbnailAssetType.CHARACTER => "ImageAssets/Thumb/Character/{0}/card",
                ThumbnailAssetType.MEMORY_GEM => "ImageAssets/Thumb/MemoryGem/{0}/256",
                ThumbnailAssetType.EQUIPMENT => "ImageAssets/Thumb/Equipment/{0}",
                _ => "ImageAssets/Thumb/Item/{0}",
            }),
        };
    }

    protected XIUIExchangeShopItemCell.Entity[] Lines() => CreateTable<XIUIExchangeShopItemCell.Entity>(12, (i, line) =>
    {
        (line.item, line.itemName, line.isNew, line.isLock) = (AnyGoods(i), $"Goods {i + 1}", i < 2, i == 3);
        (line.exchangeLimitCountText, line.exchangeCondition) = ("3 left", "Once the first is sold out");
        // Prices go from 50 to 1150. The first four can be paid, up to 350, and from 450 on they
        // can't, so both looks are in one list.
        line.exchangeButton = new() { amount = 100 * i + 50, isEnoughAmount = i < 4, iconAssetPath = AnyItem() };
    });
}
