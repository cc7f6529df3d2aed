/*
 * Turns the moments of the opening's battles into the event keys that their tutorial steps wait
 * for. A subclass chooses its battle in IsMatch from the steps read so far, mostly with the
 * chapter, and names its events in KeyOf. The inherited Notice calls Prepare at Prepared and then
 * publishes whatever KeyOf returns, where null means silence. On an interruption the inherited
 * InterruptAsync first announces the stage's end, and some handlers then show a page of help
 * through ShowTipsAsync.
 */
using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

/// <summary>In the opening's battles, which can't be lost, left or played for the player.</summary>
public abstract class OpeningBattleHandler(TutorialEventKey key) : TutorialBattleHandler
{
    [Inject] private readonly TutorialModalRepository _pages = null!;
    [Inject] private readonly GraphLibrary _graphs = null!;

    public sealed override TutorialEventKey InitializeKey => key;

    /// <summary>
    /// Called by the inherited Notice at Prepared, before play begins. Time control and the closed
    /// pause menu apply in any case; manual mode is forced only where a TutorialBattleManager
    /// exists.
    /// </summary>
    protected sealed override void Prepare()
    {
        Battle.IsTutorialTimeControl = Battle.DisablePauseMenuOpen = true;
        Battle.IsTutorialBattle = TutorialBattleManager.Instance is not null;
        if (Battle.IsTutorialBattle) Battle.AutoMode = BattleAutoMode.MANUAL;
    }

    /// <summary>Shows a page of the step's help, for what has just been learnt.</summary>
    protected async Task ShowTipsAsync(
        MasterTutorialIds step, int page, VkoStateBehaviour host, CancellationToken visit)
    {
        // Help is optional here: if the pages fail to load, the interruption goes on without them.
        if (!await _pages.LoadAsync().During(visit)) return;
        // The page counts from zero, and an index beyond the step's pages yields null and shows
        // nothing.
        if (_pages.FindByMasterTutorialId((long)step).ElementAtOrDefault(page) is not { } shown) return;
        var param = new TutorialTipsModalStateParam
        {
            Title = shown.Title, Message = shown.Message, Images = [shown.ImagePath],
        };
        var graph = await _graphs.LoadAsync("Tutorials/Tips").During(visit);
        // Waits for the modal to close, so the caller's InterruptAsync is not finished while the
        // help is open.
        await host.OpenWith(graph, param).ClosedAsync(visit);
    }
}

/// <summary>The first battle: moving, stepping and striking; in its second stage, the special attack.</summary>
public sealed class TutorialUIHandler9() : OpeningBattleHandler(TutorialUI_9)
{
    /// <summary>
    /// The stage is not tested, so both stages match and KeyOf tells them apart.
    /// </summary>
    public override bool IsMatch =>
        IsAllowed && IsDue(DoneTutorial02, until: DoneTutorial03) && IsChapterOf(DoneTutorial03);

    public override async Task InterruptAsync(BattleMoment moment, VkoStateBehaviour host, CancellationToken visit)
    {
        // Comes first because it publishes the stage's end, which stops a running script before
        // the help opens.
        await base.InterruptAsync(moment, host, visit);
        // Leaving shows the second page whatever the stage. Another interruption shows the first
        // page in stage index 0 and nothing in later ones.
        if (moment == BattleMoment.Leaving) await ShowTipsAsync(DoneTutorial03, 1, host, visit);
        else if (Stage == 0) await ShowTipsAsync(DoneTutorial03, 0, host, visit);
    }

    /// <summary>
    /// The PlayBegan key is held by the base until a step awaits it, as the step may start late;
    /// the other keys are published once, at their moment.
    /// </summary>
    protected override string? KeyOf(BattleMoment moment) => moment switch
    {
        BattleMoment.PlayBegan => (Stage == 0 ? TutorialUI_9_stage1 : TutorialUI_9_stage2).ToString(),
        BattleMoment.Walked => "lua_script_9_move_end",
        BattleMoment.Stepped => "lua_script_9_step_end",
        BattleMoment.EnemyHit => "lua_script_9_attack_end",
        BattleMoment.SkillUsed => "lua_script_9_skill_hide_ui",
        BattleMoment.AllDefeated => "lua_script_9_skill_end",
        BattleMoment.SpecialUsed => "lua_script_9_special_attack_hide_ui",
        _ => null,
    };
}

/// <summary>For an opening whose second battle lets the element gauge fill by itself.</summary>
public sealed class TutorialUIHandler12() : OpeningBattleHandler(TutorialUI_12)
{
    /// <summary>
    /// Unlike the other handlers here, this one does not test the chapter.
    /// </summary>
    public override bool IsMatch => IsAllowed && IsDue(DoneTutorial03, until: DoneTutorial04);

    protected override string? KeyOf(BattleMoment moment) => moment switch
    {
        BattleMoment.PlayBegan => TutorialUI_12.ToString(),
        BattleMoment.ElementFieldFull => "lua_script_12",
        BattleMoment.ElementAttackUsed => "lua_script_12_end",
        _ => null,
    };
}

/// <summary>The second one: the element attack.</summary>
public sealed class TutorialUIHandlerA01() : OpeningBattleHandler(TutorialUI_12)
{
    /// <summary>
    /// Shares its InitializeKey with TutorialUIHandler12, but asks for the chapter and publishes
    /// different keys.
    /// </summary>
    public override bool IsMatch => IsAllowed && !_repository.IsRead(DoneTutorial04) && IsChapterOf(DoneTutorial04);

    public override void Notice(BattleMoment moment)
    {
        // The charging comes before base.Notice, so the gauges have been charged when the lesson's
        // first event goes out. Without a TutorialBattleManager the event is still published,
        // uncharged.
        if (moment == BattleMoment.PlayBegan && TutorialBattleManager.Instance is { } controls)
        {
            controls.ChargeAll();
            controls.ChargeElementAttack();
        }
        base.Notice(moment);
    }

    public override async Task InterruptAsync(BattleMoment moment, VkoStateBehaviour host, CancellationToken visit)
    {
        await base.InterruptAsync(moment, host, visit);
        // Other interruptions show no help in this battle, whatever the stage.
        if (moment == BattleMoment.Leaving) await ShowTipsAsync(DoneTutorial04, 0, host, visit);
    }

    protected override string? KeyOf(BattleMoment moment) => moment switch
    {
        BattleMoment.PlayBegan => "TutorialUIHandlerA01",
        BattleMoment.ElementAttackUsed => "TutorialUIHandlerA01_End",
        _ => null,
    };
}

/// <summary>The first fight of the story: leading another team, and felling whom the others hold.</summary>
public sealed class TutorialUIHandler22() : OpeningBattleHandler(TutorialUI_22)
{
    private bool _isLockCharacterChangeButton;

    /// <summary>
    /// The chapter comes from DoneTutorial10, while the lesson stays due until DoneTutorial11, so
    /// reading step 10 alone does not end it. Later stages of the quest do not match.
    /// </summary>
    public override bool IsMatch =>
        IsAllowed && IsDue(DoneTutorial08, until: DoneTutorial11) && IsChapterOf(DoneTutorial10) && Stage == 0;

    /// <summary>
    /// Does not look at whether a lesson is running, so whoever sets the lock must also release it.
    /// </summary>
    public override bool Locks(BattleControl control) =>
        control == BattleControl.ChangeTeam && _isLockCharacterChangeButton;

    /// <summary>Only while its step is at work: a lock that nobody opens would last.</summary>
    public void LockCharacterChange(bool isLocked) => _isLockCharacterChangeButton = isLocked;

    /// <summary>
    /// EnemyHit is published at each such moment, not just the first; the waiting step decides
    /// which one counts.
    /// </summary>
    protected override string? KeyOf(BattleMoment moment) => moment switch
    {
        BattleMoment.PlayBegan => TutorialUI_22_1.ToString(),
        BattleMoment.TeamChanged => "lua_script_22_switch_end",
        BattleMoment.EnemyHit => "lua_script_22_hit",
        BattleMoment.EnemyFalling => "lua_script_22_fell_end",
        _ => null,
    };
}
