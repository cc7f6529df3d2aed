namespace Tarnel.Battle;

// One decision: the first event that passes its interval, its draw and its condition, and can queue an entry, wins.
public sealed partial class AIController
{
    private readonly Queue<AIDataCache> _queue = [];
    private readonly List<AIDataCache> _usable = [];
    private BattleCharacterData? _record;
    private AIEventCache? _currentEventCache;
    private AIDataCache? _currentDataCache;
    private float _elapsedJamTime;

    public void ResetQueue() => _queue.Clear();

    /// <summary>Whether its strategy allows an action and it can pay for it; an enemy always can.</summary>
    public bool IsEnough(ActionLabel label) => _record is not { } record ? _unit.IsEnemy : label switch
    {
        ActionLabel.SpecialAttack => record.StrategySpecialAtkType != StrategySpecialAtkType.NotAllowed
            && record.CurrentChargePoint >= BattleManager.Instance?.BattleSettings.MaxChargePoint,
        // It is the player's to give, also where an AI plays for him.
        ActionLabel.SpecialMagic_Small or ActionLabel.SpecialMagic_Middle or ActionLabel.SpecialMagic_Big =>
            // In a battle that teaches it, the player's first one is his own.
            _character is { IsPlayerCharacter: true } && _character.CanUseMagicSpecial()
            && BattleManager.Instance is { IsTutorialBattle: false },
        ActionLabel.Skill_1 or ActionLabel.Skill_2 => _character!.CanPayFor(label - ActionLabel.Skill_1 + 1)
            && record.StrategySkillType switch
            {
                StrategySkillType.Allowed => true,
                StrategySkillType.ConditionallyAllowed => record.CurrentMp >= record.OriginMp / 2,
                _ => false,
            },
        _ => true,
    };

    /// <summary>The entry of the mode PLAYABLE that has this action.</summary>
    public AIData? GetPlayableActionData(ActionLabel label) =>
        _asset?.Modes.Find(static mode => mode.Id == AIMode.Mode.PLAYABLE)?.Events
            .FirstOrDefault(static one => one.When == AIEvent.Event.PLAYABLE)?.Data
            .Concat(AIManager.Instance?.SpecialMagicDatas ?? []).FirstOrDefault(data => data.Action == label);

    private bool IsWithoutLead => _unit is { IsCharacter: true, IsPlayerCharacter: false }
        && BattleManager.Instance is { IsLed: false, IsWin: false };

    private static bool LotteryEvent(float ratio) => ratio >= 100 || ratio >= BattleRandom.Range(0f, 100f);

    private void ChoiceAI()
    {
        if (PopQueueAndInsertAI())
        {
            if (_interruptState == InterruptState.WaitInterruptEnd) AiLogger.Log($"{Tag}[INTERRUPT] START INT ACTION");
            return;
        }
        if (_interruptState == InterruptState.WaitInterruptEnd) _interruptState = InterruptState.None;
        (_unit.AllyTargetController, _needExecSkillSlotId) = (null, 0);
        foreach (var cache in _currentModeCache!.Events)
        {
            if (cache.Event.InterruptType != InterruptType.None || !Fires(cache)) continue;
            (_currentEventCache, cache.IntervalTime) = (cache, cache.Event.IntervalTime);
            QueueAIData(cache, ignoresIntervals: cache.Event is
                { ForceInterrupt: true, DataSelectType: AIEvent.SelectType.SEQUENTIAL });
            if (_queue.Count > 0) return;
            (_unit.AllyTargetController, _needExecSkillSlotId) = (null, 0);
        }
    }

    private bool Fires(AIEventCache cache)
    {
        var source = cache.Event;
        if (cache.IntervalTime > 0)
        {
            AiLogger.Log($"{Tag}[AI] Event Interval {cache.IntervalTime:F} / {source.IntervalTime}: {source.Id}");
            return false;
        }
        if (source.WithoutLead && !IsWithoutLead) return false;
        var (isDrawn, ratio) = (LotteryEvent(source.EventLotteryRatio), source.EventLotteryRatio);
        AiLogger.Log($"{Tag}[AI] LotteryEvent {(isDrawn ? "アタリ" : "ハズレ")}: Event({source.Id}) Ratio({ratio})");
        return isDrawn && CheckEventCondition(cache);
    }

    private void QueueAIData(AIEventCache cache, bool ignoresIntervals)
    {
        _unit.DisableAutoDirection = CurrentEvent is { OffAutoDirection: true };
        _usable.Clear();
        foreach (var entry in cache.Entries)
        {
            var isDue = ignoresIntervals || entry.IntervalTime <= 0;
            if (isDue && CheckCharacterParams(entry.Data) && !IsSaving(cache.Event, entry.Data))
            {
                _usable.Add(entry);
            }
            else
            {
                AiLogger.Log($"{Tag}[{cache.Event.DataSelectType}] SKIP {entry.Data} interval:{entry.IntervalTime:F}");
            }
        }
        if (_usable.Count == 0) return;
        switch (cache.Event.DataSelectType)
        {
            case AIEvent.SelectType.SEQUENTIAL:
                foreach (var entry in _usable) Queue(entry);
                break;
            case AIEvent.SelectType.RANDOM:
                Queue(_usable[BattleRandom.Range(0, _usable.Count)]);
                break;
            default:
                Lottery();
                break;
        }
    }

    private void Lottery()
    {
        var total = 0f;
        foreach (var entry in _usable) total += Math.Max(entry.Data.Value1, 0);
        foreach (var entry in _usable)
        {
            if (entry.Data.Value1 <= 0) continue;
            if (BattleRandom.Range(0f, total) <= entry.Data.Value1)
            {
                Queue(entry);
                return;
            }
            total -= entry.Data.Value1;
        }
    }

    private void Queue(AIDataCache entry)
    {
        AiLogger.Log($"{Tag}[AI] キューイング: data({entry.Data})");
        entry.IntervalTime = entry.Data.Interval;
        _queue.Enqueue(entry);
    }

    /// <summary>Whoever needs help gets it; else enough is kept for those who are worth it.</summary>
    private bool IsSaving(AIEvent e, AIData data)
    {
        var cost = MpFor(data.PreAction) + MpFor(data.Action) + MpFor(data.PostAction);
        if (cost == 0) return false;
        if (e.When is AIEvent.Event.ALLY_EMERGENCY_HP_RANGE or AIEvent.Event.ALLY_ABNORMAL_CONDITION) return false;
        if (_unit.TargetController is not { HasParameters: true, IsBoss: false } target) return false;
        if (_record is not { } record || BattleManager.Instance is not { BattleSettings: var settings } battle)
        {
            return false;
        }
        var isStrong = target.Parameters.MaxHp >= record.OriginHp * settings.StrongEnemyHpRatio;
        var kept = (battle.IsLastWave ? 0 : settings.MpKeptForLastStage) + (isStrong ? 0 : settings.MpKeptForTheStrong);
        return record.CurrentMp - cost < record.OriginMp * kept;
    }

    private int MpFor(ActionLabel label) => label is ActionLabel.Skill_1 or ActionLabel.Skill_2
        && _character?.GetSkillData(label - ActionLabel.Skill_1 + 1) is { } skill ? _character.CalcUseMp(skill.Mp) : 0;

    private bool CheckCharacterParams(AIData data)
    {
        for (var step = Step.Step1; step < Step.End; step++)
        {
            if (IsEnough(data.LabelOf(step))) continue;
            AiLogger.Log($"{Tag}[AI] Not Enough Action:{data.LabelOf(step)}");
            return false;
        }
        return true;
    }

    private bool PopQueueAndInsertAI()
    {
        if (!_queue.TryDequeue(out var entry)) return false;
        (_currentDataCache, _isTargetBehindMe) = (entry, false);
        ChangeStep(Step.Step1);
        if (entry.Data.Option == AIData.OptionType.TRIGGER_SPECIFIC_DOWN
            && BattleManager.Instance?.CurrentPlayer is { } player)
        {
            SoundManager.Instance.PlayTakeSpecialDownVoice(player.SoundId);
        }
        Info(entry.Data);
        AiLogger.Log($"{Tag}[PopQueueAndInsertAI] Mode:{CurrentAIMode} Event({entry.Event?.Id}) Data({entry.Data})");
        for (var step = Step.Step1; step < Step.End; step++) SetActionTemplateObject(step, entry);
        ChangeState(State.PLAY);
        if (entry.Data.Target != AITarget.NONE) FindTarget();
        return true;
    }

    /// <summary>One who has pushed against another for too long acts from where it stands.</summary>
    private void CheckJamming()
    {
        if (_elapsedJamTime < _asset!.JammingLimitTime) return;
        if (CurrentData?.LabelOf(CurrentStep) is ActionLabel.Run or ActionLabel.Walk) ChangeStep(CurrentStep + 1);
    }

    /// <summary>A mode with this AI's own timers, which run only while it is the current one.</summary>
    private sealed class AIModeCache(AIMode mode)
    {
        public float ElapseTime;

        public AIMode Mode => mode;
        public AIEventCache[] Events { get; } = [.. mode.Events.Select(static one => new AIEventCache(one))];

        public void Update(float delta)
        {
            ElapseTime += delta;
            foreach (var cache in Events)
            {
                cache.IntervalTime -= delta;
                foreach (var entry in cache.Entries) entry.IntervalTime -= delta;
            }
        }
    }

    private sealed class AIEventCache(AIEvent source)
    {
        /// <summary>Seconds until it may fire again.</summary>
        public float IntervalTime;

        public bool ModeAtOnce;

        public AIEvent Event { get; } = source;
        public AIDataCache[] Entries { get; } = [.. source.Data.Select(data => new AIDataCache(data, source))];
    }

    private sealed class AIDataCache(AIData data, AIEvent? source)
    {
        public float IntervalTime;

        /// <summary>Seconds in its present step.</summary>
        public float ElapsedTime;

        public AIData Data => data;
        public AIEvent? Event => source;
    }
}
