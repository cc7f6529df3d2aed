namespace Tarnel.Battle;

/// <summary>The rectangle on the ground where an attack is about to land. It reaches from its object along x.</summary>
public sealed class BattleAttackPrediction : Component, INeedsParts
{
    private const float LineWidth = 0.07f;

    [Field] private readonly Transform _anchorObj = null!;

    /// <summary>A metre square around its middle, and lines a metre long and wide that are drawn thin.</summary>
    [Field] private readonly Transform _area = null!, _near = null!, _far = null!, _left = null!, _right = null!;

    public enum Anchor { LEFT, RIGHT }

    public Vector3 BasePosition => Transform.Position;

    /// <summary>The middle of the area, also while it is hidden.</summary>
    public Vector3 AnchoredPosition => BasePosition + new Vector3(SpriteWidth / 2, 0, 0);

    /// <summary>Below 0 it reaches to the left.</summary>
    public float SpriteWidth { get; private set; }
    public float SpriteDepth { get; private set; }

    public void SetSize(Vector2 size, Anchor anchor = Anchor.LEFT)
    {
        (SpriteWidth, SpriteDepth) = (size.X, size.Y);
        _anchorObj.LocalPosition = new Vector3(size.X / 2, 0, 0);
        _area.LocalScale = new Vector3(size.X, 1, size.Y);
        // Seen from so low, a line along x must be wider to look as wide.
        _near.LocalScale = _far.LocalScale = new Vector3(size.X, 1, LineWidth * 2);
        _left.LocalScale = _right.LocalScale = new Vector3(LineWidth, 1, size.Y);
        (_near.LocalPosition, _far.LocalPosition) = (-Vector3.UnitZ * size.Y / 2, Vector3.UnitZ * size.Y / 2);
        (_left.LocalPosition, _right.LocalPosition) = (-Vector3.UnitX * size.X / 2, Vector3.UnitX * size.X / 2);
    }

    [Spare]
    public void SetAnchor(Anchor anchor) => _anchorObj.LocalScale = new Vector3(anchor == Anchor.RIGHT ? -1 : 1, 1, 1);

    [Spare] public void SetVisible(bool isVisible) => _anchorObj.Object.ActiveSelf = isVisible;

    /// <param name="margin">What is added on each side, along x and along z.</param>
    [Spare] public bool TestInsidePosition(Vector3 pos, Vector2 margin)
    {
        var gap = Vector2.Abs((pos - AnchoredPosition).Flat());
        return gap.X <= MathF.Abs(SpriteWidth) / 2 + margin.X && gap.Y <= SpriteDepth / 2 + margin.Y;
    }
}
