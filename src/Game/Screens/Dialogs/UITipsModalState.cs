namespace Tarnel;

public sealed class UITipsModalConfig
{
    public long MasterTutorialId { get; set; }
}

/// <summary>Shows the pages of help for one tutorial. It can be closed when all have been seen.</summary>
public sealed class UITipsModalState : ModalState<UITutorialTipsModal>
{
    [Inject] private readonly TutorialModalRepository _tutorialModalRepository = null!;
    [Inject] private readonly UITipsModalConfig _config = null!;

    protected override void OnStateAwake()
    {
        base.OnStateAwake();
        AddModule(new LoadRepositoryModule(_tutorialModalRepository));
    }

    protected override void Show()
    {
        var pages = _tutorialModalRepository.FindByMasterTutorialId(_config.MasterTutorialId);
        if (pages.Length == 0)
        {
            view.Object.ActiveSelf = false;
            Exit();
            return;
        }

        var (modal, seen) = (view, new bool[pages.Length]);
        modal.Initialize(new UITutorialTipsModal.Entity
        {
            tipsCells = [.. pages.Select(page => new XIUITutorialTipsCell.Entity { image = page.ImagePath })],
            nextButton = { button = { onClick = modal.tipsCells.ScrollNext } },
            closeButton = { button = { onClick = Exit } },
        });
        modal.tipsCells.OnChangePage += ShowPage;
        ShowPage();

        void ShowPage()
        {
            var index = modal.tipsCells.GetCurrentPageIndex();
            seen[index] = true;
            modal.title.Set(pages[index].Title);
            modal.ShowPageNumber();
            modal.closeButton.isLock = seen.Contains(false);
            modal.SetFinishReading(!seen.Contains(false));
        }
    }
}
