namespace Tarnel.Engine.Gallery;

/// <summary>The room that a page gets.</summary>
public enum PageFrame
{
    /// <summary>What the gallery has left beside its lists, about 1,100 by 840.</summary>
    Sheet,
    /// <summary>1920 by 1080, scaled to fit.</summary>
    Screen,
    /// <summary>
    /// The whole window with nothing behind it, so that cameras and canvases of the page's own are seen.
    /// </summary>
    Window,
}

/// <summary>A page before it is opened.</summary>
public sealed record PageEntry(Type Type, string Chapter, string Title, string About)
{
    /// <summary>Its name for drivers, the command line and the gallery's memory.</summary>
    public string Name { get; init; } = Type.Name;
    public PageFrame Frame { get; init; }

    /// <summary>What it shows, where one class serves many pages.</summary>
    public object? Subject { get; init; }

    public bool Matches(string search) => search.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .All(word => $"{Name} {Title} {Chapter} {About}".Contains(word, StringComparison.OrdinalIgnoreCase));
}

/// <summary>
/// Lets one class of page stand in the list many times; it then needs no <see cref="PageAttribute"/>.
/// </summary>
public interface IPageList
{
    IEnumerable<PageEntry> Entries { get; }
}

/// <summary>Where a page stands in the gallery's list, and in a sentence or two what there is to see.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PageAttribute(string chapter, string title, string about) : Attribute
{
    public string Chapter => chapter;
    public string Title => title;
    public string About => about;
    public PageFrame Frame { get; set; }
}
