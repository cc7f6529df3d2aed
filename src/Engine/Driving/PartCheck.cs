using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Driving;

/// <summary>
/// Finds what looks like a part of a button and doesn't press it: signs and words drawn in it, and words, plates and
/// prices that hang on it from beside it.
/// </summary>
public static class PartCheck
{
    /// <summary>How much larger than its button a plate may be; what is larger is the ground of a group.</summary>
    private const float Largest = 4;

    /// <summary>Pixels between a button and what hangs on it; for a caption right above or below it.</summary>
    private const float Touching = 3, CaptionGap = 14;

    /// <summary>Looks at an object and all below it, but for views of their own.</summary>
    public static IReadOnlyList<string> Find(SceneObject root) => root.IsActive ? [.. new Page(root).Check()] : [];

    private sealed class Page
    {
        private readonly SceneObject _root;
        private readonly List<SeenGraphic> _hidden = [];
        private readonly List<SeenGraphic> _seen;
        private readonly List<PointerHit> _hits = [];

        public Page(SceneObject root) => (_root, _seen) = (root, SeenGraphic.Below(root, _hidden));

        public IEnumerable<string> Check()
        {
            var buttons = FindButtons();
            for (var i = 0; i < _seen.Count; i++)
            {
                var (graphic, area) = _seen[i];
                if (graphic is { TakesTouches: true } or { PressesControl: false }) continue;
                if (!PartOf.TakesTouches(graphic.Object)) continue;
                // A list takes clicks, too, but is no button.
                var button = Handlers.Find<IPointerClick>(graphic.Object);
                if (button?.Get<ScrollArea>() is not null || button is null) button = FindNeighbour(_seen[i], buttons);
                if (button is null || !button.IsWithin(_root) || !PartOf.TakesTouches(button)) continue;
                if (FindTaker(i, button) is not { } taker) continue;
                var (part, whole) = (SeenGraphic.PathOf(graphic.Object, _root), SeenGraphic.PathOf(button, _root));
                yield return $"{part} doesn't press {whole}, but {taker}";
            }
            foreach (var part in _hidden)
            {
                if (!part.Graphic.PressesControl || FindNeighbour(part, buttons) is not { } button) continue;
                if (!StandBeside(part.Graphic.Object, button)) continue;
                if (Points(part.Area).All(buttons[button].Contains)) continue;
                var (name, whole) = (SeenGraphic.PathOf(part.Graphic.Object, _root), SeenGraphic.PathOf(button, _root));
                yield return $"{name}, which another record shows, doesn't press {whole}";
            }
        }

        /// <summary>Whether something hidden stands beside a button in one small part, and belongs to none.</summary>
        private static bool StandBeside(SceneObject hidden, SceneObject button)
        {
            for (var at = hidden; at is not null; at = at.Parent)
            {
                if (at.Components.Any(component => component is PartOf or IPointerClick)) return false;
                if (at.IsActive) return button.Parent == at && IsSmall(at.Rect.LocalRect, button.Rect.LocalRect);
            }
            return false;
        }

        private static bool IsSmall(Rect area, Rect button) =>
            area.Width * area.Height <= Largest * button.Width * button.Height;

        private static IEnumerable<Vector2> Points(Rect area) => Enumerable.Range(0, 9)
            .Select(i => area.Min + area.Size * new Vector2(0.15f + 0.35f * (i % 3), 0.15f + 0.35f * (i / 3)));

        /// <summary>What can be pressed, and where by itself.</summary>
        private Dictionary<SceneObject, Rect> FindButtons()
        {
            var buttons = new Dictionary<SceneObject, Rect>();
            foreach (var (graphic, area) in _seen)
            {
                if (!graphic.TakesTouches || ButtonAbove(graphic.Object) is not { } button) continue;
                buttons[button] = buttons.TryGetValue(button, out var known)
                    ? Rect.FromCorners(Vector2.Min(known.Min, area.Min), Vector2.Max(known.Max, area.Max))
                    : area;
            }
            return buttons;
        }

        /// <summary>The only button that something hangs on.</summary>
        private static SceneObject? FindNeighbour(SeenGraphic part, Dictionary<SceneObject, Rect> buttons)
        {
            if (part.Graphic is not (TextLabel or RoundedBox or Image { Kind: ImageKind.Sliced })) return null;
            SceneObject? found = null;
            foreach (var (button, area) in buttons)
            {
                if (!HangsOn(part, area)) continue;
                if (found is not null) return null;
                found = button;
            }
            return found;
        }

        private static bool HangsOn(SeenGraphic part, Rect button)
        {
            var area = part.Area;
            var isWithin = button.Contains(area.Min) && button.Contains(area.Max);
            if (isWithin || !IsSmall(area, button)) return false;
            var gap = Vector2.Max(button.Min - area.Max, area.Min - button.Max);
            if (gap.X <= Touching && gap.Y <= Touching) return true;
            return part.Graphic is not TextLabel && gap.Y <= CaptionGap && area.Width <= 1.25f * button.Width
                && area.Height < button.Height && MathF.Abs(area.Center.X - button.Center.X) < Touching;
        }

        /// <summary>What takes the touch in its place somewhere, unless that is drawn over it.</summary>
        private string? FindTaker(int index, SceneObject button)
        {
            foreach (var point in Points(_seen[index].Area))
            {
                _hits.Clear();
                _root.World.Pointers.FindAt(point, _hits);
                var hit = _hits is [var top, ..] ? top.Object : null;
                if (hit?.IsWithin(button) == true) continue;
                if (hit is null) return "nothing";
                if (!IsOver(index, point, hit)) return hit.Name;
            }
            return null;
        }

        private bool IsOver(int index, Vector2 point, SceneObject hit)
        {
            for (var i = index + 1; i < _seen.Count; i++)
            {
                if (_seen[i].Area.Contains(point) && _seen[i].Graphic.Object is var later
                    && (later == hit || (ButtonAbove(later) is { } button && button == ButtonAbove(hit)))) return true;
            }
            return false;
        }

        private static SceneObject? ButtonAbove(SceneObject part) =>
            Handlers.Find<IPointerClick>(part) ?? Handlers.Find<IPointerDown>(part);
    }
}
