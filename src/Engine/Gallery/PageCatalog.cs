/*
 * Lists the gallery's pages by reflection: Find walks the types that aren't abstract, EntriesOf
 * turns each into no, one or many entries, and the result is sorted by chapter, then by title.
 */
using System.Reflection;

namespace Tarnel.Engine.Gallery;

/// <summary>Finds all pages of some assemblies, in the order of the list.</summary>
public static class PageCatalog
{
    public static IReadOnlyList<PageEntry> Find(params IEnumerable<Assembly> assemblies) =>
    [
        .. from type in assemblies.SelectMany(assembly => assembly.GetTypes())
           where !type.IsAbstract
           from entry in EntriesOf(type)
           orderby entry.Chapter, entry.Title
           select entry,
    ];

    /// <summary>
    /// Asks for IPageList first, so a page class that lists its own entries needs no [Page]. A
    /// GalleryPage with neither makes the whole search fail.
    /// </summary>
    private static IEnumerable<PageEntry> EntriesOf(Type type)
    {
        if (type.IsAssignableTo(typeof(IPageList))) return ((IPageList)Activator.CreateInstance(type)!).Entries;
        if (!type.IsSubclassOf(typeof(GalleryPage))) return [];
        var page = type.GetCustomAttribute<PageAttribute>()
            ?? throw new InvalidOperationException(
                $"{type.Name} lacks its [Page]: chapter, title, what there is to see");
        return [new PageEntry(type, page.Chapter, page.Title, page.About) { Frame = page.Frame }];
    }
}
