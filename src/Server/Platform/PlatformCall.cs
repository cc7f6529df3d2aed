using System.Net;
using System.Text.Json.Nodes;
using PelkKestLib;

namespace Tarnel.Server.Platform;

/// <summary>An operation of the platform; what it gives is written as JSON.</summary>
public delegate object PlatformOperation(PlatformCall call);

/// <summary>One that takes the database's lock itself, and only for a part of its work.</summary>
public delegate Task<object> SlowPlatformOperation(PlatformCall call);

/// <summary>A device that has proved its key, with the arguments of its operation.</summary>
/// <param name="Now">Unix seconds.</param>
/// <param name="Guest">Where the caller is, if not on the server's machine.</param>
public sealed record PlatformCall(
    string AppId, string PublicKey, JsonArray Arguments, long Now, IPAddress? Guest = null)
{
    private const int LongestKept = 200;

    public string Text(int index) => PluginObjectBase.TextOrNone(At(index)) ?? throw Unfit(index);

    /// <summary>One that is kept.</summary>
    public string ShortText(int index) =>
        Text(index) is { Length: <= LongestKept } text ? text : throw new PlatformRefusal(
            PlatformCode.COMMON_INVALID_PARAMETER, $"Argument {index + 1} is too long");

    public double Number(int index) => PluginObjectBase.NumberOrNone(At(index)) ?? throw Unfit(index);
    public bool Flag(int index) => At(index)?.GetValueKind() == System.Text.Json.JsonValueKind.True;

    /// <summary>A text of a result that the device has handed back as its first argument.</summary>
    public string Member(string key) =>
        PluginObjectBase.TextOrNone(PluginObjectBase.ParseObject(Text(0))?[key]) ?? throw Unfit(0);

    private JsonNode? At(int index) => Arguments.ElementAtOrDefault(index);

    private static PlatformRefusal Unfit(int index) =>
        new(PlatformCode.COMMON_INVALID_PARAMETER, $"Argument {index + 1} is missing or of another kind");
}

/// <summary>Ends an operation of the platform with one of its error codes.</summary>
public sealed class PlatformRefusal(PlatformCode code, string message) : Exception(message)
{
    public PlatformCode Code { get; } = code;
}
