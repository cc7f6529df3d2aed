/*
 * Steps a modal through sample things of each kind. A subclass puts Kinds into its Operations;
 * each step runs SetThumb, which picks a picture and figures for the kind and passes them to the
 * subclass's Show. The picks come from the page's seeded Random, so they depend on which steps ran
 * before.
 */
using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>The preview of a modal about one thing, which may be of any kind.</summary>
public abstract class ThumbnailPreview<TView, TEntity> : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    private const string Thumbs = "ImageAssets/Thumb/";

    /// <summary>
    /// The last step draws 0 to 9; a number without a case of its own falls to the item branch.
    /// </summary>
    protected IEnumerable<PageStep> Kinds =>
    [
        .. Enum.GetValues<ThumbnailAssetType>().Select(type => Step($"{type}", () => SetThumb(type))),
        Step("Any", () => SetThumb((ThumbnailAssetType)Random.Next(10))),
    ];

    protected abstract void Show(XIUIThumbnail.Entity thing, string name);

    private void SetThumb(ThumbnailAssetType type)
    {
        // least and most bound the rarity, both included, hence the most + 1 below: 1 and 6 give 1
        // to 6, while 0 and 0 give only 0.
        var (kind, format, least, most) = type switch
        {
            ThumbnailAssetType.CHARACTER => ("キャラ", "Character/{0}/256", 1, 6),
            ThumbnailAssetType.MEMORY_GEM => ("メモリージェム", "MemoryGem/{0}/256", 2, 4),
            ThumbnailAssetType.EQUIPMENT => ("装備", "Equipment/{0}", 1, 5),
            ThumbnailAssetType.WEAPON => ("武器", "Weapon/{0}", 0, 0),
            ThumbnailAssetType.COSTUME => ("コスチューム", "Costume/{0}", 0, 0),
            ThumbnailAssetType.STAMP => ("スタンプ", "Stamp/{0}", 0, 0),
            ThumbnailAssetType.TITLE => ("称号", "Title/{0}", 0, 0),
            _ => ($"アイテム {type}", "Item/{0}", 0, 0),
        };
        // Empty if no picture's address fits the format.
        var thumb = GetRandomPath(Thumbs + format);
        Show(
            new()
            {
                assetType = type, thumb = thumb, rarity = Random.Next(least, most + 1), attributeIcon = Random.Next(9),
                weaponIcon = Random.Next(11),
            },
            $"{kind} {thumb}");
    }
}
