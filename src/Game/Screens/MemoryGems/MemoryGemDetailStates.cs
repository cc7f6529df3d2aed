using static VkoUI.UIMemoryGemDetailsView;

namespace Tarnel;

/// <summary>
/// The story, the level-up and the limit break of the gem that the <see cref="MemoryGemDetailConfig"/> names.
/// </summary>
public class MemoryGemDetailState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!;
    [Field] private readonly StateLink? memoryGemDetailSubState = null;
    [Field] private readonly GraphTemplate memoryGemRefineResultState = null!;
    [Field] private readonly GraphTemplate memoryGemLimitBreakConfirmModalState = null!;
    [Field] private readonly GraphTemplate memoryGemLimitBreakResultModalState = null!;
    [Field] private readonly GraphTemplate memoryGemPerfectLimitBreakResultModalState = null!;

    [Inject] private readonly MemoryGemDetailConfig _config = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly PointRepository _userPointRepository = null!;
    [Inject] private readonly UITutorialModalPresenter _tutorialModalPresenter = null!;

    protected virtual MemoryGemDetailConfig Config => _config;

    private MemoryGemCard Card => field ??= new(backState);
    private UIMemoryGemDetailsView Details => Card.Details;

    private MemoryGemWorkbench Workbench => field ??= new(this, container, new(
        () => Details, () => ShowGem(Details.GetSelectedTab()), LookAtMaterial, memoryGemRefineResultState,
        memoryGemLimitBreakConfirmModalState, memoryGemLimitBreakResultModalState,
        memoryGemPerfectLimitBreakResultModalState));

    protected override IRepository[] Needs =>
        [_itemRepository, _memoryGemRepository, _userPointRepository, _characterRepository];

    protected override IStateModule[] Modules => [Card];
    protected override IScrolledList MainList => Details.limitBreakContainer.materials;

    protected override Task RunAsync(CancellationToken visit) =>
        Card.RunAsync(() => ShowGem(Config.DisplayRefine ? Config.TabNumber : StoryTab), visit);

    private bool ShowGem(int tab)
    {
        if (_memoryGemRepository.GetSync(Config.MemoryGemId ?? "") is not { } gem) return false;
        var entity = new UIMemoryGemDetailsView.Entity
        {
            selectedTab = tab,
            refineTab = { isLock = !Config.DisplayRefine },
            limitBreakTab = { isLock = !Config.DisplayLimitBreak, onClick = ExplainLimitBreak },
        };
        Workbench.Fill(entity, gem);
        Card.Show(gem.ImagePath, (int)gem.Rarity, entity, isOwned: true);
        return true;
    }

    private void ExplainLimitBreak() =>
        _tutorialModalPresenter.ShowIfNeedAsync(MasterTutorialIds.DoneTutorialMemoryGemLimitBreak, this).Forget();

    private void LookAtMaterial(ModelMemoryGem material) => Leave(memoryGemDetailSubState!, () =>
    {
        Config.TabNumber = Details.GetSelectedTab();
        HandOn(new MemoryGemDetailSubConfig
        {
            MemoryGemId = material.MemoryGemId, TabNumber = RefineTab,
            DisplayRefine = !material.IsMaterialMemoryGem, DisplayLimitBreak = false,
        });
    });
}

/// <summary>A material, looked at from within the screen of the gem that would take it in.</summary>
public sealed class MemoryGemDetailSubState : MemoryGemDetailState
{
    [Inject] private readonly MemoryGemDetailSubConfig _subConfig = null!;

    protected override MemoryGemDetailConfig Config => _subConfig;
}

/// <summary>The card and the story of a gem that the player need not own.</summary>
public sealed class MemoryGemDetailPreviewState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!;
    [Inject] private readonly MemoryGemSpeciesRepository _memoryGemSpeciesRepository = null!;
    [Inject] private readonly MemoryGemDetailPreviewConfig _config = null!;

    private MemoryGemCard Card => field ??= new(backState);

    protected override IRepository[] Needs => [_messageRepository, _memoryGemSpeciesRepository];
    protected override IStateModule[] Modules => [Card];

    protected override Task RunAsync(CancellationToken visit) => Card.RunAsync(Begin, visit);

    private bool Begin()
    {
        if (_memoryGemSpeciesRepository.GetSync(_config.SelectedMasterMemoryGemId) is not { } gem) return false;
        var entity = new UIMemoryGemDetailsView.Entity
        {
            selectedTab = StoryTab,
            refineTab = { isLock = true },
            limitBreakTab = { isLock = true },
            storyContainer =
            {
                name = gem.Name, storyText = gem.Description, sourceText = _messageRepository.GetSeriesName(gem.Series),
            },
        };
        Card.Show(gem.ImagePath, gem.Rarity, entity, isOwned: false);
        return true;
    }
}
