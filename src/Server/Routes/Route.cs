using System.Globalization;
using System.Text.Json;
using Tarnel.ApiSchema.Payload;
using Tarnel.Server.Platform;
using Tarnel.Server.Players;
using Tarnel.Server.Rooms;
using Tarnel.Server.Store;

namespace Tarnel.Server.Routes;

/// <summary>One route of the game: derive a class from the form below and it is served.</summary>
public abstract class Route
{
    /// <summary>A player may name all that he has, but never tells as much of each thing.</summary>
    private const int LongestList = 10_000, LongestOfObjects = 1000;

    private const int DeepestList = 64, NoList = -1;

    /// <summary>In bytes: what players write has up to 60 letters, and JSON may take six for each.</summary>
    private const int LongestText = 400;

    /// <summary>As clients call it, without a leading slash.</summary>
    public abstract string Path { get; }

    /// <returns>The answer's JSON.</returns>
    public abstract byte[] Answer(ReadOnlySpan<byte> request, Call call);

    /// <param name="objects">So many objects a list may hold.</param>
    public static T Read<T>(ReadOnlySpan<byte> request, int objects = LongestOfObjects)
    {
        try
        {
            RequireMeasure(request, objects);
            return ApiJson.Read<T>(request);
        }
        catch (JsonException)
        {
            // The exception repeats parts of what was sent, and reasons go into the log.
            throw new Refused(ErrorCode.InvalidInputData, "The request is not what this route takes");
        }
    }

    /// <summary>
    /// No client leaves gaps in a list, or sends a list or a text without end, so routes needn't look for either.
    /// </summary>
    private static void RequireMeasure(ReadOnlySpan<byte> request, int objects)
    {
        var reader = new Utf8JsonReader(request);
        // By depth; the members of an object aren't counted.
        Span<int> lengths = stackalloc int[DeepestList + 2];
        lengths.Fill(NoList);
        while (reader.Read())
        {
            if (reader.TokenType is JsonTokenType.PropertyName or JsonTokenType.EndObject or JsonTokenType.EndArray)
                continue;
            if (reader.TokenType == JsonTokenType.String && reader.ValueSpan.Length > LongestText)
                throw new Refused(ErrorCode.InvalidInputData, "A text is too long");
            ref var length = ref lengths[reader.CurrentDepth];
            var longest = reader.TokenType == JsonTokenType.StartObject ? objects : LongestList;
            if (length != NoList && (reader.TokenType == JsonTokenType.Null || ++length > longest))
                throw new Refused(ErrorCode.InvalidInputData, "A list has a gap or is too long");
            if (reader.TokenType is JsonTokenType.StartArray or JsonTokenType.StartObject)
                lengths[reader.CurrentDepth + 1] = reader.TokenType == JsonTokenType.StartArray ? 0 : NoList;
        }
    }

    /// <summary>Of a player who comes with all that he has.</summary>
    public static T ReadWhole<T>(ReadOnlySpan<byte> request) => Read<T>(request, LongestList);

    /// <summary>All routes of this assembly by path.</summary>
    public static IReadOnlyDictionary<string, Route> All { get; } = typeof(Route).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Route)) && !type.IsAbstract)
        .Select(type => (Route)Activator.CreateInstance(type)!)
        .ToDictionary(route => route.Path);
}

/// <summary>Works on the player's document as if alone; an exception undoes all of it.</summary>
public abstract class Route<TRequest, TResponse> : Route
    where TRequest : RequestPayload, IRequest<TResponse>
    where TResponse : ResponsePayload
{
    public override string Path { get; } = ApiRoutes.RouteOf(typeof(TRequest)).TrimStart('/');

    public override byte[] Answer(ReadOnlySpan<byte> request, Call call)
    {
        var answer = Answer(Read<TRequest>(request), call);
        call.NoteGems(GemLedger.ReasonOf(Path));
        return JsonSerializer.SerializeToUtf8Bytes(answer, ApiJson.Sparse);
    }

    /// <exception cref="Refused">The player may not do this.</exception>
    protected abstract TResponse Answer(TRequest request, Call call);
}

/// <summary>Who calls, when, and the rules for him.</summary>
/// <param name="Now">Unix seconds.</param>
/// <param name="Players">Everybody: for routes that touch other players too.</param>
public sealed record Call(Player Player, long Now, PlayerSession Players, Masters Master, Random Random)
{
    private Gem _notedGems = Player.gem with { };

    public int Today => DayOf(Now);
    public Rewards Rewards { get; } = new(Player, Master, Now, Random);
    public ReleaseWindows Releases { get; } = new(Master, Player.region, Now);
    public PartyStrength Strength { get; } = new(Player, Master);
    public Documents Documents { get; init; } = null!;
    public RankingBoards Rankings { get; init; } = null!;
    public RoomTickets RoomTickets { get; init; } = null!;
    public MultiRooms MultiRooms { get; init; } = null!;

    /// <summary>What the platform's store sells.</summary>
    public Offer[] Offers { get; init; } = [];

    public MissionCounter Missions => field ??= new(Player, Master, Releases, Rewards, Today);

    /// <summary>The same with the rules for another player, which "with" would leave out.</summary>
    public Call For(Player other) => new(other, Now, Players, Master, Random)
    {
        Documents = Documents, Rankings = Rankings, RoomTickets = RoomTickets, MultiRooms = MultiRooms, Offers = Offers,
    };

    /// <summary>Discounts begin and end while screens are open, and then the player is asked again.</summary>
    /// <exception cref="Refused">He was shown another price. The message is the new one, which he is told.</exception>
    public static void RequireShown(PricedRequestPayload request, int price)
    {
        if (request.shownPrice is { } shown && shown != price)
            throw new Refused(ErrorCode.PriceChanged, price.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Takes all of a price or nothing. The answer must carry the totals that come back.</summary>
    /// <exception cref="Refused">An amount is negative, or the player lacks something.</exception>
    public Paid Pay(params IEnumerable<Cost> price) => Purse.Pay(Player, Master, price);

    /// <summary>
    /// Writes the gems that have come or gone since the last note into the player's history. What a route leaves
    /// unnoted is put down to the route.
    /// </summary>
    public void NoteGems(KestlibReasonType reason)
    {
        GemLedger.Note(Player, _notedGems, reason, Now);
        _notedGems = Player.gem with { };
    }

    /// <summary>The game day of a Unix time.</summary>
    public int DayOf(long time) => GameDay.Of(time, Player.region);
}
