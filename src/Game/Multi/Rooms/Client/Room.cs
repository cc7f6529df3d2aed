using Tarnel.Rooms;

namespace Tarnel;

/// <summary>The room as this machine knows it.</summary>
internal sealed class Room : IRoom
{
    /// <summary>Of one player in a second. No fight has as much.</summary>
    private const int MostShown = 60;

    private readonly RoomClient _client;
    private readonly List<RoomPlayer> _players = [];
    private readonly Dictionary<(int Actor, bool IsTalk), Allowance> _allowances = [];
    private bool _isOpen;

    public Room(RoomClient client, ref RoomFrameReader from)
    {
        _client = client;
        (Name, MaxPlayers, _isOpen) = (from.Text(), from.Byte(), from.Bool());
        var self = from.Int();
        MasterActorNumber = from.Int();
        Objects = new RoomObjectSet(this, client, from.Int());
        for (var count = from.Count(RoomLimits.Players, sizeof(int)); count > 0; count--) _players.Add(ReadPlayer(ref from));
        ReadInto(Properties, ref from);
        LocalPlayer = Find(self) ?? throw new FormatException("The room lacks this player");
    }

    public string Name { get; }
    public int MaxPlayers { get; }
    public RoomPlayer LocalPlayer { get; }
    public int MasterActorNumber { get; private set; }
    public IReadOnlyList<RoomPlayer> Players => _players;
    public RoomProperties Properties { get; } = [];
    public RoomObjectSet Objects { get; }

    public bool IsOpen
    {
        get => _isOpen;
        set
        {
            if (!IsMaster || value == _isOpen) return;
            _isOpen = value;
            _client.Ask(RoomRequest.SetOpen).Bool(value);
        }
    }

    public bool IsMaster => MasterActorNumber == LocalPlayer.ActorNumber;

    public RoomPlayer? Find(int actor) => _players.Find(player => player.ActorNumber == actor);

    public bool MayShow(int actor) => Allows(actor, isTalk: false);

    public void RaiseEvent(byte code, object? data, RoomDelivery delivery)
    {
        if (delivery.Actors is { Count: 0 }) return;
        var packed = _client.Values.Pack(data);
        var request = _client.Ask(RoomRequest.Raise)
            .Byte(code).Byte((int)delivery.Receivers).Byte((int)delivery.Caching).Int(delivery.Actors?.Count ?? 0);
        foreach (var actor in delivery.Actors ?? []) request.Int(actor);
        request.Bytes(packed);
    }

    public void SetLocalPlayerProperty(string key, object? value) =>
        Set(LocalPlayer.Properties, RoomRequest.SetPlayerProperties, key, value);

    public void SetRoomProperty(string key, object? value)
    {
        if (IsMaster) Set(Properties, RoomRequest.SetRoomProperties, key, value);
    }

    public void CloseConnection(RoomPlayer player)
    {
        if (IsMaster) _client.Ask(RoomRequest.Remove).Int(player.ActorNumber);
    }

    public void Ban(RoomPlayer player)
    {
        if (IsMaster) _client.Ask(RoomRequest.Ban).Int(player.ActorNumber);
    }

    public SceneObject? Instantiate(string template, params object?[] data) => IsMaster ? Objects.Make(template, data) : null;

    public void DestroyObjects()
    {
        if (!IsMaster) return;
        _client.Ask(RoomRequest.DestroyAll);
        Objects.Destroy();
    }

    public void Call(RoomView view, string method, RoomReceivers receivers, object?[] arguments) =>
        Objects.Call(view, method, receivers, arguments);

    public void RequestOwnership(RoomView view) => _client.Ask(RoomRequest.Own).Int(view.ViewId);
    public void Disconnect() => _client.Disconnect();

    public void Take(RoomNews news, ref RoomFrameReader from)
    {
        switch (news)
        {
            case RoomNews.PlayerEntered:
                var entered = ReadPlayer(ref from);
                _players.Add(entered);
                RoomnetLogger.Log($"Player {entered.ActorNumber} has come");
                _client.Tell(told => told.OnPlayerEnteredRoom(entered));
                break;
            case RoomNews.PlayerLeft: TakeLeaving(from.Int(), from.Int()); break;
            case RoomNews.PlayerProperties:
                if (Find(from.Int()) is not { } player) throw new FormatException("Properties of nobody");
                var changed = ReadChange(player.Properties, ref from, isOwn: player == LocalPlayer);
                RoomnetLogger.Log($"Player {player.ActorNumber} shows {string.Join(' ', changed)}");
                _client.Tell(told => told.OnPlayerPropertiesUpdate(player, changed));
                break;
            case RoomNews.RoomProperties:
                var isOwn = from.Int() == LocalPlayer.ActorNumber;
                var ofRoom = ReadChange(Properties, ref from, isOwn);
                RoomnetLogger.Log($"The room shows {string.Join(' ', ofRoom)}");
                _client.Tell(told => told.OnRoomPropertiesUpdate(ofRoom));
                break;
            case RoomNews.Opened: _isOpen = from.Bool(); break;
            case RoomNews.Raised:
                var (sender, code) = (from.Int(), from.Byte());
                var packed = from.Bytes();
                if ((RaiseEventSender.IsTalk(code) && !Allows(sender, isTalk: true)) || !TryRead(packed, out var data))
                    break;
                var raised = new RoomEvent(code, sender, data, IsFromMaster: sender == MasterActorNumber);
                RoomnetLogger.Log($"Player {sender} raises {(RaiseEventSender.RaiseEventType)code}");
                _client.Tell(told => told.OnEvent(raised));
                break;
            default: Objects.Take(news, ref from); break;
        }
    }

    /// <summary>What another player's program has spoilt is logged once and passed over.</summary>
    public bool TryRead(ReadOnlySpan<byte> packed, out object? value)
    {
        try
        {
            value = _client.Values.Unpack(packed);
            return true;
        }
        catch (Exception e)
        {
            World.Current.Report(_client, "A value from the room", e);
            value = null;
            return false;
        }
    }

    private bool Allows(int actor, bool isTalk)
    {
        if (!_allowances.TryGetValue((actor, isTalk), out var allowance))
        {
            // Who comes late hears at once what was said before.
            _allowances[(actor, isTalk)] = allowance = isTalk
                ? new(perSecond: 2, most: RoomLimits.CachedEvents)
                : new(perSecond: MostShown, most: MostShown);
        }
        return allowance.Take(1, World.Current.RealClock.Time);
    }

    private void TakeLeaving(int actor, int master)
    {
        var left = Find(actor) ?? throw new FormatException("Nobody left");
        var isNewMaster = master != MasterActorNumber;
        _players.Remove(left);
        MasterActorNumber = master;
        RoomnetLogger.Log($"Player {actor} has left, {master} leads");
        _client.Tell(told => told.OnPlayerLeftRoom(left));
        if (isNewMaster && Find(master) is { } next) _client.Tell(told => told.OnMasterClientSwitched(next));
    }

    private void Set(RoomProperties properties, RoomRequest request, string key, object? value)
    {
        var packed = _client.Values.Pack(value);
        properties[key] = value;
        _client.Ask(request).Int(1).Text(key).Bytes(packed);
    }

    private RoomPlayer ReadPlayer(ref RoomFrameReader from)
    {
        var player = new RoomPlayer(from.Int(), from.Text(), []) { NickName = from.Text() };
        ReadInto(player.Properties, ref from);
        return player;
    }

    /// <summary>What this machine has changed holds here already, and may have changed again since.</summary>
    private RoomProperties ReadChange(RoomProperties properties, ref RoomFrameReader from, bool isOwn)
    {
        var changed = new RoomProperties();
        ReadInto(changed, ref from);
        if (isOwn) return changed;
        foreach (var (key, value) in changed) properties[key] = value;
        return changed;
    }

    private void ReadInto(RoomProperties properties, ref RoomFrameReader from)
    {
        for (var count = from.Count(RoomLimits.KeysInTable, 2 * sizeof(int)); count > 0; count--)
        {
            var key = from.Text();
            TryRead(from.Bytes(), out var value);
            properties[key] = value;
        }
    }
}
