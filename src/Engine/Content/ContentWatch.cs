using System.Collections.Concurrent;

namespace Tarnel.Engine.Content;

/// <summary>Has what is made from a file loaded anew when the file changes, for whoever edits it beside the running game.</summary>
public sealed class ContentWatch : IDisposable
{
    // Editors write a file in several steps.
    private const double QuietSeconds = 0.1;

    private readonly List<FileSystemWatcher> _watchers = [];
    private readonly ConcurrentDictionary<string, double> _changed = [];
    private readonly IDisposable _step;

    public ContentWatch(World world, AssetStore assets, ContentFolder content)
    {
        foreach (var folder in content.Paths.Where(Directory.Exists))
        {
            var watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true };
            watcher.Changed += (_, e) => Note(folder, e.FullPath);
            watcher.Created += (_, e) => Note(folder, e.FullPath);
            watcher.Renamed += (_, e) => Note(folder, e.FullPath);
            watcher.EnableRaisingEvents = true;
            _watchers.Add(watcher);
        }
        _step = world.On(FramePhase.Incoming, () => Reload(assets, world.RealClock.Delta));
    }

    public void Dispose()
    {
        _step.Dispose();
        foreach (var watcher in _watchers) watcher.Dispose();
    }

    private void Note(string folder, string path) =>
        _changed[Path.GetRelativePath(folder, path).Replace(Path.DirectorySeparatorChar, '/')] = QuietSeconds;

    private void Reload(AssetStore assets, double passed)
    {
        foreach (var (file, left) in _changed)
        {
            // One that changed again meanwhile waits anew.
            if (left > 0) _changed.TryUpdate(file, left - passed, left);
            else if (_changed.TryRemove(new(file, left))) assets.Reload(file).Forget($"Reloading {file}");
        }
    }
}
