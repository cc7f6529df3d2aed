/*
 * Chooses what the unit does next and puts it to work. ChoiceAI, called by Decide while the state
 * is END, starts a queued entry if there is one; otherwise it goes through the mode's events in
 * order, and Fires and QueueAIData fill the queue for a later call. PopQueueAndInsertAI makes an
 * entry the current one, hands its three actions to the tree and sets the state to PLAY.
 * Interrupts use the same Fires and QueueAIData, so a change to either affects both.
 */
namespace Tarnel.Battle;

// One decision: the first event that passes its interval, its draw and its condition, and can queue an entry, wins.
public sealed partial class AIController
{
    internal readonly Queue<AIDataCache> Queued = [];
    private readonly List<AIDataCache> _usable = [];
    internal BattleCharacterData? Record;
    private AIEventCache? _currentEventCache;
    internal AIDataCache? Entry;
    internal float ElapsedJamTime;

    public void ResetQueue() => Queued.Clear();

    /// <summary>The entry of the mode PLAYABLE that has this action.</summary>
    [Spare] public AIData? GetPlayableActionData(ActionLabel label) =>
        _asset?.Modes.Find(static mode => mode.Id == AIMode.Mode.PLAYABLE)?.Events
            .FirstOrDefault(static one => one.When == AIEvent.Event.PLAYABLE)?.Data
            .Concat(AIManager.Instance?.SpecialMagicDatas ?? []).FirstOrDefault(data => data.Action == label);

    /// <summary>
    /// True for a party member whom the player does not steer, while the battle is neither led by
    /// anyone nor won.
    /// </summary>
    private bool IsWithoutLead => Unit is { IsCharacter: true, IsPlayerCharacter: false }
        && BattleManager.Instance is { IsLed: false, IsWin: false };

    /// <summary>
    /// A ratio of 30 passes for draws from 0 up to 30. From 100 on no random number is used up.
    /// </summary>
    private static bool LotteryEvent(float ratio) => ratio >= 100 || ratio >= BattleRandom.Range(0f, 100f);

    private void ChoiceAI()
    {
        if (PopQueueAndInsertAI())
        {
            if (_interruptState == InterruptState.WaitInterruptEnd) AiLogger.Log($"{Tag}[INTERRUPT] START INT ACTION");
            return;
        }
        // The queue is empty here, so all that the interrupt had queued has been started, and hits
        // may interrupt again.
        if (_interruptState == InterruptState.WaitInterruptEnd) _interruptState = InterruptState.None;
        (Unit.AllyTargetController, NeedExecSkillSlotId) = (null, 0);
        foreach (var cache in ModeCache!.Events)
        {
            if (cache.Event.InterruptType != InterruptType.None || !Fires(cache)) continue;
            (_currentEventCache, cache.IntervalTime) = (cache, cache.Event.IntervalTime);
            // A forced sequence is queued whole, even if some of its entries are still within
            // their own intervals.
            QueueAIData(cache, ignoresIntervals: cache.Event is
                { ForceInterrupt: true, DataSelectType: AIEvent.SelectType.SEQUENTIAL });
            // An event that passed but had no usable entry doesn't end the search. Its interval
            // has started again all the same, and the ally it may have found is forgotten before
            // the next event is asked.
            if (Queued.Count > 0) return;
            (Unit.AllyTargetController, NeedExecSkillSlotId) = (null, 0);
        }
    }

    private bool Fires(AIEventCache cache)
    {
        var source = cache.Event;
        // An enemy that has given in only does what would interrupt anything else.
        if (_hasGivenIn && !source.ForceInterrupt) return false;
        if (cache.IntervalTime > 0)
        {
            AiLogger.Log($"{Tag}[AI] Event Interval {cache.IntervalTime:F} / {source.IntervalTime}: {source.Id}");
            return false;
        }
        if (source.WithoutLead && !IsWithoutLead) return false;
        var (isDrawn, ratio) = (LotteryEvent(source.EventLotteryRatio), source.EventLotteryRatio);
        AiLogger.Log($"{Tag}[AI] LotteryEvent {(isDrawn ? "アタリ" : "ハズレ")}: Event({source.Id}) Ratio({ratio})");
        // The condition comes last because checking it has effects: a one-time event that loses
        // its draw is not used up and can be drawn again.
        return isDrawn && Conditions.CheckEventCondition(cache);
    }

    private void QueueAIData(AIEventCache cache, bool ignoresIntervals)
    {
        // This reads the current event, not the one passed in, so a caller who wants the new event
        // to count must make it current first.
        Unit.DisableAutoDirection = CurrentEvent is { OffAutoDirection: true };
        _usable.Clear();
        foreach (var entry in cache.Entries)
        {
            var isDue = ignoresIntervals || entry.IntervalTime <= 0;
            if (isDue && Means.CheckCharacterParams(entry.Data) && !Means.IsSaving(cache.Event, entry.Data))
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

    /// <summary>
    /// Draws by weight, taking each loser's weight out of the total. With 20, 30 and 50 the first
    /// wins 20 of 100, the second 30 of the remaining 80 and the third all of the last 50, which
    /// comes to 20, 30 and 50 percent. Entries of weight 0 or less don't take part; if there are no
    /// others, nothing is queued.
    /// </summary>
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
        // The interval runs from the moment of queuing, not from when the entry starts or ends.
        entry.IntervalTime = entry.Data.Interval;
        Queued.Enqueue(entry);
    }

    private bool PopQueueAndInsertAI()
    {
        if (!Queued.TryDequeue(out var entry)) return false;
        (Entry, IsTargetBehindMe) = (entry, false);
        // Entry must be set by now, since ChangeStep reads its label and sets its time back to 0.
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
        if (entry.Data.Target != AITarget.NONE) Targets.FindTarget();
        return true;
    }

    /// <summary>One who has pushed against another for too long acts from where it stands.</summary>
    private void CheckJamming()
    {
        if (ElapsedJamTime < _asset!.JammingLimitTime) return;
        // Only walking and running are cut short. In the third step this leads to End, and so ends
        // the entry.
        if (CurrentData?.LabelOf(CurrentStep) is ActionLabel.Run or ActionLabel.Walk) ChangeStep(CurrentStep + 1);
    }
}
