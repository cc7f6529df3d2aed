/*
 * Measures what the game's own client adds to a request by timing it and a plain HttpClient
 * against the same local server. Run signs in twice on one folder: first for a small request,
 * then, once MakeRich has filled the player's data, for a large answer. SignedIn keeps the world,
 * its thread and the game alive for as long as the measuring callback runs, because Compare takes
 * its services and its signature from them. The small pair is reported as a ratio, the large one
 * as a difference.
 */
using HTTPComm;
using Tarnel.ApiSchema.Payload;
using Tarnel.ApiSchema.Struct;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Server.Players;
using Request = Tarnel.ApiSchema.Payload.Request.Api;

namespace Tarnel.Bench;

/// <summary>Calls from the await to the decoded answer, against a bare HttpClient that posts the same bytes.</summary>
internal static class ApiCalls
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var folder = new TemporaryFolder();
        return Measure(folder.Path);
    }

    private static (string, double, double)[] Measure(string folder)
    {
        var (small, playerId) = SignedIn(folder, () =>
            (Compare(new Request.Home.Talk(), runs: 3000), LocalGame.PlayerId));
        // This falls between the two games: the first is disposed by now, and the second signs in
        // to the changed player.
        LocalGame.Change(folder, playerId, MakeRich);
        var large = SignedIn(folder, () => Compare(new Request.User.Gets { tables = ["character", "equipment"] }, runs: 40));
        return
        [
            ("api.call/bare-http", small.Own / small.Bare, 3),
            ("api.user-gets.client-side, ms", large.Own - large.Bare, 50),
        ];
    }

    private static T SignedIn<T>(string folder, Func<T> measure)
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var game = new LocalGame(folder);
        LocalGame.Await(game.Container.Resolve<QuickSignIn>().RunAsync());
        return measure();
    }

    /// <summary>By turns, so that both meet the same machine.</summary>
    private static (double Own, double Bare) Compare<T>(IRequest<T> request, int runs)
        where T : ResponsePayload
    {
        var server = GameServices.Get<ServerRequest>();
        LocalGame.Await(server.PostAsync(request));
        var address = TransportSettings.Current.BaseUri + ApiRoutes.RouteOf(request.GetType());
        // Packed and signed once, ahead of the loop, so the bare time holds just the post and its
        // answer.
        var body = new GameBody(new BodyChain(ServerSettings.File.Body)).Pack(ApiJson.Write((RequestPayload)request));
        var signer = SignatureProvider.Instance!;
        var headers = signer.GenerateHeaderCollection(null).Concat(BaseRequestHeaderProvider.Instance).ToDictionary();
        // The signature covers the headers as they are before it joins them, so it has to be added
        // last.
        headers["x-signature"] = signer.Sign(headers, body, null)!;
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        foreach (var (name, value) in headers) client.DefaultRequestHeaders.Add(name, value);

        var (own, bare) = (double.MaxValue, double.MaxValue);
        for (var i = 0; i < runs; i++)
        {
            own = Math.Min(own, Timing.BestOf(1, () => LocalGame.Await(server.PostAsync(request))));
            // PostAsync completes when the whole answer has been read, so the bare time includes
            // the download but no decoding.
            bare = Math.Min(
                bare, Timing.BestOf(1, () => client.PostAsync(address, new ByteArrayContent(body)).Result.Dispose()));
        }
        return (own, bare);
    }

    /// <summary>1,000 characters and 2,000 pieces of equipment, each with four options.</summary>
    private static void MakeRich(Player player)
    {
        var random = new Random(1);
        while (player.characters.Count < 1000)
            player.characters.Add(player.characters[0] with { characterId = player.NewId(), exp = random.Next() });
        while (player.equipments.Count < 2000)
        {
            var options = Enumerable.Range(1, 4).Select(id =>
                new EquipmentSubOption { masterEquipmentSubOptionId = id, value = random.Next(999) });
            // A copy of the first piece with an id of its own, so the player must already have
            // one.
            player.equipments.Add(player.equipments[0] with { equipmentId = player.NewId(), subOptions = [.. options] });
        }
    }
}
