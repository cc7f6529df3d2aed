/*
 * Turns the gift rows of server answers into entries that a screen can show, keyed by gift id.
 * Build first words the reason, then has DescriberOf pick, by reward type, the method that finds
 * name and icon in the master tables; some of these also write title, rarity, attribute or
 * description straight into the gift. A row missing in that last step costs the entry some of its
 * texts, not its place in the box. Needs names the two repositories that the describers read.
 */
namespace Tarnel.Repositories;

/// <summary>The present box. It loads empty: answers bring its entries, receiving takes them out.</summary>
public sealed class UserGiftRepository(MasterItemResolver items, MessageRepository messages)
    : LocalRepository<string, Struct.Gift, UserGift>
{
    protected override IEnumerable<IRepository> Needs => [items, messages];

    protected override string KeyOf(UserGift model) => model.GiftId;

    protected override UserGift Build(Struct.Gift row)
    {
        // Like the check of the type below, this stands outside the try: an unknown reason or type
        // ends Build with an exception. For a known ranking episode the description is a pattern
        // that takes the episode's name and the place; otherwise it stays as it is.
        var reason = Masters.RewardReason.Require(row.masterReasonId).Description;
        if (Masters.QuestEpisode.Find(row.rankingEpisodeId) is { } ranking)
            reason = Wording.Format(reason, ranking.Name, row.rankingPlace);
        var gift = new UserGift(row, reason);
        var describe = DescriberOf(gift.Type)
            ?? throw new MissingRowException("[gift.rewardType][gift.itemId]", $"{gift.Type} {gift.ItemId}");
        try
        {
            // Assigned once the describer has returned. If it throws, the gift keeps what the
            // describer had written into it by then, and the rest stays empty.
            var (name, icon) = describe(gift);
            (gift.Name, gift.IconPath) = (name, icon ?? "");
        }
        catch (MissingRowException missing)
        {
            // It stays in the box, where it can still be received.
            DefaultLogger.LogError($"[{nameof(UserGift)}] {missing.Message}");
        }
        return gift;
    }

    /// <summary>What gives the name and the icon of such a gift, and fills in what else there is to say.</summary>
    private Func<UserGift, (string, string?)>? DescriberOf(RewardType type) => type switch
    {
        RewardType.Gem => _ => Of(items.MasterItemForGem),
        RewardType.Item => gift => Of(items.Require(gift.ItemId)),
        RewardType.Point => gift => Of(Masters.Point.Require(gift.ItemId)),
        RewardType.Character => DescribeCharacter,
        RewardType.MemoryGem => DescribeMemoryGem,
        RewardType.Equipment => gift => Of(Masters.Equipment.Require(gift.ItemId)),
        RewardType.FixedEquipment => DescribeFixedEquipment,
        RewardType.LotteryEquipment => gift => Of(Masters.LotteryEquipmentGroup.Require(gift.ItemId)),
        RewardType.Weapon => gift => Of(Masters.Weapon.Require(gift.ItemId)),
        RewardType.Costume => gift => Of(Masters.Costume.Require(gift.ItemId)),
        RewardType.Stamp => DescribeStamps,
        RewardType.Title => DescribeTitle,
        _ => null,
    };

    /// <summary>
    /// The icon may be null in these pairs; Build turns that into an empty path.
    /// </summary>
    private static (string, string?) Of(IMasterItem item) => (item.Name, item.Icon);
    private static (string, string?) Of(MasterEquipment piece) => (piece.Name, piece.IconPath);
    private static (string, string?) Of(MasterLotteryEquipmentGroup group) => (group.Name, group.IconPath);
    private static (string, string?) Of(MasterWeapon weapon) => (weapon.Name, weapon.IconPath);
    private static (string, string?) Of(MasterCostume costume) => (costume.Name, costume.IconPath);

    private (string, string?) DescribeCharacter(UserGift gift)
    {
        var character = Masters.Character.Require(gift.ItemId);
        // Written into the gift before the image is looked up, so that a character whose image row
        // is missing still shows its name, title and rarity.
        gift.Name = CharacterCard.NameOf(Masters.Identity.Require(character.MasterIdentityId));
        gift.Title = character.Title == "" ? "" : messages.GetMessage("Character.TitleBrackets", character.Title);
        (gift.Rarity, gift.Attribute) = (character.Rarity, character.Attribute);
        return (gift.Name, Masters.CharacterImage.Require(character.MasterCharacterImageId).Thumbnail);
    }

    private (string, string?) DescribeMemoryGem(UserGift gift)
    {
        var gem = Masters.MemoryGem.Require(gift.ItemId);
        gift.Rarity = gem.Rarity;
        return (gem.Name, gem.IconPath);
    }

    private (string, string?) DescribeFixedEquipment(UserGift gift)
    {
        var piece = Masters.FixedEquipment.Require(gift.ItemId);
        // Both rows are fetched before the gift is touched. Rarity comes from the fixed piece,
        // name and icon from the equipment that it points to.
        var equipment = Masters.Equipment.Require(piece.MasterEquipmentId);
        (gift.Rarity, gift.MasterEquipmentId) = (piece.Rarity, equipment.MasterEquipmentId);
        return Of(equipment);
    }

    /// <summary>
    /// The name is the group's, the icon that of its first stamp; a group without stamps has no
    /// icon.
    /// </summary>
    private (string, string?) DescribeStamps(UserGift gift) => (
        Masters.MultiStampGroup.Require(gift.ItemId).StampGroupName,
        Masters.MultiStamp.MasterMultiStampGroupIdIndexer[gift.ItemId].FirstOrDefault()?.StampImage);

    private (string, string?) DescribeTitle(UserGift gift)
    {
        var title = Masters.Title.Require(gift.ItemId);
        // A title without a known skill is still complete, hence Find here and Require above.
        gift.Description = Masters.PassiveSkill.Find(title.MasterPassiveSkillId)?.Name ?? "";
        return (title.TitleName, title.TitleTrophyType.ToString());
    }
}
