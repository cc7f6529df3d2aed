/*
 * Works out its answers from the unit's live state at each read; predicted areas need a current
 * animation, while target and search length are null except for a character with active input.
 */
namespace Tarnel.Battle;

// What developers can have shown around a unit.
public abstract partial class UnitController : IDebugUnit
{
    private CharacterUnitController? Steered => this is CharacterUnitController { IsActiveInput: true } own ? own : null;

    bool IDebugUnit.FacesRight => Direction == Direction.Right;

    IEnumerable<PredictionArea> IDebugUnit.Predictions
    {
        get
        {
            if (TimelineAnimator?.CurrentAnimation is not { Player.Time: var time, Timeline: var timeline }) return [];
            var scale = HasParameters ? Parameters.Origin.MotionData.Scale : 1;
            // Mirrors only X: at scale 2, not facing right, an OffsetX of 3 becomes -6.
            var ahead = Direction == Direction.Right ? scale : -scale;
            // Filtered when enumerated, yet by the time read above; a clip from 1 to 2 counts at
            // 2, not at 1.
            return timeline.Tracks.OfType<PredictionTrack>().SelectMany(track => track.Clips).Cast<PredictionClip>()
                .Where(clip => clip.Start < time && time <= clip.End)
                .Select(clip => new PredictionArea(
                    clip.OffsetX * ahead, clip.OffsetZ * scale, clip.Width * scale, clip.Depth * scale));
        }
    }

    (Vector3 Position, bool IsLocked)? IDebugUnit.Target =>
        Steered is { } own && own.HasTarget() ? (this.GetTargetPosition(), own.IsTargetLocked) : null;

    Vector3? IDebugUnit.SearchLength => Steered?.SwitchSpecial?.SearchLength;
}
