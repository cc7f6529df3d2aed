namespace Tarnel.Battle;

/// <summary>The combo, which the whole party shares; in co-op play the whole room.</summary>
internal sealed class BattleCombo(BattleManager battle)
{
    private float _comboTimer, _currentComboDamageRatio = 1;

    /// <summary>The hits of it that were made on this device.</summary>
    private int _localComboCount;

    public int Count { get; private set; }

    public void Add(float addComboTime, bool isLocal)
    {
        _comboTimer = battle.BattleSettings.ComboTimer + addComboTime;
        Count = Math.Min(Count + 1, BattleManager.COMBO_COUNT_MAX);
        var ratio = battle.BattleSettings.GetComboDamageRatio(Count);
        if (Count > 1 && ratio != _currentComboDamageRatio)
            BattleManager.Raise(new BattleComboDameUpEvent { ComboDamageRatio = _currentComboDamageRatio = ratio });
        BattleManager.Raise(new BattleComboEvent { ComboCount = Count });
        if (!isLocal) return;
        RaiseEventSender.SendComboCountUpEvent(addComboTime);
        _localComboCount++;
    }

    public void Prolong(float addComboTime)
    {
        if (Count > 0) _comboTimer += addComboTime;
    }

    public void Step()
    {
        if (Count > 0 && (_comboTimer -= BattleClocks.BattleDeltaTime) < 0) End(isLocal: true);
    }

    public void End(bool isLocal)
    {
        BattleManager.Raise(new BattleComboEndEvent { ComboCount = Count });
        if (_localComboCount > 0 && battle.FindBattleTeamData(1) is { } own)
            RaiseEventSender.SendAchievementEvent(own.TeamId, Achievement.ComboMaster, _localComboCount);
        if (isLocal) RaiseEventSender.SendComboEndEvent();
        (Count, _localComboCount, _currentComboDamageRatio) = (0, 0, 1);
    }
}
