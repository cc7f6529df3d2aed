/*
 * Works out who took part and raises the player's rank, characters, weapon skills and links after
 * a clear. Members settles the places on first use and keeps them, and Own and Kinds are drawn
 * from it. GrowParty gathers the rows it changes in _grown, _links and _weapons, which Settle adds
 * to the reward; CountDeeds reads the last two. PartyCharacters must run after GrowParty, as it
 * shows the new levels and reads _closerIdentities.
 */
namespace Tarnel.Server.Routes;

// Who went, and what they and the player have learnt.
sealed partial class QuestSettlement
{
    /// <summary>
    /// Places count from 0, with a main member on each even one and the sub right after, so place 4
    /// is the main of the third team.
    /// </summary>
    private const int Places = 6, SupporterPlace = 4;

    // For each point of stamina that the chapter asks.
    private const int WeaponExp = 6, LinkExp = 2;

    private readonly List<Character> _grown = [];
    private readonly List<LinkLevel> _links = [];
    private readonly List<WeaponLevel> _weapons = [];
    /// <summary>
    /// The people whose link gained a level in this run, not merely experience.
    /// </summary>
    private readonly HashSet<long> _closerIdentities = [];

    /// <summary>
    /// Null as soon as the run has no supporter or the first one brings no character.
    /// </summary>
    private Character? Lent => run.friendSupporters?.FirstOrDefault()?.characters?.FirstOrDefault();

    /// <summary>The main and the sub member of each team; null for an empty place and for the supporter's.</summary>
    private Character?[] Members => field ??=
    [
        .. MemberIds().Concat(new string?[Places]).Take(Places).Select((id, place) =>
            (place == SupporterPlace && Lent is not null)
                || (place % 2 == 1 && Chapter.PartyType == PartyConditionType.MainOnly)
                ? null
                : call.Player.characters.Find(character => character.characterId == id)),
    ];

    /// <summary>
    /// Without the lent character, which therefore gains no experience and lends no trait to
    /// missions or bonuses.
    /// </summary>
    public IEnumerable<Character> Own => Members.OfType<Character>();
    private IEnumerable<MasterCharacter> Kinds => Own.Select(KindOf);

    private MasterCharacter KindOf(Character character) => call.Master.Character.Require(character.masterCharacterId);

    /// <summary>Those who went in; while it is being started, those of the party that the player has chosen.</summary>
    public IEnumerable<string?> MemberIds()
    {
        if (quest.IsStory) return [];
        if (run.questMultiRoomId is not null)
        {
            // A slot here holds one character, so a null fills each sub place: slots A and B
            // become A, null, B, null, and the mains stay on even places.
            return (call.Player.multiParties.Find(party => party.partyId == run.partyId)?.slots ?? [])
                .SelectMany(slot => new[] { slot.characterId, null });
        }
        // Where members are kept, they go before the party as it stands now, so later changes to
        // it do not alter who is rewarded.
        if (call.Player.questMembers is { } gone) return gone;
        var ranking =
            call.Player.rankingParties.FindAll(party => party.masterQuestEpisodeId == run.masterQuestEpisodeId);
        // A ranking party for the episode goes before the ordinary one; if none is selected, the
        // first serves.
        return (ranking.Find(party => party.isSelected) ?? ranking.FirstOrDefault()) is { } chosen
            ? (chosen.slots ?? []).SelectMany(slot => new[] { slot.mainCharacterId, slot.subCharacterId })
            : (call.Player.parties.Find(party => party.partyId == run.partyId)?.slots ?? [])
                .SelectMany(slot => new[] { slot.mainCharacterId, slot.subCharacterId });
    }

    /// <summary>
    /// Keeps all six positions: an empty place gets an entry with an empty id, and the lent
    /// character appears in its own place, marked as support.
    /// </summary>
    private QuestPartyCharacter[] PartyCharacters() =>
    [
        .. Members.Select((member, place) => (member ?? (place == SupporterPlace ? Lent : null)) is not { } character
            ? new QuestPartyCharacter { characterId = "" }
            : new()
            {
                characterId = character.characterId,
                masterCharacterId = character.masterCharacterId,
                exp = character.exp,
                level = character.level,
                rarity = character.rarity,
                isSupport = member is null,
                isLinkLevelUp = member is not null && _closerIdentities.Contains(KindOf(member).MasterIdentityId),
            }),
    ];

    /// <summary>A new rank adds a full gauge of stamina to what is left.</summary>
    private void RaiseRank()
    {
        var (rank, levels) = (call.Player.status.userRank!, call.Master.UserLevel.DataList);
        _answer.userExp = Chapter.RewardUserExp;
        var before = rank.level;
        (rank.exp, rank.level) = Gain(rank.exp, _answer.userExp, levels.Select(row => (row.Level, row.RequiredExp)));
        // If the table puts the held experience at a lower level, the rank still does not fall.
        rank.level = Math.Max(rank.level, before);
        if (rank.level == before) return;

        var reached = levels.First(row => row.Level == rank.level);
        var gauge = StaminaGauge.Settled(call, StaminaType.Normal);
        // The new maximum is set and added in one step: with 30 left and a maximum of 120, the
        // gauge holds 150. Several levels gained at once still add one gauge, that of the level
        // reached.
        gauge.quantity += gauge.maxQuantity = reached.MaxStamina;
        // The event gauge gets only its new maximum, no stamina.
        StaminaGauge.Settled(call, StaminaType.Event).maxQuantity = reached.MaxStaminaEvent;
        RankSpan.Keep(call.Player, call.Master);
    }

    private void GrowParty()
    {
        _answer.characterExp = _answer.unitExp =
            Ratios.Share(Chapter.RewardUnitExp, quest.RatioOf(ItemBoostType.ExpUp, run));
        _answer.weaponExp = Chapter.ConsumeStamina * WeaponExp;
        foreach (var member in Own)
        {
            var growth = new CharacterGrowth(KindOf(member), call.Master);
            // The cap is the experience of the highest level that rarity and limit breaks allow.
            var most = growth.Levels[growth.CapOf(member.rarity, member.limitBreakCount)].RequiredExp;
            // With a cap of 1,000, 950 and 100 more make 1,000, while a character that already has
            // 1,200 keeps it.
            member.exp = Math.Max(member.exp, Math.Min(member.exp + _answer.characterExp, most));
            member.level = Math.Max(member.level, growth.Levels.LevelAt(member.exp));
            _grown.Add(member);
        }
        var wielded = Kinds.Select(kind => (int)kind.WeaponType);
        // IntersectBy yields each weapon type once, so two members with the same type do not raise
        // it twice. The same holds for the links below.
        foreach (var skill in call.Player.weaponLevels.IntersectBy(wielded, skill => skill.weaponType))
        {
            var levels = call.Master.UserWeaponLevel.WeaponTypeIndexer[(WeaponType)skill.weaponType];
            (skill.exp, skill.level) =
                Gain(skill.exp, _answer.weaponExp, levels.Select(row => (row.Level, row.RequiredExp)));
            _weapons.Add(skill);
        }
        var people = Kinds.Select(kind => kind.MasterIdentityId);
        foreach (var link in call.Player.linkLevels.IntersectBy(people, link => link.masterIdentityId))
            Deepen(link);
        // Comes after all growth, so that what is written can take in the new levels.
        call.Strength.WriteToParties();
    }

    private void Deepen(LinkLevel link)
    {
        var levels = call.Master.UserLinkLevel.MasterIdentityIdIndexer[link.masterIdentityId];
        var (exp, level) =
            Gain(link.exp, Chapter.ConsumeStamina * LinkExp, levels.Select(row => (row.Level, row.RequiredExp)));
        link.exp = exp;
        _links.Add(link);
        // The row is already in _links, since its experience may have changed even where the level
        // has not. Only a higher level makes the link unconfirmed again.
        if (level <= link.level) return;
        (link.level, link.isConfirmed) = (level, false);
        _closerIdentities.Add(link.masterIdentityId);
    }

    /// <summary>Experience stops at what the last level asks.</summary>
    private static (int Exp, int Level) Gain(int exp, int more, IEnumerable<(int Level, int RequiredExp)> levels)
    {
        var curve = new LevelCurve([.. levels.Select(row => new LevelStep(row.Level, row.RequiredExp))]);
        // Experience that is already beyond the last level is kept, not cut back.
        var total = Math.Max(exp, Math.Min(exp + more, curve.Last.RequiredExp));
        return (total, Math.Max(1, curve.LevelAt(total)));
    }
}
