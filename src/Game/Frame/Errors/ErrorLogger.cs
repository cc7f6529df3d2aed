namespace Tarnel.Error;

/// <summary>Writes the one log entry that each reported error gets.</summary>
internal static class ErrorLogger
{
    public static void Log(ErrorHandle errorHandle, ErrorGroup group, Enum code, Exception? exception)
    {
        var text = $"[{group} {code}]"
            + Part(" ROUTING: ", errorHandle.Routing)
            + Part(" MESSAGE: ", errorHandle.Message)
            + Part(" DEBUG: ", errorHandle.DebugMessage)
            + Part(" EXCEPTION: ", exception?.Message)
            + Part(" STACKTRACE: ", errorHandle.StackTrace);
        DefaultLogger.LogException(new Exception(text, exception));
    }

    private static string Part(string name, string? value) => string.IsNullOrEmpty(value) ? "" : name + value;
}
