using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery;

internal static class GalleryParts
{
    /// <summary>Makes objects from a document that the engine carries, which is there at once.</summary>
    public static SceneObject CreatePart(
        this AssetStore assets, string address, SceneObject parent, string? label = null)
    {
        using var template = assets.Load<Template>(address);
        var made = (template.Value ?? throw template.Error!).Create(parent);
        if (label is not null) made.Find("label")!.Get<TextLabel>()!.Text = label;
        return made;
    }
}
