using Google.FlatBuffers;
using MasterConverter;
using Tarnel.Engine.Content;

namespace Tarnel.Master;

/// <summary>Told of each table that can't be opened, before those who wait for it.</summary>
public delegate void TableFailed(Exception error);

/// <summary>Opens table files: reads, decrypts, verifies.</summary>
public sealed class TableReader(IContentSource content, TableSettings settings, TableFailed? failed = null)
{
    /// <summary>Fails naming the file when it is missing, damaged or no table of this type.</summary>
    public async Task<T> ReadAsync<T>(string address) where T : class, IMasterContainer<T>, new()
    {
        try
        {
            return Open<T>(await content.ReadAsync(address));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            var error = new InvalidDataException($"Failed to load master async. path: {address} ({e.Message})", e);
            failed?.Invoke(error);
            throw error;
        }
    }

    public Task<T> ReadAsync<T>() where T : class, IMasterContainer<T>, new() =>
        ReadAsync<T>(MasterAddressableAssetAddressResolver.ToAddress(typeof(T)));

    private T Open<T>(byte[] file) where T : class, IMasterContainer<T>, new() =>
        new T().GetRoot(new ByteBuffer(Cryptograph.Decrypt(file, settings.TablePassword)));
}
