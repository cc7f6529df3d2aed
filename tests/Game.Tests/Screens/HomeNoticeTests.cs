using System.Reflection;
using PelkKestLib;
using Tarnel.Engine.Graphs;
using Tarnel.StandIns;
using Tarnel.Tests.Net;
using static Tarnel.MasterTutorialIds;

namespace Tarnel.Tests.Screens;

public sealed class HomeNoticeTests : IDisposable
{
    private readonly TestGame _game = TestGame.AtHome();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_purchase_that_was_cut_off_is_completed_and_told_of_once_and_before_the_well()
    {
        _game.Ask<ProductList>(Payment.queryProductList);
        var order = _game.Ask<Order>((done, fail) => Payment.queryOrder("orvane.gem.60", done, fail));
        _game.Get<PhoneFaults>()[PhoneService.Purchase] = ServiceMode.Fails;
        Assert.Throws<KestLibException>(() => _game.Tell((done, fail) => Payment.submit(order, done, fail)));
        _game.Get<PhoneFaults>()[PhoneService.Purchase] = ServiceMode.Works;
        _game.Preferences.SetInt(nameof(DoneTutorialAbyssUnlocked), 1);

        _game.JumpTo(UIIndex.Home);

        Assert.Equal(_game.Get<MessageRepository>().GetMessage("HcShop.RestoreOrder"), CloseDialog());
        Assert.Contains("The Forgetting Well", CloseDialog());
        _game.Drive("expect gemAmount 360");
        _game.JumpTo(UIIndex.Home);
        Assert.Empty(_game.World.Scenes.All<UIGenericModal>());
    }

    [Fact]
    public void A_purchase_that_completes_by_itself_is_in_the_purse_on_any_screen()
    {
        _game.JumpTo(UIIndex.ShopTop);
        _game.Ask<ProductList>(Payment.queryProductList);
        var order = _game.Ask<Order>((done, fail) => Payment.queryOrder("orvane.gem.60", done, fail));
        _game.Get<PhoneFaults>()[PhoneService.Purchase] = ServiceMode.Fails;
        Assert.Throws<KestLibException>(() => _game.Tell((done, fail) => Payment.submit(order, done, fail)));

        _game.Drive("wait UIGenericModal", "expect gemAmount 360");

        Assert.Equal(_game.Get<MessageRepository>().GetMessage("HcShop.RestoreOrder"), CloseDialog());
    }

    [Fact]
    public void A_pack_that_is_completed_on_coming_home_is_in_the_present_box_at_once()
    {
        var (faults, box) = (_game.Get<PhoneFaults>(), _game.Get<UserGiftRepository>());
        var before = box.GetsSync().Count;
        _game.Ask<ProductList>(Payment.queryProductList);
        var order = _game.Ask<Order>((done, fail) => Payment.queryOrder("orvane.pack.start", done, fail));
        faults[PhoneService.Purchase] = faults[PhoneService.Store] = ServiceMode.Fails;
        Assert.Throws<KestLibException>(() => _game.Tell((done, fail) => Payment.submit(order, done, fail)));
        _game.Drive("pause 1");
        faults[PhoneService.Purchase] = faults[PhoneService.Store] = ServiceMode.Works;

        _game.JumpTo(UIIndex.Home);

        Assert.Equal(_game.Get<MessageRepository>().GetMessage("HcShop.RestoreOrder"), CloseDialog());
        Assert.Equal(before + 2, box.GetsSync().Count);
        Assert.Equal(before + 2, _game.World.Scenes.All<UIHomeView>().Single().entity.gift.badge.badgeValue);
    }

    [Fact]
    public void A_review_is_asked_for_after_its_chapter_and_then_after_every_few_quests()
    {
        var target = _game.Get<DefineValueRepository>().GetLong("STORE_REVIEW_TARGET_QUEST_CHAPTER_ID");
        var shared = _game.Await(_game.Get<CompositeRepositoryLoader<Response.User.Gets>>().GetOrLoadAsync())!;
        shared.tutorials = [.. shared.tutorials!.Where(it => it.masterTutorialId != (long)DoneTutorialShowStoreReview)];
        _game.Get<TutorialRepository>().Reset();
        _game.Get<UserStartupStatusRepository>().StoreReviewCheckCount = 1;
        Assert.False(AsksAfter(target));

        _game.Await(_game.Get<QuestChapterRepository>().UpdateDataAsync(
            new Struct.QuestChapter { masterQuestChapterId = target, playCount = 1, clearCount = 1 }));
        long?[] played = [target, null, 1, null, 1];
        Assert.Equal([true, false, false, false, true], played.Select(AsksAfter).ToArray());

        _game.Await(_game.Get<TutorialRepository>().ReadAsync(DoneTutorialShowStoreReview));
        Assert.False(AsksAfter(target));
    }

    [Fact]
    public void The_shops_lose_their_badge_when_the_player_leaves_their_top()
    {
        XIUIBadge.BadgeType Badge() => _game.World.Scenes.All<UIHomeView>().Single().entity.shop.badge.badgeType;
        Assert.Equal(XIUIBadge.BadgeType.EXCLAMATION_MARK, Badge());

        _game.Get<UserInfo>().SetShopTop(true);
        _game.JumpTo(UIIndex.Home);

        Assert.Equal(XIUIBadge.BadgeType.NONE, Badge());
    }

    private string? CloseDialog()
    {
        _game.Drive("wait UIGenericModal");
        var message = _game.World.Scenes.All<UIGenericModal>().Single().entity.message;
        _game.Drive("click UIGenericModal/negativeButton", "pause 1");
        return message;
    }

    /// <summary>The game's graph names no prompt, so the new home state is given one before it has loaded.</summary>
    private bool AsksAfter(long? chapter)
    {
        var before = _game.World.Scenes.All<HomeState>().Single();
        _game.Get<UserInfo>().SetLastPlayed(chapter);
        _game.World.Messages.Publish(new OutGameTransition(UIIndex.Home));
        Assert.True(_game.World.StepUntil(() => before.IsDestroyed && _game.Place == "HomeScreen", 600));
        var prompt = new GraphTemplate("Review").State("Ask", () => new Prompt());
        typeof(HomeState).GetField("storeReviewState", BindingFlags.Instance | BindingFlags.NonPublic)!
            .SetValue(_game.World.Scenes.All<HomeState>().Single(), prompt);
        _game.WaitForHome();
        return _game.World.Scenes.All<Prompt>().Any();
    }

    private sealed class Prompt : VkoStateBehaviour;
}
