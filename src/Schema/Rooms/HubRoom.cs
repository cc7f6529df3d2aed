/*
 * Keeps the state of one room and passes on what its players say. A caller asks `RefusalOf`, then
 * lets the guest in with `Admit`, feeds his requests to `Take` and ends with `Release`; `Admit`
 * itself refuses nobody. `Take` reads a request, checks the sender's right, changes the state and
 * sends the news as frames. The first player in the list is the master, and several requests are
 * his alone. Nothing here takes a lock, so calls that change the room must come one after another.
 */
namespace Tarnel.Rooms;

/// <summary>One room: its players in the order in which they came, and what whoever enters must be told.</summary>
internal sealed class HubRoom(string name, int places, bool isOpen)
{
    /// <summary>
    /// The order decides who is master: when the first leaves, the next takes over without further
    /// steps.
    /// </summary>
    private readonly List<RoomGuest> _players = [];
    private readonly RoomTable _properties = new();
    /// <summary>
    /// Finished frames, replayed to whoever enters later; sender and code are kept beside them so
    /// that they can be found for removal.
    /// </summary>
    private readonly List<(int Sender, byte Code, byte[] News)> _cache = [];
    private readonly List<HubObject> _objects = [];
    private readonly HashSet<string> _banned = [];

    /// <summary>Who ever came in. The first was actor 1.</summary>
    private readonly List<string> _actors = [];
    /// <summary>
    /// The highest view number given out so far. `DestroyAll` leaves it alone, so late news for a
    /// destroyed view can't hit a newer object.
    /// </summary>
    private int _lastView;
    /// <summary>
    /// Replaced as a whole and not edited in place, so another thread sees either the old list or
    /// the new one.
    /// </summary>
    private volatile string[] _userIds = [];

    /// <summary>Where everything that is said falls on deaf ears: who has just been removed may not know it yet.</summary>
    public static HubRoom Nowhere { get; } = new("", 0, false);

    public string Name => name;
    public bool IsEmpty => _players.Count == 0;

    /// <summary>As any thread may ask for them.</summary>
    public string[] UserIds => _userIds;
    private RoomGuest? Master => _players.FirstOrDefault();

    /// <summary>
    /// With 4 places and 4 players, one of them this guest's old connection, the count is 3 and he
    /// gets in.
    /// </summary>
    public RoomRefusal RefusalOf(RoomGuest guest) =>
        // Whatever tickets he holds.
        _banned.Contains(guest.UserId!) ? RoomRefusal.NotAdmitted
        : !isOpen ? RoomRefusal.Closed
        // Who comes back before the old connection was missed takes his own place.
        : _players.Count(player => player.UserId != guest.UserId) >= places ? RoomRefusal.Full
        : RoomRefusal.None;

    /// <summary>
    /// Newcomers get the whole state in one frame, so nothing can slip in between its parts.
    /// </summary>
    public void Admit(RoomGuest guest, bool isNew)
    {
        if (_players.Find(player => player.UserId == guest.UserId) is { } earlier)
        {
            LetGo(earlier);
            Tell(earlier, News(RoomNews.PlaysElsewhere));
            earlier.Line.Close("he plays elsewhere");
        }
        // The list only grows, so a number is never used twice: after three entries the next guest
        // is actor 4, even if he was actor 2 before.
        _actors.Add(guest.UserId!);
        (guest.Room, guest.ActorNumber) = (this, _actors.Count);
        TellOthers(guest, WritePlayer(News(RoomNews.PlayerEntered), guest));
        // Must come before the frame below, which counts him among the players and needs a master:
        // the first guest is his own.
        _players.Add(guest);
        NoteUsers();

        var all = News(RoomNews.Entered).Bool(isNew).Text(name).Byte(places).Bool(isOpen)
            .Int(guest.ActorNumber).Int(Master!.ActorNumber).Int(_lastView).Int(_players.Count);
        foreach (var player in _players) WritePlayer(all, player);
        // Properties, objects and cached events follow in this order, and the receiver has to read
        // them in the same one.
        _properties.Write(all);
        foreach (var thing in _objects) thing.Write(all);
        foreach (var (_, _, news) in _cache) all.Raw(news);
        Tell(guest, all);
    }

    public void TellOfEnd() => TellAll(News(RoomNews.ServerEnds));

    /// <summary>Everything of the player goes or passes to the master.</summary>
    public void Release(RoomGuest guest)
    {
        LetGo(guest);
        NoteUsers();
    }

    /// <summary>
    /// Further requests may follow in the same frame, so a handler must read its arguments fully
    /// before it refuses. An unknown request throws, as its length isn't known and it can't be
    /// skipped.
    /// </summary>
    public void Take(RoomGuest sender, RoomRequest request, ref RoomFrameReader from)
    {
        switch (request)
        {
            case RoomRequest.SetPlayerProperties:
                // Anyone may change his own properties, so no right is checked; the news goes to
                // the sender as well.
                var own = sender.Properties.Change(ref from);
                TellAll(News(RoomNews.PlayerProperties).Int(sender.ActorNumber).Raw(own));
                break;
            case RoomRequest.SetRoomProperties: SetProperties(sender, ref from); break;
            case RoomRequest.SetOpen: SetOpen(sender, from.Bool()); break;
            case RoomRequest.Remove: RemovePlayer(sender, from.Int(), isForGood: false); break;
            case RoomRequest.Ban: RemovePlayer(sender, from.Int(), isForGood: true); break;
            case RoomRequest.Raise: Raise(sender, ref from); break;
            case RoomRequest.Make: Make(sender, ref from); break;
            case RoomRequest.DestroyAll: DestroyAll(sender); break;
            case RoomRequest.Call: Call(sender, ref from); break;
            case RoomRequest.Own: Own(sender, from.Int()); break;
            case RoomRequest.Observe: Observe(sender, ref from); break;
            default: throw new FormatException($"Unknown request {(byte)request}");
        }
    }

    /// <summary>
    /// The player leaves the list first, so `Master` is already the successor. If actor 1 of 1, 2
    /// and 3 goes, the frame says that 1 left and 2 is master, followed by an ownership entry for
    /// each view that passes to 2.
    /// </summary>
    private void LetGo(RoomGuest guest)
    {
        _players.Remove(guest);
        guest.Room = null;
        // Otherwise newcomers would be told of events from an actor whom they don't know.
        _cache.RemoveAll(cached => cached.Sender == guest.ActorNumber);
        if (Master is not { } master) return;
        var news = News(RoomNews.PlayerLeft).Int(guest.ActorNumber).Int(master.ActorNumber);
        foreach (var thing in _objects)
        {
            for (var i = 0; i < thing.Owners.Length; i++)
            {
                if (thing.Owners[i] == guest.ActorNumber) Pass(news, thing, i, master);
            }
        }
        TellAll(news);
    }

    private void SetProperties(RoomGuest sender, ref RoomFrameReader from)
    {
        // One that isn't allowed is read all the same: others may follow in the frame.
        var changed = (sender == Master ? _properties : new RoomTable()).Change(ref from);
        if (sender == Master) TellAll(News(RoomNews.RoomProperties).Int(sender.ActorNumber).Raw(changed));
    }

    private void SetOpen(RoomGuest sender, bool open)
    {
        if (sender != Master) return;
        isOpen = open;
        TellOthers(sender, News(RoomNews.Opened).Bool(open));
    }

    private void RemovePlayer(RoomGuest sender, int actor, bool isForGood)
    {
        // Actor n stands at index n - 1; a number never given out finds null and is ignored. If
        // actor 2 came back as actor 5, removing 2 hits nobody, but banning 2 expels 5.
        if (sender != Master || _actors.ElementAtOrDefault(actor - 1) is not { } userId) return;
        // Also whose line has just ended: he may be back already, or come with the ticket that he still has.
        if (isForGood) _banned.Add(userId);
        if (_players.Find(player => isForGood ? player.UserId == userId : player.ActorNumber == actor) is not { } player)
            return;
        Expel(player);
        NoteUsers();
    }

    // Not before the change is over: a room must never look empty because its only player comes back.
    private void NoteUsers() => _userIds = [.. _players.Select(player => player.UserId!)];

    private void Expel(RoomGuest player)
    {
        // Once off the list he gets `Left` alone, and not the `PlayerLeft` that the others hear.
        LetGo(player);
        Tell(player, News(RoomNews.Left));
    }

    private void Raise(RoomGuest sender, ref RoomFrameReader from)
    {
        var (code, receivers, caching) = (from.Byte(), from.Byte(), from.Byte());
        var actors = new int[from.Count(RoomLimits.Players, sizeof(int))];
        for (var i = 0; i < actors.Length; i++) actors[i] = from.Int();
        var data = from.Bytes();
        // A sender outside this room must stop here: in `Nowhere` his events would pile up in a
        // cache shared by all, and `Deliver` would find no master.
        if (sender.Room != this || (sender != Master && RoomRules.IsForMaster(code, data))) return;
        if (caching == RoomRules.RemoveFromCache)
        {
            // The master clears the code for everyone, another player just his own events; nobody
            // is told.
            _cache.RemoveAll(cached => cached.Code == code && (sender == Master || cached.Sender == sender.ActorNumber));
            return;
        }
        var news = News(RoomNews.Raised).Int(sender.ActorNumber).Byte(code).Bytes(data);
        if (caching == RoomRules.AddToCache) Keep(sender, code, news.ToArray());
        // Actors named one by one take precedence over `receivers`.
        if (actors.Length == 0) Deliver(sender, receivers, news);
        else TellAll(news, player => actors.Contains(player.ActorNumber));
    }

    /// <summary>A long talk loses its beginning.</summary>
    private void Keep(RoomGuest sender, byte code, byte[] news)
    {
        _cache.Add((sender.ActorNumber, code, news));
        // An event that is over the byte limit by itself empties the cache, itself included.
        while (_cache.Count > RoomLimits.CachedEvents || _cache.Sum(cached => cached.News.Length) > RoomLimits.CachedBytes)
            _cache.RemoveAt(0);
    }

    private void Make(RoomGuest sender, ref RoomFrameReader from)
    {
        var template = from.Text(RoomLimits.NameLength);
        var first = from.Int();
        var views = from.Byte();
        // Copied, because the object outlives the frame.
        var data = from.Bytes(RoomLimits.ObjectData).ToArray();
        if (sender != Master) return;
        // View numbers must rise: after a last view of 10, an object with 3 views may begin at 11,
        // takes 11 to 13, and the next must begin at 14 or later.
        if (views is 0 or > RoomLimits.ViewsOfObject || first <= _lastView || _objects.Count == RoomLimits.Objects)
            throw new FormatException($"{template} can't be made");
        _lastView = first + views - 1;
        var owners = Enumerable.Repeat(sender.ActorNumber, views).ToArray();
        var thing = new HubObject(template, first, owners, data, RoomRules.TeamOf(template, data));
        _objects.Add(thing);
        var news = new RoomFrameWriter();
        thing.Write(news);
        TellOthers(sender, news);
    }

    private void DestroyAll(RoomGuest sender)
    {
        if (sender != Master) return;
        _objects.Clear();
        TellOthers(sender, News(RoomNews.AllDestroyed));
    }

    private void Call(RoomGuest sender, ref RoomFrameReader from)
    {
        var view = from.Int();
        var method = from.Text(RoomLimits.NameLength);
        var receivers = from.Byte();
        var arguments = from.Bytes();
        // A call on a view that no longer exists is dropped without an error, as it may have
        // crossed with the object's destruction.
        if (OwnerOf(view) is not { } owner || (owner != sender.ActorNumber && RoomRules.IsForOwner(method))) return;
        // The sender has made the call on its own machine already, where that is one of the receivers.
        if (receivers != RoomRules.ToMaster) receivers = RoomRules.ToOthers;
        else if (sender == Master) return;
        Deliver(sender, receivers,
            News(RoomNews.Called).Int(sender.ActorNumber).Int(view).Text(method).Bytes(arguments));
    }

    /// <summary>
    /// A refused wish gets no answer. A granted one is told to everyone, the asker included, with
    /// `asked` set to tell it from a handover when a player leaves.
    /// </summary>
    private void Own(RoomGuest sender, int view)
    {
        if (_objects.Find(thing => thing.Has(view)) is not { } thing
            || !RoomRules.MayOwn(thing, sender.ActorNumber, sender == Master, HasPlayer)) return;
        var news = new RoomFrameWriter();
        Pass(news, thing, view - thing.FirstView, sender, asked: true);
        TellAll(news);
    }

    private void Observe(RoomGuest sender, ref RoomFrameReader from)
    {
        var view = from.Int();
        var values = from.Bytes();
        // An unknown view has the owner null, which equals no actor, so its values are dropped
        // too.
        if (OwnerOf(view) == sender.ActorNumber)
            TellOthers(sender, News(RoomNews.Observed).Int(view).Bytes(values));
    }

    private static void Pass(RoomFrameWriter news, HubObject thing, int index, RoomGuest to, bool asked = false)
    {
        // The old owner is written before the next statement overwrites him; swapping the two
        // would report the new owner twice.
        news.Byte((int)RoomNews.Owned).Int(thing.FirstView + index).Int(to.ActorNumber).Int(thing.Owners[index])
            .Bool(asked);
        thing.Owners[index] = to.ActorNumber;
    }

    private int? OwnerOf(int view) =>
        _objects.Find(thing => thing.Has(view)) is { } thing ? thing.Owners[view - thing.FirstView] : null;

    private bool HasPlayer(int actor) => _players.Exists(player => player.ActorNumber == actor);

    private void Deliver(RoomGuest sender, byte receivers, RoomFrameWriter news)
    {
        // Relies on the callers having checked that the sender is in the room, so that there is a
        // master.
        if (receivers == RoomRules.ToMaster) Tell(Master!, news);
        else if (receivers == RoomRules.ToOthers) TellOthers(sender, news);
        else TellAll(news);
    }

    private static RoomFrameWriter News(RoomNews kind) => new RoomFrameWriter().Byte((int)kind);

    private static RoomFrameWriter WritePlayer(RoomFrameWriter to, RoomGuest player)
    {
        to.Int(player.ActorNumber).Text(player.UserId!).Text(player.NickName);
        player.Properties.Write(to);
        return to;
    }

    private static void Tell(RoomGuest player, RoomFrameWriter news) => player.Line.Send(news.ToArray());
    private void TellOthers(RoomGuest sender, RoomFrameWriter news) => TellAll(news, player => player != sender);

    /// <summary>
    /// Encodes once and hands the same array to every line, so a line must not change it. Without a
    /// filter the test compares null with false, and everyone is told.
    /// </summary>
    private void TellAll(RoomFrameWriter news, Func<RoomGuest, bool>? which = null)
    {
        var frame = news.ToArray();
        foreach (var player in _players)
        {
            if (which?.Invoke(player) != false) player.Line.Send(frame);
        }
    }
}

/// <summary>Something that stands on every machine of a room, with the owner of each of its views.</summary>
/// <param name="Team">Whose character it is, if it is one.</param>
internal sealed record HubObject(string Template, int FirstView, int[] Owners, byte[] Data, int? Team)
{
    /// <summary>
    /// With a first view of 10 and three owners it holds 10, 11 and 12.
    /// </summary>
    public bool Has(int view) => view >= FirstView && view < FirstView + Owners.Length;

    public void Write(RoomFrameWriter to)
    {
        // Begins with its own kind byte, so the same bytes serve as separate news and as a part of
        // the entry frame. The owners are the present ones, not the maker.
        to.Byte((int)RoomNews.Made).Text(Template).Int(FirstView).Byte(Owners.Length);
        foreach (var owner in Owners) to.Int(owner);
        to.Bytes(Data);
    }
}
