/*
 * Downloads one address into memory, or into a file that may already hold the beginning. Both ways
 * use RequestAsync, which sorts the server's answers, and ReceiveAsync, which hands on the body in
 * chunks; for a file, CompleteAsync digests finished blocks in tasks while the rest arrives. They
 * share the _silence timer, which can't be used again once it has fired. InvalidDataException
 * marks a file as useless and makes ToFileAsync delete it, while other failures keep its bytes.
 */
using System.Buffers;
using System.Net;
using System.Net.Http.Headers;
using Microsoft.Win32.SafeHandles;

namespace Tarnel;

/// <summary>
/// One file on its way from a server, off the main thread. It is cancelled when the server stays silent.
/// </summary>
internal sealed class Transfer(Uri address, TimeSpan patience, CancellationToken end) : IDisposable
{
    private const int ChunkSize = 1 << 20;

    private readonly CancellationTokenSource _silence = CancellationTokenSource.CreateLinkedTokenSource(end);

    public async Task<byte[]> ToMemoryAsync(int largest)
    {
        using var response = await RequestAsync(from: 0);
        using var bytes = new MemoryStream();
        await ReceiveAsync(response, largest, bytes.Write);
        return bytes.ToArray();
    }

    /// <summary>
    /// Completes a file that may hold the bundle's beginning, and verifies it. A file that can't become the bundle is
    /// deleted. Nothing is flushed: whoever opens a bundle verifies it again.
    /// </summary>
    public async Task ToFileAsync(BundleInfo bundle, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        try
        {
            // The handle is closed when the try block is left, so the catch deletes a file that is
            // no longer open here.
            using var file = HeldFile.Try(
                () => File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
            if (await CompleteAsync(file, bundle.Size) != bundle.Digest)
                throw new InvalidDataException("its digest differs");
        }
        catch (InvalidDataException)
        {
            WholeFile.Delete(path);
            throw;
        }
    }

    public void Dispose() => _silence.Dispose();

    /// <returns>The digest of the whole file.</returns>
    private async Task<string> CompleteAsync(SafeFileHandle file, long size)
    {
        var length = RandomAccess.GetLength(file);
        // A file as long as the bundle or longer needs no request: it is only digested, and the
        // length check rejects the longer one. With 40 of 100 bytes there, the request starts at
        // 40 and at most 60 more are accepted.
        using var response = length < size ? await RequestAsync(length) : null;
        // A server may ignore the range and send it all.
        if (response is { StatusCode: HttpStatusCode.OK } && length > 0) RandomAccess.SetLength(file, length = 0);

        var blocks = new List<Task<byte[]>>();
        try
        {
            DigestWholeBlocks();
            if (response is not null) await ReceiveAsync(response, size - length, Append);
        }
        finally
        {
            // They must have let go of the file.
            await Task.WhenAll(blocks);
        }
        if (length != size) throw new InvalidDataException($"it has {length} of {size} bytes");
        return BundleDigest.Join(await Task.WhenAll(blocks));

        void Append(ReadOnlySpan<byte> bytes)
        {
            // Written before length grows, because a block is read by its own task as soon as
            // length covers it.
            RandomAccess.Write(file, bytes, length);
            length += bytes.Length;
            DigestWholeBlocks();
        }

        void DigestWholeBlocks()
        {
            // The last block may be shorter: with a size of 2.5 blocks, the third counts as whole
            // once length reaches size.
            while (Next() < size && Math.Min(Next() + BundleDigest.BlockSize, size) <= length)
            {
                // Copied now, since Next() moves on when the task is added.
                var start = Next();
                blocks.Add(Task.Run(() => BundleDigest.OfBlock(file, start, size)));
            }
        }

        long Next() => (long)blocks.Count * BundleDigest.BlockSize;
    }

    private async Task<HttpResponseMessage> RequestAsync(long from)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        if (from > 0) request.Headers.Range = new RangeHeaderValue(from, null);
        _silence.CancelAfter(patience);
        var client = HTTPComm.WebRequest.ClientFor(address);
        // Returns at the headers; if the body were buffered here, the silence timer could not be
        // renewed for each chunk.
        var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, _silence.Token);
        if (response.IsSuccessStatusCode) return response;
        response.Dispose();
        // The server has nothing beyond the bytes on disk although the bundle is longer, so they
        // must go. Other refusals leave them for the next attempt.
        throw response.StatusCode == HttpStatusCode.RequestedRangeNotSatisfiable
            ? new InvalidDataException("the server's file is too short")
            : new HttpRequestException($"the server answers {(int)response.StatusCode}");
    }

    private async Task ReceiveAsync(HttpResponseMessage response, long most, Action<ReadOnlySpan<byte>> take)
    {
        var body = await response.Content.ReadAsStreamAsync(_silence.Token);
        using var buffer = MemoryPool<byte>.Shared.Rent(ChunkSize);
        while (await body.ReadAsync(buffer.Memory, _silence.Token) is > 0 and var count)
        {
            // Checked before the chunk is taken, so no byte beyond the limit is stored; exactly
            // the limit leaves 0 and passes.
            if ((most -= count) < 0) throw new InvalidDataException("the server's file is too long");
            take(buffer.Memory.Span[..count]);
            _silence.CancelAfter(patience);
        }
    }
}
