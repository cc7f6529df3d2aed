using Tarnel.Server.Players;

namespace Tarnel.Server.Rules;

/// <summary>
/// Makes a new player one who has been everywhere, for tours, tests and trying things out. It goes by the tables, so
/// it grows with the game.
/// </summary>
static class VeteranAccount
{
    private const int Rank = 30, Gems = 50_000, Gold = 50_000_000, Points = 20_000, Stack = 500, Copies = 2;

    // As many as an evolution takes.
    private const int MaterialCopies = 5;

    public static void Grow(Player player, Masters master, Rewards rewards, Random random)
    {
        RaiseRank(player, master);
        foreach (var character in player.characters)
        {
            var growth = new CharacterGrowth(master.Character.Require(character.masterCharacterId), master);
            character.level = growth.CapOf(character.rarity);
            character.exp = growth.Levels[character.level].RequiredExp;
        }
        FillPurse(master, rewards);
        var grown = player.characters.Count;
        GiveSpares(master, rewards, random);
        // They are for trying out how one grows.
        foreach (var spare in player.characters.Skip(grown)) (spare.level, spare.exp) = (1, 0);
        player.questChapters = [.. master.QuestChapter.DataList.Where(row => IsOfTheMap(row, master))
            .Select(row => new QuestChapter
            {
                masterQuestChapterId = row.MasterQuestChapterId, masterQuestEpisodeId = row.MasterQuestEpisodeId,
                playCount = 1, clearCount = 1, clearedMasterQuestMissionIds = [], masterTreasureChestIds = [],
            })];
    }

    // Tower and abyss are climbed from their first floor, and their screens need a floor that is still to win.
    private static bool IsOfTheMap(MasterQuestChapter row, Masters master) =>
        master.QuestEpisode.Require(row.MasterQuestEpisodeId)
            .HardType is not (QuestHardType.Tower or QuestHardType.Abyss);

    private static void RaiseRank(Player player, Masters master)
    {
        var row = master.UserLevel.DataList.Last(level => level.Level <= Rank);
        var status = player.status;
        status.userRank = new() { level = row.Level, exp = row.RequiredExp };
        status.stamina!.quantity = status.stamina.maxQuantity = row.MaxStamina;
        status.eventStamina!.quantity = status.eventStamina.maxQuantity = row.MaxStaminaEvent;
    }

    private static void FillPurse(Masters master, Rewards rewards)
    {
        rewards.AddGems(Gems);
        foreach (var item in master.Items())
        {
            if (item is not MasterPoint wallet)
                rewards.Give(RewardType.Item, item.Id, Math.Min(Stack, item.MaxLimit / 2));
            else if (wallet.PointCategory is not (PointCategory.Gem or PointCategory.MissionPoint))
                rewards.Give(RewardType.Point, item.Id, wallet.PointCategory == PointCategory.Gold ? Gold : Points);
        }
    }

    private static void GiveSpares(Masters master, Rewards rewards, Random random)
    {
        foreach (var row in master.Character.DataList)
        {
            var copies = row.CharacterType switch
            {
                CharacterType.Playable => Copies,
                CharacterType.EvolveMaterial or CharacterType.LimitBreakMaterial => MaterialCopies,
                _ => 0,
            };
            rewards.Give(RewardType.Character, row.MasterCharacterId, copies);
        }
        foreach (var row in master.MemoryGem.DataList)
            rewards.Give(RewardType.MemoryGem, row.MasterMemoryGemId, Copies);
        foreach (var row in master.Weapon.DataList) rewards.Give(RewardType.Weapon, row.MasterWeaponId, 1);
        foreach (var row in master.Costume.DataList) rewards.Give(RewardType.Costume, row.MasterCostumeId, 1);
        foreach (var row in master.Title.DataList) rewards.Give(RewardType.Title, row.MasterTitleId, 1);
        foreach (var row in master.MultiStampGroup.DataList)
            rewards.Give(RewardType.Stamp, row.MasterMultiStampGroupId, 1);

        var maker = new EquipmentMaker(master, random);
        foreach (var (index, row) in master.Equipment.DataList.Index())
        {
            rewards.Add(maker.Draw(row.MasterEquipmentId, Rarity.Rarity_5));
            rewards.Add(maker.Draw(row.MasterEquipmentId, Rarity.Rarity_1 + (uint)index % 4));
        }
    }
}
