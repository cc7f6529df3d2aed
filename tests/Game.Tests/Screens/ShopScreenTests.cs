using Tarnel.Master;
using Tarnel.StandIns;

namespace Tarnel.Tests.Screens;

/// <summary>The gem shop, the market and the lottery, played through their views.</summary>
public sealed class ShopScreenTests : IDisposable
{
    private const string Buy = "click UIHcShopPackPurchaseConfirmModal/buyButton";
    private const string Float = "click UILotteryDrawConfirmModal/okButton";
    private const string Watch = "tapuntil 960 1060 UILotteryResultView 120", Back = "click UIFrontView/backButton";

    private static readonly string[] OpenGemShop = ["click UIFrontView/gemButton", "wait UIHcShopTopModal"];
    private static readonly string[] OpenLottery = ["click UIHomeView/lottery", "wait UILotteryTopView"];

    private readonly TemporaryFolder _folder = new();
    private TestGame _game = null!;

    private ModelPoint Gems => _game.Get<PointRepository>().GetGemSync()!;
    private int Owned =>
        _game.Get<CharacterRepository>().GetsSync().Count() + _game.Get<MemoryGemRepository>().GetsSync().Count();

    public void Dispose()
    {
        _game?.Dispose();
        _folder.Dispose();
    }

    [Theory]
    [InlineData(ServiceMode.Fails, 300)]
    [InlineData(ServiceMode.Refuses, 0)]
    public void A_purchase_that_goes_wrong_brings_what_was_paid_exactly_once(ServiceMode mode, int gems)
    {
        _game = TestGame.StartedAtHome();
        _game.Get<PhoneFaults>()[PhoneService.Purchase] = mode;
        _game.Drive([.. OpenGemShop, "click UIHcShopTopModal/purchaseButton", "wait UIHcShopPackPurchaseConfirmModal",
            Buy, "pause 2"]);

        // Where the gems have come after all, nothing else is left to be read.
        if (gems > 0) _game.Drive("expect UIGenericModal/title \"Thank you!\"", "key Escape", "gone UIGenericModal 2");
        CloseAll();

        _game.Get<PhoneFaults>()[PhoneService.Purchase] = ServiceMode.Works;
        for (var visit = 0; visit < 2; visit++)
        {
            _game.Drive([.. OpenGemShop, "pause 1"]);
            CloseAll();
            Assert.Equal(gems, Gems.ChargeAmount);
            Assert.Equal(gems > 0 ? 2 : 0, _game.Get<UserGiftRepository>().GetsSync().Count());
        }
    }

    [Fact]
    public void A_player_whose_age_is_not_known_gives_it_before_the_first_purchase()
    {
        _game = TestGame.StartedAtHome();
        _game.Container.RebindInstance(_game.Container.Create<PaymentService>());
        _game.Drive(OpenGemShop);
        _game.Drive(
            "click UIHcShopTopModal/purchaseButton", "wait UIHcShopAgeConfirmSetModal",
            "click yearField", "type 1990", "click monthField", "type 12", "click UIHcShopAgeConfirmSetModal/okButton",
            "wait UIHcShopAgeConfirmModal", "contains confirmMessage 1990", "click UIHcShopAgeConfirmModal/okButton",
            "wait UIHcShopPackPurchaseConfirmModal", Buy, "gone UIHcShopTopModal");
        Assert.Equal(300, Gems.ChargeAmount);
    }

    [Fact]
    public void A_new_player_reads_about_gems_on_the_first_visit_only()
    {
        _game = TestGame.PastTitle();
        _game.Get<ReadStateService>().SetAlreadyReadLoginBonus();
        _game.Get<UserInfo>().NeedsDisplayAnnouncement();
        _game.WaitForHome();
        _game.Drive(
            "click UIHomeView/shop", "wait UIWebViewModal", "expect sheet/title Gems", "key Escape",
            "gone UIWebViewModal");

        _game.JumpTo(UIIndex.ShopTop);
        _game.Drive("wait UIShopTopView", "pause 1", "gone UIWebViewModal 0");
    }

    [Fact]
    public void An_exchange_tells_what_it_gives_and_takes_before_it_does()
    {
        _game = TestGame.StartedAtHome();
        _game.Drive(
            "click UIHomeView/shop", "wait UIShopTopView", "pause 1.5", "click UIShopTopView/item02/button",
            "wait UIExchangeShopView", "click UIExchangeShopView/cell0/exchangeButton", "wait UIItemExchangeModal",
            "contains UIItemExchangeModal/itemDetails experience", "click maxButton", "click incTriangleButton",
            "expect exchangeCount 5", "expect beforeExchangeItemCount 5,000", "expect afterExchangeItemCount 0",
            "click UIItemExchangeModal/exchangeButton", "wait UIItemExchangeConfirmModal",
            "click UIItemExchangeConfirmModal/exchangeButton", "wait UIGenericModal");

        Assert.Equal(0, _game.Get<PointRepository>().GetGoldSync()!.CurrentQuantity);
    }

    [Fact]
    public void What_finds_no_room_is_told_before_an_exchange_and_after_whatever_brought_it()
    {
        _game = TestGame.Veteran();
        _game.Get<UserStatusRepository>().GetUserStatus().userStatus.extendCharacterCount = -99;
        _game.Drive(
            "click UIHomeView/shop", "wait UIShopTopView", "pause 1.5",
            "click UIShopTopView/cell1/amountButton/button", "wait UIExchangeShopView",
            "click UIExchangeShopView/cell0/exchangeButton", "wait UIItemExchangeModal",
            "contains UIItemExchangeModal/itemDetails \"present box\"", "expect afterItemCount 1");

        Struct.Gift[] gifts =
        [
            Gift("a", RewardType.MemoryGem, 4000007, 3), Gift("b", RewardType.Item, 1030001, 5),
            Gift("c", RewardType.Gem, 0, 9) with { masterReasonId = 1 },
        ];
        Bring();
        _game.Drive("pause 1", "gone UIGenericModal", "key Escape", "wait UIGenericModal");
        var told = _game.World.Scenes.All<UIGenericModal>().Single().entity.message!;
        Assert.Equal(
            ["3", "5"], told.Split('\n').Where(line => line.Contains("present box")).Select(line => line[^1..]));
        _game.Drive("key Escape", "gone UIGenericModal");
        Bring();
        _game.Drive("pause 1", "gone UIGenericModal");

        void Bring() => _game.Await(_game.Get<RewardUpdater>().UpdateDataAsync(new() { gifts = gifts }));

        static Struct.Gift Gift(string id, RewardType type, long itemId, int count) => new()
        {
            giftId = id, rewardType = (int)type, itemId = itemId, itemCount = count,
            masterReasonId = RewardReasons.NoRoom,
        };
    }

    [Fact]
    public void The_heroine_is_offered_and_sent_by_the_name_that_the_player_gave_her()
    {
        const int Woman = 2;
        const long Heroine = 600211102001;
        _game = TestGame.StartedAtHome();
        _game.Await(_game.Get<UserService>().Update(name: "Mira", gender: Woman));
        _game.ReturnToTheTitle();
        _game.Drive("click UITitleView/touchArea", "wait UIHomeView 60", "click UIHomeView/shop", "wait UIShopTopView", "pause 1.5",
            "click UIShopTopView/cell1/amountButton/button", "wait UIExchangeShopView");
        var offers = _game.World.Scenes.All<UIExchangeShopView>().Single().entity.itemScrollView!;
        Assert.Contains(offers, offer => offer.itemName!.Contains("Mira"));
        Assert.DoesNotContain(offers, offer => offer.itemName!.Contains("Alda"));

        var page = new Struct.Gift
        {
            giftId = "page", rewardType = (int)RewardType.Character, itemId = Heroine, itemCount = 1,
            masterReasonId = RewardReasons.NoRoom,
        };
        var presents = _game.Get<UserGiftRepository>();
        _game.Await(presents.UpdateDataAsync([page]));
        Assert.Equal("Mira", presents.GetSync("page")!.Name);
    }

    [Fact]
    public void A_present_that_was_taken_is_no_longer_in_the_box()
    {
        _game = TestGame.AtHome();
        _game.Drive("click UIHomeView/gift", "wait UIPresentBoxTopVIew", "pause 0.5");
        var box = _game.World.Scenes.All<UIPresentBoxTopVIew>().Single();
        var rest = box.entity.scrollView!.Skip(1).Select(cell => cell.itemeName).ToArray();
        Assert.NotEmpty(rest);

        _game.Drive("click UIPresentBoxTopVIew/cell0/receiptButton", "pause 1", "key Escape", "pause 0.5");
        Assert.Equal(rest, box.entity.scrollView!.Select(cell => cell.itemeName));
        _game.Drive($"contains UIPresentBoxTopVIew/itemTotal {rest.Length}");
    }

    [Fact]
    public void Too_few_gems_lead_through_the_shop_to_the_draw_whose_prizes_outlast_the_game()
    {
        _game = TestGame.StartedAtHome(directory: _folder.Path);
        var owned = Owned;
        _game.Drive(OpenLottery);
        while (Gems.CurrentQuantity < 1500)
        {
            _game.Drive(
                "click drawButtons/cell2/button", "wait UILotteryGemPurchaseConfirmModal",
                "click UILotteryGemPurchaseConfirmModal/purchaseButton", "wait UIHcShopTopModal",
                "click UIHcShopTopModal/gemButton", "click gemHcShopProductContainer/cell1/purchaseButton",
                "wait UIHcShopPackPurchaseConfirmModal", Buy, "gone UIHcShopTopModal", "wait UIGenericModal", "key Escape",
                "pause 1");
        }
        var gems = Gems.CurrentQuantity;
        _game.Drive(
            "click drawButtons/cell2/button", "wait UILotteryDrawConfirmModal", Float, "wait UILotterySkipView");

        _game.Dispose();
        _game = TestGame.StartedAtHome(directory: _folder.Path);
        _game.Drive([.. OpenLottery, "expect exchangePoint 10"]);
        Assert.Equal((gems - 1500, owned + 10), (Gems.CurrentQuantity, Owned));
    }

    [Fact]
    public void A_show_can_be_skipped_and_its_result_draws_again()
    {
        _game = TestGame.Veteran();
        var (gems, owned) = (Gems.CurrentQuantity, Owned);
        _game.Drive(OpenLottery);
        _game.Drive(
            "click drawButtons/cell1/button", "wait UILotteryDrawConfirmModal", Float, "wait UILotterySkipView",
            "pause 1", "tap 960 540", "click skipButton", Watch,
            "click UILotteryResultView/drawButton/button", "wait UILotteryDrawConfirmModal", Float,
            "wait UILotterySkipView", "minimize", "pause 60", "restore");
        // Who wasn't there hasn't missed its beginning.
        Assert.True(_game.World.Scenes.All<Pelk.Animation.LotteryManager>().Single().IsSkipableMain);
        _game.Drive(Watch, "pause 1", Back, "wait UILotteryTopView", "pause 1", Back, "wait UIHomeView");
        Assert.Equal((gems - 300, owned + 2), (Gems.CurrentQuantity, Owned));
    }

    [Fact]
    public void Who_comes_with_the_first_draw_leaves_only_for_a_click_that_is_meant()
    {
        _game = TestGame.Veteran();
        _game.Drive([.. OpenLottery, "click drawButtons/cell1/button", "wait UILotteryDrawConfirmModal", Float,
            "wait UILotterySkipView"]);
        var info = _game.Get<UserInfo>().currentLotteryInfo;
        info.TutorialResultCharacterId = info.ResultList![0].RewardMasterId;

        _game.Drive("tapuntil 1132 970 UILotteryResultView 120", "pause 3", "tap 1132 970", "pause 2", "tap 1132 970",
            "pause 1", "see UILotteryResultView/drawButton");
        _game.Drive("pause 2.1", "tap 1132 970", "wait UILotterySkipView");
    }

    [Fact]
    public void Wherever_the_pages_come_to_rest_the_one_in_sight_can_be_used()
    {
        _game = TestGame.StartedAtHome();
        _game.Drive([.. OpenLottery, "pause 1"]);
        var shops = _game.World.Scenes.All<XIUILotteryShopCarouselRect>().Single();

        _game.Drive("press 900 400", "drag 200 400", "release", "pause 0.1");
        Assert.Equal((1, 0), (shops.GetCurrentPageIndex(), Usable()));
        _game.Drive("press 300 400", "drag 1200 400", "release", "pause 2");
        Assert.Equal((0, 1), (shops.GetCurrentPageIndex(), Usable()));
        _game.Drive("click shops/rightArrow", "pause 2");
        Assert.Equal((1, 1), (shops.GetCurrentPageIndex(), Usable()));

        int Usable() => shops.Items.Count(page =>
            Shows(page.item.Object) && Shows(page.item.Object.Find("drawButtons")!));
        static bool Shows(SceneObject part) => part.Get<CanvasGroup>() is { Alpha: 1, BlocksTouches: true };
    }

    [Fact]
    public void The_trial_lends_the_prizes_for_a_battle_and_gives_none_of_them()
    {
        _game = TestGame.StartedAtHome();
        var owned = Owned;
        _game.Drive([.. OpenLottery, "click trialButton", "see trialBackButton 60", "pause 5", "minimize"]);
        Assert.Equal(0, Tarnel.Battle.BattleClocks.Root.Rate);
        _game.Drive("restore");
        Assert.Equal(1, Tarnel.Battle.BattleClocks.Root.Rate);
        _game.Drive("key P", "wait UIBattleMenuModal", "see UIBattleMenuModal/emptyClearTime", "key P",
            "gone UIBattleMenuModal");
        _game.Drive("click trialBackButton", "wait UILotteryTopView 30", "pause 1", Back, "wait UIHomeView");
        Assert.Equal(owned, Owned);
    }

    [Fact]
    public void The_show_never_promises_more_than_it_gives()
    {
        var teasers = new LotteryTeasers(new Random(1));
        for (var i = 0; i < 2000; i++)
        {
            var rarity = i % 5 + 1;
            Assert.InRange(teasers.GetPreRarity(rarity, isNew: i % 2 == 0), 1, rarity);
            var show = teasers.CreateAnimationSwitchData(
                [new() { itemType = Pelk.Animation.LotteryManager.ItemType.Card, rarity = rarity }]);
            Assert.InRange(show.mainRankUpLevel, 0, Math.Clamp(rarity - 2, 0, 2));
        }
    }

    private void CloseAll()
    {
        while (_game.World.Scenes.All<UIGenericModal>().Any()) _game.Drive("key Escape", "pause 1");
        if (_game.World.Scenes.All<UIHcShopTopModal>().Any())
            _game.Drive("click UIHcShopTopModal/closeButton", "pause 1");
    }
}
