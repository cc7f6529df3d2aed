namespace Tarnel.Battle;

/// <summary>A part of the stage that answers to what a unit does, with clips of its own.</summary>
public sealed class AnsweringPlace : Component
{
    public void Play(string clip)
    {
        if (Get<Engine.Clips.ClipPlayer>() is { } clips && clips.Has(clip)) clips.Play(clip);
    }
}

/// <summary>Has the place play a clip: lamps go out, or it gets light. In a stage without such a clip nothing happens.</summary>
public sealed class PlaceClipSignal : FrameSignal<PlaceClipReceiver>
{
    [Field] public string Clip { get; set; } = "";
}

public sealed class PlaceClipReceiver : FrameReceiver<PlaceClipSignal>
{
    protected override void Receive(PlaceClipSignal signal)
    {
        foreach (var place in World.Scenes.All<AnsweringPlace>().ToArray()) place.Play(signal.Clip);
    }
}
