using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// The use of a battle item, the first time that one of the party is hurt after the player has learnt to pack them.

public sealed class TutorialUIHandlerItemUseBattle : TutorialBattleHandler
{
    public const string Used = "tutorial_item_use_battle_use_item_end";

    private bool _isTeaching, _isLockSwitchButton, _isLockTouchCover;

    public override TutorialEventKey InitializeKey => TutorialUI_item_use;
    protected override string Tutorial => "TutorialItemEditState";
    public override bool IsMatch => IsAllowed && IsDue(DoneTutorialItemEdit, until: DoneTutorialItemUse);

    /// <summary>Only while the lesson runs: the way to the items, then the choice of who gets one.</summary>
    public override bool Locks(BattleControl control) => _isTeaching && control switch
    {
        BattleControl.SwitchButton => _isLockSwitchButton,
        BattleControl.TouchCover => _isLockTouchCover,
        BattleControl.LongTapSlot => true,
        _ => false,
    };

    public void Begin() => (_isTeaching, _isLockSwitchButton, _isLockTouchCover) = (true, true, false);
    public void End() => _isTeaching = false;

    protected override string? KeyOf(BattleMoment moment)
    {
        if (moment == BattleMoment.TargetAsked) (_isLockSwitchButton, _isLockTouchCover) = (false, true);
        return moment switch
        {
            BattleMoment.PlayerHit => TutorialUI_item_use_1.ToString(),
            BattleMoment.PageSwitched => "tutorial_item_use_battle_item_switch_end",
            BattleMoment.TargetAsked => "tutorial_item_use_battle_item_select_end",
            BattleMoment.ItemUsed => Used,
            _ => null,
        };
    }
}

public sealed class TutorialItemUseBattle()
    : TutorialEveryTimeBaseState(new(DoneTutorialItemUse, TutorialUI_item_use_1, "tutorial_item_use_battle"))
{
    /// <summary>Both sides stand still meanwhile, and who watches a battle on auto may have gone.</summary>
    private const float MostSecondsToAnswer = 30;

    /// <summary>The one whose key the lesson names.</summary>
    private const int TaughtSlot = 1;

    /// <summary>A scratch is no reason for an item.</summary>
    private const float WorthAnItem = 0.8f;

    [Inject] private readonly TutorialUIHandlerItemUseBattle _partner = null!;

    /// <summary>The team whose fighter has lost most.</summary>
    public static BattleTeamData? MostHurt =>
        BattleManager.Instance?.Party.Where(team => team.ActiveMember is { IsDead: false, Ctrl: not null }).MinBy(LifeOf);

    /// <summary>A battle without a wound or an item, or one that ends meanwhile, leaves the lesson to a later one.</summary>
    private static bool IsWorthwhile => BattleManager.Instance?.GetItemCount(TaughtSlot) > 0
        && MostHurt is { } hurt && LifeOf(hurt) <= WorthAnItem;

    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        // Whoever uses one unasked, before or in the middle of the lesson, has learnt it, and pays for no other.
        var used = _tutorialEventBroker.WaitEventAsync(TutorialUIHandlerItemUseBattle.Used, visit);
        for (var isTaught = false; !isTaught && !used.IsCompleted;)
        {
            await await Task.WhenAny(used, _tutorialEventBroker.WaitEventAsync(TutorialUI_item_use_1, visit));
            isTaught = !used.IsCompleted && IsWorthwhile && await TeachAsync(used, visit);
        }
        await FinishAsync(visit, DoneTutorialItemUse, DoneTutorialItemEnd);
    }

    /// <summary>False where the stage was over first.</summary>
    private async Task<bool> TeachAsync(Task used, CancellationToken visit)
    {
        _screens.SetPlaying(true);
        _partner.Begin();
        try
        {
            var lesson = _battle.PlayAsync("tutorial_item_use_battle", visit);
            for (var watched = 0f; !IsOver() && watched < MostSecondsToAnswer; await Wait.NextFrame(visit))
            {
                if (!UITutorialPresenter.IsPlayerHeld) watched += World.FrameTime;
            }
            var onlyWatches = !IsOver() && BattleManager.Instance is { AutoMode: BattleAutoMode.AUTO };
            if (!onlyWatches) await await Task.WhenAny(lesson, used);
            if (!lesson.IsCompleted) _player.Stop();
            return await lesson || onlyWatches || used.IsCompleted;

            bool IsOver() => lesson.IsCompleted || used.IsCompleted;
        }
        finally
        {
            _partner.End();
            _screens.SetPlaying(false);
        }
    }

    private static float LifeOf(BattleTeamData team) => team.ActiveMember.Ctrl!.Parameters.CurrentHpRatio();
}
