/*
 * Sends the game's requests to the payment plug-in, either for an immediate value or for an answer
 * that comes later. Plain calls go through Call and Text and return at once. Those with handlers
 * go through one of the Ask methods to AskFor, which queues them in the WyvReceiver under their
 * callback name. The receiver also holds the state, so this class has no fields of its own.
 */
using System.Text.Json.Nodes;

namespace PelkKestLib;

/// <summary>
/// The platform library: accounts, their transfer, and the store. An operation with handlers calls exactly one of them,
/// on the main thread; a failure comes with a <see cref="PaymentError.ErrorCodeType"/> and a text.
/// </summary>
public static partial class Payment
{
    public const string WYV_LIBRARY_VERSION = "1.9.15";

    private static WyvReceiver Receiver => GameServices.Get<WyvReceiver>();

    public static string SDKVersion() => WYV_LIBRARY_VERSION;

    public static bool initialize(string applicationId, string applicationSecret, Dictionary<string, string> config)
    {
        // This writes into the caller's own dictionary and replaces any value already under that
        // key.
        config["kestlib_version"] = KestlibAPI.VERSION;
        Call("initializePayment", applicationId, applicationSecret, config);
        // Reached only if the call above did not throw. The plug-in's return value is not looked
        // at.
        return Receiver.IsInitialized = true;
    }

    public static bool isInitialized() => Receiver.IsInitialized;

    public static string getConfig(string key) => NotSupported();
    public static void setConfig(string key, string value) => NotSupported();
    public static PaymentError getError(int errorCode) => new(Text("getError", errorCode));
    public static string getCountryCode() => Text("getCountryCode");
    public static string getCurrencyCode() => Text("getCurrencyCode");

    public static bool _sendLogOnce(string title, string description, string slackId, float tryPercent) =>
        Call("sendLogOnce", title, description, slackId, tryPercent) is true;

    private static string NotSupported()
    {
        Log.Info("Not supported platform.");
        return "";
    }

    /// <summary>
    /// An array given as args is passed on as the argument list itself, not as one argument within
    /// it.
    /// </summary>
    private static object? Call(string method, params object?[] args) => Native.Call(NativeClass.Payment, method, args);

    /// <summary>
    /// An answer that is null or no string becomes an empty text, so callers never get null.
    /// </summary>
    private static string Text(string method, params object?[] args) => Call(method, args) as string ?? "";

    /// <summary>For a result that can't do without its data.</summary>
    private static void Ask<T>(
        string method, object?[] args, Func<JsonObject, T> read, Action<T>? onSuccess,
        Action<int, string>? onFailure) =>
        AskFor(method, args, data => read(data ?? throw new FormatException("There is no data")), onSuccess, onFailure);

    /// <summary>
    /// The message's data is ignored, so a success without any still reaches onSuccess. The true
    /// only fills the place of a result.
    /// </summary>
    private static void Ask(string method, object?[] args, Action? onSuccess, Action<int, string>? onFailure) =>
        AskFor(method, args, _ => true, _ => onSuccess?.Invoke(), onFailure);

    /// <summary>
    /// Data that is missing, or has no array under the key, counts as an empty list and so as a
    /// success.
    /// </summary>
    private static void AskForList<T>(
        string method, string key, Func<JsonObject, T> read, Action<List<T>>? onSuccess,
        Action<int, string>? onFailure) =>
        AskFor(method, [], data => ReadList(data?[key] as JsonArray ?? [], key, read), onSuccess, onFailure);

    /// <summary>
    /// The call is wrapped because it may have to wait: it runs at once if nobody waits under the
    /// same callback name, otherwise after those before it are answered. A read function must
    /// report bad data with a FormatException, which the receiver turns into a JSON_PARSE_ERROR
    /// failure.
    /// </summary>
    private static void AskFor<T>(
        string method, object?[] args, Func<JsonObject?, T> read, Action<T>? onSuccess,
        Action<int, string>? onFailure) =>
        Receiver.Ask(PaymentCallbacks.Of(method), () => Call(method, args), read, onSuccess, onFailure);

    /// <summary>
    /// An entry that can't be read costs only itself: those after it may be orders that were paid for.
    /// </summary>
    private static List<T> ReadList<T>(JsonArray entries, string key, Func<JsonObject, T> read)
    {
        var list = new List<T>();
        foreach (var entry in entries)
        {
            // The try stands inside the loop so that one bad entry doesn't end it: of three
            // entries whose second is a number, two are returned and one is logged.
            try
            {
                list.Add(read(entry as JsonObject ?? throw new FormatException("It is no object")));
            }
            catch (FormatException e)
            {
                Log.Error($"An entry of \"{key}\" is left out: {e.Message}");
            }
        }
        return list;
    }
}
