namespace Pelk.Animation;

/// <summary>Gives every graphic below it one colour; each keeps its own opacity.</summary>
public sealed class SyncChildrenGraphicColor : Component, ILateUpdate
{
    private Graphic[] _graphics = [];
    private int _childCount = -1;

    [Field] public Color Tint { get; set; } = Color.White;

    public void LateUpdate()
    {
        if (_childCount != Object.Children.Count)
            (_graphics, _childCount) = ([.. Object.GetBelow<Graphic>()], Object.Children.Count);
        foreach (var graphic in _graphics) graphic.Color = Tint with { A = graphic.Color.A * Tint.A };
    }
}
