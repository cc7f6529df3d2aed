using System.Net;
using System.Net.Http.Headers;
using Microsoft.AspNetCore.Http;
using Tarnel.Engine.Content;
using Tarnel.Server.Hosting;

namespace Tarnel.Server.Assets;

/// <summary>
/// Serves a folder of bundles and catalogues at "assets/PLATFORM/", the same for every platform, and names the hash
/// that clients should use.
/// </summary>
public sealed class AssetServer(string folder, IContentSource content)
{
    public const string Route = "/assets/";

    private const int ChunkSize = 256 << 10;

    private readonly Lock _publishing = new();
    private readonly Throttle _throttle = new();
    private bool _hasTrial;

    public string Folder => folder;

    /// <summary>Without one, each client is told the hash that it has.</summary>
    public string? AnnouncedHash { get; set; }

    /// <summary>For all connections together; 0 is as fast as it goes.</summary>
    public long BytesPerSecond { get; set; }

    /// <summary>Slows the trial edition down to take about this long, so that there is time to watch it.</summary>
    public TimeSpan TrialDuration { get; set; }

    public async Task Serve(HttpContext context)
    {
        var path = context.Request.Path.Value![Route.Length..].Split('/', 2)[^1];
        if (!HttpMethods.IsGet(context.Request.Method) || !ContentNames.IsPath(path)
            || Find(path, GuestLimits.GuestOf(context)) is not { } found)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        await using var file =
            new FileStream(found, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, 0);
        var from = RangeStart(context.Request);
        if (from > 0 && from >= file.Length)
        {
            context.Response.StatusCode = StatusCodes.Status416RangeNotSatisfiable;
            return;
        }
        if (from > 0)
        {
            context.Response.StatusCode = StatusCodes.Status206PartialContent;
            context.Response.Headers.ContentRange = $"bytes {from}-{file.Length - 1}/{file.Length}";
        }
        file.Position = from;
        context.Response.ContentLength = file.Length - from;
        await Send(file, context);
    }

    /// <summary>Clients only ask for the rest of a file; any other range gets all of it.</summary>
    private static long RangeStart(HttpRequest request) =>
        RangeHeaderValue.TryParse(request.Headers.Range, out var range)
        && range.Ranges.ToArray() is [{ From: { } from, To: null }]
            ? from
            : 0;

    private string? Find(string path, IPAddress? guest)
    {
        if (content is BuiltInContent { BuildInfo.TrialAssetHash: var hash } builtIn && path.StartsWith(hash)
            // Packing it costs the host much, which is not for others to decide.
            && (guest is null || AnnouncedHash == hash))
            PublishTrial(builtIn);
        var file = Path.Combine(folder, path);
        return File.Exists(file) ? file : null;
    }

    /// <summary>Made when a client first asks for it, in place of the last run's.</summary>
    private void PublishTrial(BuiltInContent builtIn)
    {
        lock (_publishing)
        {
            if (_hasTrial) return;
            var size = TrialEdition.Publish(builtIn, folder);
            if (TrialDuration > TimeSpan.Zero) BytesPerSecond = (long)(size / TrialDuration.TotalSeconds);
            _hasTrial = true;
        }
    }

    private async Task Send(FileStream file, HttpContext context)
    {
        var body = context.Response.BodyWriter;
        await context.Response.StartAsync();
        while (file.Position < file.Length && !context.RequestAborted.IsCancellationRequested)
        {
            var rate = BytesPerSecond;
            var size = (int)(rate > 0 ? Math.Clamp(rate / 100, 1, ChunkSize) : ChunkSize);
            var count = file.Read(body.GetSpan(size)[..size]);
            body.Advance(count);
            await body.FlushAsync();
            if (rate > 0) await _throttle.PassAsync(TimeSpan.FromSeconds((double)count / rate), context.RequestAborted);
        }
    }
}
