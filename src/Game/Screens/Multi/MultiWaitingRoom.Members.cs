using static VkoUI.XIUIMultiWaitingRoomPlayerCell;

namespace Tarnel;

// The seats, the conditions above them, and the party that the player shows to the others.
public sealed partial class MultiWaitingRoom
{
    [Field] private readonly GraphTemplate _multiPartyFormationState = null!, _uiPartyDetailSubState = null!;
    [Field] private readonly GraphTemplate _uiQuestDetailSubState = null!, _uiSettingSubState = null!;

    private bool IsWaiting => Roomnet.CurrentRoom is { } room
        && RoomnetPropertiesUtils.GetPlayerStatus(room.LocalPlayer) == MultiPlayerStatus.Waiting;

    void IPartyFormationHost.SetShown(bool isShown) => View.SetShowMode(isShown);

    void IRoomCallbacks.OnPlayerEnteredRoom(RoomPlayer player) =>
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_MULTI_PARTICIPATION);

    /// <summary>The game server must soon know whom the host has sent away.</summary>
    void IRoomCallbacks.OnPlayerLeftRoom(RoomPlayer player)
    {
        _reportAt = 0;
        NoteNews();
    }

    void IRoomCallbacks.OnRoomPropertiesUpdate(RoomProperties changed) => NoteNews();
    void IRoomCallbacks.OnPlayerPropertiesUpdate(RoomPlayer player, RoomProperties changed) => NoteNews();

    /// <summary>
    /// Once a battle has been called for, the seats stay as they are. After it the first to come back finds the room
    /// closed until the host is there too, and still sees who is in it.
    /// </summary>
    private void UpdateRoomInfo()
    {
        if (!_view.HasView || !View.HasEntity || _isBattleStarted || Roomnet.CurrentRoom is not { } room) return;
        TakeConditions();
        View.information.Set(_entity.information = CreateInformation());
        View.information.settingButton.SetActive(Roomnet.IsMasterClient);
        var players = room.Players.OrderBy(player => player.ActorNumber).ToArray();
        foreach (var (seat, cell) in View.players.Take(_entity.playes.Length).Index())
        {
            var player = players.ElementAtOrDefault(seat);
            var before = _entity.playes[seat];
            var now = _entity.playes[seat] = player is null ? EmptySeat() : ToSeat(player, seat + 1);
            cell.Set(now);
            if (player is null) continue;
            cell.SetHost(player.ActorNumber == room.MasterActorNumber);
            cell.detailsButton.SetEnabled(Roomnet.IsMasterClient || now.playerStatus != PlayerStatus.READY);
            if (before.playerActorNumber == now.playerActorNumber && before.playerStatus == PlayerStatus.PREPARING
                && now.playerStatus == PlayerStatus.READY) PlayVoiceOf(player);
        }
        UpdateReadyButton();
    }

    /// <summary>Of what the host has shown, only the conditions count.</summary>
    private void TakeConditions()
    {
        if (RoomnetPropertiesUtils.GetRoomInfo() is not { } shown || Multi.room is not { } held) return;
        held.room = held.room with
        {
            needsNumber = shown.needsNumber, minCharacterLevel = shown.minCharacterLevel, isCleared = shown.isCleared,
            canAutoPlay = shown.canAutoPlay, message = shown.message,
        };
        Multi.canAutoPlay = held.CanAutoPlay;
    }

    private XIUIMultiWaitingRoomInformation.Entity CreateInformation()
    {
        var room = Multi.room!;
        return new()
        {
            questTitle = room.QuestTitle == "" ? Text("Multi.NotSet") : room.QuestTitle,
            roomId = room.Number,
            isPrivate = true,
            recommendCombatPower = [Chapter.RecommendCombatPower, Chapter.RecommendCombatPowerReachedCount],
            conditionLevelLimit = room.ConditionLevelLimit,
            conditionUncleared = Text(room.ConditionRoomNumber ? "Multi.Room.NeedsNumber"
                : room.IsCleared ? "Multi.OnlyClearedUser"
                : "Multi.AllowUnclearedUser"),
            conditionAutoPlay = Text(room.CanAutoPlay ? "General.OK" : "General.OFF"),
            isSkippedScenario = SkipsStories,
            onSwitchScenarioSkip =
                Roomnet.IsMasterClient && RoomnetPropertiesUtils.CanSkipStories() ? SwitchScenarioSkip : null,
            settingButton = { onClick = OpenSettings },
            questDetailsButton = { onClick = () => Open(_uiQuestDetailSubState) },
        };
    }

    private static bool SkipsStories =>
        RoomnetPropertiesUtils.CanSkipStories() && RoomnetPropertiesUtils.WishesToSkipStories();

    /// <summary>The switch that the player also has when he goes alone. In a room its host's counts for all.</summary>
    private void SwitchScenarioSkip(bool isOn)
    {
        _userInfo.isSkippedScenario = isOn;
        Roomnet.CurrentRoom?.SetRoomProperty(RoomnetPropertiesUtils.SkipsStories, isOn);
    }

    private void OpenSettings()
    {
        if (Roomnet.IsMasterClient) OpenWith(_uiSettingSubState, new MultiRoomSettingModalConfig());
    }

    private static Entity EmptySeat() => new();

    /// <summary>A player whose party hasn't arrived yet, or can't fight, isn't seen.</summary>
    private Entity ToSeat(RoomPlayer player, int number)
    {
        var party = RoomnetPropertiesUtils.GetPartyInfo(player);
        if (party.userMultiPartySlots is not [var leader, ..] slots || !GuestFighter.IsKnown(leader, _masters))
            return EmptySeat();
        party.playerNumber = number;
        var isSelf = player.ActorNumber == Roomnet.ActorNumber;
        var title = _masters.Title.Find(party.masterTitleId);
        return new()
        {
            userName = player.ShownName,
            leaderImage = ThumbnailOf(slots[0]),
            playerNumber = number,
            playerActorNumber = player.ActorNumber,
            playerStatus = RoomnetPropertiesUtils.GetPlayerStatus(player) switch
            {
                MultiPlayerStatus.Ready => PlayerStatus.READY,
                MultiPlayerStatus.Playing or MultiPlayerStatus.Continue => PlayerStatus.AWAY,
                _ => PlayerStatus.PREPARING,
            },
            isSelf = isSelf,
            members =
            [
                .. slots.Select((slot, place) => ToMember(slot, place, isSelf))
                    .OfType<XIUIMultiWaitingRoomTeamMember.Entity>(),
            ],
            titleName = title?.TitleName,
            titleTrophyType = title is null
                ? UIConstant.TitleTrophyType.NONE
                : UIConstantConverter.ConvertToTitleTrophyType(title.TitleTrophyType),
            detailsButton = { onClick = () => OpenParty(player, party) },
        };
    }

    /// <summary>What another player's characters look like is known here.</summary>
    private XIUIMultiWaitingRoomTeamMember.Entity? ToMember(MultiCharacterInfo? info, int place, bool isSelf)
    {
        if (_masters.Character.Find(info?.MasterCharacterId ?? 0) is not { } master) return null;
        var bonus = isSelf && _characterRepository.GetSync(info!.CharacterId ?? "") is { } own
            ? _questBonusRepository.GetCharacterBonusPercentage(Quest.SelectedMasterEpisodeId, own)
            : 0;
        return new()
        {
            character = place == 0
                ? CharacterCard.UIAssetPathOf(master)
                : ThumbnailOf(info),
            animationNameList = [.. info!.IdleMotions.OfType<string>()],
            level = info.Level,
            rarity = info.Rarity,
            combatPower =
            {
                power = info.CombatPower,
                condition = info.CombatPower < Chapter.RecommendCombatPower
                    ? UIConstant.CombatPowerCondition.DOWN
                    : UIConstant.CombatPowerCondition.UP,
            },
            onLoadComplete = place == 0 ? render => render.Arm(_masters.Weapon.Find(info.MasterWeaponId)) : null,
            epPercentage = bonus,
            isDisplayEpInfo = bonus > 0,
        };
    }

    private string? ThumbnailOf(MultiCharacterInfo? info) =>
        info is null ? null : new UserFavoriteCharacter(info.MasterCharacterId, _masters).Thumbnail;

    private void OpenParty(RoomPlayer player, MultiPartyInfo party)
    {
        if (player.ActorNumber == Roomnet.ActorNumber)
        {
            OpenPartyFormation();
            return;
        }
        Open(_uiPartyDetailSubState, own =>
        {
            own.BindInstance(party);
            own.BindInstance(player);
        });
    }

    /// <summary>Who has said that he is ready keeps the party that the others see.</summary>
    private void OpenPartyFormation()
    {
        if (!IsWaiting) return;
        Open(_multiPartyFormationState).Ended += () =>
        {
            if (IsRunning) Host.SetFrontUI(onBack: OpenLeaveModal);
        };
    }

    private void UpdatePartyFormationButton() => View.partyFormationButton.SetEnabled(IsWaiting);

    private void PublishParty()
    {
        if (!Roomnet.InRoom || _multiPartyRepository.GetCurrentParty() is not { } party) return;
        var info = MultiPartyInfo.CreateFrom(party);
        var team = _partyFormationEntityFactory.CreateMultiPartyEntity(party, new(PartyType.Multi)).team;
        foreach (var (slot, member) in info.userMultiPartySlots.Zip([team.main, team.sub, team.sub2]))
        {
            if (slot is not { MasterCharacterId: > 0 }) continue;
            var status = member.status;
            slot.CharacterStatusInfo = new()
            {
                hp = status.hp, mp = status.mp, phyAtk = status.physicalAttack, phyDef = status.physicalDefence,
                magAtk = status.magicalAttack, magDef = status.magicalDefence, luck = status.luck,
            };
        }
        RoomnetPropertiesUtils.SetPartyInfo(info);
    }

    private Struct.QuestMultiRoomHostUser CreateHostUser()
    {
        var (status, party) = (_userStatusRepository.GetUserStatus(), _multiPartyRepository.GetCurrentParty());
        var leader = party?.MainSlot?.ModelCharacter;
        return new()
        {
            userId = _questMultiDomainService.GetUserId(),
            userName = status.Name,
            userLevel = status.Level,
            masterUserTitleId = party?.MasterTitleId ?? 0,
            masterCharacterId = leader?.MasterCharacterId ?? 0,
            characterLevel = leader?.CurrentLevel ?? 0,
            characterRarity = leader?.CurrentRarity ?? 0,
        };
    }

    private void PlayVoiceOf(RoomPlayer player)
    {
        var leader = RoomnetPropertiesUtils.GetPartyInfo(player).userMultiPartySlots.FirstOrDefault();
        if (_masters.Character.Find(leader?.MasterCharacterId ?? 0) is { } master
            && _masters.Identity.Find(master.MasterIdentityId) is { } identity)
            SoundManager.Instance.PlaySortieVoice(identity.SoundId);
    }
}
