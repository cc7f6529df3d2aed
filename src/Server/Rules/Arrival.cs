using System.Text.Json;
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Server.Players;
using Tarnel.Server.Routes;

namespace Tarnel.Server.Rules;

/// <summary>
/// Makes a new player of one who has played at home. What he brings is his own word: it is cut to what the tables let
/// anybody have, and what they don't know is left out and named. Nothing that he has done there is paid here again.
/// </summary>
sealed partial class Arrival
{
    /// <summary>What one quest may have brought him beyond his limit. No quest brings a quarter of it.</summary>
    private const int MostCarriedHome = 100;

    private readonly Traveller _brought;
    private readonly Masters _master;
    private readonly Player _player;
    private readonly Call _call;
    private readonly List<string> _leftOut = [];
    private readonly Dictionary<string, string> _newIds = [];

    private Arrival(Traveller brought, Func<MasterUserLevel, Player> create, Masters master, long now, Random random)
    {
        (_brought, _master) = (brought, master);
        var levels = master.UserLevel.DataList;
        var rank = brought.status?.userRank?.level ?? 1;
        _player = create(levels.LastOrDefault(row => row.Level <= rank) ?? levels.First());
        _call = new Call(_player, now, new PlayerSession(_ => null), master, random);
    }

    /// <param name="lastOwnedId">Of the things that he has had here before.</param>
    /// <returns>Null for one who hasn't come through the opening yet: he begins here as a new player.</returns>
    /// <exception cref="Refused">No game would send this.</exception>
    public static Player? Create(
        JsonElement brought, long userId, string region, long now, Masters master, Random random, Action<string> tell,
        long lastOwnedId = 0)
    {
        if (brought.ValueKind != JsonValueKind.Object) return null;
        Traveller traveller;
        try
        {
            traveller = brought.Deserialize<Traveller>(ApiJson.Options)!;
        }
        catch (JsonException)
        {
            throw new Refused(ErrorCode.InvalidInputData, "The player whom he brings can't be read");
        }
        if (!traveller.MayCome()) return null;

        var arrival = new Arrival(
            traveller, rank => StartingAccount.Nobody(userId, region, now, rank), master, now, random);
        arrival._player.lastOwnedId = lastOwnedId;
        arrival.Unpack();
        if (!arrival._player.characters.Exists(arrival.IsHero)) return null;
        arrival.Introduce();
        if (arrival._leftOut is [_, ..] left)
            tell($"player {userId} comes without {left.Count} things: {string.Join(", ", left.Take(30))}");
        arrival._player.luggage = Luggage.Of(arrival._player, brought, master);
        return arrival._player;
    }

    private bool IsHero(Character character) =>
        _master.Character.Require(character.masterCharacterId).CharacterType == CharacterType.MainCharacter;

    private void Unpack()
    {
        var (status, extensions) = (_player.status, _brought.status ?? new());
        status.extendCharacterCount = Extensions(Possession.Characters, extensions.extendCharacterCount);
        status.extendMemoryGemCount = Extensions(Possession.MemoryGems, extensions.extendMemoryGemCount);
        status.extendEquipmentCount = Extensions(Possession.Equipment, extensions.extendEquipmentCount);
        var ranks = Curve(_master.UserLevel.DataList.Select(row => (row.Level, row.RequiredExp)));
        status.userRank!.exp =
            Reached(ranks, ranks.Last.Level, status.userRank.level, extensions.userRank?.exp ?? 0).Exp;

        var items = _master.Items().ToDictionary(item => item.Id);
        _player.items = Kinds(_brought.items, it => it.masterItemId, it =>
            it.quantity >= 0 && items.GetValueOrDefault(it.masterItemId) is { } row and not MasterPoint
                ? it with { quantity = Math.Min(it.quantity, row.MaxLimit) }
                : null);
        // Other points buy what a shop sells once.
        _player.points = Kinds(
            _brought.points?.Where(it => _master.Point.Find(it.masterPointId)?.PointCategory
                is null or PointCategory.Gold or PointCategory.MissionPoint),
            it => it.masterPointId, it => it.quantity >= 0 && _master.Point.Find(it.masterPointId) is not null ? it : null);
        _player.weapons = Kinds(_brought.weapons, it => it.masterWeaponId,
            it => _master.Weapon.Find(it.masterWeaponId) is null ? null : it with { registeredAt = (int)_call.Now });
        _player.costumes = Kinds(_brought.costumes, it => it.masterCostumeId,
            it => _master.Costume.Find(it.masterCostumeId) is null ? null : it with { registeredAt = _call.Now });
        _player.titles = Kinds(_brought.titles, it => it.masterUserTitleId,
            it => _master.Title.Find(it.masterUserTitleId) is null ? null : it);
        _player.stamps = Kinds(_brought.stamps, it => it.masterMultiStampGroupId,
            it => _master.MultiStampGroup.Find(it.masterMultiStampGroupId) is null ? null : it);
        _player.tutorials = Kinds(_brought.tutorials, it => it.masterTutorialId,
            it => Enum.IsDefined((MasterTutorialIds)it.masterTutorialId) ? it : null);
        _player.questChapters = Kinds(_brought.questChapters, it => it.masterQuestChapterId, Weigh);

        _player.equipments = Things(_brought.equipments, RewardType.Equipment, it => it.masterEquipmentId, Weigh);
        _player.memoryGems = Things(_brought.memoryGems, RewardType.MemoryGem, it => it.masterMemoryGemId, Weigh);
        _player.characters = Things(_brought.characters, RewardType.Character, it => it.masterCharacterId, Weigh);
        _player.linkLevels = Kinds(_brought.linkLevels, it => it.masterIdentityId, Weigh);
        _player.weaponLevels = [.. _master.UserWeaponLevel.DataList.Select(row => row.WeaponType).Distinct().Select(Skill)];
        _player.missions = Kinds(
            _brought.missions?.Where(it => it.status is MissionStatus.Clear or MissionStatus.Received),
            it => it.masterMissionId, it => _master.Mission.Find(it.masterMissionId) is { } row
                ? new() { masterMissionId = it.masterMissionId, progress = row.ProgressMax(), status = MissionStatus.Received }
                : null);
        _player.everOwned =
        [
            .. (_brought.everOwned ?? []).Where(
                id => _master.Character.Find(id) is not null || _master.MemoryGem.Find(id) is not null),
            .. _player.characters.Select(it => it.masterCharacterId), .. _player.memoryGems.Select(it => it.masterMemoryGemId),
        ];
        _player.hasFirstPrize = true;
    }

    /// <summary>He gets his name and his parties by the rules for any other change of them.</summary>
    private void Introduce()
    {
        foreach (var character in _player.characters)
        {
            var row = _master.Character.Require(character.masterCharacterId);
            if (row.MasterWeaponId != 0) _call.Rewards.Introduce(row);
        }
        StartingAccount.AddParties(_player, _master, PlayerStart.Home);
        foreach (var party in _brought.parties?.Take(_player.parties.Count) ?? [])
        {
            var slots = party.slots?.Select(slot => new PartySlot
            {
                mainCharacterId = NewIdOf(slot.mainCharacterId), subCharacterId = NewIdOf(slot.subCharacterId),
            });
            Ask(new PartySets(), new Request.Party.Sets
            {
                partyId = _player.status.partyId, parties = [party with { slots = [.. slots ?? []] }],
            });
        }
        foreach (var party in _brought.multiParties?.Take(_player.multiParties.Count) ?? [])
        {
            var slots = party.slots?.Select(slot => new MultiPartySlot { characterId = NewIdOf(slot.characterId) });
            Ask(new MultiPartySets(), new Request.Party.Multi.Sets
            {
                partyId = _player.status.multiPartyId, multiParties = [party with { slots = [.. slots ?? []] }],
            });
        }
        _player.hasChosenFellows = _brought.hasChosenFellows;
        var lent = _brought.supportParty?.slots?.Select(slot => slot with { characterId = NewIdOf(slot.characterId) });
        if (lent is not null)
            Ask(new SupportPartySets(), new Request.Party.Support.Sets { supportParty = new() { slots = [.. lent] } });

        var (status, told) = (_player.status, _brought.status ?? new());
        if (_player.parties.Exists(party => party.partyId == told.partyId)) status.partyId = told.partyId;
        if (_player.multiParties.Exists(party => party.partyId == told.multiPartyId)) status.multiPartyId = told.multiPartyId;
        status.registeredAt = Math.Clamp(told.registeredAt, 0, _call.Now);
        status.gender = told.gender is 1 or 2 ? told.gender : 1;
        status.name = StartingAccount.HeroName;
        status.favoriteMasterCharacterId = _player.characters[0].masterCharacterId;
        var favourite = _player.characters.Find(it => it.masterCharacterId == told.favoriteMasterCharacterId);
        Ask(new UserUpdate(), new Request.User.Update
        {
            name = told.name, comment = told.comment, gender = status.gender,
            language = Enum.IsDefined(_brought.language) ? _brought.language : 0,
            favoriteMasterCharacterId = favourite?.masterCharacterId ?? 0,
        });
        ForgetWhatWasPaid();
        GoOnWithErrands();
    }

    /// <summary>What he owns, and the rank that he has, would else complete missions at once.</summary>
    private void ForgetWhatWasPaid()
    {
        while (_call.Missions.All.Where(mission => mission.status == MissionStatus.Clear).ToList() is [_, ..] done)
        {
            done.ForEach(mission => mission.status = MissionStatus.Received);
            _call.Missions.Unlock();
        }
        PaidElsewhere.Count(_call);
    }

    /// <summary>Errands that are half done. Those of a day begin anew.</summary>
    private void GoOnWithErrands()
    {
        foreach (var told in _brought.missions ?? [])
        {
            var errand = _player.missions.Find(it => it.masterMissionId == told.masterMissionId);
            if (errand is not { status: MissionStatus.Progress }
                || _master.Mission.Require(told.masterMissionId) is not { MissionCategory: not MissionCategory.Daily } row)
                continue;
            errand.progress = Math.Max(errand.progress, Math.Min(told.progress, row.ProgressMax() - 1));
        }
    }

    private void Ask(Route route, RequestPayload request)
    {
        try
        {
            route.Answer(ApiJson.Write(request), _call);
        }
        catch (Refused refused)
        {
            _leftOut.Add($"{route.Path} ({refused.Message})");
        }
    }

    private string NewIdOf(string? id) => _newIds.GetValueOrDefault(id ?? "", "");

    private int Extensions(Possession possession, int told)
    {
        var most = (possession.Ceiling(_master) - possession.Limit(_master, 0)) / possession.Step(_master);
        return Math.Clamp(told, 0, most);
    }

    /// <summary>What is owned once, or in a stack.</summary>
    private List<T> Kinds<T>(IEnumerable<T>? brought, Func<T, long> idOf, Func<T, T?> weigh) where T : class
    {
        var known = new HashSet<long>();
        return Weighed(brought ?? [], it => known.Add(idOf(it)) ? weigh(it) : null, idOf);
    }

    /// <summary>Of these there may be many of a kind, as many as anybody may come to have.</summary>
    private List<T> Things<T>(T[]? brought, RewardType type, Func<T, long> idOf, Func<T, T?> weigh) where T : class
    {
        var room = _call.Rewards.RoomFor(type, 0) + (type == RewardType.Equipment ? MostCarriedHome : 0);
        if (brought?.Length > room) _leftOut.Add($"{brought.Length - room} {typeof(T).Name}");
        return Weighed(brought?.Take(room) ?? [], weigh, idOf);
    }

    private List<T> Weighed<T>(IEnumerable<T> brought, Func<T, T?> weigh, Func<T, long> idOf) where T : class
    {
        var taken = new List<T>();
        foreach (var thing in brought)
        {
            if (weigh(thing) is { } fair) taken.Add(fair);
            else _leftOut.Add($"{typeof(T).Name} {idOf(thing)}");
        }
        return taken;
    }
}
