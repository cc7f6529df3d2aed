using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Driving;

/// <summary>Finds buttons that a player can't press: outside of the window, or under another one.</summary>
public static class ControlCheck
{
    private const float Visible = 0.1f;

    /// <summary>Looks at an object and all below it, but for views of their own.</summary>
    public static IReadOnlyList<string> Find(SceneObject root)
    {
        var (faults, hits) = (new List<string>(), new List<PointerHit>());
        if (root.IsActive) Collect(root, null);
        return faults;

        void Collect(SceneObject at, Rect? clip)
        {
            if (!at.ActiveSelf || at.Transform is not RectTransform) return;
            if (at != root && at.Get<IDrivenView>() is not null) return;
            if (at.Get<CanvasGroup>() is { } group && (group.Alpha < Visible || !group.BlocksTouches)) return;
            var area = TextCheck.InPicture(at, at.Rect.LocalRect);
            if (at.Get<IPointerClick>() is Component { IsRunning: true }) Check(at, area, clip);
            if (at.Get<RectMask>() is not null) clip = clip?.Intersect(area) ?? area;
            foreach (var child in at.Children) Collect(child, clip);
        }

        void Check(SceneObject control, Rect area, Rect? clip)
        {
            // What is scrolled away is out of reach on purpose.
            if (clip is { } mask && !mask.Contains(area.Center)) return;
            var window = Rect.FromCorners(Vector2.Zero, control.World.Screen.Size);
            if (!window.Contains(area.Center))
            {
                Report("lies outside the window");
                return;
            }
            hits.Clear();
            control.World.Pointers.FindAt(area.Center, hits);
            // One without a ground takes no touches.
            SceneObject? cover = null;
            foreach (var hit in hits[..Math.Max(0, hits.FindIndex(hit => hit.Object.IsWithin(control)))])
            {
                var top = (hit.Object.GetAbove<IPointerClick>() as Component)?.Object ?? hit.Object;
                if (control.IsWithin(top.Parent)) continue;
                // Who lies all on the other, or hides all of it, is there on purpose; so are the layers of one part.
                var covered = TextCheck.InPicture(top, top.Rect.LocalRect).Intersect(window);
                if (Holds(covered, area)) return;
                if (!Holds(area, covered)) cover ??= top;
            }
            if (cover is not null) Report($"lies under {cover.Name}");

            void Report(string fault) => faults.Add($"{SeenGraphic.PathOf(control, root)}: {fault}");
        }
    }

    /// <summary>Edges that touch may differ by a rounding.</summary>
    private static bool Holds(Rect a, Rect b) => Vector2.Distance(a.Intersect(b).Size, b.Size) < 1;
}
