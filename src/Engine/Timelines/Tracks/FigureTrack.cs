namespace Tarnel.Engine.Timelines;

/// <summary>
/// Poses the clip player on or below the bound object. Clips that overlap blend by their weights; between clips the
/// last pose stays. Events of the clips are not called: markers do that here.
/// </summary>
public sealed class FigureTrack : Track
{
    /// <summary>Frames in which the pose that it finds when it starts or resumes passes into its own.</summary>
    [Field] public float TakeOver { get; set; }

    protected internal override Type ClipType => typeof(FigureClip);

    protected internal override TrackMixer CreateMixer(TimelinePlayer player) => new FigureMixer();
}

/// <summary>One of the figure's clips. A loop repeats for as long as this lasts; any other holds its end.</summary>
public sealed class FigureClip : TrackClip
{
    /// <summary>The name of the figure's clip; without one, its own name.</summary>
    [Field] public string Clip { get => field ?? Name; set; }

    /// <summary>
    /// Where the node "Root" stands, in its parent's space, before the clip moves it; unused with root motion.
    /// </summary>
    [Field] public Vector3 Offset { get; set; }

    /// <summary>Leaves out the way that the clip moves the node "Root".</summary>
    [Field] public bool InPlace { get; set; }

    /// <summary>A clip that the timeline brings along, so that the figure needn't have it.</summary>
    internal Clips.Clip? Brought { get; set; }

    protected internal override bool CanBlend => true;

    protected internal override ClipBehaviour CreateBehaviour(TimelinePlayer player) => new FigureMixer.Input();
}
