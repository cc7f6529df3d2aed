using static Tarnel.Battle.BattleMoment;

namespace Tarnel;

/// <summary>
/// The first quests have a place for each thing that the opening has taught. Whoever is new there is told what it wants,
/// until he has done it.
/// </summary>
public sealed class TutorialUIHandlerPractice(TutorialBattleScripts scripts, TutorialScriptPlayer player,
    QuestChapterRepository chapters) : TutorialBattleHandler
{
    private const string Done = "practice_end";

    private static readonly Place[] Places =
    [
        new(210010001102, 0, "fell", Until: EnemyFalling),
        new(210010001102, 1, "step", Until: Stepped),
        new(210010001102, 2, "skill", Until: SkillUsed) { While = CanPayForSkill },
        new(210010001102, 3, "special", Until: SpecialUsed),
        new(210010001103, 0, "auto", Until: Cleared),
        new(210010001103, null, "element", Until: ElementAttackUsed, From: ElementFieldFull),
        new(210010001104, 1, "back", Until: EnemyFalling),
        new(210010001104, 4, "fire") { While = HasFireToLead },
        new(210010001105, 5, "ring", Until: SpecialUsed),
    ];

    public override TutorialEventKey InitializeKey => default;

    /// <summary>
    /// Whoever is let into the quest without having come so far has other things in mind. The first fight of all has the
    /// opening's own lesson, until it is lost.
    /// </summary>
    public override bool IsMatch => IsAllowed && Here is not null
        && (Stage > 0 || _repository.IsRead(MasterTutorialIds.DoneTutorial11))
        && chapters.GetSync(Quest.masterQuestChapterId) is { IsUnlocked: true, IsCleared: false };

    private Place? Here => Array.Find(
        Places, place => place.Chapter == Quest.masterQuestChapterId && (place.Stage ?? Stage) == Stage);

    public override void Notice(BattleMoment moment)
    {
        base.Notice(moment);
        // A lesson that is being given has its say first, and who only watches needs none.
        if (player.IsPlaying || Battle.AutoModeEnabled || Here is not { } place || moment != place.From
            || place.While?.Invoke() == false)
        {
            return;
        }
        scripts.PlayAsync($"tutorial_practice_{place.Lesson}", Battle.Object.Lifetime).Forget("Practice");
    }

    /// <summary>The lesson is done with what it asks for, and also once that is no longer possible.</summary>
    protected override string? KeyOf(BattleMoment moment) => Here is { } place
        && (moment == AllDefeated || moment == place.Until || place.While?.Invoke() == false) ? Done : null;

    private static bool CanPayForSkill() => Battle.CurrentPlayer?.CanPayFor((int)SkillNumber.Skill_1) == true;

    /// <summary>Whether another of the party has fire, be it one who waits behind his partner.</summary>
    private static bool HasFireToLead() =>
        Battle.CurrentPlayerData?.Data.AttributeType != AttributeType.Fire && Battle.Party.Exists(team =>
            team.ValidMembers.Any(member => member is { IsDead: false, Data.AttributeType: AttributeType.Fire }));

    /// <param name="Stage">Without one, wherever it comes to that.</param>
    private sealed record Place(
        long Chapter, int? Stage, string Lesson, BattleMoment? Until = null, BattleMoment From = PlayBegan)
    {
        /// <summary>Whether what the lesson asks for can still be done.</summary>
        public Func<bool>? While { get; init; }
    }
}
