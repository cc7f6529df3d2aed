using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Figures;

/// <summary>
/// Draws the solids on its object and below it, merged. Its look can be set, tweened and moved by clips for it alone,
/// and holds for the models inside it too, such as a weapon.
/// </summary>
public abstract class Model : Visible, ITemplatePart
{
    [Field] private ModelShape? _shape;
    [Field] private SceneObject[] _nodes = [];
    private bool _usesShape;

    /// <summary>Laid over its own colours, as strongly as it is opaque: a flash, a poison.</summary>
    [Field] public Color Color { get; set; } = Color.Clear;

    /// <summary>What its colours are multiplied by.</summary>
    [Field] public Color Tint { get; set; } = Color.White;

    /// <summary>A light along its edges, as bright as it is opaque.</summary>
    [Field] public Color Rim { get; set; } = Color.Clear;

    /// <summary>Added to its colours, as strongly as it is opaque.</summary>
    [Field] public Color Emission { get; set; } = Color.Clear;

    [Field] public float Alpha { get; set; } = 1;

    /// <summary>In a figure: of this colour is the line round what is hidden of it.</summary>
    [Field] public Color Through { get; set; } = Color.Clear;

    /// <summary>Nothing shows through it.</summary>
    [Field] public bool IsDense { get; set; }

    /// <summary>From 0 to 1: how much of its colours it has lost.</summary>
    [Field] public float Grey { get; set; }

    [Field] public bool CastsShadow { get; set; } = true;

    /// <summary>Shows only the edges of its triangles.</summary>
    [Field] public bool IsWireframe { get; set; }

    /// <summary>Of see-through models a higher one is drawn over a lower one, however far away.</summary>
    [Field] public int SortingOrder { get; set; }

    /// <summary>The lowest and highest corner of the box around it at rest, in its own space.</summary>
    public (Vector3 Min, Vector3 Max) Extent => Pieces.Length == 0
        ? default
        : (Pieces.Select(p => p.Min).Aggregate(Vector3.Min), Pieces.Select(p => p.Max).Aggregate(Vector3.Max));

    /// <summary>What it costs to draw.</summary>
    public int Triangles => Pieces.Sum(piece => piece.Indices.Count) / 3;

    /// <summary>Its own object, then those that move parts of it.</summary>
    internal SceneObject[] Nodes => _nodes;

    internal Piece[] Pieces
    {
        get
        {
            if (_shape is null) Bake(static fault => Log.Error(fault.Message));
            if (!_usesShape && IsRunning)
            {
                _usesShape = true;
                _shape!.Use();
            }
            return _shape!.Pieces;
        }
    }

    void ITemplatePart.OnLoaded(Action<DocumentException> fail) => Bake(fail);

    protected override void OnDestroy()
    {
        if (_usesShape) _shape!.Release();
    }

    private void Bake(Action<DocumentException> fail) => (_shape, _nodes) = new Baker(this, fail).Bake();
}

/// <summary>Solids that never move against each other, however many: a stage, a chest, the sails of a mill.</summary>
public sealed class Scenery : Model;
