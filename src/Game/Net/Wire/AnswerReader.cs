/*
 * Unpacks the body of an answer with the request's GameBody and reads it as JSON.
 * ApiTransportRequest.Exchange picks the method: ReadError for an HTTP error, Unverified where the
 * signature check fails, Read for the rest. An InvalidDataException or JsonException on the way
 * becomes a failure with code 599 and isn't thrown.
 */
using System.Text.Json;

namespace HTTPComm;

/// <summary>Turns the bytes of an answer into its payload or its failure, on any thread.</summary>
/// <remarks>Failures tell status and length, never the body: they end up in crash reports.</remarks>
internal static class AnswerReader
{
    private const int LargestText = 64 << 20;

    public static ApiFailure ReadError(WebAnswer answer, GameBody codec)
    {
        // HttpStatus stays 0 here, and MayRetry wants one above 0, so a timeout isn't sent again.
        if (answer.Status is 408 or 504) return new ApiFailure(ClientServerError.TimeOut);
        try
        {
            var error = ApiJson.Read<ServerErrorResponse>(codec.Unpack(answer.Body, LargestText).Span);
            var failure = new ApiFailure(ClientServerError.ErrorResponse, error.code, error.message ?? "");
            return failure with { HttpStatus = answer.Status };
        }
        catch (Exception e) when (e is InvalidDataException or JsonException)
        {
            return Unreadable(answer, e) with { HttpStatus = answer.Status };
        }
    }

    public static ApiResult<T> Read<T>(WebAnswer answer, GameBody codec) where T : ResponsePayload
    {
        try
        {
            var text = codec.Unpack(answer.Body, LargestText).Span;
            // The text is read twice: first for its code, where anything but 0 is a refusal, and
            // only then as T.
            var head = ApiJson.Read<FailedResponsePayload>(text);
            if (head.code != 0) return new ApiFailure(ClientServerError.FailedResponse, head.code, head.message ?? "");
            var payload = typeof(T) == typeof(RawSuccessResponsePayload)
                ? new RawSuccessResponsePayload { body = System.Text.Encoding.UTF8.GetString(text) } as T
                : ApiJson.Read<T>(text);
            return new ApiResult<T>(payload, null);
        }
        catch (Exception e) when (e is InvalidDataException or JsonException)
        {
            // No HttpStatus is added, unlike in ReadError, so this failure isn't retried.
            return Unreadable(answer, e);
        }
    }

    public static ApiFailure Unverified(WebAnswer answer) =>
        ApiFailure.Unreadable($"failed to verify the response. Body: {answer.Body.Length} bytes");

    private static ApiFailure Unreadable(WebAnswer answer, Exception e) =>
        ApiFailure.Unreadable($"HTTP {answer.Status}, {answer.Body.Length} bytes: {e.Message}");
}
