namespace VkoUI;

/// <summary>The floors of a tower or an abyss, before a wall that slides as the focus climbs or sinks.</summary>
public abstract class FloorList : QuestSnapList
{
    private const float MOVE_HEIGHT = 3024, SlideSeconds = 1 / 3f;

    [Field] private readonly QuestCellCursor _cursor = null!;
    [Field] private readonly RectTransform _wall = null!;

    private Tween _slide;

    public override QuestCellCursor Cursor => _cursor;

    /// <summary>How far up the wall stands while that place of the list is in focus.</summary>
    protected abstract float GetMoveHeight(int place);

    /// <summary>The wall's way for so many floors of all; none where there are no floors.</summary>
    protected static float Travel(int floors, int floorMax) =>
        floorMax < 1 ? 0 : MathF.Truncate(Math.Min(1, (float)floors / floorMax) * MOVE_HEIGHT);

    protected void MoveWall(int place, float seconds = 0)
    {
        _slide.End();
        var to = GetMoveHeight(place);
        if (seconds == 0) _wall.AnchoredPosition = Vector2.UnitY * to;
        else
            _slide = World.Tweens.Run(this, _wall.AnchoredPosition.Y, to, seconds,
                static (list, y) => list._wall.AnchoredPosition = Vector2.UnitY * y).With(Ease.QuadOut);
    }

    protected override void OnFirstSet()
    {
        base.OnFirstSet();
        Heading += place => MoveWall(place, SlideSeconds);
    }
}
