using System.Text.Json;

namespace Tarnel;

/// <summary>
/// Records the answers for playing without a server: it signs a new player in, fills it, plays a fixed row of calls,
/// and keeps the last answer of each route. It must be given a data folder of its own.
/// </summary>
public sealed class DummyResponseUpdater(Container container, DebugService debug, UserInfo userInfo, Masters masters)
{
    private const long ChapterId = 210010001102, StaminaItemId = 1061001, Hero = 600211101001;
    private const int ClearSeconds = 120, PartyId = 1;

    private static readonly long[] BoostItemIds = [1020001, 1020002, 1020003];

    private static readonly (long Main, long Sub)[] Teams =
        [(Hero, 600210203001), (600210201001, 600210204001), (600210202001, 600210305001)];

    private readonly SortedDictionary<string, byte[]> _answers = [];

    /// <summary>Nothing is written unless all of it has run: two players' answers don't go together.</summary>
    /// <param name="content">The folder of the content's sources.</param>
    /// <returns>The routes that were written.</returns>
    public async Task<string[]> RecordAsync(string content, CancellationToken token = default)
    {
        await The<QuickSignIn>().RunAsync().During(token);
        ServerRequest.Listener = Keep;
        try
        {
            await FillAsync(token).During(token);
            await PlayAsync(token).During(token);
        }
        finally
        {
            ServerRequest.Listener = null;
        }
        foreach (var (route, text) in _answers)
        {
            var path = Path.Combine(content, DummyResponses.AddressOf(route));
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, [.. text, (byte)'\n']);
        }
        return [.. _answers.Keys];
    }

    private T The<T>() where T : class => container.Resolve<T>();

    /// <summary>As text at once: the models go on to change the rows that they are given.</summary>
    private void Keep(string route, ResponsePayload answer)
    {
        if (route.StartsWith("api/", StringComparison.Ordinal))
            _answers[route] = JsonSerializer.SerializeToUtf8Bytes(answer, answer.GetType(), ApiJson.Sparse);
    }

    private async Task FillAsync(CancellationToken token)
    {
        await The<MasterManager>().Load();
        await The<UserService>().Get();
        await The<UserService>().Update("オフライン", gender: 1, "ダミーレスポンス版");
        debug.Reset();
        await debug.RegisterAllAsync(token);
        await debug.RegisterQuestChapter(0, token: token);

        // With one unread, a start without a server would begin a lesson for which there are no answers.
        await debug.SetTutorials([.. masters.Tutorial.DataList.Select(row => row.MasterTutorialId)], token);
    }

    private async Task PlayAsync(CancellationToken token)
    {
        var (user, items, characters) = (The<UserService>(), The<ItemService>(), The<CharacterRepository>());

        // The second answer is the one without a bonus.
        await The<LoginBonusService>().RequestLoginBonus();
        await The<LoginBonusService>().RequestLoginBonus();
        await SetStaminaAsync(10, token);
        await user.RecoverStamina(await items.CreateItem(StaminaItemId, 1), useAmount: 1, recoveryCount: 0);
        await SetStaminaAsync(1000, token);
        await user.Update("オフライン2", comment: "ダミーレスポンス版2", favoriteMasterCharacterId: Hero);
        await SetPartyAsync([.. (await characters.Gets())!]);
        await The<PartyDomainService>().RequestPartyGetsAsync();
        await debug.UserGets(token);
        await The<QuestDomainService>().RequestQuestSupporterGetsAsync(attribute: 0);
        await RunQuestAsync(null);
        await RunQuestAsync(await Task.WhenAll(BoostItemIds.Select(id => items.CreateItem(id, 10))));
        await The<CharacterDomainService>()
            .RequestCharacterSetsAsync([(await characters.Gets())!.First().CreateUserData()]);
        await The<MissionRepository>().GetOrLoadAsync();
    }

    private async Task SetStaminaAsync(int amount, CancellationToken token)
    {
        await debug.RecoverStamina(amount, isEventStamina: false, clamp: false, token);
        await debug.RecoverStamina(amount, isEventStamina: true, clamp: false, token);
    }

    private async Task SetPartyAsync(ModelCharacter[] owned)
    {
        Struct.Party[] parties = [.. await The<PartyRepository>().GetPartyDataList()];
        parties[0] = parties[0] with
        {
            slots =
            [
                .. Teams.Select(team =>
                    new Struct.PartySlot { mainCharacterId = IdOf(team.Main), subCharacterId = IdOf(team.Sub) }),
            ],
        };
        await The<PartyDomainService>().RequestPartySetsAsync(PartyId, parties);

        string IdOf(long masterId) => Array.Find(owned, one => one.MasterCharacterId == masterId)?.CharacterId
            ?? throw new InvalidOperationException($"The recorded player has no character {masterId}");
    }

    private async Task RunQuestAsync(UserItem[]? boostItems)
    {
        var (quests, quest) = (The<QuestDomainService>(), userInfo.currentQuestInfo);
        await quests.SetupQuestInfo(ChapterId);
        await quest.LoadQuestEnemiesAsync();
        userInfo.currentPartyInfo.selectedIndex = PartyId;
        await quests.RequestQuestStartAsync(ChapterId, quest.GetQuestAllEnemies(), boostItems, null, false);
        var enemies = quest.GetQuestAllEnemies().Select(enemy => enemy with { appearCount = 1, defeatCount = 1 });
        await quests.RequestQuestFinishAsync(
            ChapterId, new BattleResultData { IsCleared = true, ClearTime = ClearSeconds, Enemies = [.. enemies] });
    }
}
