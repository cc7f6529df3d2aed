namespace Tarnel;

/// <summary>
/// Hosts every screen outside of battles. It holds the background and the front view that they share, and begins their
/// graph anew at every jump.
/// </summary>
public sealed class OutGameState : VkoStateBehaviour
{
    [Field] private readonly SubStateModule subState = new();
    [Field] private readonly StateLink battleState = null!, downloadState = null!;

    [Inject] private readonly UserInfo _userInfo = null!;
    [Inject] private readonly MultiPartyRepository _multiPartyRepository = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly TemplatesAhead _templates = null!;

    private readonly LoadUIStateModule<UIBackgroundView> _backgroundLoadModule = new();
    private readonly LoadUIStateModule<UIFrontView> _frontLoadModule = new();

    private UIViewHandler<UIBackgroundView>? _backgroundHandler;
    private UIViewHandler<UIFrontView>? _frontHandler;

    /// <summary>Absent while a jump is under way: further ones are dropped.</summary>
    private IDisposable? _listening;

    private string _currentBackground = "", _prevBackground = "";

    public VillageSquare Square { get; } = new();

    private UIBackgroundView Background => _backgroundHandler!.view;
    private UIFrontView Front => _frontHandler!.view;

    /// <summary>What a screen calls when its own view is there.</summary>
    /// <param name="onBack">Without it the back button leads home.</param>
    /// <param name="hearsBackKey">Whether the back key presses that button.</param>
    public void SetFrontUI(
        bool front = true, Action? onBack = null, bool showHeader = true, bool hearsBackKey = true)
    {
        if (showHeader) Front.ShowHeader();
        Front.SetFrontUI(front, onBack ?? GoHome, hearsBackKey);
        CloseHeaderDetail();
    }

    public void GoHome() => World.Messages.Publish(new OutGameTransition(UIIndex.Home));
    public void GoToBattle() => Follow(battleState);
    public void GoToDownload() => Follow(downloadState);
    public void CloseHeaderDetail() => Front.header.CloseDetail();
    public void ShowFrontUI() => Front.In();
    public void HideFrontUI() => Front.Out();
    public void SetMenuButtonEnabled(bool enable) => Front.menuButton.SetEnabled(enable);

    /// <summary>Without a name it hides the background, which the next pop brings back.</summary>
    public void PushBackgroundUI(string? backgroundType)
    {
        _prevBackground = _currentBackground;
        if (string.IsNullOrEmpty(backgroundType)) Background.Object.ActiveSelf = false;
        else SwitchBackgroundUI(backgroundType);
    }

    /// <summary>So that no screen is uncovered on black. A picture that takes long comes when it comes.</summary>
    public Task WaitForBackgroundAsync(CancellationToken visit)
    {
        const double MostSeconds = 1;
        var since = Object.Clock.Time;
        return Background.bg.IsLoading
            ? Wait.Until(() => !Background.bg.IsLoading || Object.Clock.Time - since > MostSeconds, visit)
            : Task.CompletedTask;
    }

    /// <summary>Only one step is remembered.</summary>
    public void PopPrevBackGroundUI() => SwitchBackgroundUI(_prevBackground);

    public void SwitchBackgroundUI(string backgroundType)
    {
        Background.Object.ActiveSelf = true;
        Background.SetBg(_currentBackground = backgroundType);
    }

    /// <summary>Tells the server of the co-op parties whose gaps were closed when they were loaded.</summary>
    public void CheckForceSyncMultiParty() => ForceSyncMultiPartyAsync().Forget("Saving the co-op parties");

    protected override IStateModule[] Modules => [_backgroundLoadModule, _frontLoadModule];

    protected override async Task RunAsync(CancellationToken visit)
    {
        BattleDataStore.ClearDataStore();
        _backgroundHandler = UIViewPool.AddView<UIBackgroundView>(_backgroundLoadModule.asset);
        Background.Set(new UIBackgroundView.Entity());
        HandOn(Background);

        _frontHandler = UIViewPool.AddView<UIFrontView>(_frontLoadModule.asset);
        Front.Set(new UIFrontView.Entity());
        Front.touchCover.SetTouchCover(false);
        HandOn(Front);

        // Screens save on a jump what they keep until they are left, so one makes them save as the window closes.
        World.App.Quitting += GoHome;
        visit.Register(() => World.App.Quitting -= GoHome);
        await Wait.NextFrame(visit);
        BeginScreens();
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        StopListening();
        _currentBackground = _prevBackground = "";
        if (World.IsClosing) return;
        container.Unbind<UIBackgroundView>();
        container.Unbind<UIFrontView>();
        UIViewHandler.SafeDestroy(ref _backgroundHandler);
        UIViewHandler.SafeDestroy(ref _frontHandler);
        UIViewPool.Release();
        _templates.LetGo();
        Square.Close();
    }

    private void BeginScreens()
    {
        AddModule(subState);
        _listening = World.Messages.Subscribe<OutGameTransition>(OnTransitionRequest);
    }

    private void StopListening()
    {
        _listening?.Dispose();
        _listening = null;
    }

    private void OnTransitionRequest(OutGameTransition request)
    {
        StopListening();
        request.Begin();
        var current = _userInfo.currentUIInfo.SelectedIndex;
        DefaultLogger.Log($"[{nameof(OutGameState)}] OnTransitionRequest: {request.index}, current = {current}");
        if (_userInfo.IsShopTop && request.index != UIIndex.ShopTop) MarkShopsSeenAsync().Forget("Marking the shops");
        _userInfo.SetShopTop(false);

        // The root state hears these two as well, and starts over.
        if (request.index is UIIndex.Init or UIIndex.Title) uiFade.FadeInToBlack(UIConstant.FADE_DURATION);
        else Guard(visit => JumpAsync(request.index, visit));
    }

    private async Task MarkShopsSeenAsync()
    {
        await _readStateService.Prepare();
        _readStateService.SetAlreadyReadAllExchangeShop();
        _readStateService.SetAlreadyReadAllExchangeItem();
    }

    private async Task JumpAsync(UIIndex index, CancellationToken visit)
    {
        await uiFade.FadeOutAsync(visit);
        _userInfo.currentUIInfo.GoTo(index);
        RemoveModule(subState);

        // A modal that was asked for and never began has left its lock behind.
        uiFade.LockTouch(false);
        BeginScreens();
    }

    private async Task ForceSyncMultiPartyAsync()
    {
        if (!await _multiPartyRepository.LoadAsync() || !_multiPartyRepository.NeedForceSetAsync) return;
        await _partyDomainService.RequestMultiPartySetsAsync();
        _multiPartyRepository.NeedForceSetAsync = false;
    }
}
