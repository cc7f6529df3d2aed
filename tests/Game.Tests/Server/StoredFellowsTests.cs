using System.Text.Json;
using Tarnel.Server.Players;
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
}
