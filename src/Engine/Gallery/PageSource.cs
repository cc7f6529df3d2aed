using System.Reflection;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Gallery;

/// <summary>The pages of one assembly, and where their documents come from.</summary>
/// <param name="Folder">What stands before a page's class in the address of its document.</param>
/// <param name="Prepare">Runs on a page's objects before any of their components is created.</param>
public sealed record PageSource(
    Assembly Assembly, AssetStore Assets, string Folder = "", Action<SceneObject>? Prepare = null)
{
    /// <summary>The engine's own pages, whose documents it carries with it.</summary>
    public static PageSource OfEngine()
    {
        var engine = typeof(PageSource).Assembly;
        var assets = new AssetStore(new GalleryContent(engine));
        new TemplateLoader(engine).AddTo(assets);
        return new PageSource(engine, assets);
    }
}
