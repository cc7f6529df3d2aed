using static Tarnel.MasterTutorialIds;

namespace Tarnel;

/// <summary>Which steps count as read after what has happened in a tutorial.</summary>
public sealed class TutorialFlagManager(TutorialRepository repository)
{
    /// <summary>
    /// The tutorials of features: the first step, the one that ends it, and the last that belongs to it.
    /// </summary>
    private static readonly (MasterTutorialIds Start, MasterTutorialIds End, MasterTutorialIds Last)[] Features =
    [
        (DoneTutorialItemStart, DoneTutorialItemEnd, DoneTutorialItemEnd),
        (DoneTutorialMissionStart, DoneTutorialMissionEnd, DoneTutorialMissionUnlocked),
        (DoneTutorialAumraBoardStart, DoneTutorialAumraBoardEnd, DoneTutorialAumraBoardEnd),
        (DoneTutorialEventStart, DoneTutorialEventEnd, DoneTutorialEventEnd),
        (DoneTutorialEquipmentStart, DoneTutorialEquipmentEnd, DoneTutorialEquipmentEnd),
        (DoneTutorialExplorationQuest1Start, DoneTutorialExplorationQuest1End, DoneTutorialExplorationQuest1End),
        (DoneTutorialExplorationQuest2Start, DoneTutorialExplorationQuest2End, DoneTutorialExplorationQuest2End),
        (DoneTutorialExplorationQuest3Start, DoneTutorialExplorationQuest3End, DoneTutorialExplorationQuest3End),
        (DoneTutorialExplorationQuest4Start, DoneTutorialExplorationQuest4End, DoneTutorialExplorationQuest4End),
    ];

    /// <summary>A lesson that needs nothing of those before it: it waits until its screen is opened again.</summary>
    private const MasterTutorialIds StandsAlone = DoneTutorialAumraBoardEnd;

    /// <summary>After a story of the opening has been played.</summary>
    public async Task SetTutorialFlag(string script)
    {
        if (SkipPrologueTutorialFlag.IsSkip) return;
        switch (script)
        {
            case "adventure_1_0_1":
                await repository.ReadAsync(DoneTutorial02);
                break;
            case "adventure_1_0_2":
                await repository.ReadAsync(DoneTutorial03);
                break;
            case "adventure_1_0_3":
                await SaveFlag4();
                break;
            case "adventure_1_0_4":
                await repository.ReadAsync(DoneTutorial06);
                await repository.ReadAsync(DoneTutorial07);
                AdjustSDKManager.TutorialEndTrackEvent();
                break;
            case "adventure_1_1_1":
                await repository.ReadAsync(DoneTutorial08);
                break;
        }
    }

    /// <summary>The player has a name.</summary>
    public Task SaveFlag1() => repository.ReadAsync(DoneTutorial01);

    /// <summary>The second battle is won, and its scene seen.</summary>
    public Task SaveFlag4() => repository.ReadAsync(DoneTutorial04);

    public Task SaveTutorialDownloadCompleted() => repository.ReadAsync(DoneTutorial05);
    public bool IsTutorialDownloadCompleted() => repository.IsRead(DoneTutorial05);

    /// <summary>A battle's result is shown.</summary>
    public Task SaveFlag11()
    {
        var steps = Steps(DoneTutorial09, DoneTutorial11);
        return repository.IsRead(DoneTutorial08) && !steps.All(repository.IsRead) ? Send(steps) : Task.CompletedTask;
    }

    /// <summary>The first draw is made.</summary>
    public Task SaveFlag12() => repository.ReadAsync(DoneTutorial12);

    /// <summary>The player skips the opening, up to its draw.</summary>
    public Task ChangeTutorialSkipStatus() => Send(Steps(DoneTutorial02, DoneTutorial11));

    /// <summary>
    /// A feature's tutorial that was left half done can't be taken up in the middle: the rest counts as read.
    /// </summary>
    public async Task ChangeResuspendStatus()
    {
        foreach (var (start, end, last) in Features)
        {
            if (!repository.IsRead(start) || repository.IsRead(end)) continue;
            foreach (var step in Steps(start, last).Where(step => step != StandsAlone && !repository.IsRead(step)))
                await repository.ReadAsync(step);
        }
    }

    /// <summary>Closes the one tutorial that the step belongs to, as a start would.</summary>
    public Task CloseFeature(MasterTutorialIds step)
    {
        var (start, _, last) = Array.Find(Features, feature => feature.Start <= step && step <= feature.Last);
        return start == 0 ? repository.ReadAsync(step) : Send(Steps(start, last));
    }

    public Task ReadAllTutorial() => Send(Enum.GetValues<MasterTutorialIds>().Where(id => !repository.IsRead(id)));

    private static MasterTutorialIds[] Steps(MasterTutorialIds first, MasterTutorialIds last) =>
        [.. Enum.GetValues<MasterTutorialIds>().Where(id => first <= id && id <= last).Distinct()];

    private Task Send(IEnumerable<MasterTutorialIds> steps) => repository.ReadAsync(steps.Select(id => (long)id));
}
