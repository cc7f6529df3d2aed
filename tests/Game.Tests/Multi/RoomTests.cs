/*
 * Plays rooms of three games and compares what each player hears with an exact text. A test
 * usually brings the games together, calls Listen to put an Ear into each, acts as one player with
 * _games.In or Ask, and then uses Hear to wait for the news of another. News gives what came since
 * it was last asked, so anything unexpected breaks the next comparison for that player. Players
 * are called by index from 0, while the news names actor numbers from 1, and whoever comes back
 * gets a new number. The two classes at the end run all of it without and with a network.
 */
using static Tarnel.RaiseEventSender.RaiseEventType;
using static Tarnel.RoomReceivers;

namespace Tarnel.Tests.Multi;

/// <summary>What the games of a room learn of each other: in one process, and through the server's door.</summary>
public abstract class RoomTests(bool overNetwork) : IDisposable
{
    private readonly Together _games = new(3, overNetwork: overNetwork);
    /// <summary>
    /// Empty until Listen is called; Ask and Hear need it filled.
    /// </summary>
    private Ear[] _ears = [];

    public void Dispose() => _games.Dispose();

    [Fact]
    public void A_room_gathers_players_until_it_is_full_or_closed()
    {
        // Listening starts before the connecting, so each player's first news begins with
        // "connected".
        Listen();
        _games.Connect(0);
        _games.Connect(1);
        _games.Connect(2);
        Ask(1, client => client.JoinRoom("room"), "connected; not joined: Unknown");
        Ask(0, client => client.CreateRoom("room", new() { MaxPlayers = 2 }), "connected; created; joined");
        Ask(1, client => client.CreateRoom("room", new()), "not created: Exists");

        // Two for the last place.
        Hear(2, "connected");
        // Both ask before either is waited for, so either may win the place. The test then looks
        // who is inside and goes on with those roles.
        _games.In(1, () => Roomnet.Client.JoinOrCreateRoom("room", new()));
        _games.In(2, () => Roomnet.Client.JoinOrCreateRoom("room", new()));
        _games.Until(1, () => _ears[1].Heard.Count > 0);
        _games.Until(2, () => _ears[2].Heard.Count > 0);
        var (inside, outside) = _games.In(1, () => Roomnet.InRoom) ? (1, 2) : (2, 1);
        Hear(inside, "joined");
        Hear(outside, "not joined: Full");
        Hear(0, "2 entered");

        Ask(inside, client => client.LeaveRoom(), "left");
        Hear(0, "2 left");
        // Closed only after a place is free again; otherwise the refusal could be Full instead of
        // Closed.
        SetOpen(false);
        Ask(outside, client => client.JoinRoom("room"), "not joined: Closed");
        SetOpen(true);
        Ask(outside, client => client.JoinRoom("room"), "joined");
        // Number 2 is not given out again after its player left, so the newcomer is 3, and 1 is
        // still the master.
        _games.In(outside, () => Assert.Equal((3, 1), (Roomnet.ActorNumber, Roomnet.CurrentRoom!.MasterActorNumber)));
    }

    [Fact]
    public void What_is_said_reaches_whom_it_is_for_and_what_only_the_master_may_say_nobody_else()
    {
        _games.EnterRoom(maxPlayers: 4);
        // Everybody is inside already, so no joining turns up in the news.
        Listen();
        _games.In(1, () =>
        {
            var room = Roomnet.CurrentRoom!;
            room.RaiseEvent((byte)SwitchMember, new[] { 2, 1 }, Others);
            room.RaiseEvent((byte)BattleReserveMagicSpecial, new[] { 2, 9 }, MasterClient);
            // The list of actors narrows All down to number 3, which is the player with index 2.
            room.RaiseEvent((byte)ChatIcon, "to one", new RoomDelivery(All) { Actors = [3] });
            // Forged: nobody hears these.
            room.RaiseEvent((byte)BattleFinish, new[] { 1, 5 }, All);
            room.RaiseEvent((byte)StageFinish, new[] { 0, 1 }, Others);
            room.SetRoomProperty("x", 1);
            room.CloseConnection(room.Players[0]);
            room.Ban(room.Players[2]);
            // Sent last and to all, the sender too. Once it is heard, a forged message that had
            // got through would stand before it in the news and break the comparison.
            room.RaiseEvent((byte)ChatMessage, "hello", new RoomDelivery(All, RoomCaching.AddToRoomCache));
        });
        Hear(0, "2 says 7 2+1; 2 says 18 2+9; 2 says 10 hello");
        Hear(1, "2 says 10 hello");
        Hear(2, "2 says 7 2+1; 2 says 6 to one; 2 says 10 hello");

        // Who comes later hears what was kept; not what was said by those who have gone.
        _games.In(0, () => Roomnet.CurrentRoom!.RaiseEvent(10, "hi", new RoomDelivery(Others, RoomCaching.AddToRoomCache)));
        Hear(2, "1 says 10 hi");
        Ask(2, client => client.LeaveRoom(), "left");
        // The new Ear-news holds only the two messages raised with AddToRoomCache, in the order
        // they were said. The switch and the icon were raised without it and do not come again.
        Ask(2, client => client.JoinRoom("room"), "joined; 2 says 10 hello; 1 says 10 hi");
    }

    [Fact]
    public void Properties_hold_at_once_and_reach_all()
    {
        _games.EnterRoom();
        Listen();
        _games.In(1, () =>
        {
            // Read back in the same call, before any game has stepped, so the value must hold
            // locally without waiting for the hub. The news of it still reaches all three, the
            // sender included.
            Roomnet.CurrentRoom!.SetLocalPlayerProperty("pstat", 1);
            Assert.Equal(1, Roomnet.CurrentRoom.LocalPlayer.Properties["pstat"]);
        });
        for (var i = 0; i < 3; i++) Hear(i, "2: pstat 1");
        _games.In(0, () => Roomnet.CurrentRoom!.SetRoomProperty("info", new byte[] { 1, 2 }));
        for (var i = 0; i < 3; i++) Hear(i, "room: info 1+2");
        // The cast also checks that the array arrives as bytes and not as some other list of
        // numbers.
        _games.In(2, () => Assert.Equal([1, 2], (byte[])Roomnet.CurrentRoom!.Properties["info"]!));
    }

    [Fact]
    public void Who_was_left_behind_may_come_back_and_whom_the_master_sends_away_stays_out_whatever_ticket_he_has()
    {
        _games.EnterRoom();
        Listen();
        // Closing a connection only puts the player out of the room; the join below succeeds.
        _games.In(0, () => Roomnet.CurrentRoom!.CloseConnection(Roomnet.Players[1]));
        Hear(1, "left");
        Hear(2, "2 left");
        Ask(1, client => client.JoinRoom("room"), "joined");

        // He is number 4 since his return. The master must have seen him enter before he can send
        // that number away.
        _games.Until(0, () => Roomnet.Players.Count == 3);
        _games.In(0, () => RoomnetPropertiesUtils.KickPlayer(4));
        Hear(1, "left");
        Ask(1, client => client.JoinRoom("room"), "not joined: NotAdmitted");
        // He connects afresh before he tries again, to show that the refusal outlives the
        // connection.
        Ask(1, client => client.Disconnect(), "disconnected ByClient");
        _games.Connect(1);
        Ask(1, client => client.JoinRoom("room"), "connected; not joined: NotAdmitted");
        // Nor does another master let him in.
        _games.In(0, () => Roomnet.Disconnect());
        // All that player 3 has heard since "2 left", in one go: the return, the kick, the
        // master's leaving and his own promotion. The refused attempts leave no trace.
        Hear(2, "4 entered; 4 left; 1 left; 3 is master");
        Ask(1, client => client.JoinOrCreateRoom("room", new()), "not joined: NotAdmitted");
    }

    [Fact]
    public void Who_goes_back_to_the_title_leaves_his_room()
    {
        _games.EnterRoom();
        Listen();
        _games.In(1, () => _games[1].Get<DataReset>().Reset());
        Hear(1, "disconnected ByClient");
        Hear(0, "2 left");
    }

    [Fact]
    public void Objects_stand_on_every_machine_and_pass_to_the_next_master()
    {
        // Every game builds its own copy of the lamp, so each must know the name before one is
        // made.
        for (var i = 0; i < 3; i++) _games.In(i, () => World.Current.Only<RoomObjects>().Register("Test/Lamp", Lamp.Build));
        _games.EnterRoom();
        Listen();
        // 7 and "red" travel with the object and come out in OnRoomInstantiate on each machine.
        _games.In(0, () => Roomnet.CurrentRoom!.Instantiate("Test/Lamp", 7, "red"));
        for (var i = 0; i < 3; i++) _games.Until(i, () => LampOf(i) is not null);
        var lamps = Enumerable.Range(0, 3).Select(i => LampOf(i)!).ToArray();
        Assert.All(lamps, lamp => Assert.Equal("made 7 red", lamp.Told.Single()));

        // The master's own request is told to everybody too.
        _games.In(0, () => lamps[0].View.RequestOwnership());
        for (var i = 0; i < 3; i++) _games.Until(i, () => lamps[i].Told[^1] == "1 after 1");
        // Set on the owner's copy only; the others get it through OnSerializeView.
        _games.In(0, () => lamps[0].Light = 0.5f);
        for (var i = 0; i < 3; i++) _games.Until(i, () => lamps[i].Light == 0.5f);

        // Anybody may tell of a hit, but only its owner moves it.
        _games.In(2, () =>
        {
            // The direction is sent first. When the damage sent after it has arrived, the missing
            // direction was refused and is not merely late.
            lamps[2].View.Call("SetDirection", Others, Direction.Left);
            lamps[2].View.Call("ShowDamage", Others, 12);
        });
        _games.Until(1, () => lamps[1].Told[^1] == "12 by 3");
        Assert.DoesNotContain("Left by 3", lamps[1].Told);
        _games.In(0, () => lamps[0].View.Call("SetDirection", Others, Direction.Left));
        _games.Until(1, () => lamps[1].Told[^1] == "Left by 1");

        _games.In(0, () => Roomnet.Disconnect());
        Hear(0, "disconnected ByClient");
        Hear(2, "1 left; 2 is master");
        _games.Until(2, () => lamps[2].Told[^1] == "2 after 1");
        // Player 2 must be master and own the lamp in his own game before he has the objects
        // destroyed.
        _games.Until(1, () => Roomnet.IsMasterClient && lamps[1].View.IsMine);
        Assert.True(lamps[0].IsDestroyed);
        _games.In(1, () => Roomnet.CurrentRoom!.DestroyObjects());
        _games.Until(2, () => lamps[2].IsDestroyed);
    }

    /// <summary>Ends when the hub knows it.</summary>
    private void SetOpen(bool isOpen)
    {
        // The open flag is followed by a property of the room. When the news of that property
        // comes back to the master, the flag set before it has been dealt with.
        _games.In(0, () =>
        {
            Roomnet.CurrentRoom!.IsOpen = isOpen;
            Roomnet.CurrentRoom.SetRoomProperty("open", isOpen);
        });
        Hear(0, $"room: open {isOpen}");
    }

    private void Listen() => _ears = [.. Enumerable.Range(0, 3).Select(i => _games.In(i, () => new Ear()))];

    private void Ask(int player, Action<IRoomClient> question, string answer)
    {
        _games.In(player, () => question(Roomnet.Client));
        Hear(player, answer);
    }

    /// <summary>
    /// Waits for as many pieces of news as the text has parts ("a; b" has two), then compares all
    /// there is. One too many fails here, or at the next call if it comes late.
    /// </summary>
    private void Hear(int player, string news)
    {
        var count = news.Split("; ").Length;
        _games.Until(player, () => _ears[player].Heard.Count >= count);
        Assert.Equal(news, _ears[player].News());
    }

    /// <summary>
    /// Null until the lamp has been built in that player's game.
    /// </summary>
    private Lamp? LampOf(int player) => _games[player].World.Scenes.All<Lamp>().FirstOrDefault();

    /// <summary>
    /// Writes down what the room tells it, so that the test can wait for the last line of Told in
    /// each game.
    /// </summary>
    private sealed class Lamp : Component, IRoomInstantiated, IRoomOwnership, IRoomObservable
    {
        public List<string> Told { get; } = [];
        public float Light { get; set; }
        public RoomView View => Get<RoomView>()!;

        public static void Build(SceneObject lamp) => lamp.Add<Lamp>();

        public void OnRoomInstantiate(RoomView view) =>
            Told.Add($"made {view.InstantiationData[0]} {view.InstantiationData[1]}");

        public void OnOwnershipRequest(RoomView view, RoomPlayer player) { }

        public void OnOwnershipTransferred(RoomView view, int previousOwner) =>
            Told.Add($"{view.OwnerActorNumber} after {previousOwner}");

        /// <summary>
        /// One method for both ways: what is sent and what is received must agree in order and
        /// type.
        /// </summary>
        public void OnSerializeView(RoomStream stream)
        {
            if (stream.IsWriting) stream.SendNext(Light);
            else Light = stream.ReceiveNext<float>();
        }

        /// <summary>
        /// View.Call finds this method and the next by their names as text, so renaming one means
        /// changing the calls in the test as well.
        /// </summary>
        [RoomCall]
        private void SetDirection(Direction direction) => Told.Add($"{direction} by {View.CallerActorNumber}");

        [RoomCall]
        private void ShowDamage(int damage) => Told.Add($"{damage} by {View.CallerActorNumber}");
    }
}

/// <summary>
/// xUnit runs inherited tests for each concrete class, so every test above runs once here and once
/// over the network.
/// </summary>
public sealed class TwinRoomTests() : RoomTests(overNetwork: false);
public sealed class NetworkRoomTests() : RoomTests(overNetwork: true);
