using System.Text.Json;
using Tarnel.ApiSchema.Struct;

namespace Tarnel.Tests.Server;

/// <summary>A veteran on the shipped content, who asks the routes of growth for what no screen would.</summary>
public abstract class GrowthRouteTest : RouteTest, IAsyncLifetime
{
    protected const long Corin = 600211101001, Fenna = 600210201001, Odrick = 600210202001, Ysmay = 600210205001;

    /// <summary>As of the last request.</summary>
    protected Response.User.Gets Owned { get; private set; } = null!;

    protected int Gold => Owned.points!.Single(point => point.masterPointId == 1002).quantity;

    public async ValueTask InitializeAsync() => await Become(PlayerStart.Veteran);

    protected static Item Stack(long id, int quantity) => new() { masterItemId = id, quantity = quantity };

    /// <summary>Goes on as a new player.</summary>
    protected async Task Become(PlayerStart start)
    {
        await SignIn(start);
        await Look();
    }

    protected int Held(long itemId) => Owned.items!.SingleOrDefault(item => item.masterItemId == itemId)?.quantity ?? 0;
    protected Character Now(string? id) => Owned.characters!.Single(it => it.characterId == id);
    protected string Member(long masterId) =>
        Owned.characters!.First(it => it.masterCharacterId == masterId && it.level > 1).characterId!;

    protected string[] Spares(long masterId, int count) =>
        [.. Owned.characters!.Where(it => it.masterCharacterId == masterId && it.level == 1).Take(count)
            .Select(it => it.characterId!)];

    protected async Task<T> Post<T>(RequestPayload request) where T : ResponsePayload
    {
        var answer = await Player.PostAsync<T>(request);
        await Look();
        return answer;
    }

    /// <summary>Each is refused with a code of its own kind, not as a crash, and leaves everything as it was.</summary>
    protected async Task Refused<T>(params RequestPayload[] requests) where T : ResponsePayload
    {
        foreach (var (index, request) in requests.Index())
        {
            var before = Snapshot();
            var refusal = await Record.ExceptionAsync(() => Player.PostAsync<T>(request));
            Assert.True(refusal is ResultCode, $"Case {index}: {refusal?.Message ?? "it was accepted"}");
            await Look();
            Assert.Equal(before, Snapshot());
        }
    }

    private string Snapshot() => JsonSerializer.Serialize<object?[]>(
        [Owned.characters, Owned.items, Owned.points, Owned.equipments, Owned.memoryGems],
        new JsonSerializerOptions { IncludeFields = true });

    private async Task Look() => Owned = await Gets("character", "item", "point", "equipment", "memoryGem");
}
