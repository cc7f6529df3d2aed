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

    internal readonly Traveller _traveller = new(test.Game);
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
        foreach (var id in Get<QuestChapterRepository>().GetsSync(it => isWanted(it) && !it.IsCleared)
            .Select(it => it.MasterQuestChapterId).ToList())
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
        leg.Fallen = test.Battle.Members.Count(member => member.IsDead);
    }

    private void Grow()
    {
        if (grows) new Trainer(_traveller.Player).Grow();
        _traveller.Player.Diary.Add("DEBUG " + string.Join(" ", Get<ItemRepository>().GetsSync().Where(i => i.Quantity > 0).Select(i => $"{i.Name}x{i.Quantity}")) + " | " + string.Join(",", Fighters.Select(f => f.FindBulkRefinePanelIdList(Get<ItemRepository>().GetsSync()).Count)) + " gold " + Get<PointRepository>().GetGoldSync()!.CurrentQuantity);
    }

    private T Get<T>() where T : class => Game.Get<T>();
}
