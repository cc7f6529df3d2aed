namespace Tarnel;

public sealed class UITipsModalConfig
{
    public long MasterTutorialId { get; set; }
}

/// <summary>Shows pages of help. It can be closed when all have been seen.</summary>
public abstract class TipsModalState : ModalState<UITutorialTipsModal>
{
    protected abstract IReadOnlyList<(string Title, string Image, string Message)> Pages { get; }

    protected override void Show()
    {
        var pages = Pages;
        if (pages.Count == 0)
        {
            view.Object.ActiveSelf = false;
            Exit();
            return;
        }

        var (modal, seen) = (view, new bool[pages.Count]);
        modal.Initialize(new UITutorialTipsModal.Entity
        {
            tipsCells = [.. pages.Select(page => new XIUITutorialTipsCell.Entity { image = page.Image })],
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
            modal.message.Set(pages[index].Message);
            modal.ShowPageNumber();
            modal.closeButton.isLock = seen.Contains(false);
            modal.SetFinishReading(!seen.Contains(false));
        }
    }
}

/// <summary>The help of one tutorial.</summary>
public sealed class UITipsModalState : TipsModalState
{
    [Inject] private readonly TutorialModalRepository _tutorialModalRepository = null!;
    [Inject] private readonly UITipsModalConfig _config = null!;

    protected override IReadOnlyList<(string, string, string)> Pages =>
        [.. _tutorialModalRepository.FindByMasterTutorialId(_config.MasterTutorialId)
            .Select(page => (page.Title, page.ImagePath, page.Message))];

    protected override IRepository[] Needs => [_tutorialModalRepository];
}
