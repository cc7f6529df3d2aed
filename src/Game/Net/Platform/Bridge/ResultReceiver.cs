using System.Globalization;
using System.Text.Json.Nodes;
using static PelkKestLib.PaymentError.ErrorCodeType;

namespace PelkKestLib;

/// <summary>
/// Brings the results of a plug-in to those who asked. A result names only its callback, so calls under one name take
/// turns. Each is answered exactly once, whatever comes back.
/// </summary>
/// <param name="success">What "RESULT" says when all went well.</param>
public abstract class ResultReceiver(string success) : INativeReceiver
{
    private const string InternalError = "Internal error occurred . (90001)";

    private readonly Dictionary<string, Queue<Caller>> _callers = [];

    public bool IsWaitingFor(string callback) => _callers.TryGetValue(callback, out var callers) && callers.Count > 0;

    /// <param name="read">Makes the result from the message's data, which may be missing.</param>
    public void Ask<T>(
        string callback, Action call, Func<JsonObject?, T> read, Action<T>? onSuccess, Action<int, string>? onFailure)
    {
        if (!_callers.TryGetValue(callback, out var callers)) _callers[callback] = callers = [];
        callers.Enqueue(new Caller(call, Prepare, onFailure));
        if (callers.Count == 1) Begin(callers);

        Action Prepare(JsonObject? data)
        {
            var result = read(data);
            return () => onSuccess?.Invoke(result);
        }
    }

    public void Receive(string method, string json)
    {
        if (!IsWaitingFor(method))
        {
            Log.Error($"Callback Not Found: {method}");
            return;
        }
        var callers = _callers[method];
        Finish(callers, Read(callers.Peek(), method, PluginObjectBase.ParseObject(json)));
    }

    private static void Begin(Queue<Caller> callers)
    {
        var caller = callers.Peek();
        try
        {
            caller.Call();
        }
        catch (Exception e)
        {
            Log.Error($"A call of the platform library failed: {e.Message}", e);
            Finish(callers, caller.Failing((int)COMMON_INTERNAL_CLIENT_ERROR, e.Message));
        }
    }

    /// <summary>The next call begins first: a handler that throws then holds nobody up.</summary>
    private static void Finish(Queue<Caller> callers, Action answer)
    {
        callers.Dequeue();
        if (callers.Count > 0) Begin(callers);
        answer();
    }

    private static Action ReadFailure(Caller caller, JsonObject data)
    {
        var text = PluginObjectBase.TextOrNone(data["code"]) ?? "0";
        var code = int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : (int)JSON_PARSE_ERROR;
        return caller.Failing(code, PluginObjectBase.TextOrNone(data["description"]) ?? "");
    }

    /// <summary>Messages are never logged: they carry transfer codes and tokens.</summary>
    private Action Read(Caller caller, string callback, JsonObject? message)
    {
        var result = PluginObjectBase.TextOrNone(message?["RESULT"]);
        var data = message?["DATA"] as JsonObject;
        try
        {
            if (result == success) return caller.Prepare(data);
            if (result == "FAILED" && data is not null) return ReadFailure(caller, data);
            Log.Error($"failed to call callback due to no result. {callback}");
        }
        catch (FormatException e)
        {
            Log.Error($"[error] Json parse. {callback}: {e.Message}");
        }
        return caller.Failing((int)JSON_PARSE_ERROR, InternalError);
    }

    private sealed record Caller(Action Call, Func<JsonObject?, Action> Prepare, Action<int, string>? OnFailure)
    {
        public Action Failing(int code, string message) => () => OnFailure?.Invoke(code, message);
    }
}
