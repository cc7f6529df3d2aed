namespace VkoUI;

/// <summary>Plays a group of effects one after the other.</summary>
public class XIUIAnimationKicker : XIUIData, IPart<bool>
{
    /// <summary>The first effect that has yet to be started, while they are being played.</summary>
    private int? _next;

    /// <summary>Seconds between two starts.</summary>
    [Field] public float delayTime { get; set; }

    [Field] public string animTag { get; set; } = "";

    /// <summary>The effects in their order; those below it that have its tag add themselves.</summary>
    [Field] public List<IAnimationPlayer> list { get; set; } = [];

    /// <summary>Lets an effect join the nearest kicker that has its tag.</summary>
    public static void BindParentKicker(IAnimationPlayer player)
    {
        if (player.animTag.Length == 0 || player is not Component { IsDestroyed: false } component) return;
        for (var at = component.Object; at is not null; at = at.Parent)
        {
            var kicker = at.Components.OfType<XIUIAnimationKicker>().FirstOrDefault(k => k.animTag == player.animTag);
            if (kicker is null) continue;
            kicker.Add(player);
            return;
        }
    }

    public void Add(IAnimationPlayer player)
    {
        if (!list.Contains(player)) list.Add(player);
    }

    public void Set(bool isAnimation)
    {
        if (isAnimation) AllPlay();
    }

    public void AllPlay()
    {
        foreach (var player in list) player.First();
        if (IsRunning) StartRoutine(PlayInTurn(0));
        else foreach (var player in list) player.Last();
    }

    [Spare] public void AllFirst()
    {
        StopRoutines();
        _next = null;
        foreach (var player in list) player.First();
    }

    /// <summary>Hiding it ends its routine, and effects that were never started would stay empty.</summary>
    protected override void OnEnable()
    {
        if (_next is { } next) StartRoutine(PlayInTurn(next));
    }

    private IEnumerator<Yield> PlayInTurn(int first)
    {
        _next = first;
        yield return Yield.NextFrame;
        var start = Object.Clock.Time;
        for (var i = first; i < list.Count; i++)
        {
            while (Object.Clock.Time - start < delayTime * (i - first) - 1e-6) yield return Yield.NextFrame;
            _next = i + 1 < list.Count ? i + 1 : null;
            if (list[i] is not Component { IsDestroyed: true }) list[i].Play();
        }
    }
}
