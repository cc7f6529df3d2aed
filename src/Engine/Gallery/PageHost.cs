using System.Reflection;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Driving;

namespace Tarnel.Engine.Gallery;

/// <summary>Holds one page at a time, with a driver that plays against it alone.</summary>
public sealed class PageHost(AssetStore assets, SceneObject frame) : IDisposable
{
    private GalleryPage? _page;
    private Driver? _driver;

    public Driver Driver => _driver ?? throw new InvalidOperationException("No page is open");

    /// <summary>Loads from the documents that these assemblies carry, which may name the assemblies' components.</summary>
    public static AssetStore LoadFrom(params Assembly[] assemblies)
    {
        var store = new AssetStore(new GalleryContent(assemblies));
        new TemplateLoader(assemblies).AddTo(store);
        return store;
    }

    /// <summary>Opens a page in place of the last one.</summary>
    public GalleryPage Open(PageEntry entry)
    {
        Dispose();
        var made = GalleryContent.Has(entry.Type) ? Create(assets, entry.Name, frame) : CreatePlain(entry);
        _page = made.Get<GalleryPage>()!;
        _driver = new Driver(made.World, new ObjectStage(made.World, made));
        return _page;
    }

    /// <summary>Makes objects from a document, which must be there at once.</summary>
    public static SceneObject Create(AssetStore assets, string address, SceneObject parent)
    {
        using var template = assets.Load<Template>(address);
        return (template.Value ?? throw template.Error!).Create(parent);
    }

    public void Dispose()
    {
        _driver?.Dispose();
        if (_page.Exists()) _page.Object.DestroyNow();
        (_page, _driver) = (null, null);
    }

    private SceneObject CreatePlain(PageEntry entry)
    {
        var made = SceneObject.CreateRect(entry.Name, frame);
        made.Rect.Fill();
        made.Add((GalleryPage)Activator.CreateInstance(entry.Type)!);
        return made;
    }
}
