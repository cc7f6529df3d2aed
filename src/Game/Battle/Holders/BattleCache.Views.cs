/*
 * Loads the templates of the battle's UI views, makes the views from them on a canvas, shows and
 * hides them, and takes them down. StartAssetLoad awaits LoadBattleUI before its other steps,
 * CreateViews needs those templates, and Release ends it through DestroyViews. While the views are
 * missing, the methods that show and hide them do nothing.
 */
namespace Tarnel.Battle;

// The four views of a battle last through all its stages.
public sealed partial class BattleCache
{
    public UIBattleCockpitGameStatusView? UiBattleCockpitGameStatusView { get; private set; }
    public UIBattleCockpitView? UiBattleCockpitView { get; private set; }
    public UIBattleResultOverlayView? UiBattleResultOverlayView { get; private set; }
    public UIBattleSequenceTitleOverlayView? UiBattleSequenceTitleOverlayView { get; private set; }

    /// <summary>Makes those that aren't there yet.</summary>
    public void CreateViews(Canvas canvas)
    {
        UiBattleCockpitGameStatusView ??= CreateView<UIBattleCockpitGameStatusView>(canvas);
        UiBattleCockpitView ??= CreateView<UIBattleCockpitView>(canvas);
        UiBattleResultOverlayView ??= CreateView<UIBattleResultOverlayView>(canvas);
        UiBattleSequenceTitleOverlayView ??= CreateView<UIBattleSequenceTitleOverlayView>(canvas);
    }

    /// <summary>
    /// Needs both views and changes neither if one is missing. Showing also sets the dying overlay
    /// to NONE, so a warning from before doesn't come back with the status view.
    /// </summary>
    public void VisibleBattleUI(bool visible)
    {
        if (UiBattleCockpitView is not { } cockpit || UiBattleCockpitGameStatusView is not { } status) return;
        if (visible)
        {
            cockpit.In();
            status.In();
            status.ShowDyingOverlay(UIBattleCockpitGameStatusView.DyingState.NONE);
            return;
        }
        cockpit.Out();
        status.combo.Out();
        status.Out();
    }

    public void UiBattleResultIn(UIBattleResultOverlayView.Entity entity)
    {
        // Filled in before the alpha is raised, so the overlay isn't seen with its former content.
        UiBattleResultOverlayView?.Initialize(entity);
        UiBattleResultOverlayView?.canvasGroup.Alpha = 1;
    }

    public void UiBattleResultOut() => UiBattleResultOverlayView?.Out();
    public void UiBattleResultHide() => UiBattleResultOverlayView?.canvasGroup.Alpha = 0;

    private Task LoadBattleUI() => Task.WhenAll(
        LoadView<UIBattleCockpitView>(), LoadView<UIBattleResultOverlayView>(),
        LoadView<UIBattleSequenceTitleOverlayView>(), LoadView<UIBattleCockpitGameStatusView>());

    /// <summary>
    /// The result is dropped here: the template stays in its cache entry, where CreateView finds it
    /// under the same address.
    /// </summary>
    private Task LoadView<T>() where T : UIClassBase => LoadAsync<Template>(UIAssetLoader<T>.Address);

    private T CreateView<T>(Canvas canvas) where T : UIClassBase =>
        Find<Template>(UIAssetLoader<T>.Address)!.Create(canvas.Object).Get<T>()!;

    /// <summary>
    /// The properties must go back to null, or the ??= in CreateViews would keep the destroyed
    /// views.
    /// </summary>
    private void DestroyViews()
    {
        UIClassBase?[] views =
        [
            UiBattleCockpitView, UiBattleResultOverlayView, UiBattleSequenceTitleOverlayView,
            UiBattleCockpitGameStatusView,
        ];
        foreach (var view in views) view?.Object.DestroyNow();
        (UiBattleCockpitView, UiBattleCockpitGameStatusView) = (null, null);
        (UiBattleResultOverlayView, UiBattleSequenceTitleOverlayView) = (null, null);
    }
}
