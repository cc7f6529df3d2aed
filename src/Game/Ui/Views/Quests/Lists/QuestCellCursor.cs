/*
 * Fades the frame by the alpha of its group and runs its arrows by clips. The two are independent,
 * so SetVisible leaves the clip as it was. A change of alpha first ends the running fade, or both
 * would write the same value. The chapters' cursor adds a resize under the same rule, with a tween
 * of its own.
 */
namespace VkoUI;

/// <summary>The frame around the cell that a quest list rests on. Its arrows pulse until the list is moved.</summary>
public class QuestCellCursor : Component, INeedsParts
{
    [Field] private readonly ClipPlayer _frames = null!;

    private Tween _fade;

    private CanvasGroup Group => field ??= Object.GetOrAdd<CanvasGroup>();

    public void SetVisible(bool isVisible)
    {
        _fade.End();
        Group.Alpha = isVisible ? 1 : 0;
    }

    public void SetShowFrame(bool enable, float duration)
    {
        _fade.End();
        _fade =
            World.Tweens.Run(this, Group.Alpha, enable ? 1f : 0f, duration, static (own, to) => own.Group.Alpha = to)
            .With(Ease.QuadOut);
    }

    public void PlayInAnimation()
    {
        SetShowFrame(true, 0.25f);
        Selected();
    }

    public void PlayOutAnimation() => SetShowFrame(false, 1 / 6f);
    public void Selected() => _frames.Play("Selected");
    public void Stop() => _frames.Play("Stop");
}

/// <summary>That of the chapters, which come in two sizes and may have details.</summary>
public sealed class QuestSelectionCellCursor : QuestCellCursor
{
    [Field] private readonly Vector2 _largeCursorSize = default, _smallCursorSize = default;
    [Field] private readonly CanvasGroup _detailsNotes = null!;

    private Tween _resize;

    public void UpdateCursor(bool isSmall, bool isNotesVisible, bool isAnimated)
    {
        _detailsNotes.Alpha = isNotesVisible ? 1 : 0;
        _resize.End();
        // Both ends are held for the whole tween, whose t runs from 0 to 1: at t 0.5, heights of
        // 100 and 200 give 150. Equal sizes need no tween.
        var (from, to) = (Object.Rect.Size, isSmall ? _smallCursorSize : _largeCursorSize);
        if (!isAnimated) Object.Rect.Size = to;
        else if (from != to)
            _resize =
                World.Tweens.Run(this, 0f, 1f, 0.75f, (own, t) => own.Object.Rect.Size = Vector2.Lerp(from, to, t))
                .With(Ease.ExpoOut);
    }
}
