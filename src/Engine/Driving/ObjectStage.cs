using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Driving;

/// <summary>Marks its object as a view that drivers can wait for by name.</summary>
public interface IDrivenView
{
    /// <summary>Whether its in-animation has ended and it is not on its way out.</summary>
    bool IsShown { get; }

    /// <summary>Whether anything of it is to be seen; one that is only kept for later is not.</summary>
    bool IsPresent => true;
}

/// <summary>A control that is deaf for a moment after a click; a driver waits for it as a player would.</summary>
public interface IDrivenControl
{
    bool TakesClick { get; }
}

/// <summary>Lets a driver play against the objects of a world, looking below one of them first.</summary>
public sealed class ObjectStage(World world, SceneObject? root = null) : IStage
{
    private readonly List<PointerHit> _touched = [];

    public IEnumerable<string> ShownViews => Views.Where(v => v.IsShown).Select(v => ((Component)v).Object.Name);

    /// <summary>Below what is hidden, such as the large views that are kept for later, nothing is looked for.</summary>
    private IEnumerable<IDrivenView> Views
    {
        get
        {
            var ahead = new Stack<SceneObject>(Tops.Reverse());
            while (ahead.TryPop(out var at))
            {
                if (!at.IsActive) continue;
                foreach (var view in at.Components.OfType<IDrivenView>()) yield return view;
                for (var i = at.Children.Count - 1; i >= 0; i--) ahead.Push(at.Children[i]);
            }
        }
    }

    private IEnumerable<SceneObject> Tops => world.Scenes.Loaded.SelectMany(s => s.Roots);

    public bool IsPresent(string view) => Views.Any(v => v.IsPresent && ((Component)v).Object.Name == view);

    public SceneObject? Find(string path)
    {
        var names = path.Split('/');
        foreach (var top in root is null ? Tops : Tops.Prepend(root))
        {
            if (Find(top, names) is { } found) return found;
        }
        return null;
    }

    public string? TextOf(SceneObject element) =>
        element.GetBelow<TextLabel>().FirstOrDefault(label => label.Object.IsActive)?.PlainText;

    public IEnumerable<string> ReadTexts()
    {
        var roots = Tops.Concat(Views.Select(v => ((Component)v).Object)).Distinct().ToList();
        return roots.SelectMany(TextCheck.Read).Concat(roots.SelectMany(TextCheck.Find).Select(f => $"! {f}"));
    }

    public Vector2 PlaceOf(SceneObject element)
    {
        var center = element.Transform.ToWorld(new Vector3(element.Rect.LocalRect.Center, 0));
        return new Vector2(center.X, center.Y);
    }

    public void Reveal(SceneObject element)
    {
        for (var at = element.Parent; at is not null; at = at.Parent) at.Get<ScrollArea>()?.Reveal(element.Rect);
    }

    public SceneObject? TouchedAt(Vector2 place)
    {
        _touched.Clear();
        world.Canvases.FindAt(place, _touched);
        return _touched.Count > 0 ? _touched[0].Object : null;
    }

    /// <summary>
    /// The first visible object with these names above it, in this order, whatever lies between them.
    /// </summary>
    private static SceneObject? Find(SceneObject at, ReadOnlySpan<string> names)
    {
        if (!at.IsActive) return null;
        if (at.Name == names[0])
        {
            if (names.Length == 1) return at;
            names = names[1..];
        }
        foreach (var child in at.Children)
        {
            if (Find(child, names) is { } found) return found;
        }
        return null;
    }
}
