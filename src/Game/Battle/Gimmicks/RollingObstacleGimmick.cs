namespace Tarnel.Battle;

/// <summary>
/// A boulder that rolls away from who strikes it. Which obstacles it meets on its way is written down, not found; the
/// enemies that stand there are bowled over.
/// </summary>
public sealed class RollingObstacleGimmick : ObstacleGimmick, IUpdate
{
    public enum RollingState { Idle, Up, Down, Left, Right, Broken, Hidden }

    /// <param name="EventTime">Seconds after the event before.</param>
    /// <param name="RollingGimmickId">The boulder that takes its place.</param>
    public sealed record RollingEvent(float EventTime, string RollingGimmickId = "", string StrikeObstacleId = "");

    public sealed class RollingInfo
    {
        [Field] public bool CanRolling { get; set; } = true;
        [Field] public List<RollingEvent> RollingEvent { get; set; } = [];
    }

    [Field] private readonly string _id = "";
    [Field] private readonly bool _isInactiveOnSetup = false;
    [Field] private readonly float _rollingSpeed = 7, _rollingDistance = 10, _reach = 1.2f;

    /// <summary>The part of his HP that it takes from anybody. By itself it kills nobody.</summary>
    [Field] private readonly float _harm = 1 / 6f;

    /// <summary>What it takes from his durability: usually enough to throw whoever isn't as heavy as a boss.</summary>
    [Field] private readonly int _weight = 150, _push = 120, _lift = 170;

    [Field] private readonly RollingInfo _upInfo = new(), _downInfo = new(), _leftInfo = new(), _rightInfo = new();

    /// <summary>What bars the way only while it rests.</summary>
    [Field] private readonly List<SceneObject> _collisionObjects = [];

    private readonly HashSet<UnitController> _met = [];
    private Queue<RollingEvent> _events = [];
    private float _rolled, _sinceEvent;

    public override string UniqueId => _id;
    public RollingState State { get; private set; }
    public bool IsBroken => State == RollingState.Broken;

    /// <summary>Who stands where it rolls to would strike it for nothing.</summary>
    public override bool CanBeTargetedFrom(Vector3 place) => base.CanBeTargetedFrom(place) && CanRollFrom(place);

    public void Spawn() => Enter(RollingState.Idle);

    /// <summary>It has met something, and is seen to break before it goes.</summary>
    public void Strike()
    {
        if (!IsBroken) Enter(RollingState.Broken, () => Enter(RollingState.Hidden));
    }

    public RollingState GetRollingDirection(Vector3 attackerPosition)
    {
        var offset = attackerPosition - Transform.Position;
        if (MathF.Abs(offset.X) > MathF.Abs(offset.Z)) return offset.X > 0 ? RollingState.Left : RollingState.Right;
        return offset.Z > 0 ? RollingState.Down : RollingState.Up;
    }

    public void Update()
    {
        if (WayOf(State) is not var (way, _)) return;
        var seconds = Object.Clock.Delta;
        Transform.Position += way * _rollingSpeed * seconds;
        (_rolled, _sinceEvent) = (_rolled + _rollingSpeed * seconds, _sinceEvent + seconds);
        BowlOver();
        if (_events.TryPeek(out var due) && _sinceEvent > due.EventTime) Fire(_events.Dequeue());
        if (!IsBroken && _rolled >= _rollingDistance) Enter(RollingState.Hidden);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Listeners.Add<BattleRollingGimmickEvent>(push =>
        {
            if (push.RollingGimmickId == _id) StartRolling((RollingState)push.RollingState);
        });
    }

    protected override void OnGoToNextStageEvent() { }

    protected override void OnSetUp() => Enter(
        Info.status == ObstacleStatus.Spawn || (Info.status != ObstacleStatus.Dead && !_isInactiveOnSetup)
            ? RollingState.Idle
            : RollingState.Hidden);

    protected override void OnDamage(Damage damage)
    {
        var direction = GetRollingDirection(damage.AttackerPosition);
        if (!CanRollFrom(damage.AttackerPosition))
        {
            Play("Stuck");
            // Blows that were meant for somebody beside it need no answer.
            if (BattleManager.Instance is { HasOpponents: false } battle && damage.AttackSource == battle.CurrentPlayer)
                BattleMessageEvent.TellNews("BattleMassage.Boulder.Stuck");
            return;
        }
        EventDispatcher.I.RaiseEvent(
            new BattleRollingGimmickEvent { RollingGimmickId = _id, State = Info.status,
                RollingState = (int)direction });
        // What it breaks is often out of the picture.
        if (IsCalmDeed(damage)) PlaceCamera.Glance(Transform);
    }

    private void BowlOver()
    {
        foreach (var one in BattleManager.Instance?.Enemies ?? [])
        {
            // One that another player's game runs hears of it there.
            if (one is not { CurrentHp: > 0, Ctrl: { Object.IsActive: true, DisableParametersUpdate: false } enemy }
                || Vector2.Distance(enemy.Position.Flat(), Transform.Position.Flat()) > _reach || !_met.Add(enemy))
                continue;
            var harm = Math.Min((int)(enemy.Parameters.MaxHp * _harm), enemy.Parameters.CurrentHp - 1);
            var blow = new InstantDamage(harm, enemy.Position)
            {
                AttackerPosition = Transform.Position, DownDamage = _weight, DownImpactX = _push, DownImpactY = _lift,
            };
            if (enemy.AddDamage(blow)) Ctrl.PlaySe("BTL_STRIKE_HIT02", false);
        }
    }

    private bool CanRollFrom(Vector3 place) => WayOf(GetRollingDirection(place)) is (_, { CanRolling: true });

    private (Vector3 Way, RollingInfo Info)? WayOf(RollingState state) => state switch
    {
        RollingState.Up => (Vector3.UnitZ, _upInfo),
        RollingState.Down => (-Vector3.UnitZ, _downInfo),
        RollingState.Left => (-Vector3.UnitX, _leftInfo),
        RollingState.Right => (Vector3.UnitX, _rightInfo),
        _ => null,
    };

    private void StartRolling(RollingState direction)
    {
        if (WayOf(direction) is not var (_, info)) return;
        (_events, _rolled, _sinceEvent) = (new(info.RollingEvent), 0, 0);
        _met.Clear();
        Ctrl.PlaySe("GIMMICK_BOULDER_ROLL", false);
        Enter(direction);
    }

    private void Enter(RollingState state, Action? then = null)
    {
        State = state;
        Object.ActiveSelf = state != RollingState.Hidden;
        IsHittable = state == RollingState.Idle;
        ShowShadow(state < RollingState.Broken);
        foreach (var bar in _collisionObjects) bar.ActiveSelf = state == RollingState.Idle;
        if (Object.ActiveSelf) Play($"{state}", then);
    }

    private void Fire(RollingEvent due)
    {
        _sinceEvent = 0;
        var events = EventDispatcher.I;
        if (due.StrikeObstacleId != "")
            events.RaiseEvent(new BattleStrikeRollingGimmickEvent
            {
                RollingGimmickId = _id, StrikeObstacleId = due.StrikeObstacleId,
            });
        if (due.RollingGimmickId != "")
            events.RaiseEvent(new BattleMoveRollingGimmickEvent
            {
                RollingGimmickId = _id, ToRollingGimmickId = due.RollingGimmickId,
            });
    }
}
