namespace Tarnel.Battle;

/// <summary>
/// A step of a battle. Where its work fails the player is told, and leaves the battle for the list of quests.
/// </summary>
public abstract class BattleFlowState : VkoStateBehaviour
{
    [Inject] protected readonly UserInfo userInfo = null!;
    [Inject] protected internal readonly MessageRepository messages = null!;
    [Inject] protected readonly UIGenericModalStateFactory dialogs = null!;

    /// <summary>They go when the state ends.</summary>
    protected internal EventListeners Listeners { get; } = new();

    protected internal QuestInfo Quest => userInfo.currentQuestInfo;

    // Only within a stage, whose scene is loaded.
    protected BattleMainState Main => field ??= Object.GetAbove<BattleMainState>()!;
    protected internal BattleManager Battle => Main.BattleManager!;
    protected static BattleCache Cache => BattleCache.Instance;
    protected internal static UIBattleCockpitView Cockpit => Cache.UiBattleCockpitView!;
    protected internal static UIBattleCockpitGameStatusView Status => Cache.UiBattleCockpitGameStatusView!;

    protected RootState Root => field ??= Object.GetAbove<RootState>()!;
    protected bool IsInRoom => Quest.gameMode == UIBattleConstant.GameMode.MULTI && Roomnet.InRoom;

    protected sealed override bool BeginsAtOnce => true;

    protected sealed override void OnLoadComplete() => BeginAsync(token).Forget($"Beginning {this}");

    protected abstract override Task RunAsync(CancellationToken visit);

    private async Task BeginAsync(CancellationToken token)
    {
        try
        {
            await RunAsync(token);
        }
        catch (OperationCanceledException) when (!token.IsCancellationRequested && !World.IsClosing)
        {
            await GiveUpAsync(token);
        }
        catch (Exception e) when (!token.IsCancellationRequested && !World.IsClosing)
        {
            DefaultLogger.LogException(e);
            await Wait.Until(() => !ErrorManager.Instance.IsBusy, token);
            await dialogs.OpenAlertAsync(messages.Error(), messages.GetMessage("Battle.CannotLoad"), messages.Close(),
                token, isUnasked: true);
            if (userInfo.IsTutorialPlaying)
            {
                // The opening would lead straight back here, where a refused load stays refused until the title.
                World.Messages.Publish(new OutGameTransition(UIIndex.Title));
                return;
            }
            ReturnToQuests();
            Object.GetAbove<BattleState>()!.Leave();
        }
    }

    protected override void OnStateEnd()
    {
        Listeners.Dispose();
        base.OnStateEnd();
    }

    /// <summary>Says which screen follows the battle.</summary>
    protected void ReturnToQuests() => userInfo.currentUIInfo.GoAfterBattle(Quest.gameMode switch
    {
        UIBattleConstant.GameMode.SINGLE => UIIndex.QuestChapterSelect,
        UIBattleConstant.GameMode.MULTI => UIIndex.MultiTop,
        _ => UIIndex.Lottery,
    });

    /// <summary>Ends when the view with a tip covers the screen.</summary>
    protected Task ShowLoadingAsync(CancellationToken visit)
    {
        if (!Root.IsShowingLoading()) Root.ShowLoadingRandomTips();
        return Wait.Until(() => Root.IsShownLoading() || !Root.IsShowingLoading(), visit);
    }
}
