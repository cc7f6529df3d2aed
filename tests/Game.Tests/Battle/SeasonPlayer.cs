using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Tests.Screens;

namespace Tarnel.Tests.Battle;

/// <summary>
/// Somebody who plays the story by the screens alone, with real battles on auto. After each he spends what the game has
/// given him on his party and on lanterns. What he has lost he fights again by hand, and when that doesn't help he grows in
/// chapters that he has won. He never sees the store.
/// </summary>
/// <param name="grows">Without it he only fights on.</param>
/// <param name="seed">Of his first battle; each further one has the next.</param>
sealed class SeasonPlayer(TestGame game, bool grows = true, int seed = 1)
{
    private const int PartyId = 1, MostTries = 12, KeptGold = 3000;

    private int _seed = seed;

    /// <summary>Of the fight that goes on, from 1.</summary>
    private int _stage;

    /// <summary>What each chapter took, until it was won.</summary>
    public sealed record Leg(UserQuestChapter Chapter)
    {
        public int Tries { get; set; }
        public int Losses => LostIn.Count;

        /// <summary>The stages, from 1, in which he was beaten.</summary>
        public List<int> LostIn { get; } = [];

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
            : $"{Chapter.GetQuestNumber(),-5} {Minutes,5:0.0} min, {AllMinutes,5:0.0} in all; "
            + $"{Losses} lost{(Losses > 0 ? $" (stage {string.Join(", ", LostIn)})" : "")}, {Replays} replays; "
            + $"stamina {Stamina,3}; level {Level,2}, power {Power:0.00}; health {Health,3} %, {Fallen} fell";
    }

    /// <summary>Takes over what auto play has lost. Without him he only grows.</summary>
    public Action<BattleManager>? Hands { get; init; }

    /// <summary>Hears of each chapter when he has done with it.</summary>
    public Action<Leg>? Done { get; init; }

    public Traveller Traveller { get; } = new(game);
    public List<Leg> Legs { get; } = [];
    public IEnumerable<Leg> Fights => Legs.Where(leg => leg.Chapter.IsBattleType);
    public Ledger Ledger { get; } = new(game);

    /// <summary>What he had to take besides the gauge that grows by itself and with his rank.</summary>
    public int Tonics => Status.stamina!.recoveryCountByItem;

    public int GemsForStamina => Status.stamina!.recoveryCountByGem;
    public int LeastStamina { get; private set; } = int.MaxValue;

    /// <summary>Of all fights, lost and repeated ones too.</summary>
    public double Minutes => Legs.Sum(leg => leg.AllMinutes);

    private int Gems => Get<PointRepository>().GetGemSync()!.CurrentQuantity;
    private int Gold => Get<PointRepository>().GetGoldSync()!.CurrentQuantity;
    private int Tickets => Get<ItemRepository>().GetsSync(item => item.ItemCategory == ItemCategory.LotteryTicket)
        .Sum(item => item.Quantity);

    private int Stamina => Get<UserStatusRepository>().GetUserStatus().Stamina.Quantity;
    private Struct.UserStatus Status => Get<UserStatusRepository>().GetUserStatus().userStatus;
    private ModelParty Party => Get<PartyRepository>().GetSync(PartyId)!;

    private double Power => Party.PartySlots.Average(slot => slot.MainCombatPower);

    private IEnumerable<ModelCharacter> Fighters =>
        Party.FindCharacterIds().Select(id => Get<CharacterRepository>().GetSync(id)).OfType<ModelCharacter>();

    public static bool IsStory(UserQuestChapter chapter) => chapter is
        { masterEpisode.EpisodeType: QuestEpisodeType.Main, Difficulty: QuestChapterDifficulty.Normal };

    /// <summary>A game from its first start of all to where the player is on his own.</summary>
    public static TestGame PlayTheOpening()
    {
        var game = new TestGame(withServer: true);
        game.Server!.NewPlayers = PlayerStart.Opening;
        game.Start();
        new Player(game).GoHome(() => game.Screen is "OutGame" or "Battle");
        new Beginner(game) { IsFair = true }.PlayUntil(MasterTutorialIds.DoneTutorial12);
        return game;
    }

    /// <summary>Ends with the last chapter, or with the first that he can't win.</summary>
    public bool Play(Func<UserQuestChapter, bool> isWanted)
    {
        Grow("Start");
        foreach (var chapter in Get<QuestChapterRepository>().GetsSync(it => isWanted(it) && !it.IsCleared).ToList())
        {
            Legs.Add(new Leg(chapter));
            var isCleared = Clear(Legs[^1]);
            Done?.Invoke(Legs[^1]);
            if (!isCleared) return false;
        }
        return true;
    }

    private bool Clear(Leg leg)
    {
        Traveller.GoTo(leg.Chapter);
        if (leg.Chapter.IsStoryType) return true;
        while (leg.Tries < MostTries)
        {
            if (Fight(leg))
            {
                Traveller.Return();
                Grow(leg.Chapter.GetQuestNumber());
                return true;
            }
            if (!grows)
            {
                Traveller.TryAgain();
                continue;
            }
            Traveller.Return();
            Grow(leg.Chapter.GetQuestNumber());
            foreach (var known in Hands is not null && leg.Losses == 1 ? [] : Known())
            {
                leg.Replays++;
                Traveller.GoTo(known);
                Fight(leg, isReplay: true);
                Traveller.Return();
                Grow(leg.Chapter.GetQuestNumber());
            }
            Traveller.GoTo(leg.Chapter);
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
        Traveller.SetOut();
        leg.Stamina += before - Stamina;
        if (!isReplay)
        {
            leg.Power = Power / leg.Chapter.RecommendCombatPower;
            leg.Level = (int)Fighters.Average(fighter => fighter.CurrentLevel);
            leg.Health = 100;
        }
        var isWon = Traveller.Fight(() => Watch(leg), leg.Losses > 0 && !isReplay ? Hands : null);
        leg.Minutes = Traveller.MinutesOfFight;
        leg.AllMinutes += leg.Minutes;
        if (isReplay) return isWon;
        leg.Tries++;
        if (!isWon) leg.LostIn.Add(_stage);
        return isWon;
    }

    private void Watch(Leg leg)
    {
        var members = BattleManager.Instance!.Members.ToList();
        var (left, whole) = (members.Sum(member => member.CurrentHp), members.Sum(member => member.OriginHp));
        leg.Health = Math.Min(leg.Health, 100 * left / Math.Max(1, whole));
        leg.Fallen = members.Count(member => member.IsDead);
        _stage = Get<UserInfo>().currentQuestInfo.currentStageIndex + 1;
    }

    private void Grow(string quest)
    {
        if (!grows) return;
        var trainer = new Trainer(Traveller.Player);
        trainer.Receive();
        Ledger.Open();
        trainer.Grow();
        var needs = Get<FeatureLockService>().IsAumraBoardLocked() ? [] : Ledger.Needs([.. Fighters]);
        var goods = needs is [] || Gold < 2 * KeptGold ? 0 : trainer.Buy(needs, () => Gold, KeptGold);
        if (Tickets > 0 || Gems >= Trainer.PriceOfTen) trainer.SetLanternsAfloat(() => Gems);
        Ledger.Close(quest, goods, Fighters);
    }

    private T Get<T>() where T : class => game.Get<T>();
}
