namespace Tarnel.Engine.Content;

/// <summary>The bundles that have been read from. Each is verified once and then stays open.</summary>
public sealed class OpenBundles : IDisposable
{
    private readonly Dictionary<string, Bundle> _byDigest = [];

    public byte[] Read(string bundlePath, ContentLocation location)
    {
        lock (_byDigest)
        {
            if (!_byDigest.TryGetValue(location.Bundle.Digest, out var bundle))
                _byDigest[location.Bundle.Digest] = bundle = Bundle.Open(bundlePath, location.Bundle);
            return bundle.Read(location.File);
        }
    }

    /// <summary>The next read opens its bundle anew.</summary>
    public void CloseAll()
    {
        lock (_byDigest)
        {
            foreach (var bundle in _byDigest.Values) bundle.Dispose();
            _byDigest.Clear();
        }
    }

    public void Dispose() => CloseAll();
}
