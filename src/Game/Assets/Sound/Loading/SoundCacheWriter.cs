namespace Tarnel;

/// <summary>Writes the files of the sound cache: each once, for all who ask for it, and whole or not at all.</summary>
public sealed class SoundCacheWriter(GameHost host, IContentSource content)
{
    private readonly Dictionary<string, Task> _writes = [];

    public string CachedRootFolderPath { get; } = Path.Combine(host.DataDirectory, "Sound");

    public string PathOf(string address) =>
        Path.Combine(CachedRootFolderPath, string.Join('@', address.Split('/', '\\', ':'))).Replace('\\', '/');

    /// <summary>After a failure the next call tries again. Each caller gets a task of its own.</summary>
    public async Task WriteAsync(string address)
    {
        var path = PathOf(address);
        if (_writes.GetValueOrDefault(path) is not { IsCompleted: false } write)
            _writes[path] = write = File.Exists(path) ? Task.CompletedTask : Copy(address, path);
        await write;
    }

    public void DeleteAll()
    {
        if (!Directory.Exists(CachedRootFolderPath)) return;
        foreach (var file in Directory.GetFiles(CachedRootFolderPath))
        {
            try
            {
                File.Delete(file);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // One that is being played stays.
            }
        }
    }

    private async Task Copy(string address, string path)
    {
        var bytes = await content.ReadAsync(address);
        if (bytes.Length == 0) throw new InvalidDataException($"読み込んだTextAssetからbytesが取得できません {address}");
        await World.Current.Outside.Run(() =>
        {
            WholeFile.Write(path, bytes);
            return path;
        });
    }
}
