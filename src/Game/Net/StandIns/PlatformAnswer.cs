using System.Text.Json;
using System.Text.Json.Nodes;
using PelkKestLib;

namespace Tarnel.StandIns;

/// <summary>The result of an operation of the platform, or the code and description of its failure.</summary>
public sealed record PlatformAnswer(bool IsSuccess, JsonObject Data)
{
    public static PlatformAnswer Unreachable =>
        Failure(PlatformCode.COMMON_NETWORK_ERROR, "The platform can't be reached");

    public static PlatformAnswer Success(object result) =>
        new(true, JsonSerializer.SerializeToNode(result)!.AsObject());

    public static PlatformAnswer Failure(PlatformCode code, string description) =>
        Success(PlatformFailure.Of(code, description)) with { IsSuccess = false };

    /// <summary>What fails on this device is answered too: the game waits for it.</summary>
    public static PlatformAnswer Of(Exception failure, string operation)
    {
        Log.Error($"The platform's {operation} failed: {failure.Message}", failure);
        // The one thing that it stores is the device's key, with what belongs to it.
        return Failure(
            failure is IOException
                ? PlatformCode.UPDATE_USER_TOKEN_SAVE_KEYPAIR_FAILED
                : PlatformCode.COMMON_INTERNAL_CLIENT_ERROR,
            failure.Message);
    }

    public string Text(string key) => PluginObjectBase.TextOrNone(Data[key]) ?? "";

    public bool FailedWith(PlatformCode code) => !IsSuccess && Text("code") == $"{(int)code}";

    /// <summary>As plug-ins send it to their receivers.</summary>
    public string Envelope(string success) =>
        new JsonObject { ["RESULT"] = IsSuccess ? success : "FAILED", ["DATA"] = Data.DeepClone() }.ToJsonString();
}
