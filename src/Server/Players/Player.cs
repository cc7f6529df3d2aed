namespace Tarnel.Server.Players;

/// <summary>All that the server knows of a player: one document, read and written whole.</summary>
public sealed class Player
{
    public long userId;

    /// <summary>The region whose servers he plays on: "JP", "AP", "US" or "EU".</summary>
    public string region = "";

    public ApiSchema.Struct.Enum.Language language;

    public UserStatus status = new();
    public Rules.RankSpan? rankSpan;
    public Gem gem = new();
    public List<Item> items = [];
    public List<Point> points = [];
    public List<Character> characters = [];
    public List<LinkLevel> linkLevels = [];
    public List<Weapon> weapons = [];
    public List<WeaponLevel> weaponLevels = [];
    public List<Costume> costumes = [];
    public List<MemoryGem> memoryGems = [];
    public List<Equipment> equipments = [];
    public List<Party> parties = [];
    public List<MultiParty> multiParties = [];

    /// <summary>Whether he has put his first co-op party together himself. Older documents don't tell.</summary>
    public bool? hasChosenFellows;

    public List<RankingParty> rankingParties = [];
    public SupportParty supportParty = new();
    public List<QuestChapter> questChapters = [];
    public List<QuestEpisodeTicket> questEpisodeTickets = [];

    /// <summary>The quest that was started and neither finished nor given up.</summary>
    public QuestStatus? openQuest;

    /// <summary>The run that he has just lost, and may try again for nothing.</summary>
    public QuestStatus? lostQuest;

    /// <summary>
    /// Who went into the last run, by place, and the game day on which it began. Parties may change meanwhile.
    /// </summary>
    public string?[]? questMembers;
    public int questDay;

    /// <summary>Who began the last quest together, himself among them; the host comes first.</summary>
    public long[] companions = [];

    /// <summary>The players whose characters he has borrowed, with the game day.</summary>
    public Dictionary<long, int> supportedOn = [];
    public List<long> friendUserIds = [];
    public SocialRecords social = new();

    public List<Abyss> abysses = [];
    public List<AbyssTicket> abyssTickets = [];
    public List<AbyssCharacter> abyssCharacters = [];

    /// <summary>The game day that the plays and the characters' uses of the abysses belong to.</summary>
    public int abyssDay;

    /// <summary>The floors that he cleared in each week that he has left behind.</summary>
    public Dictionary<int, HashSet<long>> abyssClears = [];

    public List<Routes.RankingEntry> rankingEntries = [];
    public List<EventReport> eventReports = [];

    public List<Title> titles = [];
    public List<Stamp> stamps = [];
    public List<Tutorial> tutorials = [];
    public List<Mission> missions = [];

    /// <summary>The game day that the daily missions belong to.</summary>
    public int missionDay;

    /// <summary>Points that have come since missions were last told of, and count towards them then.</summary>
    public Dictionary<long, long> earnedPoints = [];

    /// <summary>Whether he has ever asked for a code to take his account to another device.</summary>
    public bool hadTransferCode;

    /// <summary>The game day on which he was last here, and those that he has left behind.</summary>
    public int day;
    public HashSet<int> pastDays = [];

    public List<BingoMissionSheet> bingoMissionSheets = [];
    public List<Gift> gifts = [];
    public List<LoginBonus> loginBonuses = [];
    public List<Lottery> lotteries = [];

    /// <summary>The kinds of characters and memory gems that he has had, also those sold or used up.</summary>
    public HashSet<long> everOwned = [];

    /// <summary>Whether he has taken the prize of the opening's draw.</summary>
    public bool hasFirstPrize;

    public List<Exchange> exchanges = [];
    public Store.StoreRecords store = new();

    /// <summary>Null for who began here, and in older documents.</summary>
    public Rules.Luggage? luggage;

    /// <summary>The last id given to an owned thing.</summary>
    public long lastOwnedId;

    /// <summary>Those that have not expired by that Unix time.</summary>
    public Gift[] GiftsAt(long now) => [.. gifts.Where(gift => gift.expiredAt < 1 || gift.expiredAt > now)];

    // Older documents lack the record.
    public bool HasEverOwned(long masterId) => everOwned.Contains(masterId)
        || characters.Exists(one => one.masterCharacterId == masterId)
        || memoryGems.Exists(one => one.masterMemoryGemId == masterId);

    /// <summary>Goes on to that day, and tells whether it has anything to give. Each begins once: a clock that is set back,
    /// or to and fro, brings none again, and one that ran ahead takes no more than the day on which it is mended.</summary>
    public bool BeginDay(int today)
    {
        if (today != day)
        {
            if (today < day) pastDays.Add(today);
            pastDays.Add(day);
            day = today;
        }
        return !pastDays.Contains(today);
    }

    /// <summary>A new id for a character, a piece of equipment, a memory gem or a gift.</summary>
    public string NewId() => $"{userId}-{++lastOwnedId}";
}
