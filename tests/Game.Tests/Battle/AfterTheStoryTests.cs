using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Tests.Screens;

namespace Tarnel.Tests.Battle;

/// <summary>
/// What there is to fight after the story, for who has just finished it and for who has grown for days. The way there is
/// only reported as won; these fights are real, and fought on auto.
/// </summary>
public sealed class AfterTheStoryTests(ITestOutputHelper output)
{
    private const int PartyId = 1, SittingsADay = 3;

    /// <summary>An hour of them. The gauge would allow many more: each new rank fills it.</summary>
    private const int FightsADay = 30;

    private readonly TestGame _game = TestGame.StartedAtHome();

    /// <summary>Run them after a change of their numbers, and read what they say.</summary>
    [Fact(Explicit = true)]
    public void Who_has_just_finished_the_story_finds_what_he_can_begin() => GoOn(days: 0);

    [Fact(Explicit = true)]
    public void Who_goes_on_for_a_week_can_finish_it() => GoOn(days: 7);

    private void GoOn(int days)
    {
        using var test = new TestBattle(_game);
        var traveller = new Traveller(_game);
        var trainer = new Trainer(traveller.Player);
        foreach (var chapter in Chapters(SeasonPlayer.IsStory))
        {
            if (!chapter.IsCleared) Clear(chapter);
            if (chapter.IsBattleType) Grow(trainer);
        }
        output.WriteLine($"The story's end: {Strength}");
        var patron = new Patron(_game, [.. Get<PartyRepository>().GetSync(PartyId)!.FindCharacterIds()]);
        for (var day = 1; day <= days; day++)
        {
            Practise(patron.Missing);
            Grow(trainer);
            output.WriteLine($"Day {day}: {Strength}; {patron.Spend()}; left {Gold} gold");
        }

        var closed = new HashSet<long>();
        foreach (var chapter in Chapters(IsTrial).OrderBy(it => it.MasterQuestEpisodeId)
            .ThenBy(it => it.MasterQuestChapterId).ToList())
        {
            if (closed.Contains(chapter.MasterQuestEpisodeId) || !Chapter(chapter.MasterQuestChapterId).IsUnlocked) continue;
            if (!Fight(test, traveller, chapter) && !Fight(test, traveller, chapter))
                closed.Add(chapter.MasterQuestEpisodeId);
        }
        var trials = new Trials(_game, traveller);
        trials.Descend(floors: 6);
        trials.Diary.ForEach(output.WriteLine);
        test.AssertNoErrors();
    }

    private double Power => Get<PartyRepository>().GetSync(PartyId)!.PartySlots.Average(slot => slot.MainCombatPower);
    private string Strength => $"power {Power:0}; level "
        + $"{Get<PartyRepository>().GetSync(PartyId)!.FindCharacterIds()
            .Average(id => Get<CharacterRepository>().GetSync(id)!.CurrentLevel):0}; "
        + $"{Gold} gold, {Gems} gems";

    private int Gold => Get<PointRepository>().GetGoldSync()!.CurrentQuantity;

    private int Gems => Get<PointRepository>().GetGemSync()!.CurrentQuantity;

    private static bool IsTrial(UserQuestChapter chapter) => chapter.IsBattleType && chapter.Allows(PlayModeType.Solo)
        && !chapter.QuestEpisode.IsAbyss
        && (chapter.Difficulty != QuestChapterDifficulty.Normal
            || chapter.masterEpisode.EpisodeType is QuestEpisodeType.Hard or QuestEpisodeType.Event)
        && chapter.masterEpisode.EventType != QuestEventType.Ranking;

    private bool Fight(TestBattle test, Traveller traveller, UserQuestChapter chapter)
    {
        Refresh(1);
        var gold = Gold;
        test.Enter(chapter.MasterQuestChapterId);
        var health = 100;
        var isWon = traveller.Fight(() =>
        {
            var members = BattleManager.Instance!.Members.ToList();
            health = Math.Min(health,
                100 * members.Sum(member => member.CurrentHp) / Math.Max(1, members.Sum(member => member.OriginHp)));
        });
        traveller.Return();
        traveller.Player.BackHome();
        output.WriteLine($"{chapter.MasterQuestChapterId % 10000} {chapter.QuestTitle,-34} "
            + $"{(isWon ? "won " : "lost")} in {traveller.MinutesOfFight,4:0.0} min; "
            + $"power {Power / chapter.RecommendCombatPower:0.00}; health {health,3} %; "
            + $"{Gold - gold} gold");
        return isWon;
    }

    /// <summary>An hour of what suggests no more than he has: the last of the story's roads, and of the others.</summary>
    private void Practise(IReadOnlySet<long> missing)
    {
        _game.Server!.MoveClock(TimeSpan.FromDays(1));
        _game.ReturnToTheTitle();
        new Player(_game).GoHome();
        Refresh(SittingsADay);
        for (var turn = 0; turn < FightsADay; turn++)
        {
            var open = Chapters(chapter => chapter is { IsBattleType: true, IsUnlocked: true }
                && chapter.Allows(PlayModeType.Solo) && chapter.RecommendCombatPower <= Power);
            UserQuestChapter[] known =
            [
                .. open.Where(chapter => Pays(chapter, missing)).TakeLast(1),
                .. open.Where(chapter => chapter.masterEpisode.EpisodeType == QuestEpisodeType.Main)
                    .OrderBy(chapter => chapter.RecommendCombatPower).TakeLast(1),
                .. open.Where(chapter => chapter.masterEpisode.HardType == QuestHardType.Tower).TakeLast(1),
                .. new[] { QuestEpisodeType.Training, QuestEpisodeType.EquipmentDungeon }.SelectMany(type =>
                    open.Where(chapter => chapter.masterEpisode.EpisodeType == type && chapter.masterEpisode is
                        { DefaultPlayCount: 0, EpisodeUnlockType: QuestEpisodeUnlockType.None }).TakeLast(1)),
            ];
            var next = known[turn % known.Length];
            if (Get<UserStatusRepository>().GetUserStatus().Stamina.Quantity < next.masterChapter.ConsumeStamina) return;
            Clear(next);
        }
    }

    private bool Pays(UserQuestChapter chapter, IReadOnlySet<long> items) => chapter.masterEpisode.EpisodeType
        == QuestEpisodeType.Main && Get<Masters>().Reward
        .MasterRewardGroupIdIndexer[chapter.masterChapter.ClearMasterRewardGroupId]
        .Any(reward => items.Contains(reward.RewardItemId));

    private void Refresh(int gauges)
    {
        var most = Get<UserStatusRepository>().GetUserStatus().userStatus.stamina!.maxQuantity;
        _game.Await(Get<DebugService>().RecoverStamina(most * gauges, isEventStamina: false, clamp: false));
        _game.Await(Get<DebugService>().RecoverStamina(most, isEventStamina: true, clamp: false));
    }

    private void Clear(UserQuestChapter chapter) =>
        _game.Await(_game.Container.Create<QuickBattle>().ClearAsync(chapter.MasterQuestChapterId));

    private void Grow(Trainer trainer)
    {
        _game.JumpTo(UIIndex.Home);
        trainer.Receive();
        trainer.Grow();
        if (Gems >= Trainer.PriceOfTen) trainer.SetLanternsAfloat(() => Gems);
    }

    private UserQuestChapter Chapter(long id) => Get<QuestChapterRepository>().GetSync(id)!;
    private List<UserQuestChapter> Chapters(Func<UserQuestChapter, bool> isWanted) =>
        [.. Get<QuestChapterRepository>().GetsSync(chapter => isWanted(chapter))];

    private T Get<T>() where T : class => _game.Get<T>();
}
