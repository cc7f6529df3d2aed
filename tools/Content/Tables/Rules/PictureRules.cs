using Tarnel.Content.Pictures;
using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>Every picture that a row names is drawn. The game plays on without one, so only tests ask this.</summary>
internal static class PictureRules
{
    private const string Thumb = "ImageAssets/Thumb/";
    private const string Item = Thumb + "Item/{0}";
    private const string Whole = "{0}";

    /// <summary>The addresses that the game makes of a column's value.</summary>
    private static readonly (string Table, string Column, string Address)[] Columns =
    [
        .. MasterTables.All.Values.Where(table => table.IsItem).Select(table => (table.Name, "Icon", Item)),
        ("MasterBingoMissionSheet", "BannerPath", Whole),
        ("MasterCharacterImage", "CardPath", Whole),
        ("MasterCharacterImage", "Thumbnail", Thumb + "Character/{0}/256"),
        ("MasterCharacterImage", "Thumbnail", Thumb + "Character/{0}/face"),
        ("MasterCharacterImage", "Thumbnail", Thumb + "Character/{0}/portrait"),
        ("MasterCostume", "IconPath", Thumb + "Costume/{0}"),
        ("MasterEnemyIdentity", "EnemyImage", Thumb + "Enemy/{0}"),
        ("MasterEquipment", "IconPath", Thumb + "Equipment/{0}"),
        ("MasterHomeGlobalMenuBanner", "BannerImage", Whole),
        ("MasterHomePack", "PackImage", Whole),
        ("MasterKestlibProduct", "BannerPath", Whole),
        ("MasterKestlibProduct", "ThumbnailPath", Whole),
        ("MasterLoginAnnouncement", "ImagePath", "LoginAnnouncement/{0}"),
        ("MasterLoginBonus", "BackgroundImagePath", Whole),
        ("MasterLoginBonus", "LogoPath", Whole),
        ("MasterLotteryEquipmentGroup", "IconPath", Item),
        ("MasterLotteryShop", "BannerPath", Whole),
        ("MasterLotteryShop", "GlobalMenuBannerPath", Whole),
        ("MasterLotteryShop", "LogoPath", Whole),
        ("MasterMemoryGem", "IconPath", Thumb + "MemoryGem/{0}/256"),
        ("MasterMemoryGem", "ImagePath", Thumb + "MemoryGem/{0}/256"),
        ("MasterMemoryGem", "ImagePath", Thumb + "MemoryGem/{0}/card"),
        ("MasterMultiStamp", "StampImage", Thumb + "Stamp/{0}"),
        ("MasterQuestChapter", "PreviewObjectBg", Whole),
        ("MasterQuestEpisode", "EpisodeImagePath", "ImageAssets/Quest/Episode/{0}/episode"),
        ("MasterQuestEpisode", "FruitsImagePath", "ImageAssets/Quest/Episode/{0}/aumraFruits"),
        ("MasterQuestEpisode", "MasterQuestLogoPath", Whole),
        ("MasterSkill", "Icon", Thumb + "Skill/{0}"),
        ("MasterTutorialModal", "ImagePath", Whole),
        ("MasterWeapon", "IconPath", Thumb + "Weapon/{0}"),
    ];

    public static IEnumerable<Problem> Check(TableSet tables, DrawingFolder drawings) =>
        from column in Columns
        from row in tables[column.Table]
        let name = row.Text(column.Column)
        where !string.IsNullOrEmpty(name)
        let address = column.Address.Replace(Whole, name)
        where !drawings.Has(address)
        select row.Problem($"{column.Column} needs the picture '{address}', which nobody has drawn");
}
