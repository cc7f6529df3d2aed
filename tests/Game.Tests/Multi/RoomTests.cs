namespace Tarnel.Tests.Multi;

/// <summary>What the games of a room learn of each other.</summary>
public sealed class RoomTests
{
    [Fact]
    public void A_room_gathers_its_players()
    {
        using var games = new Together(3);
        var heard = Enumerable.Range(0, 3).Select(i => games.In(i, () => new Ear())).ToArray();
        games.EnterRoom();
        Assert.Equal(["connected", "master", "created", "joined", "entered 2", "entered 3"], heard[0].Heard);
        Assert.Equal(["connected", "master", "joined", "entered 3"], heard[1].Heard);
        for (var i = 0; i < 3; i++)
        {
            games.In(i, () =>
            {
                Assert.Equal((i + 1, i == 0), (Roomnet.ActorNumber, Roomnet.IsMasterClient));
                Assert.Equal([1, 2, 3], Roomnet.Players.Select(player => player.ActorNumber));
            });
        }
    }

    [Fact]
    public void Another_master_takes_over_the_objects()
    {
        using var games = new Together(3);
        for (var i = 0; i < 3; i++) games.In(i, () => World.Current.Only<RoomObjects>().Register("Test/Lamp", Lamp.Build));
        games.EnterRoom();
        games.In(0, () => Roomnet.CurrentRoom!.Instantiate("Test/Lamp", 7, "red"));
        games.Step(2);
        var lamps = Enumerable.Range(0, 3).Select(i => games[i].World.Scenes.All<Lamp>().Single()).ToArray();
        Assert.All(lamps, lamp => Assert.Equal("made 7 red", lamp.Told.Single()));

        games.In(0, () => lamps[0].View.RequestOwnership());
        games.Step(2);
        Assert.All(lamps, lamp => Assert.Equal("1 after 1", lamp.Told[^1]));

        games.In(0, () => lamps[0].Light = 0.5f);
        games.Step(8);
        Assert.All(lamps, lamp => Assert.Equal(0.5f, lamp.Light));

        games.RoadOf(0).Cut();
        games.Step(2);
        Assert.Equal("2 after 1", lamps[2].Told[^1]);
        games.In(1, () => Assert.True(Roomnet.IsMasterClient && lamps[1].View.IsMine));
        games.In(0, () => Assert.False(Roomnet.InRoom));
        Assert.True(lamps[0].IsDestroyed);
    }

    private sealed class Ear : VkoStateBehaviourRoomCallbacks
    {
        public Ear() => World.Current.Only<RoomListeners>().Add(this);

        public List<string> Heard { get; } = [];

        public override void OnConnected() => Heard.Add("connected");
        public override void OnConnectedToMaster() => Heard.Add("master");
        public override void OnCreatedRoom() => Heard.Add("created");
        public override void OnJoinedRoom() => Heard.Add("joined");
        public override void OnPlayerEnteredRoom(RoomPlayer player) => Heard.Add($"entered {player.ActorNumber}");
        public override void OnPlayerLeftRoom(RoomPlayer player) => Heard.Add($"left {player.ActorNumber}");
        public override void OnMasterClientSwitched(RoomPlayer master) => Heard.Add($"master {master.ActorNumber}");
    }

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

        public void OnSerializeView(RoomStream stream)
        {
            if (stream.IsWriting) stream.SendNext(Light);
            else Light = stream.ReceiveNext<float>();
        }
    }
}
