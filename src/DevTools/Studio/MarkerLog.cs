namespace Tarnel;

/// <summary>Remembers the last markers that have reached its object.</summary>
public sealed class MarkerLog : Component, IMarkerReceiver
{
    private const int Kept = 4;

    private readonly List<string> _names = [];

    public bool Has(string name) => _names.Contains(name);

    public void Add(string name)
    {
        _names.Add(name);
        if (_names.Count > Kept) _names.RemoveAt(0);
    }

    public void Draw(Gui gui) => gui.Value("Markers", string.Join("  ", _names));

    void IMarkerReceiver.OnNotify(TimelinePlayer origin, Marker notification, object? context) =>
        Add(notification.Name);
}
