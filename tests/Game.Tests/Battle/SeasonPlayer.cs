using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Tests.Screens;

namespace Tarnel.Tests.Battle;

/// <summary>
/// Somebody who plays the story on auto, in real battles. After each he spends what the game has given him on his six
/// fighters; when he loses he grows in chapters that he has won. He never sees the store.
/// </summary>
/// <param name="grows">Without it he only fights on.</param>
/// <param name="seed">Of his first battle; each further one has the next.</param>
sealed class SeasonPlayer(TestBattle test, bool grows = true, int seed = 1)
{
    private const int PartyId = 1, MostTries = 12;

    private readonly Traveller _traveller = new(test.Game);
    private int _seed = seed;

    /// <summary>What each chapter took, until it was won.</summary>
    public sealed record Leg(UserQuestChapter Chapter)
    {
        public int Tries { get; set; }
        public int Losses { get; set; }
        public int Replays { get; set; }
        public int Stamina { get; set; }

        /// <summary>Of the win; with its walks between stages.</summary>
        public double Minutes { get; set; }

        public double AllMinutes { get; set; }

        /// <summary>Of the party when it went in, against what the chapter recommends.</summary>
        public double Power { get; set; }

        public int Level { get; set; }

        /// <summary>The least that the party's health came to in the win, in percent, and how many fell.</summary>
        public int Health { get; set; } = 100;

        public int Fallen { get; set; }

        public override string ToString() => Chapter.IsStoryType
            ? $"{Chapter.GetQuestNumber(),-5} story"
            : $"{Chapter.GetQuestNumber(),-5} {Minutes,5:0.0} min, {AllMinutes,5:0.0} in all; {Losses} lost, {Replays} replays; "
            + $"stamina {Stamina,3}; level {Level,2}, power {Power:0.00}; health {Health,3} %, {Fallen} fell";
    }

    public List<Leg> Legs { get; } = [];

    /// <summary>What he had to take besides the gauge that grows by itself and with his rank.</summary>
    public int Tonics => Status.stamina!.recoveryCountByItem;

    public int GemsForStamina => Status.stamina!.recoveryCountByGem;
    public int LeastStamina { get; private set; } = int.MaxValue;

    private TestGame Game => test.Game;
    private int Stamina => Get<UserStatusRepository>().GetUserStatus().Stamina.Quantity;
    private Struct.UserStatus Status => Get<UserStatusRepository>().GetUserStatus().userStatus;
    private ModelParty Party => Get<PartyRepository>().GetSync(PartyId)!;

    private double Power => Party.PartySlots.Average(slot => slot.MainCombatPower);

    private IEnumerable<ModelCharacter> Fighters =>
        Party.FindCharacterIds().Select(id => Get<CharacterRepository>().GetSync(id)).OfType<ModelCharacter>();

    /// <summary>Ends with the last chapter, or with the first that he can't win.</summary>
    public bool Play(Func<UserQuestChapter, bool> isWanted)
    {
        Grow();
        foreach (var id in Get<QuestChapterRepository>().GetsSync(isWanted).Select(it => it.MasterQuestChapterId).ToList())
        {
            var leg = new Leg(Get<QuestChapterRepository>().Require(id));
            Legs.Add(leg);
            if (!Clear(leg)) return false;
        }
        return true;
    }

    private bool Clear(Leg leg)
    {
        _traveller.GoTo(leg.Chapter);
        if (leg.Chapter.IsStoryType) return true;
        while (leg.Tries < MostTries)
        {
            if (Fight(leg))
            {
                _traveller.Return();
                Grow();
                return true;
            }
            if (!grows)
            {
                _traveller.TryAgain();
                continue;
            }
            _traveller.Return();
            Grow();
            foreach (var known in Known())
            {
                leg.Replays++;
                _traveller.GoTo(known);
                Fight(leg, isReplay: true);
                _traveller.Return();
                Grow();
            }
            _traveller.GoTo(leg.Chapter);
        }
        return false;
    }

    /// <summary>The last chapters that he has won, of the story and of the yard.</summary>
    private List<UserQuestChapter> Known() => [.. new[] { QuestEpisodeType.Main, QuestEpisodeType.Training }
        .SelectMany(type => Get<QuestChapterRepository>().GetsSync(chapter =>
            chapter is { IsBattleType: true, IsUnlocked: true, Difficulty: QuestChapterDifficulty.Normal }
            && chapter.Allows(PlayModeType.Solo) && chapter.RecommendCombatPower <= Power
            && chapter.masterEpisode.EpisodeType == type
            && chapter.masterEpisode is { DefaultPlayCount: 0, EpisodeUnlockType: QuestEpisodeUnlockType.None }
            && (type == QuestEpisodeType.Training || chapter.IsCleared)).TakeLast(1))];

    private bool Fight(Leg leg, bool isReplay = false)
    {
        var before = Stamina;
        LeastStamina = Math.Min(LeastStamina, before);
        BattleRandom.FixedSeed = _seed++;
        _traveller.SetOut();
        leg.Stamina += before - Stamina;
        var start = test.World.Frame;
        if (!isReplay)
        {
            leg.Power = Power / leg.Chapter.RecommendCombatPower;
            leg.Level = (int)Fighters.Average(fighter => fighter.CurrentLevel);
            leg.Health = 100;
        }
        var isWon = _traveller.Fight(() => Watch(leg));
        leg.Minutes = (test.World.Frame - start) / 3600.0;
        leg.AllMinutes += leg.Minutes;
        if (!isReplay) (leg.Tries, leg.Losses) = (leg.Tries + 1, leg.Losses + (isWon ? 0 : 1));
        return isWon;
    }

    private void Watch(Leg leg)
    {
        var (left, whole) = (0, 0);
        foreach (var member in test.Battle.Members) (left, whole) = (left + member.CurrentHp, whole + member.OriginHp);
        leg.Health = Math.Min(leg.Health, 100 * left / Math.Max(1, whole));
    }

    private void Grow()
    {
        if (!grows) return;
        Receive();
        Game.Await(Get<PartyDomainService>().RequestPartyGetsAsync());
        Game.Await(Get<PartyDomainService>().RecommendAsync(Party, 0));
        foreach (var fighter in Fighters.Select(it => it.CharacterId).ToList()) Dress(fighter);
        Read();
        foreach (var fighter in Fighters.ToList()) OpenPanels(fighter);
        Game.Await(Get<PartyDomainService>().RequestPartyGetsAsync());
    }

    private void Receive()
    {
        var done = Get<MissionRepository>().GetClearedMission();
        if (done.Count > 0) Game.Await(Get<MissionService>().ReceiveAsync([.. done.Select(it => it.MasterMissionId)]));
        Game.Await(Get<GiftService>().RequestGiftGetsAsync());
        var gifts = Get<UserGiftRepository>().GetsSync();
        if (gifts.Count > 0) Game.Await(Get<GiftService>().RequestGiftReceiveAsync([.. gifts.Select(it => it.GiftId)]));
    }

    /// <summary>Each book goes to whoever knows least.</summary>
    private void Read()
    {
        foreach (var book in Stacks(ItemCategory.CharacterExp))
        {
            for (var left = book.Quantity; left > 0;)
            {
                if (Fighters.Where(CanLearn).MinBy(it => it.CurrentExp) is not { } pupil) return;
                var count = Math.Min(left, Math.Max(1, book.Quantity / 6));
                left -= count;
                Game.Await(Get<CharacterDomainService>().RequestCharacterRefineAsync(pupil.CharacterId,
                    [book.Item with { quantity = count }]));
            }
        }

        static bool CanLearn(ModelCharacter it) =>
            it.CurrentLevel < it.Growth.CapOf(it.CurrentRarity, it.CurrentLimitBreakCount);
    }

    private void OpenPanels(ModelCharacter fighter)
    {
        while (fighter.FindBulkRefinePanelIdList(Get<ItemRepository>().GetsSync()) is [var next, ..])
        {
            Game.Await(Get<CharacterDomainService>()
                .RequestCharacterAumraBoardRefineAsync(fighter.CharacterId, [next], useGem: false));
            fighter = Get<CharacterRepository>().Require(fighter.CharacterId);
        }
    }

    /// <summary>The best pieces and the best gem that nobody stronger has, and what there is to make them better.</summary>
    private void Dress(string fighterId)
    {
        var before = Fighters.TakeWhile(it => it.CharacterId != fighterId).Select(it => it.CharacterId).ToHashSet();
        ModelEquipment[] best =
        [
            .. Get<EquipmentRepository>().GetsSync().Where(piece => !before.Contains(piece.CharacterId))
                .GroupBy(piece => piece.EquipmentType)
                .Select(kind => kind.MaxBy(piece => (piece.CurrentRarity, piece.CurrentLevel, piece.CharacterId == fighterId))!),
        ];
        if (best.Any(piece => piece.CharacterId != fighterId))
        {
            Game.Await(Get<CharacterDomainService>()
                .RequestCharacterEquipAsync(fighterId, [.. best.Select(piece => piece.EquipmentId)]));
        }
        foreach (var food in Stacks(ItemCategory.EquipmentExp))
        {
            if (best.Select(piece => Get<EquipmentRepository>().Require(piece.EquipmentId))
                .FirstOrDefault(piece => piece.CanRefine) is not { } piece) break;
            var meal = Meal(food, piece.CurrentExp, piece.CurrentMaxExp, piece.GetRefineCostFromExp);
            if (meal.quantity > 0)
                Game.Await(Get<EquipmentDomainService>().RequestEquipmentRefineAsync(piece.EquipmentId, [meal]));
        }

        var gem = Get<MemoryGemRepository>().GetsSync()
            .Where(it => !it.IsMaterialMemoryGem && !before.Contains(it.EquippingCharacterId))
            .MaxBy(it => (it.CurrentLevel, it.Rarity));
        if (gem is null) return;
        if (gem.EquippingCharacterId != fighterId)
            Game.Await(Get<MemoryGemDomainService>().RequestMemoryGemEquipAsync(gem.MemoryGemId, fighterId));
        foreach (var food in Stacks(ItemCategory.MemoryGemExp))
        {
            var fed = Get<MemoryGemRepository>().Require(gem.MemoryGemId);
            var meal = Meal(food, fed.CurrentExp, fed.CurrentMaxExp, fed.GetRefineCost);
            if (!fed.IsLevelMax && meal.quantity > 0)
                Game.Await(Get<MemoryGemDomainService>().RequestMemoryGemRefineAsync(gem.MemoryGemId, [meal]));
        }
    }

    /// <summary>So much of a stack as can be used and paid for.</summary>
    private Struct.Item Meal(UserItem food, int exp, int mostExp, Func<int, int> priceTo)
    {
        var gold = Get<PointRepository>().GetGoldSync()!.CurrentQuantity;
        var count = Math.Min(food.Quantity, (int)Math.Ceiling((mostExp - exp) / (double)food.Value));
        while (count > 0 && priceTo(exp + count * food.Value) > gold) count--;
        return food.Item with { quantity = count };
    }

    private List<UserItem> Stacks(ItemCategory category) =>
        [.. Get<ItemRepository>().GetsSync(item => item.ItemCategory == category && item.Quantity > 0)];

    private T Get<T>() where T : class => Game.Get<T>();
}
