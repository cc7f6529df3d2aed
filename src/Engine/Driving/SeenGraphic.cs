using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Driving;

/// <summary>Something that can be seen of a view, and where in the picture.</summary>
internal readonly record struct SeenGraphic(Graphic Graphic, Rect Area)
{
    /// <summary>All on an object and below it, but for views of their own, in the order in which it is drawn.</summary>
    /// <param name="hidden">Takes what the present record hides.</param>
    public static List<SeenGraphic> Below(SceneObject root, List<SeenGraphic>? hidden = null)
    {
        var seen = new List<SeenGraphic>();
        Collect(root, 1, null);
        return seen;

        void Collect(SceneObject at, float alpha, Rect? clip)
        {
            if (at != root && at.Get<IDrivenView>() is not null) return;
            if (!at.IsActive && hidden is null) return;
            if (at.Get<CanvasGroup>() is { } group) alpha *= group.Alpha;
            if (alpha < 0.1f) return;
            foreach (var graphic in at.Components.OfType<Graphic>())
            {
                if (!graphic.Enabled || alpha * graphic.Color.A * graphic.RendererAlpha < 0.1f) continue;
                var area = TextCheck.InPicture(at, graphic is TextLabel label ? Letters(label) : at.Rect.LocalRect);
                if (clip is { } mask) area = area.Intersect(mask);
                if (area.Width > 0 && area.Height > 0) (at.IsActive ? seen : hidden!).Add(new(graphic, area));
            }
            if (at.Get<RectMask>() is not null)
            {
                var mask = TextCheck.InPicture(at, at.Rect.LocalRect);
                clip = clip?.Intersect(mask) ?? mask;
            }
            foreach (var child in at.Children) Collect(child, alpha, clip);
        }
    }

    public static string PathOf(SceneObject part, SceneObject root)
    {
        var path = part.Name;
        for (var at = part.Parent; at is not null && at != root.Parent; at = at.Parent) path = $"{at.Name}/{path}";
        return path;
    }

    public static Rect Letters(TextLabel label)
    {
        var layout = label.Layout;
        Vector2 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        for (var i = 0; i < layout.Characters.Length; i++)
        {
            if (layout.Characters[i].IsSpace || layout.Characters[i].Line < 0) continue;
            var letter = label.RectOf(i);
            (min, max) = (Vector2.Min(min, letter.Min), Vector2.Max(max, letter.Max));
        }
        return min.X < max.X ? Rect.FromCorners(min, max) : default;
    }
}
