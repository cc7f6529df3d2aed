using System.Security.Cryptography;
using Google.FlatBuffers;
using MasterConverter;
using Tarnel.Engine.Content;

namespace Tarnel.Master;

/// <summary>Opens table files: reads, decrypts, verifies.</summary>
public sealed class TableReader(IContentSource content, TableSettings settings)
{
    /// <summary>Fails naming the file when it is missing, damaged or no table of this type.</summary>
    public async Task<T> ReadAsync<T>(string address) where T : class, IMasterContainer<T>, new()
    {
        try
        {
            return Open<T>(await content.ReadAsync(address));
        }
        catch (Exception e)
            when (e is IOException or InvalidDataException or CryptographicException or ArgumentException)
        {
            throw new InvalidDataException($"Failed to load master async. path: {address} ({e.Message})", e);
        }
    }

    public Task<T> ReadAsync<T>() where T : class, IMasterContainer<T>, new() =>
        ReadAsync<T>(MasterAddressableAssetAddressResolver.ToAddress(typeof(T)));

    private T Open<T>(byte[] file) where T : class, IMasterContainer<T>, new() =>
        new T().GetRoot(new ByteBuffer(Cryptograph.Decrypt(file, settings.TablePassword)));
}
