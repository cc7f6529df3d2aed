using Tarnel.Engine;
using Tarnel.Engine.Content;

namespace Tarnel.Bench;

/// <summary>
/// A bundle of 200 MB from the local server into the cache, verified, against a plain copy of the same address.
/// </summary>
internal static class Downloads
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var folder = new TemporaryFolder();
        return [("download of 200 MB, times as long as a plain copy", Measure(folder.Path), 1 / 0.7)];
    }

    private static double Measure(string folder)
    {
        using var world = new World();
        using var game = new LocalGame(folder);
        var bundle = Bundle.Write(game.Server.Assets.Folder, "large.bundle", ["large"], _ => new byte[200_000_000]);
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        var copy = Path.Combine(folder, "copy");

        // By turns, so that both meet the same machine.
        var (plain, own) = (double.MaxValue, double.MaxValue);
        for (var i = 0; i < 6; i++)
        {
            plain = Math.Min(plain, Timing.BestOf(1, () => CopyAsync().GetAwaiter().GetResult()));
            File.Delete(copy);
            own = Math.Min(own, Timing.BestOf(1, Fetch));
            AddressableManager.ClearCache();
        }
        return own / plain;

        async Task CopyAsync()
        {
            await using var body = await client.GetStreamAsync(RemoteCDNSettings.RemoteUrl + bundle.InternalId);
            await using var file = File.Create(copy);
            await body.CopyToAsync(file);
        }

        void Fetch() => world.StepThrough(game.Container.Resolve<BundleFetcher>().FetchAsync(bundle));
    }
}
