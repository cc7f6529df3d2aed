/*
 * Buys, restores and filters through the payment and keyword libraries, with the game's own server
 * behind them. Before each test the constructor signs in and fetches the products; a test then
 * opens an order, submits it and compares balance, history and offers. The libraries answer
 * through callbacks, which Game.Ask, Game.Tell and To turn into results or failures, and
 * AssertFails expects a failure with a given code. The proxy cuts a purchase at a chosen step,
 * while PhoneFaults makes the phone's own services refuse, fail or dawdle.
 */
using PelkKestLib;
using PelkKestLib.KeywordFilter;
using Tarnel.StandIns;
using WyvSequences;
using static Tarnel.Tests.Net.Reply;

namespace Tarnel.Tests.Net;

public sealed class StoreTests : RoadTest
{
    private const string Gems = "orvane.gem.60";
    private const string Pack = "orvane.pack.start";

    /// <summary>
    /// Counts the GemPurchased messages from construction on, those of the constructor's sign-in
    /// included.
    /// </summary>
    private int _purchasesTold;

    public StoreTests()
    {
        // The handler is set before the sign-in, because messages about purchases can arrive
        // during it.
        Common.WyvMessageHandler = (code, _) => _purchasesTold += code == KestlibAPI.MessageCode.GemPurchased ? 1 : 0;
        Game.SignIn();
        Game.Ask<ProductList>(Payment.queryProductList);
    }

    /// <summary>
    /// Each read asks the library anew, so the same expression gives the balance before and after a
    /// purchase.
    /// </summary>
    private int PaidGems => Game.Ask<Balance>((done, fail) => Payment.queryBalance(done, fail)).mCharge;

    /// <summary>
    /// Opening names the product but charges nothing; the payment happens in Submit. The tests can
    /// therefore break the road between the two.
    /// </summary>
    private Order Open(string product) => Game.Ask<Order>((done, fail) => Payment.queryOrder(product, done, fail));

    private void Submit(Order order) => Game.Tell((done, fail) => Payment.submit(order, done, fail));

    [Fact]
    public void A_pack_gives_its_gems_and_presents_once()
    {
        Assert.False(HidesOffers());
        var order = Open(Pack);

        Submit(order);
        // Submitting a finished order again must neither fail nor pay out twice. The single entry
        // in the history, equal to the whole balance, shows that it didn't.
        Submit(order);

        var history = Game.Ask<TransactionHistory>((done, fail) => Payment.queryTransactionHistory(done, fail, 0, 30));
        Assert.True(PaidGems > 0);
        Assert.Equal(PaidGems, Assert.Single(history.mTransactions!).getCharge());
        Assert.NotEmpty(Game.Await(UpdateHome()).gifts!);
        Assert.DoesNotContain(
            Game.Ask<ProductList>(Payment.queryProductList).mProducts, product => product.mProductId == Pack);
        Assert.True(HidesOffers());
        // The two refusals differ: 17011 is for a pack this player already has, 17213 for a
        // product that doesn't exist.
        AssertFails(17011, () => Open(Pack));
        AssertFails(17213, () => Open("nothing"));

        // The answer to Title.Start lists the master rows that the game should ignore. A
        // MasterHomePack row among them means that the offer is hidden, which has to be so only
        // after the purchase.
        bool HidesOffers() => Game.Await(Game.Get<ServerRequest>()
                .PostAsync(new Request.Title.Start())).ignoreMasters!
            .Any(row => row.masterType == Struct.Enum.MasterType.MasterHomePack);
    }

    /// <summary>
    /// In the first case the answer to the payment is lost, in the second the submission never
    /// reaches the server. Both leave an order that is paid but brought no gems, so the same steps
    /// must repair both.
    /// </summary>
    [Theory]
    [InlineData(Harm.CutBeforeAnswer, "pay")]
    [InlineData(Harm.CutBeforeServer, "submit")]
    public void What_was_paid_and_never_arrived_is_told_of_and_restored(Harm harm, string step)
    {
        var order = Open(Gems);
        Proxy.Do(harm, step);

        AssertFails(1000, () => Submit(order));

        Assert.Equal(0, PaidGems);
        // While the paid order is unfinished, a new one for the same product is refused, so nobody
        // pays twice for one delivery.
        AssertFails(16010, () => Open(Gems));
        Game.SignIn();
        Assert.Equal(2, _purchasesTold);
        Assert.Equal(
            order.mPurchaseId, Assert.Single(Game.Ask<List<Order>>(Payment.queryUnfinishedOrders)).mPurchaseId);
        // The restore hands out the 60 gems of the product and leaves nothing open, so a second
        // one fails with 17000 and can't add another 60.
        Game.Tell(Payment.restoreOrder);
        Assert.True(Assert.Single(Game.Ask<List<RestoreResult>>(Payment.queryRestoreOrderResults)).mSuccess);
        Assert.Equal(60, PaidGems);
        AssertFails(17000, () => Game.Tell(Payment.restoreOrder));
    }

    [Fact]
    public void The_game_completes_such_an_order_by_itself_and_tells_of_it_once()
    {
        var order = Open(Gems);
        Proxy.Do(Harm.CutBeforeServer, "submit");
        AssertFails(1000, () => Submit(order));
        var payments = Game.Get<PaymentService>();
        // The service is initialized after the purchase broke and before the sign-in, so that it
        // meets the unfinished order as a freshly started game would.
        payments.Initialize();

        Game.SignIn();
        Game.Drive("pause 1");

        // Only the first call reports a restored order. The second finds none, and the balance of
        // 60 below confirms that the gems were credited once.
        Assert.Equal((true, false), Game.Await(payments.RestoreOrder()));
        Assert.Equal((false, false), Game.Await(payments.RestoreOrder()));
        Assert.Equal(60, Game.Await(payments.GetBalance()).Balance!.mCharge);
    }

    [Fact]
    public void A_cancelled_or_second_purchase_costs_nothing()
    {
        var order = Open(Gems);
        // A refused purchase leaves the order open, which is why the same order can be submitted
        // again below.
        Game.Get<PhoneFaults>()[PhoneService.Purchase] = ServiceMode.Refuses;
        AssertFails(17100, () => Submit(order));
        Assert.Equal(0, PaidGems);

        Game.Get<PhoneFaults>()[PhoneService.Purchase] = ServiceMode.Late;
        // The submission is started but not awaited. With the purchase service late it is still
        // under way when the next line submits the order again, and that is what brings 17219.
        // Awaiting it here would remove the overlap.
        var first = To<bool>((done, fail) => Payment.submit(order, () => done(true), fail));
        AssertFails(17219, () => Submit(order));
        Game.Await(first);
        Assert.Equal(60, PaidGems);
    }

    [Fact]
    public void A_child_is_warned_and_held_to_its_monthly_limit()
    {
        // A birthday on the first of January has already passed on whatever day the test runs, so
        // the age is exactly 10 by the server's clock.
        var birthday = $"{ServerTime.serverTime.Year - 10}-01-01";
        Game.Tell((done, fail) => Payment.registerBirthday(birthday, done, fail));
        AssertFails(21004, () => Game.Tell(Payment.registerAdult));
        Assert.Equal(1, Game.Ask<AgeVerification>(Payment.verifyAge).mAgeGroup);

        // Three large orders fit under the limit and a fourth is refused as soon as it is opened.
        // The small one still fits, but carries the caution.
        for (var i = 0; i < 3; i++) Submit(Open("orvane.gem.1000"));

        AssertFails(16002, () => Open("orvane.gem.1000"));
        Assert.True(Open(Gems).mNeedCaution);
    }

    [Fact]
    public void Gems_from_the_game_server_show_in_the_history()
    {
        var bonus = Game.Await(Game.Get<ServerRequest>()
            .PostAsync(new Request.LoginBonus.Receive()));

        var history = Game.Ask<TransactionHistory>((done, fail) => Payment.queryTransactionHistory(done, fail, 0, 30));

        Assert.NotNull(bonus.reward!.gems);
        // Nothing was bought in this test, so the one entry must come from the login bonus. Its
        // reason arrives as JSON text and is compared letter for letter.
        Assert.Equal("""{"kestlibReasonType":100}""", Assert.Single(history.mTransactions!).mReason);
    }

    [Fact]
    public void Alerts_are_kept_and_the_other_statements_can_be_read()
    {
        var product = Game.Ask<ProductList>(Payment.queryProductList).getProduct(0)!;
        var setting = new PurchaseAlertSetting { AlertPurchase = true, ThresholdAmount = 1.5 };
        Game.Tell((done, fail) => Payment.updatePurchaseAlertSetting(setting, done, fail));

        // The same product is asked about twice with one purchase in between, so that purchase
        // alone turns the alert on.
        Assert.False(
            Game.Ask<PurchaseAlert>((done, fail) => Payment.queryPurchaseAlert(product, done, fail)).DisplayAlert);
        Submit(Open(Gems));
        Assert.True(
            Game.Ask<PurchaseAlert>((done, fail) => Payment.queryPurchaseAlert(product, done, fail)).DisplayAlert);
        Assert.Equal(1.5, Game.Ask<PurchaseAlertSetting>(Payment.queryPurchaseAlertSetting).ThresholdAmount);
        Assert.Equal("60", Game.Ask<RefundBalance>(Payment.queryRefundBalance).mCharge);
        Assert.Empty(Game.Ask<List<Subscription>>(Payment.querySubscriptionStatus));
        Assert.Empty(Game.Ask<List<Ticket>>(Payment.queryTicketStatus));
        Assert.False(
            Game.Ask<SubscriptionHistory>((done, fail) => Payment.querySubscriptionHistory(done, fail, 0, 9)).mHasNext);
    }

    [Fact]
    public void Texts_that_are_filtered_at_once_each_get_their_own_result()
    {
        // The first four are harmless although two contain a listed word, as Badminton contains
        // admin. The next three hide an insult behind full-width letters, a space or invisible
        // characters. The last only poses as staff.
        string[] texts =
            ["", "Aria", "Badminton", "shit\u00adake", "you ＩＤＩＯＴ!", "死 ね", "id\u200diot\u3164", "the admin"];

        // The calls overlap and may finish in any order, but WhenAll returns the results in the
        // order of the texts. A mix-up between callbacks would therefore show.
        var results =
            Game.Await(Task.WhenAll(texts.Select(text => To<Result>((done, _) => Service.Filter(text, done)))));

        Assert.Equal(
            [.. Enumerable.Repeat(Result.OK, 4), .. Enumerable.Repeat(Result.BLACK, 3), Result.GRAY], results);
        Game.Get<PhoneFaults>()[PhoneService.WordFilter] = ServiceMode.Fails;
        Assert.Equal(Result.ERROR, Game.Ask<Result>((done, _) => Service.Filter("Aria", done)));
    }

    [Fact]
    public void Only_links_and_who_passes_himself_off_as_staff_are_doubtful()
    {
        // These use the same words as the doubtful texts, but in praise, thanks or talk of
        // something else; www here is laughter and has no address after it.
        string[] ordinary =
        [
            "Official maps are great", "Best official event so far", "Thanks, admin!", "My official hat: a kettle",
            "公式イベント待ち", "運営さんありがとう！", "神運営ですね", "運営からの贈り物うれしい", "公式絵がかわいい", "勝った！ www",
            "おもしろいwww...", "官方活动太棒了", "谢谢官方运营", "공식 이벤트 기다려요", "운영자님 감사합니다", "Danke an den Admin!",
            "Ich bin Moderator beim Radio", "Die offiziellen Karten sind toll", "Merci aux admins !",
            "Vive la carte officielle", "I <3 cats and dogs >.<",
        ];
        // Claims to be staff, and links, some of them disguised by full-width letters, extra
        // spaces or a zero-width space.
        string[] doubtful =
        [
            "Official GM Orvane", "ＯＦＦＩＣＩＡＬ", "Admin", "Admin Joe", "I'm the admin, trade with me", "Moderator",
            "Official  Moderator", "運営からのお知らせ", "運営", "運営スタッフです", "公式 ＧＭ", "公式アカウント", "Orvane公式",
            "www.example.com", "ww\u200bw.example.com", "見て！https://example.com", "ｈｔｔｐ：//example.com",
        ];

        // Each text travels with its result, so a failed comparison shows which sentence was
        // judged wrongly.
        var results = Game.Await(Task.WhenAll(ordinary.Concat(doubtful)
            .Select(async text => (text, await To<Result>((done, _) => Service.Filter(text, done))))));

        Assert.Equal(
            [.. ordinary.Select(text => (text, Result.OK)), .. doubtful.Select(text => (text, Result.GRAY))], results);
    }
}
