/*
 * Plays named clips on a lantern and writes down what they report. Each button below _buttons
 * starts the clip that is named like the button's object. The end of In, Out or Missing reaches
 * ClipSpy, which finds the ClipsPage above it and calls Note, and the journal's text goes to
 * _events. Apart from that, Update shows how far the current clip has come.
 */
using Tarnel.Engine.Clips;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Time", "Clips",
    "Named movements written beside their objects. Flicker plays on a layer of its own, over any of the others.")]
public sealed class ClipsPage : GalleryPage, IUpdate
{
    private readonly Journal _journal = new(12);

    [Field] private readonly ClipPlayer _lantern = null!;
    [Field] private readonly SceneObject _buttons = null!;
    [Field] private readonly Button _stop = null!;
    [Field] private readonly Button _rewind = null!;
    [Field] private readonly TextLabel _progress = null!;
    [Field] private readonly TextLabel _events = null!;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Out plays to its end", "click Out", "contains events \"Out has ended\""),
        Check("It holds its last pose", () => _lantern.Get<CanvasGroup>()!.Alpha < 0.2f),
        Step("In calls a method on its way", "click In", "contains events wick", "contains events \"In has ended\""),
        Step("A missing clip ends at once", "click Missing", "contains events \"Missing has ended\""),
        Step("Swing and flicker", "click Swing", "click Flicker", "pause 0.6"),
        Check("Both layers play", () => _lantern.Layer(0).IsPlaying && _lantern.Layer(1).IsPlaying),
    ];

    /// <summary>
    /// No layer, or a layer without a clip, reads "At rest". Halfway through a clip, NormalizedTime
    /// is 0.5 and shown as 0.50.
    /// </summary>
    public void Update() => _progress.Text = _lantern.Layer() is { Clip: { } clip } layer
        ? $"{clip.Name}, at {layer.NormalizedTime:0.00} of its length"
        : "At rest";

    internal void Note(string line) => _events.Text = _journal.Add(line);

    protected override void OnCreate()
    {
        // The object's name is the key: renaming a button changes which clip it plays, and breaks
        // the steps that click it by that name.
        foreach (var button in _buttons.GetBelow<Button>())
            button.Clicked += () => _lantern.Play(button.Object.Name, fade: 0.15f);
        _stop.Clicked += _lantern.Stop;
        _rewind.Clicked += _lantern.Rewind;
    }
}

/// <summary>What the lantern's clips call.</summary>
internal sealed class ClipSpy : Component
{
    /// <summary>
    /// Works only below a ClipsPage, which it looks up anew at each call.
    /// </summary>
    public void Tell(string what) => Object.GetAbove<ClipsPage>()!.Note(what);

    [ClipEnd("In")] public void InEnded() => Tell("In has ended");
    [ClipEnd("Out")] public void OutEnded() => Tell("Out has ended");
    [ClipEnd("Missing")] public void MissingEnded() => Tell("Missing has ended");
}
