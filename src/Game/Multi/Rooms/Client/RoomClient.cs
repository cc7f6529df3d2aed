using Tarnel.Rooms;

namespace Tarnel;

/// <summary>Asks the rooms' hub and tells the world what comes of it.</summary>
public sealed class RoomClient : IRoomClient, IReset, IDisposable
{
    /// <summary>How long an answer may take before the line counts as dead.</summary>
    private const double LongestWait = 15;

    /// <summary>Who says nothing for much longer than this is taken to hang.</summary>
    private const double LongestSilence = 5;

    private readonly IRoomRoad _road;
    private readonly World _world = World.Current;
    private readonly Queue<Action> _soon = [];
    private readonly RoomFrameWriter _out = new();
    private readonly FrameBudget _budget = new();
    private IRoomLink? _link;

    /// <summary>What is left of a frame that holds more than fits into one of the game's.</summary>
    private ReadOnlyMemory<byte> _unread;
    private Room? _room;
    private double? _answerDue;
    private bool _isEnding;
    private int _serviceTime;
    private double _serviceTimeAt, _sentAt;

    public RoomClient(IRoomRoad road)
    {
        _road = road;
        _world.On(FramePhase.Incoming, Receive);
        _world.On(FramePhase.End, Send);
    }

    public RoomClientState State { get; private set; }
    public string NickName { get; set; } = "";

    public int ServerTimestamp =>
        unchecked(_serviceTime + (int)(long)((_world.RealClock.Time - _serviceTimeAt) * 1000));

    internal RoomValues Values { get; } = new();

    public void Connect(Struct.RoomnetConfig config)
    {
        if (_isEnding)
        {
            _soon.Enqueue(() => Connect(config));
            return;
        }
        if (State != RoomClientState.Disconnected)
        {
            if (State != RoomClientState.Connecting) TellSoon(told => told.OnConnectedToMaster());
            return;
        }
        State = RoomClientState.Connecting;
        _link = _road.Open(config);
        _out.Clear();
        Ask(RoomRequest.Hello).Byte(RoomLimits.Protocol).Text(config.appId ?? "");
        AwaitAnswer();
    }

    public void Disconnect()
    {
        _isEnding = true;
        _soon.Enqueue(() => End(DisconnectCause.ByClient));
    }

    /// <summary>Whoever signs in next is nobody's companion yet.</summary>
    public void Reset()
    {
        if (State != RoomClientState.Disconnected) Disconnect();
    }

    public void CreateRoom(string name, RoomOptions options) => Enter(RoomEntry.Create, name, options);
    public void JoinRoom(string name) => Enter(RoomEntry.Join, name, new RoomOptions());
    public void JoinOrCreateRoom(string name, RoomOptions options) => Enter(RoomEntry.JoinOrCreate, name, options);

    public void LeaveRoom()
    {
        if (State != RoomClientState.InRoom) return;
        Ask(RoomRequest.Leave);
        State = RoomClientState.Leaving;
        AwaitAnswer();
    }

    public void RegisterType(Type type, byte code, RoomSerializer serialize, RoomDeserializer deserialize)
    {
        Values.Register(new RoomValueType(type, code, Write, Read));

        byte[] Write(object value)
        {
            using var output = new MemoryStream();
            serialize(output, value);
            return output.ToArray();
        }

        object Read(byte[] bytes) => deserialize(new MemoryStream(bytes), checked((short)bytes.Length));
    }

    public void Dispose()
    {
        _link?.Close();
        _link = null;
    }

    /// <summary>Where a request is written; it goes out with the frame.</summary>
    internal RoomFrameWriter Ask(RoomRequest request)
    {
        // A frame holds many requests, but the hub takes none that is too long.
        if (_out.Length > RoomLimits.Frame / 4) Send();
        return _out.Byte((int)request);
    }

    internal void Tell(Action<IRoomCallbacks> news) => _world.Only<RoomListeners>().Tell(news);

    private void TellSoon(Action<IRoomCallbacks> news) => _soon.Enqueue(() => Tell(news));

    private void Enter(RoomEntry entry, string name, RoomOptions options)
    {
        if (State != RoomClientState.Connected || _isEnding)
        {
            TellSoon(told => Refuse(told, entry == RoomEntry.Create, RoomRefusal.AlreadyInside, $"{State}"));
            return;
        }
        Ask(RoomRequest.Enter).Byte((int)entry).Text(name).Text(Shortened(NickName))
            .Byte(options.MaxPlayers).Bool(options.IsOpen);
        State = RoomClientState.Entering;
        AwaitAnswer();
    }

    private static string Shortened(string name)
    {
        while (System.Text.Encoding.UTF8.GetByteCount(name) > RoomLimits.NickNameLength) name = name[..^1];
        return name;
    }

    private static void Refuse(IRoomCallbacks told, bool creates, RoomRefusal why, string message)
    {
        if (creates) told.OnCreateRoomFailed((short)why, message);
        else told.OnJoinRoomFailed((short)why, message);
    }

    private void AwaitAnswer() => _answerDue = _world.RealClock.Time + LongestWait;

    private void Send()
    {
        _room?.Objects.Observe();
        if (_link is null) return;
        if (_out.Length == 0 && _world.RealClock.Time > _sentAt + LongestSilence) Ask(RoomRequest.Alive);
        if (_out.Length > 0)
        {
            _sentAt = _world.RealClock.Time;
            _link.Send(_out.ToArray());
            _out.Clear();
        }
        // A world that is stepped by hand waits for the answer, whatever else it hears before.
        if (_answerDue is not null && _world.Outside.IsAwaited) _ = _world.Outside.Run(_link.WhenReadyAsync);
    }

    private void Receive()
    {
        for (var count = _soon.Count; count > 0; count--) _soon.Dequeue()();
        var link = _link;
        while (link == _link && link is not null && (_unread.Length > 0 || link.TryReceive(out _unread)))
        {
            if (!Read(link)) return;
        }
        if (link is null || link != _link) return;
        if (link.End != DisconnectCause.None) End(link.End);
        else if (_answerDue < _world.RealClock.Time)
            End(State == RoomClientState.Connecting ? DisconnectCause.Unreachable : DisconnectCause.Timeout);
    }

    /// <returns>False when this frame has no time for more.</returns>
    private bool Read(IRoomLink link)
    {
        var frame = _unread;
        var reader = new RoomFrameReader(frame.Span);
        try
        {
            // What is told may end the connection.
            while (!reader.IsAtEnd && link == _link)
            {
                if (!_budget.Take())
                {
                    _unread = frame[^reader.Left..];
                    return false;
                }
                Take((RoomNews)reader.Byte(), ref reader);
            }
            if (link == _link) _unread = default;
        }
        catch (FormatException e)
        {
            Log.Error("The rooms' hub can't be understood", e);
            End(DisconnectCause.ByServer);
        }
        return true;
    }

    private void Take(RoomNews news, ref RoomFrameReader from)
    {
        switch (news)
        {
            case RoomNews.Welcome:
                (_serviceTime, _serviceTimeAt) = (from.Int(), _world.RealClock.Time);
                Answered(RoomClientState.Connected);
                Tell(told => told.OnConnected());
                Tell(told => told.OnConnectedToMaster());
                break;
            case RoomNews.Entered:
                var isNew = from.Bool();
                _room = new Room(this, ref from);
                Answered(RoomClientState.InRoom);
                Roomnet.CurrentRoom = _room;
                RoomnetLogger.Log(
                    $"In room {_room.Name} as player {_room.LocalPlayer.ActorNumber}, {_room.MasterActorNumber} leads");
                if (isNew) Tell(told => told.OnCreatedRoom());
                Tell(told => told.OnJoinedRoom());
                break;
            case RoomNews.Refused:
                var (creates, why, message) = (from.Bool(), (RoomRefusal)from.Short(), from.Text());
                Answered(RoomClientState.Connected);
                RoomnetLogger.Log($"Refused: {why} {message}");
                Tell(told => Refuse(told, creates, why, message));
                break;
            case RoomNews.Left:
                Answered(RoomClientState.Connected);
                LoseRoom();
                RoomnetLogger.Log("Out of the room");
                Tell(told => told.OnLeftRoom());
                break;
            case RoomNews.PlaysElsewhere: End(DisconnectCause.PlaysElsewhere); break;
            case RoomNews.ServerEnds: End(DisconnectCause.ServerEnds); break;
            default:
                if (_room is null) throw new FormatException($"{news} outside of a room");
                _room.Take(news, ref from);
                break;
        }
    }

    private void Answered(RoomClientState state) => (State, _answerDue) = (state, null);

    private void End(DisconnectCause cause)
    {
        if (_link is not null) Send();
        _link?.Close();
        (_link, _unread) = (null, default);
        _isEnding = false;
        _out.Clear();
        Answered(RoomClientState.Disconnected);
        LoseRoom();
        RoomnetLogger.Log($"Disconnected: {cause}");
        Tell(told => told.OnDisconnected(cause));
    }

    /// <summary>Its objects go after it: what they still send must reach nobody.</summary>
    private void LoseRoom()
    {
        var left = _room;
        _room = null;
        Roomnet.CurrentRoom = null;
        left?.Objects.Destroy();
    }
}
