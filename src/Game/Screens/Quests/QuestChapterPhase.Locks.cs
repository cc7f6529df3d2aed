namespace Tarnel;

// Difficulties that aren't open here yet: what opens them, and the quest that the player can go on with until then.
public sealed partial class QuestChapterPhase
{
    private void LockTab(XIUITabButton tab, QuestChapterDifficulty difficulty)
    {
        tab.isLock = ChaptersOf(difficulty) is [];
        tab.uiButton.onRefusedClick = () => Screen.Act(visit => LeadToAsync(difficulty, "", visit));
    }

    private async Task LeadToAsync(QuestChapterDifficulty difficulty, string news, CancellationToken visit)
    {
        var name = Text($"Control.Difficulty.{difficulty}");
        if (OpenerOf(difficulty) is not { } opener)
        {
            await TellAsync("General.Notice", news + Text("Quest.Difficulty.None", name), visit);
            return;
        }

        var next = opener;
        while (!next.IsUnlocked && _questChapterRepository.GetSync(next.ChapterUnlockValue) is { } before) next = before;
        var question = $"{news}{Text("Quest.Difficulty.Opens", name, NameOf(opener))}\n"
            + Text("Quest.Difficulty.Next", NameOf(next));
        if (!await Screen.AskAsync("General.Notice", question, visit, isYesUsual: true)) return;
        Quest.ClearFinish();
        Quest.Select(next);
        await Screen.ShowQuestSelection(visit);
    }

    /// <summary>None where the episode has nothing so difficult, or nothing that is played in this way.</summary>
    private UserQuestChapter? OpenerOf(QuestChapterDifficulty difficulty) => _questChapterRepository
        .GetsSync(chapter => chapter.MasterQuestEpisodeId == Episode.MasterQuestEpisodeId
            && chapter.Difficulty == difficulty && chapter.masterChapter.Isvisible != 0)
        .MinBy(chapter => chapter.ChapterNumber) is { IsUnlocked: false } first
            ? _questChapterRepository.GetSync(first.ChapterUnlockValue)
            : null;

    private string NameOf(UserQuestChapter chapter) => chapter.Difficulty == QuestChapterDifficulty.Normal
        ? chapter.GetQuestNumber()
        : $"{chapter.GetQuestNumber()} ({Text($"Control.Difficulty.{chapter.Difficulty}")})";
}
