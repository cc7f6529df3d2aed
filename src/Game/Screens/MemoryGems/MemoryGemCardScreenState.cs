using static VkoUI.UIMemoryGemDetailsView;

namespace Tarnel;

/// <summary>
/// One gem's card, and the tabs before it. The pool keeps both views, so each visit says everything anew.
/// </summary>
public abstract class MemoryGemCardScreenState : OutGameScreenState
{
    [Field] private readonly StateLink? backState = null;
    [Inject] private readonly UIFrontView _uiFront = null!;

    private readonly ViewModule<UIMemoryGemDetailsCardView> _card = new();
    private readonly ViewModule<UIMemoryGemDetailsView> _details = new();

    protected UIMemoryGemDetailsView Details => _details.View;

    /// <summary>Fills the views with <see cref="Show"/>. False where there is no such gem.</summary>
    protected abstract bool Begin();

    protected override void OnStateAwake()
    {
        AddModule(_card);
        AddModule(_details);
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        if (!Begin())
        {
            Follow(backState);
            return;
        }
        _card.Handler.MoveFront();
        _details.Handler.MoveFront();
        SetVisibleMemoryGemDetail(true);
        await UncoverAsync(Back, visit);
    }

    protected override void OnStateEnd()
    {
        if (!World.IsClosing && _card.HasView) _card.View.Unzoom();
        base.OnStateEnd();
    }

    protected void Show(string card, int rarity, UIMemoryGemDetailsView.Entity entity, bool isOwned)
    {
        _card.View.Set(new() { card = card, rarity = rarity, onClick = () => Zoom(false) });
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
        if (!IsActing) SetVisibleMemoryGemDetail(false);
        Leave(backState);
    }

    private void SetVisibleMemoryGemCard(bool isVisible)
    {
        if (isVisible) _card.Handler.FadeIn(0);
        else _card.Handler.FadeOut(0);
        _card.View.SetTouchEnable(false);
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
        if (_card.View.IsAnimating || IsActing) return;
        SetVisibleMemoryGemDetail(!zoomsIn);
        _card.View.Zoom(zoomsIn);
        _card.View.SetTouchEnable(zoomsIn);
        if (zoomsIn) _uiFront.HideHeader();
        else _uiFront.ShowHeader();
    }
}
