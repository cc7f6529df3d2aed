/*
 * Gives a behaviour tree a row of lamps to look after and a walker to do it. Lane holds the
 * positions and flames; the tree's nodes below fetch it from their own object, so tree and Lane
 * must sit on the same one. LaneBurnsDown dims the flames, LaneIsDark tells whether one has gone
 * out, LaneWalk moves the walker and LaneLight spends oil to light the lamp.
 */
namespace Tarnel;

/// <summary>The little world that the gallery's behaviour tree acts in: a row of lamps, and who lights them.</summary>
public sealed class Lane : Component
{
    /// <summary>
    /// A flame loses Delta / 22 of opacity at each update, so a full one is dark after 22 seconds
    /// of the tree's time.
    /// </summary>
    public const float BurnTime = 22;

    [Field] private readonly RectTransform _walker = null!;
    [Field] private readonly RectTransform _porch = null!;
    [Field] private readonly RectTransform _barrel = null!;
    [Field] private readonly List<CanvasGroup> _flames = [];

    public enum Place { Porch, Barrel, DarkLamp }

    /// <summary>A flame's opacity is the share of its oil that is left.</summary>
    public IReadOnlyList<CanvasGroup> Flames => _flames;

    /// <summary>
    /// Null while every lamp still burns. Relies on LaneBurnsDown stopping at exactly 0.
    /// </summary>
    public CanvasGroup? NearestDark =>
        _flames.Where(flame => flame.Alpha <= 0).MinBy(flame => Math.Abs(XOf(flame) - X));

    private float X => _walker.AnchoredPosition.X;

    /// <summary>Answers whether the walker has arrived.</summary>
    public bool WalkTo(Place place, float step)
    {
        // Stops 70 short of the barrel and 44 short of a lamp, to stand beside them. With no dark
        // lamp the goal is the walker's own place, so he arrives at once.
        var goal = place switch
        {
            Place.Porch => _porch.AnchoredPosition.X,
            Place.Barrel => _barrel.AnchoredPosition.X - 70,
            _ => NearestDark is { } dark ? XOf(dark) - 44 : X,
        };
        // The clamp keeps him from overshooting: from 100 with a step of 4, a goal of 300 gives
        // 104, and a goal of 102 gives 102 and arrival.
        var x = X + Math.Clamp(goal - X, -step, step);
        var hasArrived = Math.Abs(goal - x) < 0.01f;
        _walker.AnchoredPosition = new Vector2(x, hasArrived ? 0 : 7 * MathF.Abs(MathF.Sin(x / 16)));
        return hasArrived;
    }

    private static float XOf(CanvasGroup flame) => flame.Object.Parent!.Rect.AnchoredPosition.X;
}

internal sealed class LaneWalk : TreeAction
{
    [Field] private Lane.Place To { get; set; }
    [Field] private float Speed { get; set; } = 240;

    protected override void OnExecute()
    {
        // Until WalkTo answers true the action isn't finished and walks on at the next execution.
        // The dark lamp is looked up each time, so the goal can change on the way.
        if (Object.Get<Lane>()!.WalkTo(To, Speed * Delta)) FinishExecute(true);
    }
}

internal sealed class LaneLight : TreeAction
{
    [Field] private readonly TreeParameter<float> _oil = null!;

    protected override void OnStart()
    {
        var lamp = Object.Get<Lane>()!.NearestDark;
        // Fails without a dark lamp, and then no oil is spent.
        FinishExecute(lamp is not null);
        if (lamp is null) return;
        lamp.Alpha = 1;
        _oil.Value--;
    }
}

internal sealed class LaneIsDark : TreeCalculator<bool>
{
    protected override bool OnCalculate() => Object.Get<Lane>()!.NearestDark is not null;
}

internal sealed class LaneBurnsDown : TreeService
{
    protected override void OnUpdate()
    {
        foreach (var flame in Object.Get<Lane>()!.Flames)
        {
            flame.Alpha = Math.Max(0, flame.Alpha - Delta / Lane.BurnTime);
        }
    }
}
