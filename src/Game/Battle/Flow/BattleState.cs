namespace Tarnel.Battle;

/// <summary>Lasts from the first stage to the end of the result, and leaves the game as it found it.</summary>
public sealed class BattleState : VkoStateBehaviour
{
    [Field] private readonly SubStateModule _subState = new();
    [Field] private readonly StateLink? _outGameState = null;

    [Inject] private readonly UserInfo _userInfo = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly MobileNotificationResolver _mobileNotificationResolver = null!;

    private readonly LoadUIStateModule<UIFrontView> _frontLoadModule = new();
    private readonly RoomPaceSigns _roomPaceSigns = new();
    private UIViewHandler<UIFrontView>? _frontHandler;
    private IDisposable? _listening;

    public void Leave() => uiFade.FadeInToBlack(0, () => Follow(_outGameState));

    protected override IStateModule[] Modules => [_frontLoadModule, _roomPaceSigns];

    protected override void OnStateAwake() => _subState.AddExitEntity(_outGameState, StateExit.DefaultName);

    protected override Task RunAsync(CancellationToken visit)
    {
        uiFade.FadeInToBlack(0);
        _frontHandler = UIViewPool.AddView<UIFrontView>(_frontLoadModule.asset);
        var front = _frontHandler.view;
        front.Set(new UIFrontView.Entity());
        front.touchCover.SetTouchCover(false);
        HandOn(front);
        _listening = World.Messages.Subscribe<OutGameTransition>(OnJump);
        _userStatusRepository.OnModelUpdate += _mobileNotificationResolver.OnUpdateStaminaNotification;
        AddModule(_subState);
        return Task.CompletedTask;
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        _listening?.Dispose();
        _userStatusRepository.OnModelUpdate -= _mobileNotificationResolver.OnUpdateStaminaNotification;
        if (World.IsClosing) return;

        // Only a result leads back into the room. On any other way the others must not wait for this player.
        if (_userInfo.currentUIInfo.OutGameTransitionIndex != UIIndex.MultiSortie) Roomnet.Disconnect();

        // One step that fails must not keep the village from its sound, its clocks or its memory.
        World.Guard(this, "Closing the stage", () => World.Scenes.Open("Empty"));
        World.Guard(this, "Stopping the music", SoundManager.Instance.StopBGM);
        World.Guard(this, "Releasing the battle", BattleCache.Instance.Release);
        container.Unbind<UIFrontView>();
        UIViewHandler.SafeDestroy(ref _frontHandler);
        BattleClocks.Root.Paused = BattleClocks.Controller.Paused = BattleClocks.BattleSystem.Paused = false;
        BattleClocks.Root.Scale = 1;
        uiFade.LockTouch(false);
        DeviceSetting.SetSleepTimeout(false);
    }

    /// <summary>A jump to the title is the root state's.</summary>
    private void OnJump(OutGameTransition request)
    {
        if (request.index is UIIndex.Init or UIIndex.Title) return;
        request.Begin();
        _userInfo.currentUIInfo.GoAfterBattle(request.index);
        Leave();
    }
}
