/*
 * Counts the hits that follow each other, derives a damage ratio from the count and tells both to
 * BattleManager's listeners and the room. DoCombo starts or carries on a combo, Step has to run
 * regularly to wear its timer down, and EndCombo reports the combo and resets count, local hits
 * and ratio together.
 */
namespace Tarnel.Battle;

/// <summary>The combo, which the whole party shares; in co-op play the whole room.</summary>
public sealed class BattleCombo(BattleManager battle)
{
    public const int COMBO_COUNT_MAX = 1000;

    private float _comboTimer, _currentComboDamageRatio = 1;

    /// <summary>The hits of it that were made on this device.</summary>
    private int _localComboCount;

    public int ComboCount { get; private set; }

    /// <summary>Whether only a hit on the player's own character breaks it.</summary>
    public bool JudgeComboEndControlledOnly { get; set; }

    public void DoCombo(float addComboTime, bool isLocal)
    {
        // The timer is set afresh, not added to, so what AddComboTimer gave is gone with the next
        // hit.
        _comboTimer = battle.BattleSettings.ComboTimer + addComboTime;
        ComboCount = Math.Min(ComboCount + 1, COMBO_COUNT_MAX);
        var ratio = battle.BattleSettings.GetComboDamageRatio(ComboCount);
        // A first hit leaves the stored ratio at 1, so the second is compared with 1.
        if (ComboCount > 1 && ratio != _currentComboDamageRatio)
            BattleManager.Raise(new BattleComboDameUpEvent { ComboDamageRatio = _currentComboDamageRatio = ratio });
        BattleManager.Raise(new BattleComboEvent { ComboCount = ComboCount });
        if (!isLocal) return;
        RaiseEventSender.SendComboCountUpEvent(addComboTime);
        _localComboCount++;
    }

    public void AddComboTimer(float addComboTime)
    {
        if (ComboCount > 0) _comboTimer += addComboTime;
    }

    public void Step()
    {
        if (ComboCount > 0 && (_comboTimer -= BattleClocks.BattleDeltaTime) < 0) EndCombo(isLocal: true);
    }

    public void EndCombo(bool isLocal)
    {
        BattleManager.Raise(new BattleComboEndEvent { ComboCount = ComboCount });
        // Has to come before the reset below. Of 50 shared hits with 30 made here, 30 are
        // reported.
        if (_localComboCount > 0 && battle.FindBattleTeamData(1) is { } own)
            RaiseEventSender.SendAchievementEvent(own.TeamId, Achievement.ComboMaster, _localComboCount);
        if (isLocal) RaiseEventSender.SendComboEndEvent();
        (ComboCount, _localComboCount, _currentComboDamageRatio) = (0, 0, 1);
    }
}
