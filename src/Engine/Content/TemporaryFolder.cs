namespace Tarnel.Engine.Content;

/// <summary>An empty folder that goes, with all that is in it, when it is disposed of.</summary>
public sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("tarnel-").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
