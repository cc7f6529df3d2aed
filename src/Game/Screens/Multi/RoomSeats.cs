/*
 * Translates between the room properties of the players and the cells that the waiting room draws.
 * ToSeat reads one player's party and status from those properties, and ToMember and ThumbnailOf
 * turn his slots into pictures and figures with the help of the master tables. PublishParty goes
 * the other way and writes the local party into the properties, so a changed party has to be
 * published again. Seats are built anew on each call, with the quest and chapter taken from the
 * parent state.
 */
using static VkoUI.XIUIMultiWaitingRoomPlayerCell;

namespace Tarnel;

/// <summary>Who sits in a room, as the others see it, and what the player shows them of himself.</summary>
public sealed class RoomSeats : StateModule
{
    [Inject] private readonly MultiPartyRepository _multiPartyRepository = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly QuestBonusRepository _questBonusRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly QuestMultiDomainService _questMultiDomainService = null!;
    [Inject] private readonly PartyFormationEntityFactory _partyFormationEntityFactory = null!;
    [Inject] private readonly Masters _masters = null!;

    private MultiWaitingRoom Room => (MultiWaitingRoom)parent;

    public static bool SkipsStories =>
        RoomnetPropertiesUtils.CanSkipStories() && RoomnetPropertiesUtils.WishesToSkipStories();

    /// <summary>With a leader whom the tables know, or the others' battle would never begin.</summary>
    public bool IsReady(RoomPlayer player) =>
        RoomnetPropertiesUtils.GetPlayerStatus(player) == MultiPlayerStatus.Ready
        && GuestFighter.IsKnown(RoomnetPropertiesUtils.GetPartyInfo(player).userMultiPartySlots.FirstOrDefault(), _masters);

    public static Entity EmptySeat() => new();

    /// <summary>A player whose party hasn't arrived yet, or can't fight, isn't seen.</summary>
    public Entity ToSeat(RoomPlayer player, int number)
    {
        var party = RoomnetPropertiesUtils.GetPartyInfo(player);
        // An empty list, or a first slot that the tables don't know, gives an empty seat. Past
        // this line there is at least one slot, so slots[0] below needs no check.
        if (party.userMultiPartySlots is not [var leader, ..] slots || !GuestFighter.IsKnown(leader, _masters))
            return EmptySeat();
        // Set on the party itself because the details button hands this same object to OpenParty,
        // which then has the number too.
        party.playerNumber = number;
        var isSelf = player.ActorNumber == Roomnet.ActorNumber;
        var title = _masters.Title.Find(party.masterTitleId);
        // Slots that ToMember can't resolve drop out through OfType, but the others keep the place
        // they had before. Of [A, null, C], A and C remain with places 0 and 2, so C isn't
        // mistaken for a leader.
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
            detailsButton = { onClick = () => Room.OpenParty(player, party) },
        };
    }

    /// <summary>What another player's characters look like is known here.</summary>
    private XIUIMultiWaitingRoomTeamMember.Entity? ToMember(MultiCharacterInfo? info, int place, bool isSelf)
    {
        // A null slot is looked up as id 0, so each info! below relies on the character table
        // having no entry 0.
        if (_masters.Character.Find(info?.MasterCharacterId ?? 0) is not { } master) return null;
        // Worked out from the player's own character record, hence only in his own seat; elsewhere
        // it is 0, which also switches the EP display off.
        var bonus = isSelf && _characterRepository.GetSync(info!.CharacterId ?? "") is { } own
            ? _questBonusRepository.GetCharacterBonusPercentage(Room.Quest.SelectedMasterEpisodeId, own)
            : 0;
        // The comparison is strict: with 5000 recommended, 4999 shows DOWN and 5000 shows UP.
        // Place 0 alone gets the card picture and is armed once loaded.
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
                condition = info.CombatPower < Room.Chapter.RecommendCombatPower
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

    public void PublishParty()
    {
        if (!Roomnet.InRoom || _multiPartyRepository.GetCurrentParty() is not { } party) return;
        var info = MultiPartyInfo.CreateFrom(party);
        var team = _partyFormationEntityFactory.CreateMultiPartyEntity(party, new(PartyType.Multi)).team;
        // Pairs by position, so main, sub and sub2 must stand in the order of the slots, and Zip
        // stops at the shorter side. A null slot or one with id 0 gets no status.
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
        // Comes last, because info must hold the statuses filled in above when it is handed over.
        RoomnetPropertiesUtils.SetPartyInfo(info);
    }

    public Struct.QuestMultiRoomHostUser CreateHostUser()
    {
        // Without a party or a main character the ids, level and rarity become 0. The user status
        // has no such fallback and must be there already.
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

    public void PlayVoiceOf(RoomPlayer player)
    {
        // The voice is found by way of the leader's character and its identity. If any of these is
        // missing, nothing is played.
        var leader = RoomnetPropertiesUtils.GetPartyInfo(player).userMultiPartySlots.FirstOrDefault();
        if (_masters.Character.Find(leader?.MasterCharacterId ?? 0) is { } master
            && _masters.Identity.Find(master.MasterIdentityId) is { } identity)
            SoundManager.Instance.PlaySortieVoice(identity.SoundId);
    }
}
