namespace Tarnel.Engine;

/// <summary>The parts of a frame, in the order in which they run.</summary>
public enum FramePhase
{
    /// <summary>What completed outside is handed in; posted continuations run.</summary>
    Incoming,
    /// <summary>Contacts of trigger volumes.</summary>
    Contacts,
    /// <summary>Pointer, keys and text: UI events first, then the game's own input.</summary>
    Input,
    /// <summary>First starts, then updates of components.</summary>
    Update,
    /// <summary>Routines, then awaited frame waits and timers.</summary>
    Waits,
    Tweens,
    /// <summary>Per-frame streams.</summary>
    Streams,
    /// <summary>Clips and timelines; their events call methods.</summary>
    Animation,
    AfterAnimation,
    LateUpdate,
    Layout,
    /// <summary>The picture is drawn here, in frames that are shown.</summary>
    Draw,
    /// <summary>End-of-frame waits; then objects destroyed in this frame go.</summary>
    End,
}
