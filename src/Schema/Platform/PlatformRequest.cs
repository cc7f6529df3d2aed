using System.Text.Json;
using HTTPComm;

namespace PelkKestLib;

/// <summary>
/// What a device posts as JSON to an operation of the platform's server. The answer is the operation's result, or with
/// an error status a <see cref="PlatformFailure"/>.
/// </summary>
/// <param name="arguments">The text of a JSON array.</param>
/// <param name="signature">Of operation and arguments, by the device's key.</param>
public sealed record PlatformRequest(DeviceAuthorization device, string arguments, string signature)
{
    public static PlatformRequest Create(
        string appId, string appSecret, DeviceKey key, string operation, object?[] args)
    {
        var arguments = JsonSerializer.Serialize(args);
        return new(DeviceAuthorization.Create(appId, appSecret, key), arguments, key.Sign(operation + arguments));
    }

    public bool IsSignedFor(string operation) => DeviceKey.Verify(device.public_key, operation + arguments, signature);
}

/// <param name="code">A <see cref="PaymentError.ErrorCodeType"/>, as a decimal text.</param>
public sealed record PlatformFailure(string code, string description)
{
    /// <summary>The platform has no code of its own for a full disk, so it gives the game server's.</summary>
    public const PaymentError.ErrorCodeType CanNotSave =
        (PaymentError.ErrorCodeType)Tarnel.ApiSchema.Struct.Enum.ErrorCode.CanNotSave;

    public static PlatformFailure Of(PaymentError.ErrorCodeType code, string description) =>
        new($"{(int)code}", description);
}
