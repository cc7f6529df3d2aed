namespace VkoUI;

/// <summary>
/// A value that counts up through levels: the main image shows how far it is through its present one.
/// </summary>
public sealed class CountupGageDataComponent : GageDataComponentBase, ICounted, IUpdate
{
    private Range? _range;

    [Field] public CounterAnimation animationModule { get; private set; } = new();

    /// <summary>Whether it counts whenever it is given a record.</summary>
    [Field] public bool isAutoRun { get; set; }

    /// <summary>The shortest time in which the count crosses a level.</summary>
    [Field] public float partGageMaxDuration { get; set; } = 0.04f;

    [Field] public string animTag { get; set; } = "";

    public Entity entity { get; private set; } = new();
    public float Current { get; private set; }
    public double Numerator { get; set; }
    public double Denominator { get; set; }
    public Action? onComplete { get; set; }

    /// <summary>Runs when the value has reached another level.</summary>
    public Action? onChangeRange { get; set; }

    public override float par
    {
        get
        {
            var last = _range;
            var present = EnterRange();
            if (last is not null && last != present) onChangeRange?.Invoke();
            return FillOf(present);
        }
    }

    public override float GetPar(int index, int length) => FillOf(RangeAt(index));

    /// <param name="cleanEntity">
    /// Whether the level that was shown before is forgotten, so that no change is told.
    /// </param>
    public void SetEntity(Entity given, bool cleanEntity = false)
    {
        animationModule.Stop();
        if (cleanEntity) _range = null;
        (entity, Current) = (given, given.from);
        given.gageUpdateCallBack = gageUpdateCallBack;
        if (isAutoRun) Play();
    }

    public void Play()
    {
        Numerator = Denominator = entity.to;
        Current = entity.from;
        EnterRange();
        animationModule.Animation(this, entity.from, entity.to);
    }

    public void First() => JumpTo(entity.from);
    public void Last() => JumpTo(entity.to);
    [Spare] public void SetDuration(float seconds) => animationModule.Duration = seconds;
    public void Update() => animationModule.Step(this);

    public void ShowCount(double value)
    {
        Current = (float)value;
        gageUpdateCallBack?.Invoke();
    }

    protected override void OnCreate() => XIUIAnimationKicker.BindParentKicker(this);

    private void JumpTo(float value)
    {
        animationModule.Stop();
        Numerator = Denominator = value;
        ShowCount(value);
    }

    private Range EnterRange()
    {
        var index = 0;
        while (index < entity.maxList.Length - 1 && entity.maxList[index] <= Current) index++;
        var range = RangeAt(index);
        _range = range;

        // Beyond the last bound, or in a level without width, nothing holds the count back.
        var holdsBack = range.max > range.min && Current < range.max;
        animationModule.maxNumParSec = holdsBack ? (range.max - range.min) / partGageMaxDuration : float.MaxValue;
        animationModule.NextStop = holdsBack ? range.max : double.MaxValue;
        return range;
    }

    private Range RangeAt(int index)
    {
        var bounds = entity.maxList;
        if (bounds.Length == 0) return default;
        return new Range(
            index == 0 ? 0 : bounds[Math.Min(index, bounds.Length) - 1], bounds[Math.Min(index, bounds.Length - 1)]);
    }

    private float FillOf(Range range) =>
        Current == 0 ? 0
        : range.max <= range.min ? (Current >= range.max ? 1 : 0)
        : Math.Clamp((Current - range.min) / (range.max - range.min), 0, 1);

    public readonly record struct Range(float min, float max);

    public sealed class Entity()
    {
        public float from;

        /// <summary>The upper bounds of the levels, rising.</summary>
        public float[] maxList = [1];

        public Action? gageUpdateCallBack;

        /// <summary>One that stands still at a value.</summary>
        public Entity(float value, float max) : this() => (from, to, maxList) = (value, value, [max]);

        public float to
        {
            get;
            set
            {
                field = value;
                gageUpdateCallBack?.Invoke();
            }
        } = 1;

        /// <summary>Goes on from where the last count ended.</summary>
        public void SetNextTo(float nextTo)
        {
            from = to;
            to = nextTo;
        }
    }
}
