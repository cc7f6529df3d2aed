/*
 * Passes the platform library's unasked messages to one handler in the game. SetMessageHandler
 * puts a QzlReceiver under its name in NativeMessages, then has the core plug-in start sending.
 * The receiver checks each message's result, takes out code and text, and calls the handler.
 */
using System.Text.Json.Nodes;

namespace PelkKestLib;

/// <summary>The core of the platform library: what it tells without being asked.</summary>
public static class KestlibAPI
{
    public const string VERSION = "2.4.8";

    public enum MessageCode
    {
        /// <summary>
        /// Names without a number count on from the one before, so AuthNG is 101002. A name put in
        /// between shifts those after it.
        /// </summary>
        AuthOK = 101001, AuthNG,
        SteamInitOK = 102001, SteamInitNG, SteamAuthTicketOK, SteamAuthTicketNG,
        SteamAuthPublisherBan = 102007, SteamRestartNecessary,
        StripeWebviewOpenErr = 103001,
        GemPurchasePending = 110001, GemPurchased, GemSubmitted,
        TryAutoMigrationStart = 210001, AutoMigrationOK, AutoMigrationNG, TryAutoMigrationCancel,
        TryAutoMigrationTimeout, GooglePlayGamesAutoLoginNG,
        AutoLinkedGooglePlayGamesOK = 220001, AutoLinkedGooglePlayGamesNG,
    }

    public static void SetMessageHandler(Action<MessageCode, string?> handler)
    {
        // Listening comes first, since a message for a name with no receiver is dropped. A second
        // call replaces the handler.
        GameServices.Get<NativeMessages>().Listen(QzlReceiver.Name, new QzlReceiver(handler));
        Native.Call(NativeClass.Core, "setMessageHandler", "messageHandler");
    }
}

internal sealed class QzlReceiver(Action<KestlibAPI.MessageCode, string?> handler) : INativeReceiver
{
    public const string Name = "QzlReceiver";

    public void Receive(string method, string json)
    {
        var message = PluginObjectBase.ParseObject(json);
        // Any other result is dropped without a log entry, and the handler hears nothing of it.
        if (PluginObjectBase.TextOrNone(message?["RESULT"]) is not ("SUCCESS" or "OK")) return;
        if (message!["DATA"] is JsonObject data && PluginObjectBase.NumberOrNone(data["code"]) is { } code)
            handler((KestlibAPI.MessageCode)code, PluginObjectBase.TextOrNone(data["message"]));
        else Log.Error("A message of the platform library has no code");
    }
}

public static class QzkUtility
{
    /// <summary>Tells the platform's keepers of something that must not happen, once.</summary>
    public static bool SendLogOnce(string title, string description, string slackId, float tryPercent) =>
        Payment.isInitialized() && Payment._sendLogOnce(title, description, slackId, tryPercent);
}
