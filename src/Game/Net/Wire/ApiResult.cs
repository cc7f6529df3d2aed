namespace HTTPComm;

/// <summary>How a request ended: with a payload or with a failure, never both.</summary>
public readonly record struct ApiResult<T>(T? Payload, ApiFailure? Failure) where T : ResponsePayload
{
    /// <summary>Whether a verified answer was read, be it a refusal.</summary>
    public bool WasAnswered => Failure is null or { Kind: ClientServerError.FailedResponse };

    public static implicit operator ApiResult<T>(ApiFailure failure) => new(null, failure);
}

/// <param name="Code">The server's result code, where it gave one.</param>
public sealed record ApiFailure(ClientServerError Kind, int Code = 0, string Message = "", Exception? Exception = null)
{
    /// <summary>The code of an answer that can't be read or verified.</summary>
    public const int UnreadableCode = 599;

    /// <summary>Of an HTTP error; else 0.</summary>
    public int HttpStatus { get; init; }

    public static ApiFailure Unreadable(string why) => new(ClientServerError.ErrorResponse, UnreadableCode, why);
}
