/*
 * Lists the journal's entries from the last to the first, narrowed by a text filter and a toggle
 * that hides what is not a change.
 */
namespace Tarnel;

/// <summary>The overlay's page of what has lately happened to the repositories, the newest first.</summary>
public sealed class DataOverlayPage(RepositoryJournal journal)
{
    private const int MostLines = 60;

    private bool _showsLoads = true;
    private string _filter = "";

    public void Draw(Gui gui)
    {
        _filter = gui.TextField("Filter", _filter);
        _showsLoads = gui.Toggle("Loads and resets", _showsLoads);
        // Nothing runs until the loop below; the limit counts lines that passed both filters, so
        // older matches move up when newer entries are filtered out.
        var lines = journal.Entries.Reverse()
            .Where(entry => _showsLoads || entry.IsChange)
            .Select(entry => entry.ToString())
            .Where(line => line.Contains(_filter, StringComparison.OrdinalIgnoreCase));
        using (gui.Column("events"))
        {
            foreach (var line in lines.Take(MostLines)) gui.Label(line);
        }
    }
}
