/*
 * Keeps the callback name that the game registers through setMessageHandler, and sends platform
 * codes to it in a success envelope.
 */
using PelkKestLib;

namespace Tarnel.StandIns;

/// <summary>Sends the messages that nobody asked for, once the game listens.</summary>
public sealed class CorePlugin(NativeMessages messages) : INativePlugin
{
    private string? _callback;

    public string ClassName => NativeClass.Core;
    public bool IsHeard => _callback is not null;

    public object? Call(string method, object?[] args) =>
        method == "setMessageHandler"
            ? _callback = (string)args[0]!
            : throw new MissingMethodException(ClassName, method);

    public void Tell(KestlibAPI.MessageCode code)
    {
        var message = PlatformAnswer.Success(new { code = (int)code, message = $"{code}" });
        // Until a handler is set the message is dropped, not queued; IsHeard tells beforehand
        // whether it would go out.
        if (_callback is not null) messages.Send(QzlReceiver.Name, _callback, message.Envelope("SUCCESS"));
    }
}
