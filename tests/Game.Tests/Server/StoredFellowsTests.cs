using System.Text.Json;
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Server.Players;
using Tarnel.Server.Routes;
using Tarnel.Server.Rules;

namespace Tarnel.Tests.Server;

/// <summary>A first co-op party that nobody has touched, in documents from before that was told, and at a host's.</summary>
public sealed class StoredFellowsTests : IDisposable
{
    private const long Me = 100_000_001, Guest = 100_000_007;
    private const long Corin = 600211101001, Alda = 600211102001, Odrick = 600210202001, Pell = 600210305001,
        Fenna = 600210201001, Suvi = 600210203001, Calder = 600210204001;

    private readonly RouteBench _bench = new();

    public void Dispose() => _bench.Dispose();

    [Theory]
    [InlineData(null, Suvi, Corin, Odrick, true)]
    [InlineData(null, Suvi, Alda, Odrick, true)]
    [InlineData(null, Corin, Suvi, Odrick, false)]
    [InlineData(null, Pell, Fenna, Odrick, false)]
    [InlineData(false, Pell, Fenna, Odrick, true)]
    [InlineData(true, Suvi, Corin, Odrick, false)]
    public void It_follows_at_home_and_elsewhere(bool? isChosen, long first, long second, long third, bool follows)
    {
        long[] stored = [first, second, third], trained = [Calder, Fenna, Pell];
        var player = StartingAccount.Create(Me, "EU", _bench.Now, _bench.Master, new Random(1));
        player.characters.Find(one => one.masterCharacterId == Corin)!.masterCharacterId = stored.Contains(Alda) ? Alda : Corin;
        foreach (var one in player.characters.Where(one => trained.Contains(one.masterCharacterId))) one.level = 20;
        player.multiParties[0].slots = [.. stored.Select(kind => new Struct.MultiPartySlot
        {
            characterId = player.characters.Find(one => one.masterCharacterId == kind)!.characterId,
        })];
        player.hasChosenFellows = isChosen;
        _bench.Keep(player);
        var luggage = ApiJson.Read<Traveller>(JsonSerializer.SerializeToUtf8Bytes(player, ApiJson.Sparse));
        _bench.Keep(Arrival.Create(
            JsonSerializer.SerializeToElement(luggage, ApiJson.Sparse), Guest, "EU", _bench.Now, _bench.Master,
            new Random(1), Assert.Fail)!);

        foreach (var id in (long[])[Me, Guest])
        {
            var told = _bench.Do<Response.Party.Multi.Gets>(id, "api/party/multi/gets", new Request.Party.Multi.Gets());
            var people = _bench.Look(id)!.characters;
            Assert.Equal(follows ? trained : stored, told.multiParties![0].slots!
                .Select(slot => people.Find(one => one.characterId == slot.characterId)!.masterCharacterId));
        }
    }

    [Fact]
    public void Another_than_the_hosts_leads_him_into_a_room_if_its_host_admits_his_level()
    {
        const long boss = 210010001305;
        _bench.AddVeteran(Me);
        _bench.AddVeteran(Guest);
        var best = MultiRoom.LeaderOf(_bench.Look(Me)!)!.masterCharacterId;
        var guest = _bench.Look(Guest)!;
        // Somebody weak has led him into the room before.
        var slots = guest.multiParties[0].slots = [.. guest.multiParties[0].slots!.Reverse()];
        var three = slots.Select(slot => guest.characters.Find(one => one.characterId == slot.characterId)!).ToList();
        three.ForEach(one => one.level = 50);
        three[0].level--;
        _bench.Keep(guest);

        var room = _bench.Do<Response.Quest.Multi.Open>(Me, "api/quest/multi/open", new Request.Quest.Multi.Open
        {
            masterQuestChapterId = boss, roomnetRoomName = $"{Guid.NewGuid()}", minCharacterLevel = 50,
        }).room! with { status = QuestMultiRoomStatus.Open };
        _bench.Do<Response.Quest.Multi.Update>(Me, "api/quest/multi/update", new Request.Quest.Multi.Update { room = room });
        _bench.Do<Response.Quest.Multi.Join>(
            Guest, "api/quest/multi/join", new Request.Quest.Multi.Join { number = room.number });
        _bench.Inside[room.roomnetRoomName!] = [Me, Guest];
        _bench.Do<Response.Party.Multi.Gets>(Guest, "api/party/multi/gets", new Request.Party.Multi.Gets());
        var leader = MultiRoom.LeaderOf(_bench.Look(Guest)!)!;
        Assert.True(leader.level >= 50 && leader.masterCharacterId != best);
    }
}
