namespace Tarnel.Fadv;

/// <summary>
/// Walks the player's character over the floor, by swipe or keys, and slides along what is in the way. After a tap on
/// somebody, or on a door, it goes there by itself.
/// </summary>
public sealed class FieldWalker : PlayerInputClient, IUpdate
{
    private const float WalkSpeed = 1.6f, RunSpeed = 4.2f;

    /// <summary>Seconds after which it gives up what it can't reach.</summary>
    private const float LongestErrand = 8;

    /// <summary>A swipe that is shorter than this walks; in pixels of a screen that is 1024 high.</summary>
    private const float RunningSwipe = 72;

    private readonly List<PointerHit> _hits = [];
    private Vector3 _swipe;
    private FadvFieldObject? _errand;
    private float _errandTime;

    private FadvCharacterHolder Holder => field ??= Get<FadvCharacterHolder>()!;

    public void Update()
    {
        var velocity = _swipe != Vector3.Zero ? _swipe : ReadKeys() * RunSpeed;
        _swipe = Vector3.Zero;
        if (velocity != Vector3.Zero || !activeInput) _errand = null;
        else if (_errand is not null) velocity = GoOnErrand(_errand);
        if (!activeInput || FadvHolder.Instance is not { isReady: true, IsPauseFadvCharacterHolder: false } field)
            velocity = Vector3.Zero;
        else if (velocity != Vector3.Zero)
        {
            field.NotePlayerMove();
            Holder.Face(velocity);
            Move(velocity * Object.Clock.Delta);
        }
        var speed = velocity.Length();
        Holder.Actor?.Rest(
            speed == 0 ? Holder.defaultAnimationId : speed < RunSpeed / 2 ? FigureActor.Walk : FigureActor.Run);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SwipeActions.Add(swipe => _swipe = GetWorldDirection(swipe.Position - swipe.StartPosition)
            * (swipe.Distance < RunningSwipe ? WalkSpeed : RunSpeed));
        TapActions.Add(tap => (_errand, _errandTime) = (FadvFieldObject.FindAt(tap.Position), 0));
        BootInput();
        activeInput = true;
    }

    private Vector3 GoOnErrand(FadvFieldObject errand)
    {
        var (from, to) = (Transform.Position, errand.Transform.Position);
        _errandTime += Object.Clock.Delta;
        if (errand.IsReached || _errandTime > LongestErrand)
        {
            _errand = null;
            if (errand.IsReached) errand.OnClickFieldBalloon();
            return Vector3.Zero;
        }
        var next = WalkableFloor.Current?.NextCorner(from, to) ?? to;
        return (next - from).Flat().Normalized().AtHeight() * RunSpeed;
    }

    private Vector3 ReadKeys()
    {
        var keys = World.Input.Actions;
        var direction = new Vector2(keys.Axis("MoveLeft", "MoveRight"), keys.Axis("MoveDown", "MoveUp"));
        return direction == Vector2.Zero || IsCovered() ? Vector3.Zero : GetWorldDirection(direction);
    }

    /// <summary>Keys count only where a swipe would: not behind a dialog or a cover.</summary>
    private bool IsCovered()
    {
        _hits.Clear();
        World.Pointers.FindAt(World.Screen.Size * new Vector2(0.5f, 0.4f), _hits);
        return _hits.Exists(static hit => hit.Object.GetAbove<XIUIFieldBalloon>() is null);
    }

    private void Move(Vector3 step)
    {
        var (from, floor) = (Transform.Position, WalkableFloor.Current);
        if (floor is null || !floor.Cast(from, from + step, out var hit))
        {
            Transform.Position = from + step;
            return;
        }
        var rest = from + step - hit.Position;
        var slide = rest - hit.Normal * Vector3.Dot(rest, hit.Normal);
        if (floor.FindNearest(hit.Position + slide, 1, out var place)) Transform.Position = place;
    }
}
