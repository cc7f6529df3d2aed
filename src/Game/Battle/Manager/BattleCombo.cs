namespace Tarnel.Battle;

/// <summary>The combo, which the whole party shares; in co-op play the whole room.</summary>
internal sealed class BattleCombo(BattleManager battle)
{
    private float _secondsLeft, _damageRatio = 1;

    /// <summary>The hits of it that were made on this device.</summary>
    private int _localCount;

    public int Count { get; private set; }

    public void Add(float addComboTime, bool isLocal)
    {
        _secondsLeft = battle.BattleSettings.ComboTimer + addComboTime;
        Count = Math.Min(Count + 1, BattleManager.COMBO_COUNT_MAX);
        var ratio = battle.BattleSettings.GetComboDamageRatio(Count);
        if (Count > 1 && ratio != _damageRatio)
            BattleManager.Raise(new BattleComboDameUpEvent { ComboDamageRatio = _damageRatio = ratio });
        BattleManager.Raise(new BattleComboEvent { ComboCount = Count });
        if (!isLocal) return;
        RaiseEventSender.SendComboCountUpEvent(addComboTime);
        _localCount++;
    }

    public void Prolong(float addComboTime)
    {
        if (Count > 0) _secondsLeft += addComboTime;
    }

    public void Step()
    {
        if (Count > 0 && (_secondsLeft -= BattleClocks.BattleDeltaTime) < 0) End(isLocal: true);
    }

    public void End(bool isLocal)
    {
        BattleManager.Raise(new BattleComboEndEvent { ComboCount = Count });
        if (_localCount > 0 && battle.FindBattleTeamData(1) is { } own)
            RaiseEventSender.SendAchievementEvent(own.TeamId, Achievement.ComboMaster, _localCount);
        if (isLocal) RaiseEventSender.SendComboEndEvent();
        (Count, _localCount, _damageRatio) = (0, 0, 1);
    }
}
