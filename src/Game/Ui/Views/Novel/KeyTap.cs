namespace VkoUI;

/// <summary>Has a key tap its object, by the road of a touch: only while nothing lies over it.</summary>
public sealed class KeyTap : Component, IUpdate
{
    private readonly List<PointerHit> _hits = [];

    [Field] public string Action { get; set; } = "Advance";

    /// <summary>Where it is tapped, as fractions of its rectangle.</summary>
    [Field] public Vector2 Spot { get; set; } = new(0.5f);

    public void Update()
    {
        if (!World.Input.Actions.WasPressed(Action)) return;
        var area = Object.Rect.LocalRect;
        var at = Transform.ToWorld(new Vector3(area.Min + area.Size * Spot, 0)).AsVector2();
        _hits.Clear();
        World.Pointers.FindAt(at, _hits);
        if (_hits is not [var top, ..] || top.Object.GetAbove<KeyTap>() != this) return;
        if (Get<VkoUIButton>() is { } button) button.Tap(at);
        else Get<IBackKeyTarget>()?.TryPress();
    }
}
