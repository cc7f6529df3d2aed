using Tarnel.Rooms;

namespace Tarnel;

/// <summary>
/// The rooms without a network: games of one process meet in one hub, each by a road of its own, with the same result
/// each time. A player can be made slow, or be lost.
/// </summary>
public sealed class TwinRoad(RoomHub hub) : IRoomRoad
{
    private readonly RoomHub _hub = hub;
    private readonly Random _random = new(1);
    private Link? _last;

    /// <summary>
    /// Seconds of this player's game that a frame takes between him and the hub, and at most so many more.
    /// </summary>
    public double Delay { get; set; }

    /// <inheritdoc cref="Delay"/>
    public double Jitter { get; set; }

    public static RoomHub CreateHub() => new(new EverybodyIsIn(), () => 0, line => Log.Warning(line));

    public IRoomLink Open(Struct.RoomnetConfig config) => _last = new Link(this);

    /// <summary>As when his program is killed, or his network gone.</summary>
    public void Cut() => _last?.End(DisconnectCause.Timeout);

    /// <summary>Says something to the hub that his game never would.</summary>
    public void Say(ReadOnlyMemory<byte> frame) => ((IRoomLink)_last!).Send(frame);

    private sealed class Link : IRoomLink, IRoomLine
    {
        private readonly TwinRoad _road;
        private readonly RoomGuest _guest;
        private readonly Clock _clock = World.Current.RealClock;
        private readonly Queue<(double Due, ReadOnlyMemory<byte> Frame)> _there = [], _back = [];
        private double _lastThere, _lastBack;
        private DisconnectCause _end;

        public Link(TwinRoad road) => (_road, _guest) = (road, road._hub.Connect(this));

        DisconnectCause IRoomLink.End => _back.Count == 0 ? _end : DisconnectCause.None;

        bool IRoomLine.IsOpen => _end == DisconnectCause.None;

        void IRoomLink.Send(ReadOnlyMemory<byte> frame)
        {
            if (_end != DisconnectCause.None) return;
            _there.Enqueue((Due(ref _lastThere), frame));
            Deliver();
        }

        void IRoomLine.Send(ReadOnlyMemory<byte> frame)
        {
            if (_end == DisconnectCause.None) _back.Enqueue((Due(ref _lastBack), frame));
        }

        public bool TryReceive(out ReadOnlyMemory<byte> frame)
        {
            Deliver();
            frame = default;
            if (!_back.TryPeek(out var next) || next.Due > _clock.Time) return false;
            frame = _back.Dequeue().Frame;
            return true;
        }

        public Task WhenReadyAsync() => Task.CompletedTask;

        void IRoomLink.Close()
        {
            while (_there.TryDequeue(out var late)) _road._hub.Receive(_guest, late.Frame.Span);
            End(DisconnectCause.ByClient);
        }

        void IRoomLine.Close(string reason) => End(DisconnectCause.ByServer);

        public void End(DisconnectCause cause)
        {
            if (_end != DisconnectCause.None) return;
            _end = cause;
            _there.Clear();
            _road._hub.Disconnect(_guest);
        }

        private void Deliver()
        {
            while (_there.TryPeek(out var next) && next.Due <= _clock.Time)
                _road._hub.Receive(_guest, _there.Dequeue().Frame.Span);
        }

        /// <summary>None overtakes another.</summary>
        private double Due(ref double last) =>
            last = Math.Max(last, _clock.Time + _road.Delay + (_road._random.NextDouble() * _road.Jitter));
    }

    private sealed class EverybodyIsIn : IRoomAdmission
    {
        public RoomUser? UserOf(string ticket) => new(ticket);
        public bool Admits(string userId, string room) => true;
    }
}
