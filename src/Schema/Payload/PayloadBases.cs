namespace HTTPComm;

/// <summary>What every request carries; <c>hdr</c> is filled in by the transport.</summary>
public class RequestPayload { public string? hdr; }

/// <summary>A request that takes what a discount may change.</summary>
public class PricedRequestPayload : RequestPayload
{
    /// <summary>What the player was shown: the server takes nothing else. Null where he was shown none; free is 0.</summary>
    public int? shownPrice;
}

/// <summary>A request that a route of <see cref="Tarnel.ApiSchema.Payload.ApiRoutes"/> answers with that type.</summary>
public interface IRequest<TResponse> where TResponse : ResponsePayload;

/// <summary>A ready JSON object, sent instead of a serialised payload.</summary>
public class RawRequestPayload : RequestPayload { public string? body; }

/// <summary>What every answer carries: 0 is success, anything else a failure.</summary>
public class ResponsePayload { public int code; }

public class FailedResponsePayload : ResponsePayload { public string? message; }

/// <summary>The whole decoded answer, for callers that want no typed payload.</summary>
public class RawSuccessResponsePayload : ResponsePayload { public string? body; }

/// <summary>The body that comes with an HTTP error status.</summary>
public class ServerErrorResponse { public int code; public string? message; }
