/*
 * Looks up, for each filled picture column of the master tables, whether the drawing folder has
 * the addresses made from its value. Check joins two sources: the fixed list of table, column and
 * address format, and two more faces for images of characters that can lead. Both go through
 * Missing, which fills the format and turns an address without a drawing into a Problem of its
 * row. The result is a lazy query, but the leaders are gathered as soon as Check is called, so the
 * tables must be filled before.
 */
using Tarnel.Content.Pictures;
using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>Every picture that a row names is drawn. The game plays on without one, so only tests ask this.</summary>
internal static class PictureRules
{
    private const string Thumb = "ImageAssets/Thumb/";
    private const string Item = Thumb + "Item/{0}";
    /// <summary>
    /// It is both a format that takes the value as the full address and the mark that Missing
    /// replaces, so the other formats must spell their place just so.
    /// </summary>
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

    /// <summary>Who can lead a party is also seen in the cut-in of a special attack, and after a lost fight.</summary>
    private static readonly string[] LeadersFaces = [Thumb + "Character/{0}/special", Thumb + "Character/{0}/lost"];

    public static IEnumerable<Problem> Check(TableSet tables, DrawingFolder drawings)
    {
        // A list, because both faces run over it; a query would test each image twice.
        var leaders = tables["MasterCharacterImage"].Where(image => IsOfLeader(tables, image)).ToList();
        // A table name that MasterTables doesn't know throws here, since the indexer of TableSet
        // is a plain dictionary access.
        return Columns.SelectMany(it => Missing(tables[it.Table], it.Column, it.Address, drawings))
            .Concat(LeadersFaces.SelectMany(face => Missing(leaders, "Thumbnail", face, drawings)));
    }

    /// <summary>
    /// A row without the column, or with a number or an empty text in it, needs no picture and is
    /// passed over. A Thumbnail "a1" put into the first of its formats gives
    /// "ImageAssets/Thumb/Character/a1/256".
    /// </summary>
    private static IEnumerable<Problem> Missing(
        IEnumerable<SourceRow> rows, string column, string format, DrawingFolder drawings) =>
        from row in rows
        let name = row.Text(column)
        where !string.IsNullOrEmpty(name)
        let address = format.Replace(Whole, name)
        where !drawings.Has(address)
        select row.Problem($"{column} needs the picture '{address}', which nobody has drawn");

    /// <summary>
    /// One playable or main character that uses the image is enough; an image that no character
    /// uses is not a leader's.
    /// </summary>
    private static bool IsOfLeader(TableSet tables, SourceRow image) =>
        tables.Find("MasterCharacter", "MasterCharacterImageId", image.Id).Any(row =>
            row.Enum<CharacterType>("CharacterType") is CharacterType.Playable or CharacterType.MainCharacter);
}
