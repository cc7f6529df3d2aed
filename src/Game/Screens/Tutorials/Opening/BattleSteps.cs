using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// The steps that are taken in the middle of a battle.

public sealed class TutorialUI9() : TutorialBaseState(DoneTutorial03)
{
    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await _tutorialEventBroker.WaitEventAsync(TutorialUI_9_stage1, visit);
        await _battle.PlayAsync("tutorial_sequence9", visit);
        await _tutorialEventBroker.WaitEventAsync(TutorialUI_9_stage2, visit);
        await _battle.PlayAsync("tutorial_sequence9_stage2", visit);
    }
}

/// <summary>Explains the element gauge in a battle that fills it. The shipped opening has the other step for that.</summary>
public sealed class TutorialUI12() : TutorialBaseState(DoneTutorial04)
{
    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await _tutorialEventBroker.WaitEventAsync(TutorialUI_12, visit);
        TutorialBattleManager.Instance?.ChangeTutorialElementAttack = true;
        await _battle.PlayAsync("tutorial_sequence12", visit);
    }
}

/// <summary>Explains the element attack as soon as its field is full, which answers no tap before.</summary>
public sealed class TutorialUIA01() : TutorialBaseState(DoneTutorial04)
{
    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await _tutorialEventBroker.WaitEventAsync("TutorialUIHandlerA01", visit);
        var controls = TutorialBattleManager.Instance;
        controls?.ChangeTutorialElementAttack = true;
        controls?.ElementAttackMax = () => StartTutorialAsync(controls, visit).Forget("The element attack's lesson");
        try
        {
            await _battle.PlayAsync("tutorial_sequenceA01", visit, ("element_attack_free_event", Free));
        }
        finally
        {
            Free();
        }

        void Free() => controls?.ElementAttackMax = null;
    }

    private async Task StartTutorialAsync(TutorialBattleManager controls, CancellationToken visit)
    {
        await Wait.Seconds(controls.ElementAttackMaxDelay / 1000, visit);
        await _tutorialEventBroker.PublishWhenAwaitedAsync("TutorialUIHandlerA01_Start", visit);
    }
}

public sealed class TutorialUI22() : TutorialBaseState(DoneTutorial11)
{
    [Inject] private readonly TutorialUIHandler22 _tutorial22 = null!;

    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await _tutorialEventBroker.WaitEventAsync(TutorialUI_22_1, visit);
        _tutorial22.LockCharacterChange(true);

        // Until he has learnt it nobody else's blows hurt anybody.
        var battle = BattleManager.Instance!;
        battle.IsTutorialNoDamage = true;
        try
        {
            await _battle.PlayAsync("tutorial_sequence22", visit,
                ("character_change_unlock_event", () => _tutorial22.LockCharacterChange(false)),
                ("begin_fight_event", () => BeginFightAsync(battle, visit).Forget("The first fight")));
        }
        finally
        {
            battle.IsTutorialNoDamage = false;
            _tutorial22.LockCharacterChange(false);
        }
    }

    /// <summary>Who still reads loses nobody: all blows count from his first one on. What can be lost can be paused.</summary>
    private async Task BeginFightAsync(BattleManager battle, CancellationToken visit)
    {
        battle.DisablePauseMenuOpen = false;
        await _tutorialEventBroker.WaitEventAsync("lua_script_22_hit", visit);
        battle.IsTutorialNoDamage = false;
    }
}

/// <summary>Explains items in a battle of the opening. The shipped one leaves that to the first quest with items.</summary>
public sealed class TutorialUI31() : TutorialBaseState(DoneTutorial13)
{
    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await _tutorialEventBroker.WaitEventAsync(TutorialUI_31, visit);
        await _battle.PlayAsync("tutorial_sequence31", visit);
        await _repository.ReadAsync(DoneTutorial13).During(visit);
    }
}
