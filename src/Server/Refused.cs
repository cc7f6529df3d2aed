namespace Tarnel.Server;

/// <summary>Ends an operation with a result code; nothing of it is kept.</summary>
public sealed class Refused(ErrorCode code, string message) : Exception(message)
{
    public ErrorCode Code { get; } = code;
}
