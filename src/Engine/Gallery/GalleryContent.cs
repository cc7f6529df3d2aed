using System.Reflection;
using Tarnel.Engine.Content;

namespace Tarnel.Engine.Gallery;

/// <summary>The documents that assemblies carry with them, for what must show without any other content.</summary>
public sealed class GalleryContent(params Assembly[] assemblies) : IContentSource
{
    public async Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default)
    {
        using var stream = assemblies.Select(a => a.GetManifestResourceStream(address))
            .FirstOrDefault(s => s is not null)
            ?? throw new FileNotFoundException($"There is no document {address}");
        var content = new byte[stream.Length];
        await stream.ReadExactlyAsync(content, cancellation);
        return content;
    }
}
