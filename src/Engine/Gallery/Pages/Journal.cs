namespace Tarnel.Engine.Gallery.Pages;

/// <summary>The last lines of what happened on a page, the newest first.</summary>
internal sealed class Journal(int most)
{
    private readonly List<string> _lines = [];

    /// <summary>Answers all lines as one text.</summary>
    public string Add(string line)
    {
        _lines.Insert(0, line);
        if (_lines.Count > most) _lines.RemoveAt(most);
        return string.Join('\n', _lines);
    }
}
