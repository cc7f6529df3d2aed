using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>Something under a pointer, and the camera that shows it there.</summary>
public readonly record struct PointerHit(SceneObject Object, Camera? Camera)
{
    /// <summary>Whether it is a control of which only a part that takes no touches lies there.</summary>
    internal bool IsByPart { get; init; }
}

/// <summary>Finds what takes touches at a point of the screen.</summary>
public interface IHitSource
{
    /// <summary>Adds what lies there, topmost first.</summary>
    void FindAt(Vector2 point, List<PointerHit> hits);
}
