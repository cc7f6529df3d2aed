/*
 * Runs a loopback web server that passes a game's requests on to the local server and spoils
 * chosen answers on the way. Between comes first, as it records the server's address and gives the
 * game the proxy's instead. Serve then notes a request in Seen, takes its harm from the plan or
 * from Judge, and has Forward fetch the real answer unless the harm keeps the request from the
 * server. Damaged alters that answer before it is written or the connection is cut.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Tarnel.Server;
using Tarnel.Server.Http;

namespace Tarnel.Tests.Net;

public enum Harm
{
    None, Tampered, Unsigned, Unreadable, Oversized, Bomb, Late, BadGateway, GatewayTimeout, Teapot,
    /// <summary>
    /// CutBeforeServer drops the request unforwarded, while the other two cuts come after the
    /// server has done its work, so a second try meets what the first has already changed. The
    /// refusals are made up here and never reach the server.
    /// </summary>
    CutBeforeServer, CutBeforeAnswer, CutInAnswer, Refused, RefusedToTitle,
}

/// <summary>
/// Stands between the game and the real server, notes what passes, and does the harm that a test asks for.
/// </summary>
sealed class DamagingProxy : IDisposable
{
    /// <summary>
    /// Only the head is looked at. An entry whose path does not match stays in place and holds back
    /// those behind it, while Judge decides for the request.
    /// </summary>
    private readonly ConcurrentQueue<(string Path, Harm Harm)> _plan = [];
    private readonly WebApplication _application;
    private Uri _server = null!;

    public DamagingProxy()
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        // Port 0 has the system choose a free one, so several proxies can run at once. The real
        // address can be read from Urls only after the start.
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(System.Net.IPAddress.Loopback, 0));
        _application = builder.Build();
        _application.Run(Serve);
        // Started on the thread pool, because this wait blocks the caller, whose synchronization
        // context might be needed to go on.
        Task.Run(() => _application.StartAsync()).GetAwaiter().GetResult();
    }

    public ConcurrentQueue<(string Path, Dictionary<string, string> Headers)> Seen { get; } = [];

    /// <summary>Asked for each request that nothing is planned for.</summary>
    public Func<string, Harm> Judge { get; set; } = _ => Harm.None;

    /// <summary>Called before a connection is cut, while the game still waits.</summary>
    public Action? Cutting { get; set; }

    /// <summary>Replace the server's own in each answer.</summary>
    public Dictionary<string, string> AnswerHeaders { get; } = [];

    /// <summary>For a game's constructor.</summary>
    public GameHost Between(GameHost host)
    {
        _server = host.LocalServer;
        return host with { LocalServer = new Uri(_application.Urls.Single()) };
    }

    /// <summary>To the next request whose path holds that text.</summary>
    public void Do(Harm harm, string path = "api/") => _plan.Enqueue((path, harm));

    /// <summary>
    /// In order of arrival, one value for each matching request. A matching request without that
    /// header makes it throw.
    /// </summary>
    public string[] HeaderOf(string path, string name) =>
        [.. Seen.Where(s => s.Path.Contains(path)).Select(s => s.Headers[name])];

    public void Dispose() => Task.Run(() => _application.DisposeAsync().AsTask()).GetAwaiter().GetResult();

    /// <summary>What only a server that has gone wrong itself could send.</summary>
    private static WebAnswer Signed(WebAnswer answer, Func<GameBody, byte[]> makeBody)
    {
        // Body settings and signing key come from the same settings folder, so the signature fits
        // the new body and the game gets as far as its content. The new headers replace the
        // answer's own, so nothing but the signature is left of them.
        var settings = Path.Combine(AppContext.BaseDirectory, "settings");
        var servers = ServersFile.Load(Path.Combine(settings, "servers.json"), new Uri("http://127.0.0.1/"));
        var body = makeBody(new GameBody(new BodyChain(servers.Body)));
        var signature = new AnswerSigner(LocalServerSettings.Load(settings).SigningKey).Sign(body);
        return answer with { Body = body, Headers = new Dictionary<string, string> { ["x-signature"] = signature } };
    }

    /// <summary>In the server's name, which never hears of the request.</summary>
    private static WebAnswer Refusal(string path, ErrorCode code) => path.StartsWith("/api/", StringComparison.Ordinal)
        ? Signed(new(200, "", new Dictionary<string, string>(), []), codec => codec.Pack(
            JsonSerializer.SerializeToUtf8Bytes(new FailedResponsePayload { code = (int)code }, ApiJson.Options)))
        : new(500, "", new Dictionary<string, string>(), []);

    /// <summary>
    /// Tampered flips the bits of the last byte and keeps the old signature, so length and headers
    /// still look right; it needs a body that is not empty. Bomb packs 70 &lt;&lt; 20 = 73,400,320
    /// zero bytes, whereas Oversized is just one byte over the limit as sent. Harms without a case
    /// here pass the answer on unchanged, since Serve deals with them.
    /// </summary>
    private static WebAnswer Damaged(WebAnswer answer, Harm harm) => harm switch
    {
        Harm.Tampered => answer with { Body = [.. answer.Body[..^1], (byte)~answer.Body[^1]] },
        Harm.Unsigned =>
            answer with { Headers = answer.Headers.Where(header => header.Key != "x-signature").ToDictionary() },
        Harm.Unreadable => Signed(answer, codec => codec.Pack("""{"code":0,"name":"secret","""u8)),
        Harm.Bomb => Signed(answer, codec => codec.Pack(new byte[70 << 20])),
        Harm.Oversized => answer with { Body = new byte[WebRequest.LargestAnswer + 1] },
        Harm.BadGateway => answer with { Status = 502, Body = [.. "<html>secret</html>"u8] },
        Harm.GatewayTimeout => answer with { Status = 504, Body = [] },
        Harm.Teapot => Signed(answer, codec => codec.Pack("""{"code":12,"message":"tea"}"""u8)) with { Status = 418 },
        _ => answer,
    };

    private async Task Serve(HttpContext context)
    {
        var path = context.Request.Path.Value!;
        var headers =
            context.Request.Headers.Where(h => h.Key.StartsWith("x-")).ToDictionary(h => h.Key, h => $"{h.Value}");
        Seen.Enqueue((path, headers));
        var harm = _plan.TryPeek(out var next) && path.Contains(next.Path) && _plan.TryDequeue(out _)
            ? next.Harm
            : Judge(path);
        var answer = harm switch
        {
            Harm.CutBeforeServer => null,
            Harm.Refused => Refusal(path, ErrorCode.UserCharacterCountMax),
            Harm.RefusedToTitle => Refusal(path, ErrorCode.InvalidInputData),
            _ => Damaged(await Forward(context.Request, headers), harm),
        };
        // The server has already acted by now. The wait ends only when the game gives up, and then
        // by an exception, so nothing is written.
        if (harm == Harm.Late) await Task.Delay(Timeout.Infinite, context.RequestAborted);
        if (answer is null || harm == Harm.CutBeforeAnswer)
        {
            Cutting?.Invoke();
            context.Abort();
            return;
        }
        context.Response.StatusCode = answer.Status;
        // The full length is announced even for CutInAnswer, which then writes half of it: of 101
        // bytes, 50.
        context.Response.ContentLength = answer.Body.Length;
        // The test's headers come last, so they overwrite the server's of the same name.
        foreach (var (name, value) in answer.Headers.Concat(AnswerHeaders).Where(h => h.Key.StartsWith("x-")))
            context.Response.Headers[name] = value;
        // The line is closed on an answer that ends before its length.
        await context.Response.Body.WriteAsync(
            answer.Body.AsMemory(0, answer.Body.Length / (harm == Harm.CutInAnswer ? 2 : 1)));
    }

    /// <summary>
    /// Carries over the path, the x- headers and, for a POST, the body. Other methods pass null
    /// instead of an empty body.
    /// </summary>
    private async Task<WebAnswer> Forward(HttpRequest request, Dictionary<string, string> headers)
    {
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        return await new WebRequest(new Uri(_server, request.Path.Value), TimeoutSeconds: 0)
        {
            Headers = headers,
            Body = HttpMethods.IsPost(request.Method) ? body.ToArray() : null,
        }.SendAsync();
    }
}
