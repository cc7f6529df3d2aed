namespace Tarnel.Battle;

public partial class TimelineAnimator
{
    /// <summary>
    /// One timeline with its player. The clips of its figure's track are its phases, which states ask for by index;
    /// its loop clips count in the order of their starts.
    /// </summary>
    public sealed class Animation
    {
        /// <summary>
        /// A figure's track of this group stays unbound until a clip puts it in the place of the first.
        /// </summary>
        public const string ChangeGroup = "Change";

        private readonly TimelineAnimator _owner;
        private readonly LoopClip[] _loopClips;
        private bool _isReversed;

        internal Animation(string id, TimelinePlayer player, TimelineAnimator owner)
        {
            (Id, Player, Timeline, _owner) = (id, player, player.Timeline!, owner);
            AnimationClips = Timeline.Tracks.OfType<FigureTrack>().FirstOrDefault(track => track.Group == "")?.Clips
                ?? [];
            _loopClips = [.. TimelineParts.Of(Timeline).OfType<LoopClip>().OrderBy(clip => clip.Start)];
            SubTimelines = [.. TimelineParts.Of(Timeline).OfType<SubTimelineBasePlayableAsset>()];
            SwitchSpecial = Timeline.Tracks.OfType<SwitchSpecial>().FirstOrDefault();
            IsAnnounced = Timeline.Markers.Any(
                marker => marker is MessageBarSignal { MessageType: UIBattleConstant.MessageType.ENEMY_SKILL });
            foreach (var track in Timeline.Tracks) player.Bind(track.Name, BindingOf(track));
            foreach (var part in TimelineParts.Of(Timeline).OfType<INeedsOnUnit>()) part.Prepare(owner);
            UpdateDuration();
        }

        public string Id { get; }
        public TimelinePlayer Player { get; }

        /// <summary>This unit's own copy.</summary>
        public Timeline Timeline { get; }
        public IReadOnlyList<TrackClip> AnimationClips { get; }
        public IReadOnlyList<SubTimelineBasePlayableAsset> SubTimelines { get; }

        /// <summary>What a special attack has that can also be played on coming in.</summary>
        public SwitchSpecial? SwitchSpecial { get; }

        /// <summary>The message bar tells what the enemy is about to do.</summary>
        public bool IsAnnounced { get; }

        public int ClipCount => AnimationClips.Count;
        public double Duration { get; private set; }

        internal bool HasEnded => Player is { IsPlaying: true, Wrap: WrapMode.Hold } && Player.Time >= Duration;

        public void UpdateDuration() => Duration = Player.Duration;
        public void SetMotionSpeed(float speed) => Player.Speed = speed;
        [Spare] public bool HasSubTimelines() => SubTimelines.Count > 0;

        public TrackClip? GetClip(int index) => (uint)index < ClipCount ? AnimationClips[index] : null;

        /// <summary>The phase that the time lies in, its start included; -1 outside of all.</summary>
        public int CurrentClipIndex()
        {
            for (var i = 0; i < ClipCount; i++)
            {
                if (AnimationClips[i].Contains(Player.Time)) return i;
            }
            return -1;
        }

        public TrackClip? CurrentClip() => FindClip(Player.Time);

        /// <summary>Unlike the index, it finds none at the very start of a phase.</summary>
        public TrackClip? FindClip(double time) =>
            AnimationClips.FirstOrDefault(clip => clip.Start < time && time < clip.End);

        public TrackClip? LastClip() => AnimationClips.Where(clip => clip.Start > 0).MaxBy(clip => clip.Start);

        public void GotoCurrentClipStart() => Goto(CurrentClip()?.Start);
        public void GotoCurrentClipEnd() => Goto(CurrentClip()?.End);
        [Spare] public void GotoLastClipStart() => Goto(LastClip()?.Start);

        public LoopClip? GetLoopClip(int index) => (uint)index < _loopClips.Length ? _loopClips[index] : null;
        [Spare] public bool GetLoopClipCondition(int index) => GetLoopClip(index)?.Condition ?? false;
        public void SetLoopClipCondition(int index, bool condition) => GetLoopClip(index)?.Condition = condition;
        [Spare] public List<bool> GetLoopConditions() => [.. _loopClips.Select(clip => clip.Condition)];

        [Spare] public void DisableLoopClipConditions()
        {
            foreach (var clip in _loopClips) clip.Condition = false;
        }

        [Spare] public void SetLoopClipConditions(IReadOnlyList<bool> conditions)
        {
            for (var i = 0; i < conditions.Count; i++) SetLoopClipCondition(i, conditions[i]);
        }

        public void SetOffsetDirection(bool reverse)
        {
            if (_isReversed == reverse) return;
            _isReversed = reverse;
            foreach (var clip in AnimationClips.OfType<FigureClip>())
                clip.Offset = clip.Offset with { X = -clip.Offset.X };
        }

        /// <summary>
        /// Markers count from the time before the frame, so those that a jump leaps over aren't sent.
        /// </summary>
        public void Evaluate(float tick)
        {
            var from = Player.Time;
            Player.Evaluate(tick);
            if (tick != 0) ExecuteMarkers(from, from + Player.Speed * tick);
        }

        public void ExecuteMarkers(double prevTime, double currentTime)
        {
            Player.SendMarkers(prevTime, currentTime);
            SendOwnMarkers(prevTime, currentTime);
        }

        /// <summary>Keeps it at the time of a clip that plays it inside another timeline.</summary>
        internal void Follow(double time)
        {
            var from = Player.Time;
            Player.Follow(time);
            if (time > from) SendOwnMarkers(from, time);
        }

        internal void Discard()
        {
            Player.Object.DestroyNow();
            foreach (var hit in TimelineParts.Of(Timeline).OfType<HitClip>()) hit.Trigger?.Object.DestroyNow();
        }

        private void SendOwnMarkers(double from, double to)
        {
            for (var i = 0; i < Timeline.Markers.Count; i++)
            {
                if (Timeline.Markers[i].IsPassed(from, to)) Player.SendTo(_owner.Receivers, Timeline.Markers[i]);
            }
        }

        private object? BindingOf(Track track) =>
            track.On != "" ? _owner.Object.FindDeep(track.On)
            : track is FigureTrack ? (track.Group == ChangeGroup ? null : _owner.Animator)
            : _owner.Receivers;

        private void Goto(double? time) => Player.Time = time ?? Player.Time;
    }
}
