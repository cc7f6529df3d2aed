using static VkoUI.UIMemoryGemDetailsView;

namespace Tarnel;

/// <summary>
/// One gem's card, and the tabs before it. The pool keeps both views, so each visit says everything anew.
/// </summary>
public sealed class MemoryGemCard(StateLink back) : ViewModule<UIMemoryGemDetailsCardView>
{
    [Inject] private readonly UIFrontView _uiFront = null!;

    private readonly ViewModule<UIMemoryGemDetailsView> _details = new();

    public UIMemoryGemDetailsView Details => _details.View;

    private OutGameScreenState Screen => (OutGameScreenState)parent;

    public override void Init(VkoStateBehaviour state)
    {
        base.Init(state);
        state.AddModule(_details);
    }

    /// <param name="begin">Fills the views with <see cref="Show"/>. False where there is no such gem.</param>
    public async Task RunAsync(Func<bool> begin, CancellationToken visit)
    {
        if (!begin())
        {
            Screen.Follow(back);
            return;
        }
        Handler.MoveFront();
        _details.Handler.MoveFront();
        SetVisibleMemoryGemDetail(true);
        await Screen.UncoverAsync(Back, visit);
    }

    public override void OnStateEnd()
    {
        if (!Screen.World.IsClosing && HasView) View.Unzoom();
        base.OnStateEnd();
    }

    public void Show(string card, int rarity, UIMemoryGemDetailsView.Entity entity, bool isOwned)
    {
        View.Set(new() { card = card, rarity = rarity, onClick = () => Zoom(false) });
        entity.memoryGemDetailsTabType = MemoryGemDetailsTabType.THREE_TAB;
        entity.detailsContainer.materials = [];
        entity.detailsTab.isLock = true;
        entity.storyContainer.cardButton.onClick = () => Zoom(true);
        entity.storyTab.onClick += () => SetVisibleMemoryGemCard(true);
        entity.refineTab.onClick += () => SetVisibleMemoryGemCard(false);
        entity.limitBreakTab.onClick += () => SetVisibleMemoryGemCard(false);
        Details.Set(entity);
        Details.storyContainer.SetLockButtonEnabled(isOwned);
        SetVisibleMemoryGemCard(entity.selectedTab == StoryTab);
    }

    private void Back()
    {
        if (!Screen.IsActing) SetVisibleMemoryGemDetail(false);
        Screen.Leave(back);
    }

    private void SetVisibleMemoryGemCard(bool isVisible)
    {
        if (isVisible) Handler.FadeIn(0);
        else Handler.FadeOut(0);
        View.SetTouchEnable(false);
    }

    private void SetVisibleMemoryGemDetail(bool isVisible)
    {
        if (isVisible) _details.Handler.FadeIn(0);
        Details.SetTouchEnable(isVisible);
        if (isVisible) Details.PlayInAnimation();
        else Details.PlayOutAnimation();
    }

    /// <summary>A zoomed card has the whole screen, without the header.</summary>
    private void Zoom(bool zoomsIn)
    {
        if (View.IsAnimating || Screen.IsActing) return;
        SetVisibleMemoryGemDetail(!zoomsIn);
        View.Zoom(zoomsIn);
        View.SetTouchEnable(zoomsIn);
        if (zoomsIn) _uiFront.HideHeader();
        else _uiFront.ShowHeader();
    }
}
