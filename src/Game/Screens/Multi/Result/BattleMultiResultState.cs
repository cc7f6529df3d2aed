using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

/// <summary>
/// Closes a quest that was played in a room: reports it, tells what everybody has done best and what it has brought the
/// player, and leads back to the room or out of it. It is entered under a black cover.
/// </summary>
public sealed class BattleMultiResultState : QuestResultState<UIMultiQuestResultView>
{
    private const int CountdownTime = 120, MostSecondsOfNews = 20;
    private const int MaxShowAchievementNum = 5, CommentLength = 40, NameLength = 12;

    [Field] private readonly StateLink nextState = null!, backState = null!;

    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly QuestMultiDomainService _questMultiDomainService = null!;
    [Inject] private readonly FriendDomainService _friendDomainService = null!;
    [Inject] private readonly UserFriendRepository _userFriendRepository = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;

    /// <summary>The one that the result promises a way back to.</summary>
    private IRoom? _room;

    protected override async Task RunAsync(CancellationToken visit)
    {
        // Nobody is paid for a trial.
        if (Quest.gameMode == GameMode.LOTTERY_TRIAL)
        {
            Follow(nextState);
            return;
        }
        await _rewardLoader.LoadMasterData().During(visit);
        var before = _records.TakeStock(Quest.masterQuestChapterId);
        var finish = await FinishAsync(visit);
        var entity = await CreateEntityAsync(finish, before).During(visit);
        View.Set(entity);
        _room = Roomnet.CurrentRoom;
        View.exitButton.SetActive(_room is not null);
        if (_room is null)
        {
            View.nextButton.SetTerm("General.Next");
            View.ConsoleAlone();
        }
        Object.GetAbove<RootState>()!.CloseLoading();
        uiFade.FadeOutToBlack(UIConstant.FADE_DURATION);
        if (IsWin) SoundManager.Instance.PlayBattleResultBGM();
        View.In();
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        if (!World.IsClosing) _userInfo.currentMultiInfo.Clear();
    }

    private async Task<Response.Quest.Multi.Finish> FinishAsync(CancellationToken visit)
    {
        var result = Quest.BattleResultData;
        result.Stories = [.. result.Stories.Union(_userInfo.questStoryLogList)];
        // A win that was kept for a later start has no teams any more, but its own stamps and titles.
        if (_userInfo.currentPartyInfo.teams.Find(team => team.IsMultiMyParty) is { TeamId: var own })
        {
            result.Stamps = [.. _userInfo.currentMultiInfo.questStampLogs];
            result.MultiAchievementIds = !IsWin ? []
                : [.. BattleAchievement.GetMasterMultiAchievementIds(Quest.SelectedMasterEpisodeId, own)];
            if (IsWin) UnreportedWin.Keep(Quest);
        }
        var finish = await _questMultiDomainService
            .FinishAsync(result, result.MultiAchievementIds, result.Stamps).During(visit);

        // Only now: until the server has answered, the run can still be taken up again.
        BattleDataStore.ClearDataStore();
        UnreportedWin.Forget();
        _userInfo.questStoryLogList.Clear();
        Quest.Finish(finish);
        return finish;
    }

    private async Task<UIMultiQuestResultView.Entity> CreateEntityAsync(
        Response.Quest.Multi.Finish finish, BeforeFinish before)
    {
        var chapter = _questChapterRepository.Require(Quest.masterQuestChapterId);
        var entity = Complete(new UIMultiQuestResultView.Entity(), chapter, finish, before);
        entity.achievement.players = [.. _userInfo.currentPartyInfo.teams.Select(ConvertTo)];
        entity.playerStats = _records.CreatePlayerStats(
            chapter, finish, before, Quest.BattleResultData.ClearTime, teamSize: 1);
        entity.playersInformation.players = [.. (finish.users ?? []).Select(ConvertTo)];
        (entity.countDownTime, entity.onFinishedCountDownTimer) = (CountdownTime, GoOn);
        entity.nextButton.onClick = GoOn;
        entity.exitButton.onClick = () => Ask("Multi.LeaveRoom", "Multi.LeaveRoomConfirm", LeaveRoom);
        if (!IsWin) return entity;

        (entity.reward, _, _) = await _records.CreateRewardAsync(chapter, finish, before);
        // Nothing is sold here, so there is no price to show either.
        (entity.reward.clearReward.rewardItem.isSold, entity.reward.clearReward.rewardItem.saleAmount) = (true, 0);
        return entity;
    }

    private XIUIQuestResultAchievementPlayer.Entity ConvertTo(BattleTeamData team) => new()
    {
        playerNumber = team.Number,
        isSelf = team.IsMultiMyParty,
        members = [.. team.ValidMembers.Select(ConvertTo)],
        titles =
        [
            .. BattleAchievement
                .GetAchievements(Quest.SelectedMasterEpisodeId, team.TeamId, MaxShowAchievementNum)
                .Select(row => new XIUIQuestResultAchievementTItle.Entity
                {
                    title = row.Name, titleRank = UIConstantConverter.ConvertToTitleRank(row.Rank),
                }),
        ],
    };

    private static XIUICharacterThumbnail.Entity ConvertTo(BattleCharacterData member) => new()
    {
        thumb = member.Data.Thumbnail,
        rarity = member.CurrentRarity,
        attributeIcon = (int)member.Data.AttributeType,
        weaponIcon = (int)member.Data.UnitData.WeaponType,
        displayStatus = UIConstant.StatusType.LEVEL,
        parameterValue = member.Level,
    };

    private XIUIQuestResultPlayerInfoCell.Entity ConvertTo(Struct.QuestMultiRoomUser user)
    {
        var (leader, title) =
            (new UserFavoriteCharacter(user.masterCharacterId, _masters), _masters.Title.Find(user.masterUserTitleId));
        var cell = new XIUIQuestResultPlayerInfoCell.Entity
        {
            userName = user.userName.CutTo(NameLength),
            comment = user.userComment.CutTo(CommentLength),
            rank = user.userLevel,
            playerNumber = user.guestNumber + 1,
            isSelf = $"{user.userId}" == SignatureProvider.Instance?.XUID(),
            userTitleName = title?.TitleName,
            titleTrophyType = title is null
                ? UIConstant.TitleTrophyType.NONE
                : UIConstantConverter.ConvertToTitleTrophyType(title.TitleTrophyType),
            character =
            {
                thumb = leader.Thumbnail, rarity = user.characterRarity, attributeIcon = (int)leader.Attribute,
            },
            friendRequestState = user.isFriend ? UIConstant.FriendRequestState.FRIEND
                : user.existsFriendApplication ? UIConstant.FriendRequestState.REQUESTED
                : UIConstant.FriendRequestState.NONE,
        };
        if (cell.friendRequestState == UIConstant.FriendRequestState.NONE)
            cell.requestButton.onClick = () => Guard(visit => BefriendAsync(user.userId, cell, visit));
        return cell;
    }

    private async Task BefriendAsync(long userId, XIUIQuestResultPlayerInfoCell.Entity cell, CancellationToken visit)
    {
        // The answer takes a moment, in which a second tap must not ask again.
        ShowRequest(UIConstant.FriendRequestState.REQUESTED);
        if (!await _friendDomainService.RequestFriendApplyAsync(userId).During(visit))
        {
            ShowRequest(UIConstant.FriendRequestState.NONE);
            return;
        }
        if (_userFriendRepository.Models.ContainsKey(userId)) ShowRequest(UIConstant.FriendRequestState.FRIEND);
        Tell(UIMessageBar.MessageType.Normal, [
            _messageRepository.GetMessage(_friendDomainService.LabelAfterAsking(userId), cell.userName!.AsPlain()),
        ]);

        void ShowRequest(UIConstant.FriendRequestState state)
        {
            cell.friendRequestState = state;
            View.playersInformation.players.Refresh();
        }
    }

    private void GoOn() => GoTo(nextState);

    private void LeaveRoom()
    {
        _room = null;
        Roomnet.Disconnect();
        GoTo(backState);
    }

    private void GoTo(StateLink link) => Act(async visit =>
    {
        // Whoever has gone away from his screen isn't waited for.
        await Task.WhenAny(TellRestAsync(visit), Wait.Seconds(MostSecondsOfNews, visit));
        visit.ThrowIfCancellationRequested();
        if (_room is not null && !Roomnet.InRoom) await TellRoomLostAsync(visit);
        _userInfo.currentUIInfo.GoAfterBattle(
            _room is not null && Roomnet.InRoom ? UIIndex.MultiSortie : UIIndex.MultiTop);
        _partyDomainService.LetFinish(UpdatePartyBattleItem());
        await uiFade.CoverAsync(visit);
        Follow(link);
    });

    private async Task TellRoomLostAsync(CancellationToken visit)
    {
        if (Roomnet.Client.State == RoomClientState.Disconnected)
        {
            // Where the whole server is gone the request tells it, and once is enough.
            await _partyDomainService.RequestMultiPartyGetsAsync().During(visit);
            _dialogs.TellLineLost();
            return;
        }
        // The line holds: its host has gone on without him.
        _dialogs.TellRemoval(_room);
        Roomnet.Client.Disconnect();
    }
}
