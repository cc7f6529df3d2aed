using System.Text.RegularExpressions;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Driving;

/// <summary>
/// Finds texts on the screen that a player can't read: cut off, too small, over one another, higher than their place or
/// over the edge of their panel, or labels without words.
/// </summary>
public static partial class TextCheck
{
    /// <summary>In units of layout, of which a screen has 1080 from top to bottom.</summary>
    private const float SmallestSize = 13;

    /// <summary>Letters may touch where their ascents and descents are empty.</summary>
    private const float Touching = 0.3f;

    /// <summary>Pixels that letters may reach over the window's edge, where they have none themselves.</summary>
    private const float Rounding = 2;

    /// <summary>Looks at an object and all below it, but for views of their own.</summary>
    public static IReadOnlyList<string> Find(SceneObject root)
    {
        var faults = new List<string>();
        if (root.IsActive) new Page(root, faults).Check();
        return faults;
    }

    /// <summary>What can be read on an object and all below it, but for views of their own.</summary>
    public static IEnumerable<string> Read(SceneObject root) => root.IsActive ? new Page(root, []).Read() : [];

    [GeneratedRegex(@"^[A-Z]\w*(\.[A-Z]\w*)+$")]
    private static partial Regex LabelName();

    /// <summary>What is seen of one view, in the order in which it is drawn.</summary>
    private sealed class Page(SceneObject root, List<string> faults)
    {
        private readonly List<SeenGraphic> _seen = SeenGraphic.Below(root);

        private Rect InWindow => Rect.FromCorners(new(-Rounding), root.World.Screen.Size + new Vector2(Rounding));

        public void Check()
        {
            for (var i = 0; i < _seen.Count; i++)
            {
                if (_seen[i].Graphic is not TextLabel label || IsCovered(i, _seen[i].Area)) continue;
                CheckAlone(label);
                if (!InWindow.Contains(_seen[i].Area.Min) || !InWindow.Contains(_seen[i].Area.Max))
                    Report(label, "leaves the window");
                CheckHidden(label, i);
                CheckGround(label, i);
                for (var j = 0; j < i; j++)
                {
                    if (_seen[j].Graphic is TextLabel other && Collide(_seen[i].Area, _seen[j].Area)
                        && !IsCovered(j, _seen[i].Area.Intersect(_seen[j].Area)))
                        Report(label, $"lies over {Say(other)}");
                }
            }
        }

        public IEnumerable<string> Read()
        {
            return _seen.Where((seen, i) => seen.Graphic is TextLabel && !IsCovered(i, seen.Area))
                .Select(seen => $"{root.Name}/{seen.Graphic.Object.Name}: {Say((TextLabel)seen.Graphic)}");
        }

        /// <summary>Whether a picture that is drawn later takes a bite out of it.</summary>
        private void CheckHidden(TextLabel label, int index)
        {
            var area = _seen[index].Area;
            for (var i = index + 1; i < _seen.Count; i++)
            {
                var (graphic, cover) = _seen[i];
                if (graphic is not Image { Kind: ImageKind.Sliced, Color.A: > 0.9f }) continue;
                var both = area.Intersect(cover);
                if (both.Width > 0.1f * area.Width && both.Height > 0.5f * area.Height)
                    Report(label, $"is half hidden by {graphic.Object.Name}");
            }
        }

        /// <summary>Whether it runs over the edge of the panel, card or button that it stands on.</summary>
        private void CheckGround(TextLabel label, int index)
        {
            var letters = _seen[index].Area;
            for (var i = index - 1; i >= 0; i--)
            {
                var (graphic, ground) = _seen[i];
                if (graphic is TextLabel || !ground.Contains(letters.Center)) continue;
                if (Holds(ground, letters)) return;
                if (graphic is not (Image { Kind: ImageKind.Sliced } or RoundedBox)) continue;
                Report(label, $"runs over the edge of {graphic.Object.Name}");
                return;
            }
        }

        /// <summary>A bar may be slimmer than the letters on it.</summary>
        private static bool Holds(Rect ground, Rect letters)
        {
            var height = ground.Height < letters.Height ? float.PositiveInfinity : Touching * letters.Height;
            return letters.Min.X >= ground.Min.X - Rounding && letters.Max.X <= ground.Max.X + Rounding
                && letters.Min.Y >= ground.Min.Y - height && letters.Max.Y <= ground.Max.Y + height;
        }

        private static bool Collide(Rect a, Rect b)
        {
            var both = a.Intersect(b);
            return both.Width > 4 && both.Height > Touching * MathF.Min(a.Height, b.Height);
        }

        private static string Say(TextLabel label) => $"\"{label.PlainText.ReplaceLineEndings(" ")}\"";

        private void CheckAlone(TextLabel label)
        {
            var layout = label.Layout;
            var text = label.PlainText;
            if (LabelName().IsMatch(text)) Report(label, "is the name of a label");
            if (layout.VisibleEnd < text.TrimEnd().Length) Report(label, "is cut off");
            if (layout.Lines.Length > 1
                && SeenGraphic.Letters(label).Height > label.Object.Rect.LocalRect.Height + Rounding)
                Report(label, "is higher than its place");
            if (layout.Lines is [.., { EndsParagraph: false }, var last] && text.TrimEnd().Length - last.Start < 3)
                Report(label, "has hardly anything on its last line");
            var size = label.FontSize * layout.Scale * label.Transform.WorldMatrix.M11 / label.Canvas?.ScaleFactor;
            if (size is > 0 and < SmallestSize - 0.1f) Report(label, $"is {size:0} small");
        }

        private void Report(TextLabel label, string fault) =>
            faults.Add($"{SeenGraphic.PathOf(label.Object, root)}: {Say(label)} {fault}");

        /// <summary>Whether something opaque that is drawn later hides a place.</summary>
        private bool IsCovered(int index, Rect area)
        {
            for (var i = index + 1; i < _seen.Count; i++)
            {
                var (graphic, cover) = _seen[i];
                if (graphic is Image or RoundedBox or RawImage && graphic.Color.A > 0.9f
                    && cover.Contains(area.Center)) return true;
            }
            return false;
        }
    }

    /// <summary>An area of an object, as it lies in the picture.</summary>
    internal static Rect InPicture(SceneObject at, Rect area)
    {
        var (a, b) = (at.Transform.ToWorld(new(area.Min, 0)), at.Transform.ToWorld(new(area.Max, 0)));
        var (one, other) = (new Vector2(a.X, a.Y), new Vector2(b.X, b.Y));
        return Rect.FromCorners(Vector2.Min(one, other), Vector2.Max(one, other));
    }
}
