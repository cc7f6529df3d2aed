using System.Net.Http.Headers;

namespace HTTPComm;

/// <summary>What came back, whatever its status. Names of headers are found in any case.</summary>
public sealed record WebAnswer(int Status, string Reason, IReadOnlyDictionary<string, string> Headers, byte[] Body)
{
    public bool IsError => Status >= 400;
}

/// <summary>One HTTP exchange of raw bytes, on any thread: a POST where there is a body, else a GET.</summary>
public sealed record WebRequest(Uri Address, int TimeoutSeconds)
{
    public const int LargestAnswer = 16 << 20;

    private static readonly HttpClient Outward = CreateClient(useProxy: true);
    private static readonly HttpClient Loopback = CreateClient(useProxy: false);

    public Dictionary<string, string> Headers { get; init; } = [];
    public byte[]? Body { get; init; }
    public string ContentType { get; init; } = GameBody.ContentType;

    /// <exception cref="HttpRequestException">No answer came, not all of it, or not in time.</exception>
    /// <exception cref="InvalidDataException">The answer is larger than any that a server of ours gives.</exception>
    public async Task<WebAnswer> SendAsync()
    {
        using var limit = new CancellationTokenSource();
        if (TimeoutSeconds > 0) limit.CancelAfter(TimeSpan.FromSeconds(TimeoutSeconds));
        using var message = CreateMessage();
        try
        {
            using var answer = await ClientFor(Address).SendAsync(message, limit.Token);
            var headers = answer.Headers.NonValidated.ToDictionary(
                header => header.Key, header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase);
            var body = await answer.Content.ReadAsByteArrayAsync(limit.Token);
            return new WebAnswer((int)answer.StatusCode, answer.ReasonPhrase ?? "", headers, body);
        }
        catch (OperationCanceledException)
        {
            throw new HttpRequestException($"No answer within {TimeoutSeconds} s");
        }
        catch (HttpRequestException e) when (e.HttpRequestError == HttpRequestError.ConfigurationLimitExceeded)
        {
            throw new InvalidDataException($"The answer is larger than {LargestAnswer} bytes", e);
        }
    }

    internal static HttpClient ClientFor(Uri address) => address.IsLoopback ? Loopback : Outward;

    private HttpRequestMessage CreateMessage()
    {
        var message = new HttpRequestMessage(Body is null ? HttpMethod.Get : HttpMethod.Post, Address);
        foreach (var (name, value) in Headers) message.Headers.Add(name, value);
        if (Body is null) return message;
        message.Content =
            new ByteArrayContent(Body) { Headers = { ContentType = new MediaTypeHeaderValue(ContentType) } };
        return message;
    }

    private static HttpClient CreateClient(bool useProxy) =>
        new(new SocketsHttpHandler { UseProxy = useProxy, UseCookies = false, AllowAutoRedirect = false })
        {
            Timeout = Timeout.InfiniteTimeSpan,
            MaxResponseContentBufferSize = LargestAnswer,
        };
}
