namespace Tarnel.Tests.Screens;

/// <summary>Lists whose entries have screens of their own.</summary>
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
