namespace Tarnel;

/// <summary>Lets a screen explain itself, the first time that a player opens it.</summary>
public sealed class UITutorialModalPresenter(
    TutorialRepository tutorials, TutorialModalRepository pages, Masters masters, GraphLibrary graphs)
{
    private const string Graph = "UITipsModal";

    /// <summary>Ends when the pages are opening, which marks them as read; at once where they aren't due.</summary>
    /// <param name="owner">The screen that they go with.</param>
    public async Task ShowIfNeedAsync(MasterTutorialIds masterTutorialId, VkoStateBehaviour owner)
    {
        var id = (long)masterTutorialId;
        if (!await tutorials.LoadAsync() || !await pages.LoadAsync() || tutorials.IsRead(id)) return;
        if (masters.TutorialModal.DataList.FirstOrDefault(row => row.MasterTutorialId == id) is not { } first) return;
        if (first.ConditionMasterTutorialId > 0 && !tutorials.IsRead(first.ConditionMasterTutorialId)) return;
        var graph = await graphs.LoadAsync(Graph);
        if (!owner.IsRunning) return;
        owner.OpenWith(graph, new UITipsModalConfig { MasterTutorialId = id });
        tutorials.ReadAsync(id).Forget("Marking the tips as read");
    }
}
