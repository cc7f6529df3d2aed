using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Figures;

/// <summary>
/// Turns the solids below a model into its shape, and removes the objects that were only there for them: copies of the
/// model are then as small as its skeleton. Models inside it keep their own solids.
/// </summary>
internal sealed class Baker(Model model, Action<DocumentException> fail)
{
    private static readonly Color Faulty = new(1, 0, 1);

    private readonly ShapeBuilder _shape = new(isScenery: model is Scenery, SnowCover.Over(model.Object));
    private readonly Dictionary<Solid, (Shell Full, Shell? Simple)> _shells = [];
    private readonly Dictionary<Solid, Color[]> _colors = [];
    private readonly List<SceneObject> _nodes = [model.Object];

    public (ModelShape Shape, SceneObject[] Nodes) Bake()
    {
        Mirror.UnfoldBelow(model.Object);
        CreateShells();
        Collect(model.Object, new Placement(0, Matrix4x4.Identity, Matrix4x4.Identity, 1), isRepeated: false);
        Prune(model.Object);
        return (_shape.Build(), [.. _nodes]);
    }

    /// <summary>Whether its document gave it a name: one without is called after its element.</summary>
    public static bool IsNamed(SceneObject part) =>
        part.Name != "Object" && !part.Components.Any(component => component.GetType().Name == part.Name);

    /// <summary>Most of the work. It concerns each solid alone, and so is shared among the processor's cores.</summary>
    private void CreateShells()
    {
        Solid[] solids = [.. SolidsOf(model.Object)];
        var isDoubled = model is Figure && model.World.Cameras.Quality.SimplifiesFigures;
        var shells = new (Shell, Shell?)[solids.Length];
        Parallel.For(0, solids.Length, i => shells[i] =
            (solids[i].CreateShell(isSimple: false), isDoubled ? solids[i].CreateShell(isSimple: true) : null));
        foreach (var (solid, both) in solids.Zip(shells)) _shells[solid] = both;
    }

    private static IEnumerable<Solid> SolidsOf(SceneObject part) => part.Components.OfType<Solid>()
        .Concat(part.Children.Where(child => child.Get<Model>() is null).SelectMany(SolidsOf));

    private void Collect(SceneObject part, Placement place, bool isRepeated)
    {
        foreach (var solid in part.Components.OfType<Solid>())
        {
            var (shell, simple) = _shells[solid];
            if (!_colors.TryGetValue(solid, out var colors)) _colors[solid] = colors = ColorsOf(solid);
            if (shell.Corners.Count <= Graphics.Mesh.MostVertices) _shape.Add(solid, shell, simple, colors, place);
            else Log.Error($"{solid} has too many corners to be drawn: {shell.Corners.Count}");
        }
        if (part.Get<Repeater>() is not { } repeater)
        {
            foreach (var child in part.Children) Enter(child, place, isRepeated);
            return;
        }
        foreach (var copy in repeater.Copies)
        {
            Enter(copy.Of, place.Inside(copy.Matrix) with { Brightness = place.Brightness * copy.Brightness }, true);
        }
    }

    private void Enter(SceneObject part, Placement around, bool isRepeated)
    {
        if (part.Get<Model>() is not null) return;
        var place = around.Inside(part.Transform.LocalMatrix);
        if (model is Figure && !isRepeated && IsNamed(part))
        {
            place = place with { Node = _nodes.Count, ToNode = Matrix4x4.Identity };
            _nodes.Add(part);
        }
        else if (!part.ActiveSelf)
        {
            return;
        }
        Collect(part, place, isRepeated);
    }

    private Color[] ColorsOf(Solid solid)
    {
        try
        {
            return solid.Color.On(solid.Object);
        }
        catch (DocumentException fault)
        {
            fail(fault);
            return [Faulty];
        }
    }

    /// <summary>What is left below a repeater, such as a lamp, becomes as many objects as it has copies.</summary>
    private static void Prune(SceneObject part)
    {
        var copies = part.Get<Repeater>()?.Copies ?? [];
        foreach (var child in part.Children.ToArray())
        {
            if (child.Get<Model>() is not null) continue;
            var isNamed = IsNamed(child);
            Prune(child);
            if (!isNamed && child.Components.Count == 0 && child.Children.Count == 0) child.DestroyNow();
        }
        foreach (var copy in copies.Where(copy => copy.Of.GetBelow<Component>().Any(c => !c.IsDestroyed)))
        {
            copy.Of.Copy(part).Transform.WorldMatrix =
                copy.Of.Transform.LocalMatrix * copy.Matrix * part.Transform.WorldMatrix;
        }
        foreach (var copy in copies) copy.Of.DestroyNow();
        var baked = part.Components.Where(c => c is Solid or Repeater or Paints or SnowCover or OneSide);
        foreach (var component in baked.ToArray()) part.Remove(component);
    }
}
