/*
 * Blends the figure clips active in a frame into one pose and one root movement for the bound clip
 * player. OnFrame first follows the binding, then asks each active input for its clip and root
 * movement and hands over the weighted result. Pose and EndPose both get the mixer itself, so
 * LetGo has to run before another binding replaces the fields it uses.
 */
using System.Runtime.InteropServices;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Timelines;

internal sealed class FigureMixer : TrackMixer
{
    private readonly List<WeightedClip> _weighted = [];
    private object? _binding;
    private ClipPlayer? _clips;
    private Figure? _figure;
    private double _framesRun;

    protected internal override void OnStart() => _framesRun = 0;

    protected internal override void OnFrame()
    {
        FollowBinding();
        if (!_clips.Exists()) return;
        _weighted.Clear();
        var (place, step, total) = (Vector3.Zero, Vector3.Zero, 0f);
        for (var i = 0; i < Inputs.Count; i++)
        {
            var input = (Input)Inputs[i];
            if (!input.IsActive || input.Find(_clips) is not { } clip) continue;
            var (inside, moved) = input.MoveRoot(clip);
            if (input.Weight <= 0) continue;
            _weighted.Add(new WeightedClip(clip, input.Time, input.Weight));
            (place, step, total) = (place + inside * input.Weight, step + moved * input.Weight, total + input.Weight);
        }
        // Without any weight nothing is posed, so the last pose stays and the takeover doesn't
        // advance.
        if (total <= 0) return;
        _framesRun += Math.Abs(Player.Time - Player.FrameStart) * Timeline.FrameRate;
        var takeOver = ((FigureTrack)Track).TakeOver;
        // With a TakeOver of 10 and 4 frames run, the last argument is 0.6; with 0 the comparison
        // fails first, so nothing is divided by zero.
        _clips.Pose(
            this, CollectionsMarshal.AsSpan(_weighted), _framesRun < takeOver ? 1 - (float)_framesRun / takeOver : 0);
        // Weights 1 and 1 give the mean, but a lone 0.5 gives half the place and step: sums below
        // 1 aren't scaled up.
        _figure?.MoveRoot(place / MathF.Max(1, total), step / MathF.Max(1, total));
    }

    protected internal override void OnDestroy() => LetGo();

    private void FollowBinding()
    {
        var binding = Player.GetBinding(Track.Name);
        if (binding == _binding) return;
        LetGo();
        (_binding, _framesRun) = (binding, 0);
        _clips = Bound<ClipPlayer>() ?? Bound<SceneObject>()?.GetBelow<ClipPlayer>().FirstOrDefault();
        _figure = _clips?.Get<Figure>();
    }

    private void LetGo()
    {
        if (_clips.Exists() && _clips.EndPose(this)) _figure?.PlaceRoot(Vector3.Zero);
    }

    internal sealed class Input : ClipBehaviour
    {
        private (ClipPlayer? Of, string? Name, Clip? Clip) _found;

        public Clip? Find(ClipPlayer clips)
        {
            if (((FigureClip)Clip).Brought is { } brought) return brought;
            var name = ((FigureClip)Clip).Clip;
            // A miss is kept too, so the warning isn't repeated in each frame.
            if (_found.Of == clips && _found.Name == name) return _found.Clip;
            _found = (clips, name, clips.Find(name));
            if (_found.Clip is null) Log.Warning($"{clips.Object.Path} has no clip \"{name}\" for {Player.Timeline}");
            return _found.Clip;
        }

        /// <summary>
        /// Where the root is by this clip, and how far this frame has moved it; a jump in time moves nothing.
        /// </summary>
        public (Vector3 Place, Vector3 Step) MoveRoot(Clip clip)
        {
            if (((FigureClip)Clip).InPlace) return (((FigureClip)Clip).Offset, default);
            // Only the part of the frame inside the clip counts: for a clip from 2 s and a frame
            // from 1.9 to 2.1, the step starts at 2.
            var before = Clip.ToContent(Math.Clamp(Player.FrameStart, Clip.Start, Clip.End));
            return (((FigureClip)Clip).Offset + clip.RootAt(clip.Wrap(Time)), clip.WayAt(Time) - clip.WayAt(before));
        }
    }
}
