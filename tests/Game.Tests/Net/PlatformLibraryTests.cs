/*
 * Runs the payment library against a scripted plug-in and checks which results, error codes and
 * defaults come of its answers. The constructor binds the Plugin in the game's container before
 * any call is made. A test then queues raw answers, calls the library and waits for the reply
 * through the game, with the helpers of Reply. A call takes one answer from the queue, so a test
 * has to queue them in the order of its calls.
 */
using PelkKestLib;
using static Tarnel.Tests.Net.Reply;

namespace Tarnel.Tests.Net;

/// <summary>The library against a plug-in that answers what no stand-in would.</summary>
public sealed class PlatformLibraryTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Plugin _plugin;

    /// <summary>
    /// The plug-in gets the game's own NativeMessages, so its answers come in where the library's
    /// receiver listens.
    /// </summary>
    public PlatformLibraryTests() =>
        _game.Container.RebindInstance<INativeBridge>(_plugin = new Plugin(_game.Get<NativeMessages>()));

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Only a numeric code in a failure is passed on. A code that is no number, missing data, an
    /// unknown RESULT or broken JSON ends as 90001, and a plug-in that throws as 17220.
    /// </summary>
    [Theory]
    [InlineData("""{"RESULT":"FAILED","DATA":{"code":"16001","description":"No"}}""", 16001)]
    [InlineData("""{"RESULT":"FAILED","DATA":{"code":"many"}}""", 90001)]
    [InlineData("""{"RESULT":"FAILED"}""", 90001)]
    [InlineData("""{"RESULT":"SUCCESS"}""", 90001)]
    [InlineData("""{"RESULT":"SUCCESS","DATA":{"transactions":[]}}""", 90001)]
    [InlineData("""{"RESULT":"OK","DATA":{"has_next":true}}""", 90001)]
    [InlineData("[", 90001)]
    [InlineData(null, 17220)]
    public void Whatever_comes_back_the_caller_is_answered_and_the_next_has_its_turn(string? message, int code)
    {
        _plugin.Answers.Enqueue(message);
        _plugin.Answers.Enqueue("""{"RESULT":"SUCCESS","DATA":{"has_next":true}}""");

        // Both are asked before either is awaited, so a first call that is left hanging or blocks
        // the line would show in the second.
        var (first, second) = (AskHistory(), AskHistory());

        AssertFails(code, () => _game.Await(first));
        Assert.True(_game.Await(second).mHasNext);

        static Task<TransactionHistory> AskHistory() =>
            To<TransactionHistory>((done, fail) => Payment.queryTransactionHistory(done, fail, 0, 1));
    }

    [Fact]
    public void An_unreadable_order_hides_none_that_follow()
    {
        // The 5 is no order object. It is passed over, and "b" behind it is still read.
        _plugin.Answers.Enqueue(
            """{"RESULT":"SUCCESS","DATA":{"orders":[{"purchase_id":"a"},5,{"purchase_id":"b"}]}}""");

        Assert.Equal(
            ["a", "b"], _game.Ask<List<Order>>(Payment.queryUnfinishedOrders).Select(order => order.mPurchaseId));
    }

    [Fact]
    public void The_id_of_the_player_at_the_store_is_kept_from_the_last_query_that_succeeded()
    {
        _plugin.Answers.Enqueue("""{"RESULT":"FAILED","DATA":{"code":"16001","description":"No"}}""");
        _plugin.Answers.Enqueue("""{"RESULT":"SUCCESS","DATA":{"x_uid":"77"}}""");

        var failure = Assert.Throws<InvalidOperationException>(() => _game.Await(GetServerXUserId.QueryXUserId()));

        Assert.Equal("error QueryXUserId, errorCode: 16001, message: No", failure.Message);
        // The failed query leaves "-1" here; only the success after it brings "77".
        Assert.Equal("-1", GetServerXUserId.getServerXUserId());
        Assert.Equal("77", _game.Await(GetServerXUserId.QueryXUserId()));
        Assert.Equal("77", GetServerXUserId.getServerXUserId());
    }

    /// <summary>
    /// Without formatted_price, the price 120 becomes "¥120", but a formatted_price that is a
    /// number gives null. The gems count only as text: 300 gives 0, "300" gives 300. The unit "M"
    /// becomes 3, while 2 stays 2, and a missing product_type becomes 2.
    /// </summary>
    [Theory]
    [InlineData("""{"price":120,"charge_gem":300,"term_unit":"M","subscription_label":"s"}""", "¥120", 0, 3, 2)]
    [InlineData(
        """{"formatted_price":1,"charge_gem":"300","term_unit":2,"subscription_label":"s","product_type":0}""",
        null, 300, 2, 0)]
    public void Products_fill_in_what_the_store_leaves_out(string json, string? price, int charge, int unit, int type)
    {
        var product = new Product(PluginObjectBase.ParseObject(json)!);

        Assert.Equal(
            (price, charge, unit, type),
            (product.mFormattedPrice, product.getCharge(), product.mSubscriptionTermUnit, product.mProductType));
    }

    /// <summary>Null among its answers is a call that throws.</summary>
    private sealed class Plugin(NativeMessages messages) : INativeBridge
    {
        public Queue<string?> Answers { get; } = [];

        public object? Call(string className, string method, params object?[] args)
        {
            // A queued null throws before anything is sent, so the library hears of it only
            // through the exception.
            var answer = Answers.Dequeue() ?? throw new IOException("No plug-in");
            // The answer goes out as a message to the callback that belongs to the method; the
            // call itself returns null.
            messages.Send(WyvReceiver.Name, PaymentCallbacks.Of(method), answer);
            return null;
        }
    }
}
