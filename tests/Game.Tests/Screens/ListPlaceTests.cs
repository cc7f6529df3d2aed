using Tarnel.Master;

namespace Tarnel.Tests.Screens;

/// <summary>Whatever the player does within a screen or comes back to it from, it stands as he has left it.</summary>
public sealed class ListPlaceTests : IDisposable
{
    private const string Character = "UICharacterDetailsView", Gem = "UIMemoryGemDetailsView";

    private readonly TestGame _game = TestGame.Veteran();

    /// <summary>In a small window the lists are long enough to be scrolled.</summary>
    public ListPlaceTests()
    {
        _game.Drive("resize 960 540", "pause 0.5");
        _game.Await(_game.Get<DebugService>().RegisterPreparedMemoryGemAsync());
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_comes_back_from_a_look_at_somebody_finds_the_list_where_he_left_it()
    {
        Look<UICharacterCollectionView>(
            UIIndex.Home, "UIHomeView/character/button", it => it.characters,
            it => it.entity.characters![^1].button.onLongTap, Character);
        Look<UIEquipmentChangeCollectionView>(
            UIIndex.PartyFormation, "UIPartyFormationView/equipmentChangeButton", it => it.characters,
            it => it.entity.characters![^1].button.onClick, "UIEquipmentChangeView");
        Look<UIPartyBuildView>(
            UIIndex.PartyFormation, "UIPartyFormationView/cell0/team2/main/character/button", it => it.characters,
            it => it.entity.characters![^1].button.onLongTap, Character);
        Look<UICharacterSellCollectionView>(
            UIIndex.ShopTop, "UIShopTopView/item03/button", it => it.cells,
            it => it.entity.cells![^1].button.onLongTap, Character);
        Look<UIMemoryGemSellCollectionView>(
            UIIndex.ShopTop, "UIShopTopView/item01/button", it => it.memoryGems,
            it => it.entity.memoryGems![^1].memoryGem.button.onLongTap, Gem);
        Look<UICharacterEvolutionView>(
            UIIndex.RefineTop, "UIRefineTopView/item01/button", it => it.materials,
            it => it.entity.materials![^1].button.onLongTap, Character);
        Look<UIMemoryGemCollectionView>(
            UIIndex.MemoryGemCollection, null, it => it.memoryGems,
            it => it.entity.memoryGems![^1].button.onClick, Gem);
        Look<UIExchangeShopView>(
            UIIndex.ShopTop, "UIShopTopView/item02/button", it => it.itemScrollView,
            it => it.entity.itemScrollView!.First(IsGem).item.button.onClick, Gem);
        Look<UIFriendListView>(
            UIIndex.Home, "UIHomeView/friend/button", it => it.searchContentContainer.items,
            it => it.entity.searchContentContainer.items![^1].thumbnail.button.onClick, "UIProfileView",
            "click UIFriendListView/tabSearchButton");

        // Its tab is kept, and its state outlasts a way home.
        _game.Drive("click UIFrontView/backButton", "wait UIHomeView 20", "pause 1", "click UIHomeView/friend/button");
        _game.Drive("wait UIFriendListView 20", "pause 0.5");
        Assert.Equal(0, _game.World.Scenes.All<UIFriendListView>().Single().searchContentContainer.items.scrollPositionY);

        static bool IsGem(XIUIExchangeShopItemCell.Entity line) =>
            line.item.assetType == UIConstant.ThumbnailAssetType.MEMORY_GEM;
    }

    [Fact]
    public void Who_changes_something_within_a_list_stays_where_he_is()
    {
        _game.Await(_game.Get<DebugService>().RegisterEquipmentAsync(0));
        _game.JumpTo(UIIndex.EquipmentRefine);
        var pieces = Scrolled<UIEquipmentCollectionView>(it => it.equipments).equipments;
        pieces.dataList[^1].button.onLongTap!();
        _game.Drive(
            "wait UIEquipmentDetailsModal", "pause 1", "click UIEquipmentDetailsModal/itemLock", "pause 1",
            "click UIEquipmentDetailsModal/closeButton", "pause 1");
        Assert.True(pieces.dataList[^1].isLock);
        Assert.Equal(90, pieces.scrollPositionY);
        pieces.dataList[^1].button.onClick!();
        _game.Drive(
            "wait UIBlacksmithEquipmentModal", "pause 1", "click UIBlacksmithEquipmentModal/closeButton", "pause 1");
        Assert.Equal(90, pieces.scrollPositionY);

        // Another order, also one from the smith's second tab, begins at the top.
        var gear = _game.Get<SelectedEquipmentInfo>();
        pieces.dataList[^1].button.onClick!();
        _game.Drive(
            "wait UIBlacksmithEquipmentModal", "pause 1", "click sellTab", "click UIBlacksmithEquipmentModal/sortButton",
            "wait UIEquipmentSortModal", "pause 1", "key Escape", "gone UIEquipmentSortModal");
        gear.SortKey = UIConstant.SortKey.SORT_BY_LEVEL;
        gear.OnUpdateEquipmentList!();
        _game.Drive("pause 0.5", "click UIBlacksmithEquipmentModal/closeButton", "pause 1");
        Assert.Equal(0, pieces.scrollPositionY);

        _game.JumpTo(UIIndex.PartyFormation);
        _game.Drive("click UIPartyFormationView/equipmentChangeButton", "pause 1");
        _game.World.Scenes.All<UIEquipmentChangeCollectionView>().Single().entity.characters![0].button.onClick!();
        _game.Drive("wait UIEquipmentChangeView 20", "pause 1");
        gear.FilterEquipmentType = [];
        gear.OnUpdateEquipmentList!();
        var tried = Scrolled<UIEquipmentChangeView>(it => it.equipments).equipments;
        tried.dataList[^1].button.onClick!();
        Assert.True(tried.dataList[^1].isSelected);
        Assert.Equal(90, tried.scrollPositionY);

        _game.JumpTo(UIIndex.Home);
        _game.Drive(
            "click UIHomeView/character/button", "click UICharacterCollectionView/characters/cell0/button",
            "wait UICharacterDetailsView 20", "pause 0.5", "click UICharacterDetailsView/memoryGem/button");
        var gems = Scrolled<UIMemoryGemDetailsView>(it => it.detailsContainer.materials).detailsContainer.materials;
        gems.dataList[^1].button.onClick!();
        Assert.True(gems.dataList[^1].isSelect);
        Assert.Equal(90, gems.scrollPositionY);

        _game.JumpTo(UIIndex.Friend);
        _game.Drive("wait UIFriendListView 20", "pause 1", "click UIFriendListView/tabSearchButton", "pause 1");
        var strangers = Scrolled<UIFriendListView>(it => it.searchContentContainer.items).searchContentContainer.items;
        strangers.dataList[^1].friendRequestButton.onClick!();
        _game.Drive("click UIGenericModal/positiveButton", "pause 1", "click UIGenericModal/negativeButton");
        Assert.Equal(90, strangers.scrollPositionY);
    }

    [Fact]
    public void What_is_sold_or_spent_leaves_the_list_where_it_was()
    {
        _game.JumpTo(UIIndex.ShopTop);
        _game.Drive("pause 1", "click UIShopTopView/item03/button");
        var people = Scrolled<UICharacterSellCollectionView>(it => it.cells);
        people.entity.cells!.Last(cell => cell.character is { overlay: UIConstant.ThumbnailOverlay.NONE, rarity: < 4 })
            .button.onClick!();
        _game.Drive(
            "click UICharacterSellCollectionView/sellButton", "click UICharacterSellConfirmModal/decideButton",
            "wait UICharacterSellResultModal 10", "pause 1", "key Escape", "pause 1");
        Assert.Equal(90, people.cells.scrollPositionY);

        _game.JumpTo(UIIndex.RefineTop);
        _game.Drive("pause 1", "click UIRefineTopView/item01/button");
        var stars = Scrolled<UICharacterEvolutionView>(it => it.materials);
        stars.entity.materials!.Last(cell => cell.character.overlay == UIConstant.ThumbnailOverlay.NONE)
            .button.onClick!();
        Assert.Equal(0, stars.materials.scrollPositionY);
        stars.entity.targetCharacter.button.onClick!();
        Assert.Equal(90, stars.materials.scrollPositionY);

        _game.Await(_game.Get<DebugService>().RegisterItemByCategoryAsync(ItemCategory.StatusWater, 9));
        _game.JumpTo(UIIndex.Home);
        _game.Drive(
            "click UIHomeView/character/button", "click UICharacterCollectionView/characters/cell0/button",
            "wait UICharacterDetailsView 20", "pause 1", "click UICharacterDetailsView/statusWaterTab");
        var waters =
            Scrolled<UICharacterDetailsView>(it => it.statusWaterContainer.statusWaterList).statusWaterContainer;
        waters.entity.statusWaterList![^1].incButton.onPress!();
        _game.Drive(
            "click statusWaterContainer/addButton", "wait UICharacterStatusWaterResultModal 10", "pause 2", "key Escape",
            "pause 1");
        Assert.Equal(90, waters.statusWaterList.scrollPositionY);
    }

    [Fact]
    public void Who_comes_back_finds_his_tab_his_words_his_panel_and_his_chapter()
    {
        const long Fair = 210010004100;
        const string Back = "click UIFrontView/backButton";
        _game.JumpTo(UIIndex.Home);
        _game.Drive("click UIHomeView/mission", "wait UIMissionView 20", "click tabNormal/button");
        Scrolled<UIMissionView>(it => it.missionList);
        _game.Drive("click btnBingo", "wait UIBingoTopView 20", "pause 3");
        while (_game.World.Scenes.All<UIModalBase>().Any()) _game.Drive("key Escape", "pause 2");
        _game.Drive(Back, "wait UIMissionView 20", "pause 1");
        var missions = _game.World.Scenes.All<UIMissionView>().Single();
        Assert.Equal((UIMissionView.TabType.Normal, 90), (missions.entity.selectedTab, missions.missionList.scrollPositionY));

        _game.JumpTo(UIIndex.Friend);
        _game.Drive(
            "wait UIFriendListView 20", "click UIFriendListView/tabSearchButton", "pause 1",
            "click searchContentContainer/searchInputCtrl", "type 12345", "click searchContentContainer/cell0/thumbnail/button",
            "wait UIProfileView 20", "pause 1", Back, "wait UIFriendListView 20");
        Assert.Equal(
            "12345", _game.World.Scenes.All<UIFriendListView>().Single().searchContentContainer.GetSearchText());

        _game.JumpTo(UIIndex.PartyFormation);
        _game.Drive(
            "pause 1", "click UIPartyFormationView/toggleButton", "click cell0/team1/main/equipment/equipButton",
            "wait UIEquipmentChangeView 20", "pause 1", Back, "wait UICharacterDetailsView 20", "pause 1", Back,
            "wait UIPartyFormationView 20", "pause 1", "see cell0/team1/main/equipment/equipButton");

        LuaScriptManager.Instance.BlockPlayAdventure = true;
        var chapters = _game.Get<QuestChapterRepository>().GetsSync(one => one.MasterQuestEpisodeId == Fair);
        _game.Await(_game.Get<DebugService>()
            .RegisterQuestChapters([.. chapters.Select(one => one.MasterQuestChapterId)]));
        _game.Get<UserInfo>().currentQuestInfo.Select(_game.Get<Masters>().QuestEpisode.Require(Fair));
        _game.JumpTo(UIIndex.QuestChapterSelect);
        _game.Drive(
            "pause 2", "click UIQuestSelectionView/collection/cell0", "pause 1", "click UIQuestSelectionView/exchangeShopButton",
            "wait UIExchangeShopView 20", "pause 1", Back, "wait UIQuestSelectionView 20", "pause 1");
        Assert.Equal(0, _game.World.Scenes.All<UIQuestSelectionView>().Single().collection.GetCurrentCellIndex());
    }

    private T Scrolled<T>(Func<T, IScrolledList> list) where T : UIClassBase
    {
        _game.Drive($"wait {typeof(T).Name} 20", "pause 1");
        var view = _game.World.Scenes.All<T>().Single(it => it.Object.IsActive);
        list(view).scrollPositionY = 90;
        Assert.Equal(90, list(view).scrollPositionY);
        return view;
    }

    private void Look<T>(
        UIIndex from, string? way, Func<T, IScrolledList> list, Func<T, Action?> look, string details,
        params string[] before)
        where T : UIClassBase
    {
        var view = typeof(T).Name;
        _game.JumpTo(from);
        if (way is not null) _game.Drive("pause 1", $"click {way}");
        _game.Drive([$"wait {view} 20", "pause 0.5", .. before, "pause 0.5"]);
        Assert.Equal((view, 0), (view, Place()));
        list(Shown()).scrollPositionY = 90;
        Assert.Equal((view, 90), (view, Place()));
        look(Shown())!();
        _game.Drive($"wait {details} 20", "pause 0.5", "click UIFrontView/backButton", $"wait {view} 20", "pause 0.5");
        Assert.Equal((view, 90), (view, Place()));

        T Shown() => _game.World.Scenes.All<T>().Single(it => it.Object.IsActive);
        float Place() => list(Shown()).scrollPositionY;
    }
}
