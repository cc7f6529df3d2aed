using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Overlays;

/// <summary>The tree of objects, one level at a time, and the fields of the chosen one.</summary>
internal sealed class ObjectsPage(World world)
{
    private const int MostListed = 60;

    private SceneObject? _chosen;
    private string _search = "";

    private IEnumerable<SceneObject> Tops =>
        world.Scenes.Loaded.SelectMany(scene => scene.Roots).Where(root => root.Get<GuiLayer>() is null);

    public void Draw(Gui gui)
    {
        if (!_chosen.Exists()) _chosen = null;
        _search = gui.TextField("Find by name", _search);
        if (_search.Length > 0)
        {
            var all = Tops.SelectMany(WithAllBelow);
            List(gui, all.Where(found => found.Name.Contains(_search, StringComparison.OrdinalIgnoreCase)));
            return;
        }
        var chosen = _chosen;
        if (chosen is not null) DrawHead(gui, chosen);
        List(gui, chosen?.Children ?? Tops);
        if (chosen is not null) DrawFields(gui, chosen);
    }

    private void DrawHead(Gui gui, SceneObject chosen)
    {
        gui.Heading(chosen.Path);
        using var row = gui.Row();
        if (gui.Button("Up")) _chosen = chosen.Parent;
        chosen.ActiveSelf = gui.Toggle("Active", chosen.ActiveSelf);
    }

    private void List(Gui gui, IEnumerable<SceneObject> objects)
    {
        using var column = gui.Column("objects");
        SceneObject[] all = [.. objects];
        foreach (var listed in all.Take(MostListed))
        {
            using var row = gui.Row();
            if (gui.Button(listed.Name)) (_chosen, _search) = (listed, "");
            var parts = listed.Components.Select(component => component.GetType().Name);
            if (listed.Children.Count > 0) parts = parts.Append($"{listed.Children.Count} below");
            gui.Label(string.Join(", ", listed.IsActive ? parts : parts.Prepend("hidden")), GuiColors.Faint);
        }
        if (all.Length > MostListed) gui.Label($"and {all.Length - MostListed} more", GuiColors.Faint);
    }

    private static void DrawFields(Gui gui, SceneObject chosen)
    {
        gui.Value("position", $"{chosen.Transform.LocalPosition:0.##}");
        gui.Value("scale", $"{chosen.Transform.LocalScale:0.##}");
        if (chosen.Transform is RectTransform rect) gui.Value("size", $"{rect.Size:0.##}");
        foreach (var component in chosen.Components)
        {
            gui.Heading(component.GetType().Name);
            foreach (var field in MarkedField.Of(component.GetType()))
                gui.Value(field.Name, Describe(field.Get(component)));
        }
    }

    private static string Describe(object? value) => value switch
    {
        null => "none",
        Color color => $"#{System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(color.Packed):X8}",
        SceneObject part => part.Name,
        Component part => part.Object.Name,
        Transform part => part.Object.Name,
        System.Collections.ICollection list => $"{list.Count} items",
        _ => $"{value}",
    };

    private static IEnumerable<SceneObject> WithAllBelow(SceneObject top) =>
        top.Children.SelectMany(WithAllBelow).Prepend(top);
}
