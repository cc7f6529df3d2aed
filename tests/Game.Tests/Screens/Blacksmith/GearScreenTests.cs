using Tarnel.Engine.Driving;
using Tarnel.Master;
using static Tarnel.Tests.Screens.Grower;

namespace Tarnel.Tests.Screens;

/// <summary>The smith, the screens of memory gems, and the player's items.</summary>
public sealed class GearScreenTests : IDisposable
{
    private const string Bench = "UIBlacksmithEquipmentModal", Yes = "click UIGenericModal/positiveButton";
    private const long RankingEpisode = 210010004200;
    private static readonly long[] Whetstones = [1055003, 1055002, 1055001];

    private readonly Grower _he = new();

    public void Dispose() => _he.Dispose();

    [Fact]
    public void The_bench_takes_and_pays_what_it_shows_and_a_piece_that_is_sold_leaves_its_wearer()
    {
        var corin = _he.Member(Corin);
        _he.OpenHub(corin);
        _he.Drive(
            "click equipmentButton", "wait UIEquipmentChangeView", "click equipments/cell0/button", "click equipButton",
            "pause 1", "click equipments/cell1/button", "click UIEquipmentChangeView/refineButton", $"wait {Bench}",
            "click enhancementMaterialCellList/cell2/incButton");
        var (bench, worn) = (_he.View<UIBlacksmithEquipmentModal>(), _he[corin].ModelEquipments.Single().EquipmentId);
        var tried = _he.Game.Get<UserInfo>().selectedEquipmentInfo.EquipmentId;
        var (left, promised) = (_he.Gold - bench.refine.entity.requiredAmount, bench.refine.entity.resultLevel);

        _he.Drive($"click {Bench}/refineButton", "wait UIBlacksmithEquipmentRefineResultModal 20");
        _he.Drive("click UIBlacksmithEquipmentRefineResultModal/closeButton", "click sellTab");

        Assert.Equal((left, left), (_he.Gold, bench.refine.entity.possessionAmount));
        Assert.True(bench.refine.entity.level >= promised && promised > 3);

        // What is chosen for the piece waits until its price has been earned.
        bench.refine.entity.enhancementMaterialCellList![1].incTriangleButton.onPress!();
        bench.sell.entity.cells!.Single(cell => cell.equipmentId == worn).equipment.button.onClick!();
        _he.Drive(Yes, $"click {Bench}/sellButton", "wait UIBlacksmithSellConfirmModal");
        var (shown, stones) =
            (_he.View<UIBlacksmithSellConfirmModal>().entity.proceeds, Whetstones.Select(_he.Held).ToList());
        _he.Drive("click okButton", "click UIBlacksmithSellResultModal/closeButton");
        Assert.Equal([0, 1, 0], bench.refine.entity.enhancementMaterialCellList!.Select(stone => stone.consumeAmount));
        _he.Drive($"click {Bench}/closeButton", "pause 1");

        Assert.True(shown.expMaterialMedium > 0);
        Assert.Equal(
            [shown.expMaterialLarge, shown.expMaterialMedium, shown.expMaterialSmall],
            Whetstones.Zip(stones, (id, before) => _he.Held(id) - before));
        Assert.Equal((left + shown.sellTotalAmount, 0), (_he.Gold, _he[corin].ModelEquipments.Length));
        Assert.DoesNotContain(_he.View<UIEquipmentChangeView>().entity.equipments!, cell => cell.equipmentId == worn);
        Assert.NotEqual(worn, tried);
        Assert.Equal(tried, _he[corin].GetTemporaryModelEquipment(EquipmentType.Head)?.EquipmentId);
        Assert.Equal($"{bench.refine.entity.level}", Tried().parameterValue);

        // What lies on the bench is for sale too, and leaves nothing to do there.
        _he.Drive("click UIEquipmentChangeView/refineButton", $"wait {Bench}", "click sellTab");
        bench = _he.View<UIBlacksmithEquipmentModal>();
        bench.sell.entity.cells!.Single(cell => cell.equipmentId == tried).equipment.button.onClick!();
        _he.Drive(
            Yes, $"click {Bench}/sellButton", "click UIBlacksmithSellConfirmModal/okButton",
            "click UIBlacksmithSellResultModal/closeButton", $"gone {Bench}");
        Assert.True(_he.View<UIEquipmentChangeView>().entity.equippedItems.head.isBlank);

        XIUIEquipmentThumbnail.Entity Tried() =>
            _he.View<UIEquipmentChangeView>().entity.equippedItems.head.equipment;
    }

    [Fact]
    public void When_the_evenings_discount_ends_the_smith_tells_the_new_price_before_he_takes_it()
    {
        _he.Game.Server!.MoveClock(TimeSpan.FromHours(10));
        _he.Game.Await(_he.Game.Get<PartyDomainService>().RequestPartyGetsAsync());
        _he.Game.JumpTo(UIIndex.BlacksmithTop);
        _he.Drive("click item00/button", "click UIEquipmentCollectionView/equipments/cell0/button", $"wait {Bench}");
        _he.Drive("click enhancementMaterialCellList/cell0/incButton");
        var page = _he.View<UIBlacksmithEquipmentModal>().refine.entity;
        var (gold, price, level) = (_he.Gold, page.requiredAmount * 5 / 4, page.resultLevel);

        _he.Game.Server.MoveClock(TimeSpan.FromHours(3));
        _he.Drive($"click {Bench}/refineButton", $"contains UIGenericModal/message \"now {price:N0}.\"",
            "click UIGenericModal/negativeButton", "gone UIGenericModal");
        Assert.Equal((gold, price, level), (_he.Gold, page.requiredAmount, page.resultLevel));

        _he.Drive($"click {Bench}/refineButton", "pause 1");
        Assert.Equal(gold - price, _he.Gold);
    }

    [Fact]
    public void A_refine_that_is_refused_costs_nothing_and_the_bench_goes_with_the_screen()
    {
        _he.Game.JumpTo(UIIndex.BlacksmithTop);
        _he.Drive("click item00/button", "click UIEquipmentCollectionView/equipments/cell0/button", $"wait {Bench}");
        _he.Drive("click enhancementMaterialCellList/cell0/incButton");
        var (page, gold) = (_he.View<UIBlacksmithEquipmentModal>().refine.entity, _he.Gold);
        page.enhancementMaterialCellList![0].masterItemId = 1;

        _he.Drive($"click {Bench}/refineButton", "click UIGenericModal/negativeButton");
        _he.Drive("wait UITitleView 30", $"gone {Bench}");

        _he.Restart();
        Assert.Equal(gold, _he.Gold);
    }

    [Fact]
    public void A_material_that_is_locked_during_a_look_at_it_is_neither_offered_nor_sold()
    {
        _he.Game.JumpTo(UIIndex.MemoryGemLimitBreak);
        _he.Drive(
            "click UIMemoryGemCollectionView/memoryGems/cell10/button", "wait UIMemoryGemDetailsView", "pause 0.5");
        var offered = _he.View<UIMemoryGemDetailsView>().entity.limitBreakContainer.materials!;
        offered[0].button.onLongTap!();
        LockTheShownGem();
        _he.Back("UIMemoryGemDetailsView");
        var details = _he.View<UIMemoryGemDetailsView>();
        Assert.Equal(
            (UIMemoryGemDetailsView.LimitBreakTab, offered.Length - 1),
            (details.GetSelectedTab(), details.entity.limitBreakContainer.materials!.Length));

        _he.Game.JumpTo(UIIndex.ShopTop);
        _he.Drive(
            "click UIShopTopView/item01/button", "click memoryGems/cell16/button", "click memoryGems/cell17/button");
        _he.View<UIMemoryGemSellCollectionView>().entity.memoryGems![16].memoryGem.button.onLongTap!();
        LockTheShownGem();
        _he.Back("UIMemoryGemSellCollectionView");
        var sale = _he.View<UIMemoryGemSellCollectionView>().entity;
        var (chosen, gold) = (sale.selectedCount![0], _he.Gold + sale.totalAmount);
        _he.Drive("click sellButton", "click decideButton", "wait UIMemoryGemSellResultModal");

        Assert.Equal((1, gold), (chosen, _he.Gold));
    }

    [Fact]
    public void A_memory_gem_whose_limits_are_all_broken_asks_for_no_materials()
    {
        _he.Game.JumpTo(UIIndex.MemoryGemLimitBreak);
        _he.Drive(
            "click UIMemoryGemCollectionView/memoryGems/cell10/button", "wait UIMemoryGemDetailsView", "pause 0.5",
            "see limitBreakContainer/heading");
        for (var i = 0; i < 5; i++) _he.Drive($"click limitBreakContainer/materials/cell{i}", "pause 0.5");
        _he.Drive(
            "click limitBreakContainer/limitBreakButton/button",
            "click UIMemoryGemLimitBreakConfirmModal/limitBreakButton", "wait UIMemoryGemLimitBreakResultModal 20",
            "expect limitBreakContainer/emptyMessage \"All limits of this memory gem are broken.\"",
            "gone limitBreakContainer/heading");
    }

    [Fact]
    public void A_piece_that_is_locked_when_its_sale_is_already_asked_about_leaves_the_question()
    {
        _he.Game.JumpTo(UIIndex.BlacksmithTop);
        _he.Drive("click item01/button", "wait UIBlacksmithSellCollectionView", "pause 0.5");
        var sale = _he.View<UIBlacksmithSellCollectionView>().sell;
        foreach (var cell in sale.entity.cells!.Where(cell => cell.equipment.button.onClick is not null).Take(2))
        {
            cell.equipment.button.onClick!();
            if (!cell.isSelect) _he.Drive(Yes);
        }
        _he.Drive("click sellButton", "wait UIBlacksmithSellConfirmModal");

        _he.View<UIBlacksmithSellConfirmModal>().entity.equipments![0].button.onLongTap!();
        _he.Drive(
            "click UIEquipmentDetailsModal/itemLock", "pause 1", "click UIEquipmentDetailsModal/closeButton", "pause 1");

        Assert.Equal(1, sale.entity.selectedCount![0]);
        Assert.Single(_he.View<UIBlacksmithSellConfirmModal>().entity.equipments!);
    }

    [Fact]
    public void The_last_of_a_battle_item_leaves_the_list_and_the_parties()
    {
        var potion = _he.Game.Get<Masters>().Items()
            .First(it => it is { ItemCategory: ItemCategory.Battle, Price: > 0 });
        _he.Restart(player =>
        {
            player.parties[0].masterItemIds = [potion.Id];
            player.rankingParties.Add(new()
            {
                masterQuestEpisodeId = RankingEpisode, partyId = 1, slots = [new(), new(), new()],
                masterItemIds = [potion.Id],
            });
        });
        _he.Game.JumpTo(UIIndex.ItemCollection);
        var list = _he.View<UIItemCollectionView>();
        var gold = _he.Gold + _he.Held(potion.Id) * potion.Price;
        list.entity.cells!.Single(cell => cell.id == potion.Id).thumbnail.button.onClick!();

        _he.Drive(
            "click UIItemDetailsModal/positiveButton", "click UIItemSellConfirmModal/maxButton",
            "click UIItemSellConfirmModal/sellButton", "pause 2");

        Assert.Equal((gold, 0), (_he.Gold, _he.View<UIItemSellConfirmModal>().entity.amount));
        Assert.DoesNotContain(list.entity.cells!, cell => cell.id == potion.Id);
        _he.Restart(player => Assert.DoesNotContain(
            potion.Id, player.parties[0].masterItemIds!.Concat(player.rankingParties[0].masterItemIds!)));
    }

    [Fact]
    public void Tickets_and_stamina_items_lead_to_where_they_are_used()
    {
        _he.Restart(player => player.status.stamina!.quantity = 1);
        _he.Game.JumpTo(UIIndex.ItemCollection);
        var items = _he.Game.Get<Masters>().Items().ToList();
        void Use(string tab, long id)
        {
            _he.Drive($"click {tab}", "pause 0.3");
            _he.View<UIItemCollectionView>().entity.cells!.Single(cell => cell.id == id).thumbnail.button.onClick!();
            _he.Drive("click UIItemDetailsModal/positiveButton");
        }

        Use("tabEtcButton", items.OfType<MasterStaminaItem>().First<IMasterItem>().Id);
        _he.Drive("wait UIStaminaRecoverModal", "pause 0.6", "key Escape", "gone UIStaminaRecoverModal");
        Use("tabTicketButton", items.First(item => item.ItemCategory == ItemCategory.LotteryTicket).Id);
        _he.Drive("wait UILotteryTopView");
    }

    [Fact]
    public void A_plus_that_is_held_while_its_window_closes_has_no_more_effect()
    {
        _he.Restart(player => player.status.stamina!.quantity = 1);
        var (player, stage) = (new Player(_he.Game), new ObjectStage(_he.Game.World));
        using var log = Log.Capture();

        _he.Game.JumpTo(UIIndex.BlacksmithTop);
        _he.Drive("click item00/button", "click UIEquipmentCollectionView/equipments/cell0/button");
        CloseWhileHeld(Bench, "enhancementMaterialCellList/cell0/incButton");
        _he.Game.JumpTo(UIIndex.ShopTop);
        _he.Drive("click UIShopTopView/item02/button", "click UIExchangeShopView/cell0/exchangeButton");
        CloseWhileHeld("UIItemExchangeModal", "incTriangleButton");
        _he.Game.JumpTo(UIIndex.ItemCollection);
        _he.Drive("click UIItemCollectionView/cells/cell0/thumbnail", "click UIItemDetailsModal/positiveButton");
        CloseWhileHeld("UIItemSellConfirmModal", "incrementTriangleButton");
        _he.Drive(
            "click tabEtcButton", "pause 0.5", "click UIItemCollectionView/cells/cell3/thumbnail",
            "click UIItemDetailsModal/positiveButton");
        CloseWhileHeld("UIStaminaRecoverModal", "incButton");

        void CloseWhileHeld(string window, string plus)
        {
            _he.Drive($"wait {window}", "pause 0.6");
            player.Hold(stage.Find($"{window}/{plus}")!, frames: 21, () =>
            {
                player.Escape();
                player.Pause(60);
            });
            _he.Drive($"gone {window}");
            Assert.Empty(log.Errors);
        }
    }

    [Fact]
    public void A_piece_that_is_as_new_again_is_given_nothing_that_the_player_has_not_chosen()
    {
        _he.Game.JumpTo(UIIndex.EquipmentRefine);
        _he.Drive(
            "click UIEquipmentCollectionView/equipments/cell0/button", $"wait {Bench}",
            "click enhancementMaterialCellList/cell2/incButton", $"click {Bench}/refineButton",
            "wait UIBlacksmithEquipmentRefineResultModal 20", "pause 1",
            "click UIBlacksmithEquipmentRefineResultModal/closeButton", "click refineResetButton",
            "wait UIBlacksmithEquipmentResetModal", "click UIBlacksmithEquipmentResetModal/resetButton",
            "wait UIBlacksmithEquipmentResetResultModal 20", "pause 1",
            "click UIBlacksmithEquipmentResetResultModal/closeButton", "pause 1");

        var page = _he.View<UIBlacksmithEquipmentModal>().refine.entity;
        Assert.Equal(1, page.level);
        Assert.Equal([0, 0, 0], page.enhancementMaterialCellList!.Select(stone => stone.consumeAmount));
    }

    [Fact]
    public void A_gem_on_offer_shows_only_its_story_and_a_lock_or_a_look_leaves_what_is_chosen_for_ones_own()
    {
        _he.Game.JumpTo(UIIndex.ShopTop);
        _he.Drive("click UIShopTopView/item02/button", "wait UIExchangeShopView", "pause 0.5");
        _he.View<UIExchangeShopView>().entity.itemScrollView!
            .First(cell => cell.item.assetType == UIConstant.ThumbnailAssetType.MEMORY_GEM).item.button.onClick!();
        _he.Drive("wait UIMemoryGemDetailsView", "pause 0.5");
        Assert.True(_he.View<UIMemoryGemDetailsView>().refineTab.isLock);
        _he.Back("UIExchangeShopView");

        _he.Game.JumpTo(UIIndex.MemoryGemRefine);
        _he.Drive(
            "click memoryGems/cell10/button", "wait UIMemoryGemDetailsView", "click UIMemoryGemDetailsView/refineTab",
            "click memoryGemMaterialCellList/cell1/incButton", "click UIMemoryGemDetailsView/limitBreakTab", "pause 1",
            "click limitBreakContainer/materials/cell1");
        LockTheShownGem();
        _he.Drive("click UIMemoryGemDetailsView/refineTab", "see refineContainer");
        Assert.Single(_he.Game.Get<MemoryGemRepository>().GetsSync(gem => gem.IsLocked));
        Assert.Equal([0, 1, 0], _he.View<UIMemoryGemDetailsView>().entity.refineContainer.memoryGemMaterialCellList!
            .Select(food => food.consumeAmount));
        _he.View<UIMemoryGemDetailsView>().entity.limitBreakContainer.materials![0].button.onLongTap!();
        _he.Drive(
            "pause 2", "click UIFrontView/backButton", "pause 2", "click UIMemoryGemDetailsView/limitBreakTab", "pause 0.5",
            "click limitBreakContainer/limitBreakButton/button", "wait UIMemoryGemLimitBreakConfirmModal");
        Assert.Single(_he.View<UIMemoryGemLimitBreakConfirmModal>().entity.materials!);
    }

    [Fact]
    public void The_list_of_equipment_shows_a_lock_that_is_set_in_a_piece_s_details()
    {
        _he.Game.JumpTo(UIIndex.FormationTop);
        _he.Drive(
            "click UIFormationTopView/item03/button", "click UIEquipmentCollectionView/equipments/cell0/button",
            "click UIEquipmentDetailsModal/itemLock", "pause 1", "click UIEquipmentDetailsModal/closeButton");

        Assert.Single(_he.View<UIEquipmentCollectionView>().entity.equipments!, cell => cell.isLock);
        _he.Drive("click UIEquipmentCollectionView/addButton", "wait UIPossessionFrameExpansionModal");
    }

    [Fact]
    public void For_a_supporter_the_list_has_no_materials_and_hands_the_chosen_gem_over()
    {
        var (gems, chosen) = (_he.Game.Get<MemoryGemRepository>(), "");
        _he.Game.JumpTo(UIIndex.MemoryGemRefine);
        _he.Drive("wait UIMemoryGemCollectionView");
        var list = _he.Game.World.Scenes.All<MemoryGemListState>().Single();
        var config = list.Config;
        config.SelectionType = MemoryGemSelectionConfig.MemoryGemSelectionType.Support;
        config.OnChangedSupportMemoryGem = id => Task.FromResult(chosen = id);
        list.OnUpdateSortKey();
        var cells = _he.View<UIMemoryGemCollectionView>().entity.memoryGems!;

        _he.Drive("click memoryGems/cell0/button", "wait UIHomeView");

        Assert.Equal(cells[0].memoryGemId, chosen);
        Assert.DoesNotContain(cells, cell => gems.Require(cell.memoryGemId!).IsMaterialMemoryGem);
    }

    private void LockTheShownGem() =>
        _he.Drive("pause 1", "click UIMemoryGemDetailsView/storyTab", "click storyContainer/itemLock", "pause 1");
}
