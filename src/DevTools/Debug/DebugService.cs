using Ask = Tarnel.ApiSchema.Payload.Request.Debug;

namespace Tarnel.Services;

/// <summary>
/// Rewrites parts of the player through the server's debug routes, and reads him again. Without a server the rows go
/// straight into the repositories. Edits are made on copies, so one that is refused leaves nothing on the screen.
/// An id of 0 stands for all.
/// </summary>
public sealed partial class DebugService(Container container, ServerRequest server, Masters masters)
{
    private static readonly string[] Tables =
    [
        "item", "character", "memoryGem", "equipment", "multiParty", "party", "point", "supportParty", "costume",
        "weapon", "weaponLevel", "linkLevel", "questChapter", "questStatus", "questEpisodeTicket", "stamp", "title",
        "tutorial", "lottery", "exchange", "bingoMissionSheet", "rankingParty",
    ];

    /// <summary>While it is set, no edit reads the player again.</summary>
    public bool SkipSync { get; set; }

    public async Task RegisterAllAsync(CancellationToken token = default)
    {
        Tell("全て取得");
        SkipSync = true;
        try
        {
            await RegisterPreparedCharacterAsync(useMaxLevel: true, token);
            await RegisterCostumeAsync(0, token);
            await RegisterEquipmentAsync(0, token);
            await RegisterItemAsync(0, 10000, token);
            await RegisterPointAsync(0, 99999, token);
            await RegisterWeaponAsync(0, token);
            await ExtendCount(800, token);
        }
        finally
        {
            SkipSync = false;
        }
        await UserGets(token);
        await HomeUpdate(token);
    }

    public async Task UserGets(CancellationToken token = default)
    {
        if (ServerRequest.IsDummy || SkipSync) return;
        var request = new Request.User.Gets { tables = Tables };
        await StoreAsync(await server.PostAsync(request, token));
    }

    public async Task HomeUpdate(CancellationToken token = default)
    {
        if (ServerRequest.IsDummy || SkipSync) return;
        var answer = await server.PostAsync(new Request.Home.Update(), token);
        await The<UserStatusRepository>().UpdateDataAsync(answer.userStatus);
    }

    /// <summary>The repositories forget what they hold, and load it again when they are next asked.</summary>
    public void Reset()
    {
        The<UserStatusRepository>().Reset();
        The<CharacterRepository>().Reset();
        The<MemoryGemRepository>().Reset();
        The<WeaponRepository>().Reset();
        The<UserCostumeRepository>().Reset();
        The<EquipmentRepository>().Reset();
        The<ItemRepository>().Reset();
        The<PointRepository>().Reset();
    }

    private static void Tell(string what) => DefaultLogger.Log("[デバッグAPI] " + what);

    private static List<T> Pick<T>(IEnumerable<T> among, long id, Func<T, long> idOf) =>
        among.Where(one => id == 0 || idOf(one) == id).ToList() is var picked && (id == 0 || picked.Count > 0)
            ? picked
            : throw new ArgumentException($"There is nothing with the id {id}");

    private static int NotNegative(int amount) =>
        amount >= 0 ? amount : throw new ArgumentException($"The amount {amount} is negative");

    private static async Task<List<T>> Held<T>(Task<IEnumerable<T>?> models) =>
        [.. await models ?? throw new InvalidOperationException("The player's data is not loaded")];

    private T The<T>() where T : class => container.Resolve<T>();

    private Task<List<long>> LoadIdsAsync(string address) => SetupIds.LoadAsync(The<AssetStore>(), address);

    private async Task SetAsync(Ask.User.Sets edit, CancellationToken token)
    {
        if (ServerRequest.IsDummy)
        {
            await StoreAsync(AsAnswer(edit));
            await The<UserStatusRepository>().UpdateDataAsync(edit.userStatus ?? []);
            return;
        }
        await server.PostAsync(edit, token);
        await (edit.userStatus is null ? UserGets(CancellationToken.None) : HomeUpdate(CancellationToken.None));
    }

    private static Response.User.Gets AsAnswer(Ask.User.Sets edit) => new()
    {
        characters = edit.character?.Select(row => row with { characterId = row.characterId ?? NewId() }).ToArray(),
        memoryGems = edit.memoryGem?.Select(row => row with { memoryGemId = row.memoryGemId ?? NewId() }).ToArray(),
        equipments = edit.equipment?.Select(row => row with { equipmentId = row.equipmentId ?? NewId() }).ToArray(),
        weapons = edit.weapon, costumes = edit.costume, items = edit.item, points = edit.point, titles = edit.title,
        questChapters = edit.questChapter, stamps = edit.stamp, tutorials = edit.tutorial, linkLevels = edit.linkLevel,
    };

    private static string NewId() => Guid.NewGuid().ToString();

    /// <summary>Characters come after what they wear and carry, which they look up when they are made.</summary>
    private async Task StoreAsync(Response.User.Gets rows)
    {
        await The<RewardUpdater>().UpdateDataAsync(new()
        {
            items = rows.items, linkLevels = rows.linkLevels, memoryGems = rows.memoryGems, weapons = rows.weapons,
            equipments = rows.equipments, costumes = rows.costumes, points = rows.points, stamps = rows.stamps,
            titles = rows.titles,
        });
        await The<CharacterRepository>().RefreshDataAsync(rows.characters ?? []);
        await The<QuestChapterRepository>().UpdateDataAsync(rows.questChapters ?? []);
        await The<TutorialRepository>().UpdateDataAsync(rows.tutorials ?? []);
        await The<UserQuestEpisodeTicketRepository>().UpdateDataAsync(rows.questEpisodeTickets ?? []);
    }
}
