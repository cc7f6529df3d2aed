namespace Tarnel.Engine.Ui;

/// <summary>Cuts off what lies below it at its rectangle. It must stand upright.</summary>
public sealed class RectMask : Component, IMoved
{
    private Vector4 _margins;

    /// <summary>How far inside its rectangle it cuts: left, bottom, right, top.</summary>
    [Field]
    public Vector4 Margins
    {
        get => _margins;
        set
        {
            _margins = value;
            if (Object is not null) NoteOrder();
        }
    }

    /// <summary>What it leaves visible, in pixels.</summary>
    internal Rect Clip
    {
        get
        {
            var (rect, world) = (Object.Rect.LocalRect.Inset(_margins), Object.Transform.WorldMatrix);
            var a = Vector2.Transform(rect.Min, world);
            var b = Vector2.Transform(rect.Max, world);
            return Rect.FromCorners(Vector2.Min(a, b), Vector2.Max(a, b));
        }
    }

    protected override void OnEnable() => NoteOrder();
    protected override void OnDisable() => NoteOrder();

    void IMoved.OnMoved() => NoteOrder();

    private void NoteOrder() => Object.GetAbove<Canvas>()?.NoteOrder();
}
