using System.Reflection;

namespace Tarnel.Engine.Gallery;

/// <summary>A page before it is opened.</summary>
public sealed record PageEntry(Type Type, string Chapter, string Title, string About)
{
    /// <summary>Its name for drivers and for the gallery's memory.</summary>
    public string Name => Type.Name;

    public bool Matches(string search) => search.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .All(word => $"{Title} {Chapter} {About}".Contains(word, StringComparison.OrdinalIgnoreCase));
}

/// <summary>Finds all pages of some assemblies, in the order of the list.</summary>
public static class PageCatalog
{
    public static IReadOnlyList<PageEntry> Find(params IEnumerable<Assembly> assemblies) =>
    [
        .. from type in assemblies.SelectMany(assembly => assembly.GetTypes())
           where type.IsSubclassOf(typeof(GalleryPage)) && !type.IsAbstract
           let page = type.GetCustomAttribute<PageAttribute>()
               ?? throw new InvalidOperationException($"{type.Name} lacks its [Page]: chapter, title, what there is to see")
           orderby page.Chapter, page.Title
           select new PageEntry(type, page.Chapter, page.Title, page.About),
    ];
}
