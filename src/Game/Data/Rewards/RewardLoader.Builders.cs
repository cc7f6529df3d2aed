/*
 * Turns a reward's type, id and quantity into the record that a screen shows. Create picks the
 * builder for the type; the builder finds a name and picture in master data or messages and starts
 * the record through Named, and Create then has the common properties filled in. Where the
 * server's reward block is given, the character and equipment builders draw a rarity or a piece's
 * id from it, while several others merely check through Expect that it holds what the row names. A
 * null result means that there is nothing to show.
 */
using static VkoUI.UIConstant;

namespace Tarnel.Services;

// What each type of reward is called and looks like.
public sealed partial class RewardLoader
{
    private RewardInfo? Create(RewardType type, long id, int quantity, Struct.Reward? reward)
    {
        // LotteryEquipment has no arm and so gives null here; the lottery methods handle it, since
        // one drawn result can stand for several records.
        var info = type switch
        {
            RewardType.Gem => CreateGemReward(),
            RewardType.Item => CreateItemReward(id),
            RewardType.Character => CreateCharacterReward(id, reward),
            RewardType.MemoryGem => CreateMemoryGemReward(id),
            RewardType.Equipment => CreateEquipmentReward(id, reward),
            RewardType.Weapon => CreateWeaponReward(id, reward),
            RewardType.Costume => CreateCostumeReward(id, reward),
            RewardType.Point => CreatePointReward(id),
            RewardType.Stamp => CreateStampReward(id, reward),
            RewardType.Title => CreateTitleReward(id, reward),
            RewardType.Talk => CreateTalkReward(),
            RewardType.Stamina => CreateStaminaReward(quantity),
            RewardType.EventStamina => CreateEventStaminaReward(quantity),
            RewardType.FixedEquipment => CreateFixedEquipmentReward(id, reward),
            _ => null,
        };
        // The builders don't store the type, id or quantity, so this step has to follow them.
        // Records made without Create, such as those of CreateDrawnPiece, don't pass through it.
        if (info is not null) FillRewardInfoProperties(info, type, id, quantity);
        return info;
    }

    private RewardInfo CreateGemReward() =>
        Named(ThumbnailAssetType.GEM, resolver.MasterItemForGem.Name, resolver.MasterItemForGem.Icon);

    private RewardInfo? CreateItemReward(long masterItemId)
    {
        if (resolver.GetSync(masterItemId) is not { } item)
        {
            DefaultLogger.Log($"アイテムが存在しません：{masterItemId}");
            return null;
        }
        var info = Named(ThumbnailAssetType.ITEM, item.Name, item.Icon);
        info.ItemCategory = (int)item.ItemCategory;
        return info;
    }

    private RewardInfo? CreateCharacterReward(long masterCharacterId, Struct.Reward? reward)
    {
        // The image row gives the picture and the identity row the name, so all three rows are
        // needed. If one is missing the method ends before Expect, and the block isn't checked.
        if (masters.Character.Find(masterCharacterId) is not { } character
            || masters.CharacterImage.Find(character.MasterCharacterImageId) is not { } image
            || masters.Identity.Find(character.MasterIdentityId) is not { } identity) return null;

        // Take comes first so that two rows for the same character can get two entries of the
        // block. If it yields none, the first matching entry still supplies the rarity and keeps
        // the row from being logged as missing.
        var given = Take(reward?.characters, Matches) ?? reward?.characters?.FirstOrDefault(Matches);
        Expect(reward, given is not null, "キャラクター", masterCharacterId);

        var info = Named(ThumbnailAssetType.CHARACTER, CharacterCard.NameOf(identity), image.Thumbnail);
        // The server's rarity wins over the master's: a character of master rarity 3 that was
        // given at 4 shows 4. Without a block or a match it shows 3.
        info.Rarity = (int?)given?.rarity ?? (int)character.Rarity;
        info.MaxRarity = (int)masters.Define(character.CharacterType == CharacterType.EvolveMaterial
            ? "character.evolvematerial.max_rarity"
            : "character.awake_rarity");
        // An empty title skips the message, which would otherwise put brackets around nothing. The
        // dialog joins Title and Name as they are.
        info.Title = character.Title == "" ? "" : messages.GetMessage("Character.TitleBrackets", character.Title);
        info.Attribute = (int)character.Attribute;
        info.WeaponType = IsMaterialCharacter(character) ? 0 : (int)character.WeaponType;
        return info;

        bool Matches(Struct.Character entry) => entry.masterCharacterId == masterCharacterId;
    }

    private RewardInfo? CreateMemoryGemReward(long masterMemoryGemId)
    {
        if (masters.MemoryGem.Find(masterMemoryGemId) is not { } gem) return null;
        var info = Named(ThumbnailAssetType.MEMORY_GEM, gem.Name, gem.IconPath);
        info.Rarity = (int)gem.Rarity;
        return info;
    }

    private RewardInfo? CreateEquipmentReward(long masterEquipmentId, Struct.Reward? reward)
    {
        // The block may hold the same equipment as a ready-made piece or from a lottery: those have their own rows.
        var own = Take(reward?.equipments, entry => Matches(entry) && !HasOwnRow(entry));
        // The fallback may be a piece that another row shows, so it lends its rarity but not its
        // id. With two rows for one equipment and a single plain entry of rarity 3, both records
        // get rarity 3, but only the first gets the entry's id.
        var given = own ?? reward?.equipments?.FirstOrDefault(Matches);
        Expect(reward, given is not null, "装備", masterEquipmentId);
        // Without any match the rarity is 0 and the id empty, yet the record is still made if the
        // master knows the equipment.
        return CreatePiece(masterEquipmentId, given?.rarity ?? 0, own?.equipmentId);

        bool Matches(Struct.Equipment entry) => entry.masterEquipmentId == masterEquipmentId;

        // A piece has its own row if it carries a fixed equipment id or if a lottery result lists
        // its server id. This runs only for entries of the block's equipment list, so reward can't
        // be null here.
        bool HasOwnRow(Struct.Equipment entry) => entry.masterFixedEquipmentId != 0
            || (reward!.lotteryEquipmentRewards ?? []).Any(
                result => (result.userEquipmentIds ?? []).Contains(entry.equipmentId));
    }

    private RewardInfo? CreateFixedEquipmentReward(long masterFixedEquipmentId, Struct.Reward? reward)
    {
        if (masters.FixedEquipment.Find(masterFixedEquipmentId) is not { } piece) return null;
        // The rarity comes from the fixed row, so the block is needed only for the server's id. If
        // no entry matches, EquipmentId stays empty and nothing is logged.
        var given = Take(reward?.equipments, entry => entry.masterFixedEquipmentId == masterFixedEquipmentId);
        return CreatePiece(piece.MasterEquipmentId, (int)piece.Rarity, given?.equipmentId);
    }

    private RewardInfo? CreatePiece(long masterEquipmentId, int rarity, string? equipmentId)
    {
        if (masters.Equipment.Find(masterEquipmentId) is not { } master) return null;
        var info = Named(ThumbnailAssetType.EQUIPMENT, master.Name, master.IconPath);
        (info.MasterEquipmentId, info.Rarity, info.EquipmentId) = (masterEquipmentId, rarity, equipmentId ?? "");
        return info;
    }

    private RewardInfo? CreateWeaponReward(long masterWeaponId, Struct.Reward? reward)
    {
        // The check precedes the master lookup, so a missing weapon is logged even if the method
        // then returns null.
        Expect(reward, reward?.weapons?.Any(entry => entry.masterWeaponId == masterWeaponId), "武器", masterWeaponId);
        if (masters.Weapon.Find(masterWeaponId) is not { } weapon) return null;
        var info = Named(ThumbnailAssetType.WEAPON, weapon.Name, weapon.IconPath);
        info.Description = weapon.Description;
        return info;
    }

    private RewardInfo? CreateCostumeReward(long masterCostumeId, Struct.Reward? reward)
    {
        Expect(reward, reward?.costumes?.Any(entry => entry.masterCostumeId == masterCostumeId), "衣装", masterCostumeId);
        return masters.Costume.Find(masterCostumeId) is { } costume
            ? Named(ThumbnailAssetType.COSTUME, costume.Name, costume.IconPath)
            : null;
    }

    private RewardInfo? CreatePointReward(long masterPointId)
    {
        if (masters.Point.Find(masterPointId) is not { } point) return null;
        var info = Named(ThumbnailAssetType.POINT, point.Name, point.Icon);
        // Gold changes how the record is named: the amount goes in front, so 500 of a point called
        // "Gold" reads "500 Gold".
        info.Gold = point.PointCategory == PointCategory.Gold;
        info.IsBlackTazloCoin = point.PointCategory == PointCategory.BlackTazloCoin;
        return info;
    }

    private RewardInfo? CreateStampReward(long groupId, Struct.Reward? reward)
    {
        Expect(reward, reward?.stamps?.Any(entry => entry.masterMultiStampGroupId == groupId), "スタンプ", groupId);
        // The group supplies the name and its first stamp the picture, so a group without stamps
        // gives null.
        return masters.MultiStampGroup.Find(groupId) is { } group
            && masters.MultiStamp.MasterMultiStampGroupIdIndexer[groupId].FirstOrDefault() is { } first
                ? Named(ThumbnailAssetType.STAMP, group.StampGroupName, first.StampImage)
                : null;
    }

    private RewardInfo? CreateTitleReward(long masterTitleId, Struct.Reward? reward)
    {
        Expect(reward, reward?.titles?.Any(entry => entry.masterUserTitleId == masterTitleId), "称号", masterTitleId);
        if (masters.Title.Find(masterTitleId) is not { } title) return null;
        var info = Named(ThumbnailAssetType.TITLE, title.TitleName, title.TitleTrophyType.ToString());
        // The message stands in when the skill row isn't found or its description is null; an
        // empty description is kept.
        info.Description = masters.PassiveSkill.Find(title.MasterPassiveSkillId)?.Description
            ?? messages.GetMessage("Party.NoneTitlePassiveSkillEffect");
        return info;
    }

    private RewardInfo CreateTalkReward() =>
        Named(ThumbnailAssetType.ITEM, messages.GetMessage("Character.LinkLevelReward.Talk"), "Item_0095_HomeTalk");

    /// <summary>
    /// The amount is part of the picture's name, so each amount needs a picture of its own: 50
    /// gives Item_0104_AP-Add_50.
    /// </summary>
    private RewardInfo CreateStaminaReward(int quantity) => Named(ThumbnailAssetType.ITEM,
        messages.GetMessage("Other.StaminaDirectRecovery", quantity), $"Item_0104_AP-Add_{quantity}");

    private RewardInfo CreateEventStaminaReward(int quantity) => Named(ThumbnailAssetType.ITEM,
        messages.GetMessage("Other.EventStaminaDirectRecovery", quantity), $"Item_0105_SP-Add_{quantity}");

    private static RewardInfo Named(ThumbnailAssetType assetType, string name, string? thumb) =>
        new() { AssetType = assetType, Name = name, Thumb = thumb ?? "" };

    /// <summary>A block that lacks what its row names is worth a line; the record is shown all the same.</summary>
    private static void Expect(Struct.Reward? reward, bool? isThere, string kind, long id)
    {
        // isThere is null when the block lacks the whole list, and comparing with true counts that
        // as missing too. Without a block there is nothing to compare, so nothing is logged.
        if (reward is not null && isThere != true) DefaultLogger.LogError($"報酬に{kind}が含まれていません：{id}");
    }
}
