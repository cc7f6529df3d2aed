using System.Text.RegularExpressions;
using Lua;

namespace Tarnel;

/// <summary>A fault of a script; the message begins with its file and line.</summary>
public sealed partial class LuaScriptException(LuaPlace place, string what, Exception? inner = null)
    : Exception($"{place}: {what}", inner)
{
    private const string Endless = "it runs on and on without ever waiting";

    public LuaPlace Place => place;
    public string What => what;

    /// <param name="near">Stands in where the fault itself doesn't tell its place.</param>
    internal static LuaScriptException From(Exception error, LuaPlace near) => error switch
    {
        LuaScriptException known => known,
        LuaCompileException e => new(near with { Line = e.Position.Line }, e.MessageWithNearToken),
        LuaRuntimeException { InnerException: LuaScriptException known } => known,
        LuaRuntimeException e => new(LuaPlace.Of(e.LuaTraceback) ?? near, Describe(e), e.InnerException),
        LuaCanceledException e => new(LuaPlace.Of(e.LuaTraceback, isBrokenOff: true) ?? near, Endless),
        OperationCanceledException => new(near, Endless),
        _ => new(near, error.Message, error),
    };

    private static string Describe(LuaRuntimeException error) =>
        error.InnerException?.Message ?? OwnPlace().Replace(error.ErrorObject.ToString(), "");

    [GeneratedRegex(@"^\S+:\d+: ")]
    private static partial Regex OwnPlace();
}
