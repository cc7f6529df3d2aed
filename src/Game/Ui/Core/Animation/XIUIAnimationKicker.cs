namespace VkoUI;

/// <summary>Plays a group of effects one after the other.</summary>
public class XIUIAnimationKicker : XIUIData, IPart<bool>
{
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
        if (IsRunning) StartRoutine(PlayInTurn());
        else foreach (var player in list) player.Last();
    }

    public void AllFirst()
    {
        StopRoutines();
        foreach (var player in list) player.First();
    }

    private IEnumerator<Yield> PlayInTurn()
    {
        yield return Yield.NextFrame;
        var start = Object.Clock.Time;
        for (var i = 0; i < list.Count; i++)
        {
            while (Object.Clock.Time - start < delayTime * i - 1e-6) yield return Yield.NextFrame;
            if (list[i] is not Component { IsDestroyed: true }) list[i].Play();
        }
    }
}
