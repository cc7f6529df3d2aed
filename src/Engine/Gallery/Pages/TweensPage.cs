/*
 * Runs one dot per easing along its lane, beside four endless tweens. Run starts the dots as a
 * group that the buttons can finish or cancel, and RunForEver starts the others outside it, so
 * they go on. OnCreate has to fill _dots first, since Run goes through that list.
 */
using Tarnel.Engine.Tweens;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Time", "Tweens",
    "Values that change over time. The runners are one group, which can be ended without touching the others.")]
public sealed class TweensPage : GalleryPage
{
    private const float Seconds = 1.5f;

    private static readonly Ease[] Eases =
    [
        Ease.Linear, Ease.SineInOut, Ease.QuadIn, Ease.CubicOut, Ease.QuartInOut, Ease.ExpoOut, Ease.CircIn,
        Ease.BackOut, Ease.BounceOut, Ease.ElasticOut,
    ];

    /// <summary>
    /// Also the key of the runners' group: the list object itself is passed to In and EndGroup.
    /// </summary>
    private readonly List<RectTransform> _dots = [];

    [Field] private readonly KeyCurve _byHand = null!;
    [Field] private readonly Button _run = null!;
    [Field] private readonly Button _skip = null!;
    [Field] private readonly Button _cancel = null!;
    [Field] private readonly SceneObject _lanes = null!;
    [Field] private readonly TextLabel _state = null!;
    [Field] private readonly Graphic _growing = null!;
    [Field] private readonly CanvasGroup _fading = null!;
    [Field] private readonly Graphic _warming = null!;
    [Field] private readonly SceneObject _counting = null!;
    /// <summary>
    /// Kept so that a step can check that ending the group left it running.
    /// </summary>
    private Tween _count;

    /// <summary>
    /// The pauses of 0.7 and 1 s add up to more than the 1.5 s of a run, so a run that wasn't
    /// cancelled would have changed the text by then.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        Step("Run, then skip", "click run", "click skip", "expect state \"All have arrived.\""),
        Check("They stand at the end", () => _dots.TrueForAll(dot => dot.AnchorMin.X == 1)),
        Check("The others go on", () => _count.IsRunning),
        Step("Run, then cancel", "click run", "pause 0.7", "click cancel", "pause 1"),
        Step("Nothing has completed", "expect state \"On their way.\""),
    ];

    protected override void OnCreate()
    {
        // The lanes follow the order of Eases, with the hand-drawn curve last, because Run matches
        // dots and easings by index.
        foreach (var name in Eases.Select(ease => $"{ease}").Append("Drawn by hand"))
        {
            _dots.Add(AddPart("Lane", _lanes, name).FindDeep("dot")!.Rect);
        }
        _run.Clicked += Run;
        // Finishing puts the dots at their end and lets the last one report its arrival; the plain
        // EndGroup of cancel does neither.
        _skip.Clicked += () => World.Tweens.EndGroup(_dots, TweenEnd.Finish);
        _cancel.Clicked += () => World.Tweens.EndGroup(_dots);
        Run();
        RunForEver();
    }

    private void Run()
    {
        // Ends an earlier run first, so that no dot is moved by two tweens and no old completion
        // changes the new text.
        World.Tweens.EndGroup(_dots);
        _state.Text = "On their way.";
        for (var i = 0; i < _dots.Count; i++)
        {
            var tween = World.Tweens.Run(_dots[i].Object, 0f, 1f, Seconds, Place).In(_dots);
            // Ten easings and eleven dots: only the dot at index 10 takes the curve. All start
            // together and last equally long, so its completion speaks for all.
            if (i < Eases.Length) tween.With(Eases[i]);
            else tween.With(_byHand).Then(() => _state.Text = "All have arrived.");
        }

        // Both anchors share one point, so the dot keeps its size while x goes from 0 at the
        // lane's left to 1 at its right.
        static void Place(SceneObject dot, float at) => dot.Rect.AnchorMin = dot.Rect.AnchorMax = new Vector2(at, 0.5f);
    }

    private void RunForEver()
    {
        var tweens = World.Tweens;
        // There must be a label below _counting, or First throws.
        var number = _counting.GetBelow<TextLabel>().First();
        ToAndFro(tweens.Run(
            _growing, Vector3.One, new Vector3(1.3f), 1, static (g, scale) => g.Transform.LocalScale = scale));
        ToAndFro(tweens.Run(_fading, 1f, 0.1f, 1, static (group, alpha) => group.Alpha = alpha));
        ToAndFro(tweens.Run(
            _warming, _warming.Color, Color.FromBytes(196, 98, 47), 1, static (g, color) => g.Color = color));
        _count = ToAndFro(tweens.Run(number, 0f, 1000f, 3, static (label, value) => label.Text = $"{value:0}"));

        // Each way takes the tween's full time, so the count climbs to 1000 in 3 s and needs
        // another 3 to return.
        static Tween ToAndFro(Tween tween) => tween.With(Ease.SineInOut).Repeat(pingPong: true);
    }
}
