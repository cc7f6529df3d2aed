namespace Tarnel.Battle;

/// <summary>Only the opening's battles have one. Its lessons switch controls off, stop time and fill gauges.</summary>
public sealed class TutorialBattleManager : StaticBehaviour<TutorialBattleManager>
{
    private const int FullLevel = 3, ChargesToFill = 3;

    [Inject] private readonly TutorialRepository _tutorialRepository = null!;

    public bool IsSwipeMoveOnly { get; set; }

    /// <summary>All buttons but those of items.</summary>
    public bool IsButtonDisable { get; set; }

    public bool IsAttackButtonDisable { get; set; }
    public bool ReserveDisableInput { get; set; }

    /// <summary>It only changes while <see cref="ReserveDisableInput"/> is set.</summary>
    public bool IsDisableInput
    {
        get;
        set
        {
            if (ReserveDisableInput) World.Only<GestureLock>().IsLocked = field = value;
        }
    }

    /// <summary>Whether element attacks fire the opening's bullet in place of their own.</summary>
    public bool ChangeTutorialElementAttack { get; set; }

    /// <summary>Milliseconds from the element field being full to its lesson.</summary>
    [Field] public float ElementAttackMaxDelay { get; set; } = 900;

    /// <summary>Runs when the element field is full, be it at once. While it is set, a tap there does nothing.</summary>
    public Action? ElementAttackMax
    {
        get;
        set
        {
            field = value;
            if (BattleManager.Instance is { ElementAttack.SpecialAttackDatas.Count: >= ChargesToFill }) value?.Invoke();
        }
    }

    public bool IsTimeStop { get; private set; }

    public void TimeStop(bool isStop) => BattleClocks.Root.Paused = IsTimeStop = isStop;
    public void ChargePointMax() => Fill(BattleManager.Instance?.CurrentPlayerData);
    public void ChargeAll() => BattleManager.Instance?.Party.ForEach(team => Fill(team.ActiveMember));
    public void ChargeElementAttack() => BattleManager.Instance?.ChargeElementAttack(1, FullLevel);

    public void ChargeMagicSpecialMax()
    {
        for (var i = 0; i < ChargesToFill; i++) ChargeElementAttack();
    }

    [Spare] public Task SetTutorialFlag(long id) =>
        SkipPrologueTutorialFlag.IsSkip ? Task.CompletedTask : _tutorialRepository.ReadAsync(id);

    protected override void OnEnable() =>
        EventDispatcher.I.AddEventListener<BattleElementAttackButtonEnableEvent>(OnElementAttackButton);

    protected override void OnDisable()
    {
        EventDispatcher.I.RemoveEventListener<BattleElementAttackButtonEnableEvent>(OnElementAttackButton);
        World.Only<GestureLock>().IsLocked = false;
    }

    private void OnElementAttackButton(BattleElementAttackButtonEnableEvent _) => ElementAttackMax?.Invoke();

    private static void Fill(BattleCharacterData? member)
    {
        if (member?.Ctrl is { } unit) BattleManager.Instance!.SetChargePoint(unit.Object, float.MaxValue);
    }
}
