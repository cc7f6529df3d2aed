using Tarnel.ApiSchema.Struct.Enum;
using Ask = Tarnel.ApiSchema.Payload.Request.Debug;

namespace Tarnel.Services;

// Rank, stamina, quests, missions, tutorials and friends.
public sealed partial class DebugService
{
    private const int ClearTime = 10;

    /// <param name="clamp">Without it the gauge may be filled beyond its maximum.</param>
    public Task RecoverStamina(int amount, bool isEventStamina, bool clamp = true, CancellationToken token = default)
    {
        Tell($"スタミナ更新(amount={amount}, isEventStamina={isEventStamina})");
        return EditStatusAsync((row, _) =>
        {
            var gauge = isEventStamina ? row.eventStamina! : row.stamina!;
            gauge.quantity = clamp ? Math.Clamp(amount, 0, gauge.maxQuantity) : NotNegative(amount);
        }, token);
    }

    public async Task ConsumeStamina(
        int amount, bool isEventStamina, bool clamp = true, CancellationToken token = default)
    {
        var status = (await The<UserStatusRepository>().Get())!;
        var held = (isEventStamina ? status.EventStamina : status.Stamina).Quantity;
        await RecoverStamina(held - amount, isEventStamina, clamp, token);
    }

    /// <param name="amount">How often each of the three limits counts as extended.</param>
    public Task ExtendCount(int amount, CancellationToken token = default)
    {
        Tell($"キャラ、メモリージェム、装備所持最大値更新(amount={amount})");
        return EditStatusAsync(
            (row, _) =>
                row.extendCharacterCount = row.extendMemoryGemCount = row.extendEquipmentCount = NotNegative(amount),
            token);
    }

    /// <summary>Nobody loses a rank by it.</summary>
    public async Task RegisterUserRankAsync(int level, CancellationToken token = default)
    {
        if ((await The<UserStatusRepository>().Get())!.Level >= level) return;
        await EditStatusAsync((row, status) =>
        {
            level = Math.Min(level, status.GetMaxUserLevel());
            row.userRank = new() { level = level, exp = status.GetRequiredTotalExp(level) };
            row.stamina!.quantity = row.stamina.maxQuantity = status.GetMaxStamina(level, StaminaType.Normal);
            row.eventStamina!.quantity = row.eventStamina.maxQuantity = status.GetMaxStamina(level, StaminaType.Event);
        }, token);
    }

    /// <summary>One point short of the next rank.</summary>
    public Task RegisterRankUpForegroundAsync(CancellationToken token = default) => EditStatusAsync((row, status) =>
    {
        if (status.Level < status.GetMaxUserLevel())
            row.userRank = new() { level = status.Level, exp = status.GetRequiredTotalExp(status.Level + 1) - 1 };
    }, token);

    /// <param name="difficulty">Of an episode: clears up to it, or takes back from it on. 0 is any.</param>
    public async Task RegisterQuestChapter(
        long id, bool isCleared = true, bool isEpisode = false, int difficulty = 0, CancellationToken token = default)
    {
        Tell($"クエストクリア状況更新(id={id}, isCleared={isCleared}, isEpisode={isEpisode}, difficulty={difficulty})");
        var all = await Held(The<QuestChapterRepository>().Gets());
        var chapters = Pick(all, id, chapter => isEpisode ? chapter.MasterQuestEpisodeId : chapter.MasterQuestChapterId)
            .Where(chapter => id == 0 || !isEpisode || difficulty == 0
                || (isCleared ? (int)chapter.Difficulty <= difficulty : (int)chapter.Difficulty >= difficulty));
        await SetAsync(new() { questChapter = [.. chapters.Select(chapter => Cleared(chapter, isCleared))] }, token);
    }

    public async Task RegisterQuestChapters(long[] ids, bool isCleared = true, CancellationToken token = default)
    {
        Tell($"クエストクリア状況更新(isCleared={isCleared})");
        var chapters = await Held(The<QuestChapterRepository>().Gets(one => ids.Contains(one.MasterQuestChapterId)));
        await SetAsync(new() { questChapter = [.. chapters.Select(chapter => Cleared(chapter, isCleared))] }, token);
    }

    public async Task ResetQuestTreasureChest(long id, CancellationToken token = default)
    {
        Tell($"クエスト宝箱リセット(id={id})");
        var rows = Pick(await Held(The<QuestChapterRepository>().Gets()), id, chapter => chapter.MasterQuestChapterId)
            .Where(chapter => chapter.questChapter.masterTreasureChestIds is [_, ..])
            .Select(chapter => chapter.questChapter with { masterTreasureChestIds = [] });
        await SetAsync(new() { questChapter = [.. rows] }, token);
    }

    public async Task ResetQuestPlayCount(long id, CancellationToken token = default)
    {
        Tell($"クエスト挑戦回数リセット(id={id})");
        var repository = The<UserQuestEpisodeTicketRepository>();
        var ids = Pick(await Held(repository.Gets()), id, ticket => ticket.MasterQuestEpisodeId)
            .Select(ticket => ticket.MasterQuestEpisodeId);
        if (ServerRequest.IsDummy)
        {
            await repository.UpdateDataAsync(
                [.. ids.Select(one => new Struct.QuestEpisodeTicket { masterQuestEpisodeId = one })]);
            return;
        }
        var request = new Ask.Quest.EpisodeTicket.Reset { masterQuestEpisodeIds = id == 0 ? [] : [id] };
        await server.PostAsync(request, token);
        await UserGets(token);
    }

    /// <summary>One step short of their goals.</summary>
    public async Task MissionAchievementLatest(long missionId, CancellationToken token = default)
    {
        var rows = Pick(await Held(The<MissionRepository>().Gets()), missionId, mission => mission.MasterMissionId)
            .Where(mission => mission.Status is not (MissionStatus.Clear or MissionStatus.Received))
            .Select(mission => new Struct.Mission
            {
                masterMissionId = mission.MasterMissionId, status = MissionStatus.Progress,
                progress = Math.Max(0, mission.GetProgressMax() - 1),
            });
        await SetMissionsAsync([.. rows], token);
    }

    /// <summary>As received, without its reward.</summary>
    public async Task MissionAchievementCleared(long missionId, CancellationToken token = default)
    {
        var goal = masters.Mission.Require(missionId).ProgressMax();
        await SetMissionsAsync(
            [new() { masterMissionId = missionId, progress = goal, status = MissionStatus.Received }], token);
    }

    /// <param name="tutorials">The ids of all that count as read afterwards.</param>
    public async Task SetTutorials(long[] tutorials, CancellationToken token = default)
    {
        var repository = The<TutorialRepository>();
        var dropped = await Held(repository.Gets(read => !tutorials.Contains(read.masterTutorialId)));
        await SetAsync(
            new() { tutorial = [.. tutorials.Select(id => new Struct.Tutorial { masterTutorialId = id })] }, token);
        await repository.RemoveModelAsync(dropped);
    }

    public async Task RegisterFriendAsync(long id, CancellationToken token = default)
    {
        Tell($"フレンドユーザーID(id={id})");
        if (!ServerRequest.IsDummy)
            await server.PostAsync(new Ask.Friend.Sets { targetUserId = id }, token);
    }

    public async Task UpdateInviteCountAsync(int count, CancellationToken token = default)
    {
        Tell($"招待者数(count={count})");
        if (ServerRequest.IsDummy) return;
        var invite = (await Held(The<InviteRepository>().Gets())).Find(one => one.IsActive)
            ?? throw new InvalidOperationException("No invitation is open");
        var rows = invite.GetSenderRewards().Select(condition => new Struct.Invite
        {
            masterInviteConditionId = condition.MasterInviteConditionId, rewardIssueCount = NotNegative(count),
        });
        await SetAsync(new() { inviteSenderReward = [.. rows] }, token);
    }

    private Struct.QuestChapter Cleared(UserQuestChapter chapter, bool isCleared) => chapter.questChapter with
    {
        masterQuestEpisodeId = chapter.MasterQuestEpisodeId,
        playCount = isCleared ? 1 : 0,
        clearCount = isCleared ? 1 : 0,
        clearTime = isCleared ? ClearTime : 0,
        masterTreasureChestIds = isCleared ? chapter.questChapter.masterTreasureChestIds ?? [] : [],
        clearedMasterQuestMissionIds = !isCleared ? [] :
        [
            .. masters.QuestMission.MasterQuestMissionGroupIdIndexer[chapter.masterChapter.MasterQuestMissionGroupId]
                .Select(mission => mission.MasterQuestMissionId),
        ],
    };

    /// <summary>The copy has the gauges as they stand now, since storing them starts their clocks anew.</summary>
    private async Task EditStatusAsync(Action<Struct.UserStatus, UserStatus> edit, CancellationToken token)
    {
        var status = (await The<UserStatusRepository>().Get())!;
        var (held, now) = (status.userStatus, DateTimeService.CurrentUnixTime());
        var row = held with
        {
            stamina = held.stamina! with { quantity = status.Stamina.Quantity, lastUpdatedTime = now },
            eventStamina = held.eventStamina! with { quantity = status.EventStamina.Quantity, lastUpdatedTime = now },
        };
        edit(row, status);
        await SetAsync(new() { userStatus = [row] }, token);
    }

    private async Task SetMissionsAsync(Struct.Mission[] rows, CancellationToken token)
    {
        var request = new Ask.Mission.Sets { missions = rows };
        await The<MissionRepository>().UpdateDataAsync(ServerRequest.IsDummy
            ? rows
            : (await server.PostAsync(request, token)).missions);
    }
}
