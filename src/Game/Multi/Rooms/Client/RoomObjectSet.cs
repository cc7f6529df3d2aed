using Tarnel.Rooms;

namespace Tarnel;

/// <summary>The objects of a room on this machine, and the likenesses that they have on the others.</summary>
internal sealed class RoomObjectSet(Room room, RoomClient client, int lastView)
{
    /// <summary>Seconds between two updates; what hasn't changed is sent again only now and then.</summary>
    private const double Interval = 0.1, Repetition = 1;

    private readonly World _world = World.Current;
    private readonly Dictionary<int, Seen> _views = [];
    private readonly List<SceneObject> _roots = [];
    private double _observed;

    public SceneObject? Make(string template, object?[] data)
    {
        if (_world.Only<RoomObjects>().Find(template) is not { } build)
        {
            Log.Error($"There is no object {template} for rooms");
            return null;
        }
        var made = Build(template, build);
        var views = made.GetBelow<RoomView>().ToArray();
        client.Ask(RoomRequest.Make).Text(template).Int(lastView + 1).Byte(views.Length).Bytes(client.Values.Pack(data));
        Begin(made, views, [.. views.Select(_ => room.MasterActorNumber)], data);
        return made;
    }

    public void Destroy()
    {
        foreach (var root in _roots) root.Destroy();
        _roots.Clear();
        _views.Clear();
    }

    public void Call(RoomView view, string method, RoomReceivers receivers, object?[] arguments)
    {
        if (!_views.ContainsKey(view.ViewId)) return;
        var isForMaster = receivers == RoomReceivers.MasterClient;
        if (!isForMaster || !room.IsMaster)
        {
            client.Ask(RoomRequest.Call).Int(view.ViewId).Text(method).Byte((int)receivers)
                .Bytes(client.Values.Pack(arguments));
        }
        if (receivers == RoomReceivers.All || (isForMaster && room.IsMaster))
            RoomCalls.Run(view, method, arguments, room.LocalPlayer.ActorNumber);
    }

    /// <summary>Sends what the owner's parts write. The line keeps all of it in order, so nothing old can overtake.</summary>
    public void Observe()
    {
        var now = _world.RealClock.Time;
        if (now < _observed + Interval) return;
        _observed = now;
        foreach (var (id, seen) in _views)
        {
            if (!seen.View.IsMine || !seen.View.Object.IsActive) continue;
            var stream = new RoomStream();
            foreach (var part in PartsOf(seen.View))
                _world.Guard(part, "Observing", () => part.OnSerializeView(stream));
            if (stream.Values.Count == 0) continue;
            var packed = client.Values.Pack(stream.Values.ToArray());
            if (now < seen.SentAt + Repetition && packed.AsSpan().SequenceEqual(seen.Sent)) continue;
            (seen.Sent, seen.SentAt) = (packed, now);
            client.Ask(RoomRequest.Observe).Int(id).Bytes(packed);
        }
    }

    public void Take(RoomNews news, ref RoomFrameReader from)
    {
        switch (news)
        {
            case RoomNews.Made: TakeMade(ref from); break;
            case RoomNews.AllDestroyed: Destroy(); break;
            case RoomNews.Called:
                var sender = from.Int();
                var (called, method) = (Find(from.Int()), from.Text());
                var packed = from.Bytes();
                if (called is not null && (!RoomCalls.OnlyShows(called, method) || room.MayShow(sender))
                    && room.TryRead(packed, out var arguments))
                    RoomCalls.Run(called, method, arguments as object?[] ?? [], sender);
                break;
            case RoomNews.Owned: TakeOwner(Find(from.Int()), from.Int(), from.Int(), from.Bool()); break;
            case RoomNews.Observed:
                var observed = Find(from.Int());
                if (!room.TryRead(from.Bytes(), out var values) || observed is null) break;
                var stream = new RoomStream(values as object?[] ?? []);
                foreach (var part in PartsOf(observed))
                    _world.Guard(part, "An update", () => part.OnSerializeView(stream));
                break;
            default: throw new FormatException($"Unknown news {(byte)news}");
        }
    }

    private static IEnumerable<IRoomObservable> PartsOf(RoomView view) =>
        view.Object.Components.OfType<IRoomObservable>().ToArray();

    private static SceneObject Build(string template, Action<SceneObject> build)
    {
        var made = new SceneObject(template[(template.LastIndexOf('/') + 1)..]) { ActiveSelf = false };
        build(made);
        made.GetOrAdd<RoomView>();
        return made;
    }

    private void TakeMade(ref RoomFrameReader from)
    {
        var template = from.Text();
        var first = from.Int();
        var owners = new int[from.Byte()];
        for (var i = 0; i < owners.Length; i++) owners[i] = from.Int();
        var isReadable = room.TryRead(from.Bytes(), out var data);
        lastView = first - 1;
        if (isReadable && _world.Only<RoomObjects>().Find(template) is { } build)
        {
            var made = Build(template, build);
            var views = made.GetBelow<RoomView>().ToArray();
            if (views.Length == owners.Length)
            {
                Begin(made, views, owners, data as object?[] ?? []);
                return;
            }
            made.Destroy();
        }
        Log.Error($"{template} can't be made as the master has it");
        lastView += owners.Length;
    }

    /// <summary>It wakes when its views know whose they are.</summary>
    private void Begin(SceneObject made, RoomView[] views, int[] owners, object?[] data)
    {
        for (var i = 0; i < views.Length; i++)
        {
            (views[i].ViewId, views[i].OwnerActorNumber) = (++lastView, owners[i]);
            _views[lastView] = new Seen(views[i]);
        }
        var own = made.Get<RoomView>()!;
        own.InstantiationData = data;
        _roots.Add(made);
        made.ActiveSelf = true;
        foreach (var part in made.GetBelow<IRoomInstantiated>().ToArray())
            _world.Guard(part, "Making", () => part.OnRoomInstantiate(own));
    }

    private void TakeOwner(RoomView? view, int actor, int previous, bool asked)
    {
        if (view is null || room.Find(actor) is not { } owner) return;
        var root = view.Object;
        while (!_roots.Contains(root)) root = root.Parent!;
        var told = root.GetBelow<IRoomOwnership>().Where(part => part is not Component { IsRunning: false }).ToArray();
        if (asked) foreach (var part in told) _world.Guard(part, "A request", () => part.OnOwnershipRequest(view, owner));
        view.OwnerActorNumber = actor;
        foreach (var part in told)
            _world.Guard(part, "A new owner", () => part.OnOwnershipTransferred(view, previous));
    }

    /// <summary>None where the scene that it stood in has gone.</summary>
    private RoomView? Find(int id) =>
        _views.TryGetValue(id, out var seen) && !seen.View.IsDestroyed ? seen.View : null;

    private sealed class Seen(RoomView view)
    {
        public RoomView View { get; } = view;
        public byte[] Sent { get; set; } = [];
        public double SentAt { get; set; }
    }
}
