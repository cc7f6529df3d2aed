/*
 * Holds what the elements behind the immediate-mode calls share, with helpers for building their
 * parts. Create makes the object, adds the component and then calls Build, so that a subclass's
 * Show can rely on its parts. Font size is applied later, whenever Write hands a label its text.
 */
using Tarnel.Engine.Text;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Overlays;

/// <summary>What stands behind one call of the immediate-mode layer, from frame to frame.</summary>
internal abstract class GuiElement : Component
{
    public float FontSize { get; set; }

    /// <summary>
    /// Made on first use, so that an element which never asks for room here, as GuiLabel, gets no
    /// LayoutElement from this.
    /// </summary>
    protected LayoutElement Needs => field ??= Object.GetOrAdd<LayoutElement>();

    public static T Create<T>(SceneObject parent) where T : GuiElement, new()
    {
        var element = SceneObject.CreateRect(typeof(T).Name, parent).Add<T>();
        element.Build();
        return element;
    }

    /// <summary>Makes its parts. Not on creation: it may be made below something hidden.</summary>
    protected virtual void Build() { }

    protected static SceneObject AddPart(string name, SceneObject parent)
    {
        var part = SceneObject.CreateRect(name, parent);
        part.Rect.Fill();
        return part;
    }

    /// <summary>
    /// Labels take no touches, for a caption lies over the button that is to be clicked.
    /// </summary>
    protected static TextLabel AddText(SceneObject to, Color color) => to.Add<TextLabel>(label =>
        (label.IsPlain, label.TakesTouches, label.Vertical, label.Color) = (true, false, VerticalAlign.Middle, color));

    protected static RoundedBox AddBox(SceneObject to, Color color) =>
        to.Add<RoundedBox>(box => (box.Radius, box.Color) = (4, color));

    protected void Write(TextLabel label, string text)
    {
        if (label.FontSize != FontSize) label.FontSize = FontSize;
        label.Text = text;
    }
}

/// <summary>
/// Good and Bad colour a graph's bars up to and above its mark, Over and Marked the face of a
/// button.
/// </summary>
internal static class GuiColors
{
    public static readonly Color Ground = Color.FromBytes(8, 12, 22, 244);
    public static readonly Color Control = Color.FromBytes(40, 54, 82);
    public static readonly Color Over = Color.FromBytes(58, 76, 112);
    public static readonly Color Marked = Color.FromBytes(176, 88, 42);
    public static readonly Color Text = Color.FromBytes(239, 228, 204);
    public static readonly Color Faint = Color.FromBytes(154, 166, 189);
    public static readonly Color Accent = Color.FromBytes(242, 196, 109);
    public static readonly Color Good = Color.FromBytes(104, 190, 160);
    public static readonly Color Bad = Color.FromBytes(240, 110, 86);
}
