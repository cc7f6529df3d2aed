namespace Tarnel.Engine.Figures;

/// <summary>Where one copy of a solid goes.</summary>
/// <param name="Node">The number of the node that moves it.</param>
/// <param name="ToNode">From the solid's space to that node's.</param>
/// <param name="ToModel">From the solid's space to the model's, at rest.</param>
/// <param name="Brightness">What its colours are multiplied by.</param>
internal readonly record struct Placement(int Node, Matrix4x4 ToNode, Matrix4x4 ToModel, float Brightness)
{
    public Placement Inside(Matrix4x4 local) => this with { ToNode = local * ToNode, ToModel = local * ToModel };
}

/// <summary>Merges solids into as few pieces as can be.</summary>
/// <param name="isScenery">Scenery is cut into squares, so that what is out of sight costs nothing.</param>
internal sealed class ShapeBuilder(bool isScenery, SnowCover? snow = null)
{
    private const float SquareSize = 16, MostSway = 0.5f;

    /// <summary>Metres after which each pattern repeats.</summary>
    private static readonly float[] PatternSizes = [1, 3.2f, 2, 2.4f, 7];

    private readonly List<Piece> _pieces = [];
    private readonly Dictionary<(PieceKind, bool, bool, bool, Vector2), Piece> _open = [];

    public ModelShape Build()
    {
        foreach (var piece in _pieces)
        {
            if (isScenery && piece.Kind == PieceKind.Opaque) piece.SortFromFront();
        }
        return new([.. _pieces]);
    }

    public void Add(Solid solid, Shell shell, Shell? simple, Color[] colors, Placement place)
    {
        if (solid.IsMirrored) place = place.Inside(Matrix4x4.CreateScale(-1, 1, 1));
        if (shell.Indices.Count == 0 || !Matrix4x4.Invert(place.ToNode, out var inverse)) return;
        var piece = PieceFor(solid, colors, shell.Corners.Count, place);
        if (!piece.Nodes.Contains(place.Node)) piece.Nodes.Add(place.Node);
        piece.HasDetail |= HasDetail(solid);
        var (node, normals) = (piece.Nodes.IndexOf(place.Node), Matrix4x4.Transpose(inverse));
        Add(piece, solid, shell, colors, place, node, normals);
        if (simple is null) return;
        piece.Simple ??= new Piece(piece.Kind, piece.CastsShadow, isFigure: true);
        Add(piece.Simple, solid, simple, colors, place, node, normals);
    }

    private void Add(
        Piece piece, Solid solid, Shell shell, Color[] colors, in Placement place, int node, in Matrix4x4 normals)
    {
        var first = piece.Corners.Count;
        var patterns = solid.Pattern == Pattern.None
            ? 0
            : Pack(new Vector4(solid.PatternStrength, 0, 0, 0)) << 8 * ((int)solid.Pattern - 1);
        var (color, material) = (ColorOf(solid, colors[0], place.Brightness), MaterialOf(solid, share: 0));
        var upwards =
            snow is not null && Matrix4x4.Invert(place.ToModel, out var back) ? Matrix4x4.Transpose(back) : default;
        foreach (var corner in shell.Corners)
        {
            piece.Enclose(Vector3.Transform(corner.Position, place.ToModel));
            var hull = Curves.Direction(Vector3.TransformNormal(corner.Hull, normals));
            if (colors.Length > 1 || snow is not null)
            {
                var own = colors.Length > 1 ? Paint.Mix(colors, corner.Share) : colors[0];
                var up = Curves.Direction(Vector3.TransformNormal(corner.Normal, upwards)).Y;
                color = ColorOf(solid, snow?.On(solid, own, up) ?? own, place.Brightness);
            }
            if (solid.Sway != 0) material = MaterialOf(solid, corner.Share);
            piece.Corners.Add(new SolidCorner
            {
                Position = Vector3.Transform(corner.Position, place.ToNode),
                Node = node,
                Normal = Curves.Direction(Vector3.TransformNormal(corner.Normal, normals)),
                Uv = corner.Uv / (PatternSizes[(int)solid.Pattern] * solid.PatternScale),
                Color = color,
                Material = material,
                Hull = Pack(new Vector4(hull / 2 + new Vector3(0.5f), 0)),
                Patterns = patterns,
            });
        }
        AddTriangles(piece, shell, first, isMirrored: place.ToNode.GetDeterminant() < 0);
    }

    /// <summary>The card takes for the front what goes against the clock, and our space is left-handed.</summary>
    private static void AddTriangles(Piece piece, Shell shell, int first, bool isMirrored)
    {
        for (var i = 0; i < shell.Indices.Count; i += 3)
        {
            piece.Indices.Add((ushort)(first + shell.Indices[i]));
            piece.Indices.Add((ushort)(first + shell.Indices[i + (isMirrored ? 1 : 2)]));
            piece.Indices.Add((ushort)(first + shell.Indices[i + (isMirrored ? 2 : 1)]));
        }
    }

    private Piece PieceFor(Solid solid, Color[] colors, int corners, in Placement place)
    {
        var kind = solid.Finish == Finish.Water ? PieceKind.Water
            : solid.Finish == Finish.Light ? PieceKind.Light
            : Array.Exists(colors, color => color.A < 1) ? PieceKind.SeeThrough
            : PieceKind.Opaque;
        var castsShadow = kind == PieceKind.Opaque && (solid.Shadow || !isScenery);
        var square = isScenery
            ? Vector2.Round(new Vector2(place.ToModel.M41, place.ToModel.M43) / SquareSize)
            : default;
        // All pixels of a piece pay for patterns and highlights, so what has none is a piece by itself.
        var isOpaque = isScenery && kind == PieceKind.Opaque;
        var isDetailed = isOpaque && HasDetail(solid);
        var isGround = isScenery && (kind == PieceKind.Water || (isOpaque && solid is Terrain));
        var key = (kind, castsShadow, isDetailed, isGround, square);
        if (_open.TryGetValue(key, out var piece) && piece.HasRoomFor(corners, place.Node)) return piece;
        _pieces.Add(piece = new Piece(kind, castsShadow, isFigure: !isScenery) { IsGround = isGround });
        return _open[key] = piece;
    }

    private bool HasDetail(Solid solid) => solid.Pattern != Pattern.None || (isScenery && solid.Gloss > 0);

    private static uint ColorOf(Solid solid, Color color, float brightness) => Pack(new Vector4(
        new Vector3(color.R, color.G, color.B) * brightness * color.A, solid.Finish == Finish.Light ? 0 : color.A));

    private static uint MaterialOf(Solid solid, float share) => Pack(new Vector4(
        solid.Finish == Finish.Light ? 1 : solid.Glow, solid.Gloss, solid.Outline,
        solid.Sway / MostSway * share * share));

    private static uint Pack(Vector4 parts) => new Color(parts.X, parts.Y, parts.Z, parts.W).Packed;
}
