/*
 * Checks how master reward rows, quest drops and gifts become RewardInfo lists, and how the result
 * screen's entities and event point bonuses follow from them. The JSON ties drops to reward groups
 * and groups to rows; a server block supplies the actual pieces of equipment. Loader loads the
 * master data before each use, so a test that needs owned rows sets Owned first. Chapter, Piece
 * and Drawn build the input rows, and the pieces share one master id so that only their other
 * marks tell them apart.
 */
using Tarnel.Master;
using Receive = Tarnel.ApiSchema.Payload.Response.Api.Gift.Receive;

namespace Tarnel.Tests.Data;

public sealed class RewardLoaderTests() : DataFixture(
    """
    {
      "MasterReward": [
        { "MasterRewardId": 1, "MasterRewardGroupId": 10, "RewardType": 2, "RewardItemId": 1010001, "Quantity": 2 },
        { "MasterRewardId": 2, "MasterRewardGroupId": 10, "RewardType": 9, "RewardItemId": 1002, "Quantity": 1500 },
        { "MasterRewardId": 3, "MasterRewardGroupId": 10, "RewardType": 13, "Quantity": 30 },
        { "MasterRewardId": 4, "MasterRewardGroupId": 10, "RewardType": 2, "RewardItemId": 404, "Quantity": 1 },
        { "MasterRewardId": 5, "MasterRewardGroupId": 10, "RewardType": 16, "Quantity": 1 },
        { "MasterRewardId": 6, "MasterRewardGroupId": 20, "RewardType": 15, "RewardItemId": 2900001, "Quantity": 1 },
        { "MasterRewardId": 7, "MasterRewardGroupId": 30, "RewardType": 6, "RewardItemId": 2800001, "Quantity": 1 },
        { "MasterRewardId": 8, "MasterRewardGroupId": 40, "RewardType": 5, "RewardItemId": 2000101, "Quantity": 1 },
        { "MasterRewardId": 9, "MasterRewardGroupId": 50, "RewardType": 9, "RewardItemId": 1003, "Quantity": 100 },
        { "MasterRewardId": 10, "MasterRewardGroupId": 60, "RewardType": 9, "RewardItemId": 1003, "Quantity": 50 }
      ],
      "MasterQuestDrop": [
        { "MasterQuestDropId": 1, "MasterRewardGroupId": 10 }, { "MasterQuestDropId": 2, "MasterRewardGroupId": 20 },
        { "MasterQuestDropId": 3, "MasterRewardGroupId": 30 }, { "MasterQuestDropId": 4, "MasterRewardGroupId": 40 },
        { "MasterQuestDropId": 6, "MasterRewardGroupId": 60 },
        { "MasterQuestDropId": 7, "MasterQuestDropGroupId": 9, "MasterRewardGroupId": 60 },
        { "MasterQuestDropId": 8, "MasterQuestDropGroupId": 9, "MasterRewardGroupId": 10, "ReleaseLabel": "gone" },
        { "MasterQuestDropId": 9, "MasterQuestDropGroupId": 9, "MasterRewardGroupId": 50 }
      ],
      "MasterQuestSeason": [{ "MasterQuestSeasonId": 1 }],
      "MasterQuestEpisode": [{ "MasterQuestEpisodeId": 1, "MasterQuestSeasonId": 1, "EventPointId": 1003 }],
      "MasterQuestChapter": [
        { "MasterQuestChapterId": 1, "MasterQuestEpisodeId": 1, "FirstClearMasterRewardGroupId": 50,
          "MasterQuestTimeRankId": 1 },
        { "MasterQuestChapterId": 2, "MasterQuestEpisodeId": 1 }
      ]
    }
    """)
{
    private const long Cap = 2000101, FixedCap = 2900001, Loaf = 1010001;

    private RewardLoader Loader
    {
        get
        {
            Game.Await(Get<RewardLoader>().LoadMasterData());
            return Get<RewardLoader>();
        }
    }

    // Rows 4 and 5 of the group, an unknown item and a type that yields nothing, are left out
    // without an error. Stamina carries its amount in the name and shows no quantity of its own.
    [Fact]
    public void AGroupGivesItsKnownRowsInOrder()
    {
        var rewards = Loader.LoadRewards(10);
        Assert.Equal([Loaf, 1002, 0], rewards.Select(info => info.RewardItemId));
        Assert.Equal(
            [$"{rewards[0].Name} ×2", $"1,500 {rewards[1].Name}", "Stamina +30"],
            rewards.Select(info => info.CreateLongName()));
        Assert.Equal(("Item_0104_AP-Add_30", 0), (rewards[2].Thumb, rewards[2].GetDisplayQuantity()));

        // Clear rewards are looked up by row id and keep the order of the ids given; the unknown
        // 99 is skipped.
        Assert.Equal([1002, Loaf], Loader.LoadQuestClearRewards([2, 99, 1], null).Select(info => info.RewardItemId));
        // The earlier list must be untouched by the second lookup.
        Assert.Equal(3, rewards.Count);
        Assert.Empty(Errors);
    }

    // Drop 1 comes twice, so 2 loaves become 4 and 1500 becomes 3000, while stamina counts the two
    // drops, not 60. Fixed pieces are recognised by their fixed id, drawn ones by the lottery
    // list, and what is left goes to the plain drops. Drawn1 stands first in the block but still
    // must not be taken for a plain piece.
    [Fact]
    public void DroppedItemsAddUpAndEachPieceKeepsItsOwnIdAndRarity()
    {
        var block = new Struct.Reward
        {
            equipments =
            [
                Piece("drawn1", 4), Piece("fixed1", 3, FixedCap), Piece("fixed2", 3, FixedCap), Piece("plain1", 1),
                Piece("plain2", 2), Piece("drawn2", 5),
            ],
            lotteryEquipmentRewards = [Drawn("drawn1"), Drawn("drawn2")],
        };
        var drops = Loader.LoadDropRewards([1, 2, 2, 3, 3, 4, 4, 1], block);

        Assert.Equal([4, 3000, 2], drops.Take(3).Select(info => info.Quantity));
        Assert.Equal(
            [("fixed1", 3), ("fixed2", 3), ("drawn1", 4), ("drawn2", 5), ("plain1", 1), ("plain2", 2)],
            drops.Skip(3).Select(info => (info.EquipmentId, info.Rarity)));
        Assert.Empty(Errors);
    }

    // Drops 7 and 9 both give item 1003 and are not added up, as this is a list of chances. Drop 8
    // has a label that is not released and is left out.
    [Fact]
    public void WhatMayDropIsListedRowByRowWithoutThoseThatAreNotReleased() =>
        Assert.Equal([50, 100], Loader.LoadQuestDrops(9).Select(info => info.Quantity));

    // The loaves add up to 3 + 5 = 8 at the place of the first. Drawn pieces follow the lottery
    // list, a then b, not the order of the equipment. The third lottery gift finds no draw left
    // and gives no entry, and neither does the stamina gift.
    [Fact]
    public void GiftsAddUpAndTakeTheDrawnPiecesInOrder()
    {
        Struct.Gift Gift(RewardType type, long id = 0, int count = 1) =>
            new() { rewardType = (int)type, itemId = id, itemCount = count };
        var rewards = Loader.CreateRewardInfoFromGift(new Receive
        {
            gifts =
            [
                Gift(RewardType.Item, Loaf, 3), Gift(RewardType.LotteryEquipment), Gift(RewardType.Stamina),
                Gift(RewardType.LotteryEquipment), Gift(RewardType.LotteryEquipment), Gift(RewardType.Item, Loaf, 5),
            ],
            reward = new()
            {
                equipments = [Piece("b", 2), Piece("a", 1)], lotteryEquipmentRewards = [Drawn("a"), Drawn("b")],
            },
        });
        Assert.Equal(["", "a", "b"], rewards.Select(info => info.EquipmentId));
        Assert.Equal(8, rewards[0].Quantity);
    }

    // Without a block the rewards are only a preview, so a piece without an id is normal. With a
    // block that lacks the piece, the reward is still listed, with rarity 0, and the error names
    // its master id.
    [Fact]
    public void ABlockWithoutThePieceIsLoggedButAPreviewIsNot()
    {
        Assert.Equal("Item_0097_Parcel", Assert.Single(Loader.LoadRewards(30)).Thumb);
        Assert.Single(Loader.LoadRewards(40));
        Assert.Empty(Errors);
        Assert.Equal(0, Assert.Single(Loader.LoadRewards(40, new())).Rarity);
        Assert.Contains($"{Cap}", Assert.Single(Errors));
    }

    // A first clear counts row 10 and the first clear group, 50 + 100 = 150 points: 2000 is 20
    // percent, giving 30, and 1500 is 15 percent, giving 22.5, cut to 22. Without the first clear
    // it is 50 points, hence 10 and 7.
    [Fact]
    public void EventPointsGetTheirBonuses()
    {
        var (loader, chapter) = (Loader, Chapter(1));
        Assert.Equal(1500, RewardLoader.GetClearTimeRankBonusRate(chapter, QuestTimeRank.RankA));
        Assert.Equal((30, 0, 22, 0), loader.GetClearBonusEventPoint(chapter, true, [10], null, 2000, 1500));
        Assert.Equal((10, 0, 7, 0), loader.GetClearBonusEventPoint(chapter, false, [10], null, 2000, 1500));

        var clear = Game.Await(loader.CreateClearRewardEntity(chapter, [10], null, QuestTimeRank.RankA, 10, 0, 7, 0));
        Assert.Matches(@"^.+ ×50\nRank A: .+ \+10\nBonus: .+ \+7$", clear.rewardItem.description);

        // Two drops of 50 merge into 100, and their 15 percent bonus becomes an entry of its own,
        // marked as a bonus.
        var (drops, normal, hard) = loader.CreateDropItemsEntity(chapter, [6, 6], null, 1500);
        Assert.Equal([(100, false), (15, true)], drops.items!.Select(item => (item.amount, item.hasBonus)));
        Assert.Equal((15, 0), (normal, hard));

        RewardInfo? tapped = null;
        // The handler is set after the entities were built and still gets the tap, so the button
        // has to look it up when clicked.
        loader.OnClickThumbnail = info => tapped = info;
        drops.items![0].item.button.onClick!();
        Assert.Equal(1003, tapped!.RewardItemId);
    }

    // Chapter 2 has no first clear group and the ids are null; both have to give zeros instead of
    // throwing.
    [Fact]
    public void AQuestWithoutRewardsStillHasAResult()
    {
        var (loader, chapter) = (Loader, Chapter(2));
        Assert.Equal(0, loader.CreateFirstClearRewardEntity(chapter, new(), isFirstCleared: true).amount);
        Assert.Equal((0, 0, 0, 0), loader.GetClearBonusEventPoint(chapter, true, null, new(), 2000, 1500));
    }

    [Fact]
    public void AClearRewardNamesWhatItsSaleBrings()
    {
        // The same piece is owned and in the block, because the sale amount is compared with the
        // price of the owned model.
        Owned.equipments = [Piece("fixed1", 3, FixedCap)];
        var (loader, chapter) = (Loader, Chapter(1));
        XIUIQuestResultClearRewardItem.Entity Clear(long row) => Game.Await(loader.CreateClearRewardEntity(
            chapter, [row], new() { equipments = Owned.equipments }, QuestTimeRank.RankC, 0, 0, 0, 0)).rewardItem;

        // Row 1 holds two loaves and sells for 40, while the auto repeat entry for the same reward
        // shows 20, the price of one.
        Assert.Equal(40, Clear(1).saleAmount);
        Assert.Equal(20, loader.CreateAutoRepeatClearRewardEntity(loader.LoadRewards(10)[0]).saleAmount);
        var piece = Clear(6);
        Assert.Equal(XIUIQuestResultClearRewardItem.Type.EQUIPMENT, piece.type);
        Assert.Equal(Get<EquipmentRepository>().Require("fixed1").Price, piece.saleAmount);
        Assert.StartsWith("+", piece.mainOption.efficacyValue);
    }

    // Selling returns 80 percent of the total experience, reckoned over the sum of the pieces and
    // not piece by piece. It is paid in items of 500, 100 and 20, and what is below 20 is lost:
    // 730 would give 1, 2 and 1, with 10 left over.
    [Fact]
    public void SoldEquipmentComesBackAsTheLargestItemsFirst()
    {
        var pieces = Enumerable.Repeat(new ModelEquipment(Piece("a", 3), LoadedMasters()), 13).ToArray();
        var returned = 13 * (pieces[0].GetBaseExp() + pieces[0].GetRequiredExp(1)) * 8 / 10;
        // Guards the test itself: with a smaller return the two larger items could both be 0 and
        // their split would go unchecked.
        Assert.True(returned > 100);
        Assert.Equal(
            [returned / 500, returned % 500 / 100, returned % 100 / 20],
            BlacksmithEquipmentSellUtility.GetExpMaterialCountList(
                Loaded<ItemRepository>(), Loaded<DefineValueRepository>(), pieces));
    }

    private Masters LoadedMasters()
    {
        Game.Await(Get<Masters>().Load());
        return Get<Masters>();
    }

    // Built straight from a row with nothing but its id, so the chapter has no play or clear
    // history.
    private UserQuestChapter Chapter(long id) =>
        new(new() { masterQuestChapterId = id }, LoadedMasters(), Loaded<ReleaseRepository>(), []);

    // The reward id 7 is the row in group 30, the one that drop 3 leads to.
    private static Struct.LotteryEquipmentReward Drawn(string id) =>
        new() { masterRewardId = 7, userEquipmentIds = [id] };

    // A fixedId of 0 marks a piece that is not a fixed one; the tests tell fixed from plain pieces
    // by this field alone.
    private static Struct.Equipment Piece(string id, int rarity, long fixedId = 0) => new()
    {
        equipmentId = id, masterEquipmentId = Cap, rarity = rarity, level = 1, masterEquipmentMainOptionId = 1,
        masterFixedEquipmentId = fixedId,
    };
}
