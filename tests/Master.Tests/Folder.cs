/*
 * Serves content from disk by joining the requested address to the directory given at
 * construction.
 */
using Tarnel.Engine.Content;

namespace Tarnel.Master.Tests;

/// <summary>Content as the compiler leaves it.</summary>
internal sealed class Folder(string path) : IContentSource
{
    public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default) =>
        File.ReadAllBytesAsync(Path.Combine(path, address), cancellation);
}
