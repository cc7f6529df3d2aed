/*
 * Shows missions and ticks those that are new. A row's OnSet ticks only what was achieved before
 * this run, PresentAsync ticks the new ones in turn with a sound and a clip, and ShowEnd ticks
 * whatever is achieved at once. The rows do this through Tick, which keeps the icon and the text
 * colour together.
 */
namespace VkoUI;

/// <summary>The chapter's missions; those that this run has achieved are ticked one after the other.</summary>
public sealed partial class XIUIQuestResultMissions : XIUIQuestResultStep
{
    private const int FramesApart = 10;

    [Part] public readonly XIUIQuestResultMissionList items;

    [Field] private readonly SceneObject _none;

    public override void OnSet() => _none.ActiveSelf = entity.items is null or [];

    protected override async Task PresentAsync(CancellationToken skip)
    {
        var last = Task.CompletedTask;
        foreach (var cell in items.list.Where(cell => cell.entity is { isFirstCleared: true, isAchieved: true }))
        {
            PlaySound(UISoundPlayer.SEList.RESULT_MISSION_COMPLETE);
            cell.AchievedMission();
            last = PlayClip(cell.Object, "Achieved", skip);
            // The next tick starts after ten frames, whether or not the clip before it has ended.
            await Wait.Frames(FramesApart, skip);
        }
        // Waits for the clip that started last, and goes straight on if no mission is new.
        await last;
    }

    protected override void ShowEnd()
    {
        // Can run over every row, ticked or not: AchievedMission goes by isAchieved, so an open
        // mission stays open and a repeated tick changes nothing.
        foreach (var cell in items.list) cell.AchievedMission();
    }
}

public sealed class XIUIQuestResultMissionList
    : XIUIDataListBase<XIUIQuestResultMission, XIUIQuestResultMission.Entity>;

public sealed partial class XIUIQuestResultMission : XIUICustomBase
{
    [Part] public readonly XIUITextExtends description;
    [Field] public readonly XIUIImageChanger achievement;

    /// <summary>
    /// A mission that is new in this run starts unticked, so that PresentAsync has something to
    /// tick.
    /// </summary>
    public override void OnSet() => Tick(entity is { isAchieved: true, isFirstCleared: false });

    public void AchievedMission() => Tick(entity.isAchieved);

    private void Tick(bool isTicked)
    {
        achievement.Set(isTicked);
        description.SetColor(isTicked ? XIUITextExtends.ColorType.DEFAULT : XIUITextExtends.ColorType.DISABLE);
    }

    public partial class Entity
    {
        public bool isFirstCleared, isAchieved;
    }
}
