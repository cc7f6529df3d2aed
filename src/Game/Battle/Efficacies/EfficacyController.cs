namespace Tarnel.Battle;

/// <summary>
/// Holds one family of a unit's efficacies and ages them, also while the unit's object is switched off.
/// </summary>
public abstract class EfficacyController : Component, ITimeControl
{
    private readonly List<IEfficacy> _stepped = [];
    private IDisposable? _step;

    public UnitController Controller => field ??= Object.GetAbove<UnitController>()!;

    /// <summary>Nothing happens and no time passes, as in a hit stop.</summary>
    public bool Paused { get => field || Object.Clock.Rate <= 0; set; }

    /// <summary>The unit is off the field.</summary>
    public bool EfficacyPaused
    {
        get;
        set
        {
            if (field == value) return;
            foreach (var efficacy in Held)
            {
                if (value) efficacy.OnPause();
                else efficacy.OnResume();
            }
            field = value;
        }
    }

    protected List<IEfficacy> Held { get; } = [];

    public IReadOnlyList<IEfficacy> Efficacies() => Held;

    public abstract void Remove(IEfficacy efficacy);

    public void Remove(long efficacyId) => RemoveAll(efficacy => efficacy.EfficacyId == efficacyId);

    /// <param name="left">So many stay, the oldest.</param>
    public void RemoveIfUnlimited(long efficacyId, int left = 0)
    {
        if (!HasEfficacy(efficacyId)) return;
        foreach (var efficacy in Held
            .FindAll(one => one.EfficacyId == efficacyId && one is { IsUnlimited: true, IsKept: false }).Skip(left))
        {
            Remove(efficacy);
        }
    }

    public virtual void Clear()
    {
        IEfficacy[] ended = [.. Held];
        foreach (var efficacy in ended) efficacy.OnExit();
        Held.Clear();
        OnChangeEfficacies();
    }

    public bool HasEfficacy(long efficacyId)
    {
        foreach (var efficacy in Held)
        {
            if (efficacy.EfficacyId == efficacyId) return true;
        }
        return false;
    }

    [Spare] public bool HasInactiveUpdateEfficacy() => Held.Exists(static efficacy => efficacy.InactiveUpdate);

    /// <summary>One step of battle time.</summary>
    public void UpdateEfficacies(float seconds = BattleClocks.BattleDeltaTime)
    {
        if (Held.Count == 0 || Paused) return;
        // What one does may end others.
        _stepped.AddRange(Held);
        foreach (var efficacy in _stepped)
        {
            if (EfficacyPaused && !efficacy.InactiveUpdate) continue;
            if (IsWorking(efficacy)) efficacy.OnStay(EfficacyPaused);
            efficacy.Elapsed += seconds;
        }
        foreach (var efficacy in _stepped)
        {
            if (IsOver(efficacy) && Held.Contains(efficacy)) Remove(efficacy);
        }
        _stepped.Clear();
    }

    protected static void OnChangeEfficacies() => EventDispatcher.I.RaiseEvent(new BattleChangeStatus());

    protected virtual bool IsWorking(IEfficacy efficacy) => true;

    protected virtual void Step() => UpdateEfficacies();

    /// <summary>Steps begin with the first efficacy: a member who was never on the field was never created.</summary>
    protected void Take(IEfficacy efficacy)
    {
        (efficacy.Controller, efficacy.Elapsed) = (Controller, 0);
        if (_step is not null || Object.IsDestroyed) return;
        _step = World.On(FramePhase.Streams, Step);
        Object.Lifetime.Register(_step.Dispose);
    }

    /// <summary>Whether there was one.</summary>
    protected bool RemoveAll(Predicate<IEfficacy> match)
    {
        if (!Held.Exists(match)) return false;
        foreach (var efficacy in Held.FindAll(match)) Remove(efficacy);
        return true;
    }

    private static bool IsOver(IEfficacy efficacy) =>
        efficacy.Duration < 0 ? efficacy.Elapsed > 0 : efficacy.Duration > 0 && efficacy.Elapsed > efficacy.Duration;
}
