/*
 * RunAsync is the whole path, and its order matters: slow work is started early and awaited late,
 * and the checks that may divert the player come before the jump. An interrupted quest comes
 * first, then the opening's tutorial, then the remaining tutorials, and only then DispatchAsync.
 * The gender is settled before the parties are requested and again before the stories are told who
 * the player is.
 */
namespace Tarnel;

/// <summary>
/// Every way into the village and every jump passes here: it loads what all screens need, offers an interrupted quest,
/// sends a beginner to the tutorial and then opens the screen that was asked for.
/// </summary>
public sealed partial class OutGameRootState : VkoStateBehaviour
{
    private const int Man = 1, Woman = 2;

    /// <summary>While it isn't set, nobody is held back for a tutorial.</summary>
    [Field] private readonly StateLink tutorialState = null!;

    [Inject] private readonly UserInfo _userInfo = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly GraphicSettingService _graphicSettingService = null!;
    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly MessageRepository _messageRepository = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;

    private RootState Root => field ??= Object.GetAbove<RootState>()!;

    private bool HasSeenTheOpening =>
        SkipPrologueTutorialFlag.IsSkip || _tutorialRepository.IsRead(MasterTutorialIds.DoneTutorial12);

    private bool AreTutorialsSettled =>
        SkipPrologueTutorialFlag.IsSkip || _tutorialRepository.IsReadAllTutorial() || _tutorialRepository.Prepared;

    protected override IRepository[] Needs => [_tutorialRepository, _messageRepository, _characterRepository];

    protected override async Task RunAsync(CancellationToken visit)
    {
        // Comes before DueViews is read, since that asks the pool whether its cache is enabled.
        UIViewPool.UIViewPoolCache(HasSeenTheOpening);
        var (square, due) = (Object.GetAbove<OutGameState>()!.Square.OpenAsync(), DueViews);
        // WhenAll walks the lazy sequence at once, so all due views are begun here; they are
        // awaited only after the question of resuming.
        var views = Task.WhenAll(due.SelectMany(views => views.Create()));
        await _graphicSettingService.RestoreAsync().During(visit);
        if (due is not [] && !Root.IsShowingLoading()) await VisitWaits.Until(Root.ShowLoadingRandomTips, visit);
        var isDue = due is not [] || UIViewPool.NeedsViewsAhead;
        // The await covers only the gender and the start of the request. The inner task runs on
        // and is awaited below, where a completed one stands in if no views are needed.
        var partyReload = isDue ? await BeginPartyReloadAsync(visit) : Task.CompletedTask;
        await square.During(visit);
        await container.Resolve<MasterManager>().Load().During(visit);
        SoundManager.LoadOrInstantiate();
        await _featureLockService.Prepare().During(visit);

        if (await ResumeQuestAsync(visit)) return;
        await Task.WhenAll(partyReload, views).During(visit);
        // Filling needs both the finished views and the reloaded parties, hence the separate wait
        // above.
        await Task.WhenAll(due.Select(views => views.FillAsync())).During(visit);

        if (!HasSeenTheOpening && tutorialState is not null)
        {
            // Leaves None as the pending index, which LinkTo maps to home.
            _userInfo.currentUIInfo.GoAfterBattle(UIIndex.None);
            Follow(tutorialState);
            return;
        }
        await IntroduceHeroAsync(visit);
        if (!AreTutorialsSettled && tutorialState is not null) Follow(tutorialState);
        else await DispatchAsync(visit);
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        // The loading screen is closed here, so it goes away whichever exit RunAsync took.
        if (!World.IsClosing && Root.IsShowingLoading()) Root.CloseLoading();
    }

    /// <summary>One who has skipped the choice plays the woman.</summary>
    private async Task SettleGenderAsync(CancellationToken visit)
    {
        // Returns for a missing user as well as for a gender already set; only 0 is replaced.
        if (await _userService.Get().During(visit) is not { Gender: 0 }) return;
        var language = _userService.GetLanguageEnum(TPLanguage.CurrentLanguage.TarnelServerCode);
        await _userService.Update(gender: Woman, language: language).During(visit);
    }

    /// <summary>Tells the stories who the player is.</summary>
    private async Task IntroduceHeroAsync(CancellationToken visit)
    {
        // Needed when no party reload has done it; otherwise the gender is no longer 0 and this
        // changes nothing.
        await SettleGenderAsync(visit);
        // A missing status ends the run as a cancellation, before any screen is opened.
        var status = _userService.GetSync() ?? throw new OperationCanceledException("The player's status is not there");
        var scripts = LuaScriptManager.Instance;
        if (status.Gender == Man) scripts.SelectGenderMan();
        else scripts.SelectGenderWoman();
        scripts.SetName(status.Name);
    }
}
