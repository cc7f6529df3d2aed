using System.Collections.Concurrent;

namespace Tarnel.Engine.Content;

/// <summary>
/// Has what is made from a file loaded anew when the file changes, for whoever edits it beside the running game.
/// </summary>
public sealed class ContentWatch : IDisposable
{
    // Editors write a file in several steps.
    private const double QuietSeconds = 0.1;

    private readonly List<FileSystemWatcher> _watchers = [];
    private readonly ConcurrentDictionary<string, double> _changed = [];
    private readonly IDisposable _step;
    private readonly Task _starting;

    public ContentWatch(World world, AssetStore assets, ContentFolder content)
    {
        foreach (var folder in content.Paths.Where(Directory.Exists))
        {
            var watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true };
            watcher.Changed += (_, e) => Note(folder, e.FullPath);
            watcher.Created += (_, e) => Note(folder, e.FullPath);
            watcher.Renamed += (_, e) => Note(folder, e.FullPath);
            _watchers.Add(watcher);
        }
        _starting = Task.Run(Start);
        _step = world.On(FramePhase.Incoming, () => Reload(assets, world.RealClock.Delta));
    }

    public void Dispose()
    {
        _step.Dispose();
        _starting.ContinueWith(_ => _watchers.ForEach(watcher => watcher.Dispose()), TaskScheduler.Default);
    }

    // On another thread, for it goes through all folders.
    private void Start()
    {
        try
        {
            foreach (var watcher in _watchers) watcher.EnableRaisingEvents = true;
        }
        catch (IOException e)
        {
            Log.Info($"Edited content won't be loaded anew: {e.Message}");
        }
    }

    private void Note(string folder, string path) =>
        _changed[Path.GetRelativePath(folder, path).Replace(Path.DirectorySeparatorChar, '/')] = QuietSeconds;

    private void Reload(AssetStore assets, double passed)
    {
        if (_changed.IsEmpty) return;
        foreach (var (file, left) in _changed)
        {
            // One that changed again meanwhile waits anew.
            if (left > 0) _changed.TryUpdate(file, left - passed, left);
            else if (_changed.TryRemove(new(file, left))) assets.Reload(file).Forget($"Reloading {file}");
        }
    }
}
