using Tarnel.Engine.Figures;

namespace Tarnel.Fadv;

/// <summary>
/// The fighter in somebody who stands in a field: their commands, and motions with their sounds and effects. Only those
/// have one of whom a timeline asks such a thing, as it costs what a unit of a battle does. While it does nothing, their
/// figure is its <see cref="FigureActor"/>'s.
/// </summary>
public sealed class FadvUnit : Component, IUpdate, IAfterAnimation
{
    private const string Body = "battle/Character", Fighters = "timelines/Battle/Fighters/";

    private PrimitiveAssetLoader<Template>? _body;
    private PrimitiveAssetLoader<TimelineSet>? _moves;
    private FadvAnimationClip? _clip;
    private TimelineAnimator.Animation? _motion;
    private double _elapsed, _shown;
    private bool _isCommanded;

    public CharacterUnitController Controller { get; private set; } = null!;

    /// <summary>The motion that it plays by itself, commands aside.</summary>
    public string? Motion => _motion?.Id;

    private FadvCharacterHolder Holder => field ??= Get<FadvCharacterHolder>()!;
    private TimelineAnimator Animator => Controller.TimelineAnimator;

    /// <summary>What of a motion's effects must be loaded before it plays.</summary>
    public IEnumerable<long> EffectIds(string animationId) =>
        Animator.GetAnimation(animationId) is { } motion ? EffectsOf(motion) : [];

    public IEnumerable<long> AllEffectIds => Animator.Animations.SelectMany(EffectsOf).Distinct();

    public async Task InitializeAsync(LuaCharacterData? data)
    {
        _body = PrimitiveAssetLoader<Template>.Instantiate(Body);
        _moves = PrimitiveAssetLoader<TimelineSet>.Instantiate(Fighters + (data?.Label ?? LuaDictionary.HeroMan));
        var (body, moves) = (await _body.UseAsync(), await _moves.UseAsync());
        var figure = Holder.Actor!.Object;
        Controller = body.Create(Holder.Turntable, made =>
        {
            // It runs by the field's time, and turns with its holder instead of being mirrored.
            made.Add<GroupGlobalClock>().SetParentType(GroupGlobalClock.ParentType.ABOVE);
            made.Transform.LocalRotation = Angles.ToRotation(new Vector3(0, -90, 0));
            made.Get<TimelineAnimator>()!.Source = moves;
            var model = made.Find("Model")!;
            model.Transform.LocalRotation = Angles.ToRotation(new Vector3(0, 90, 0));
            figure.SetParent(model);
            (figure.Transform.LocalPosition, figure.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }).Get<CharacterUnitController>()!;
        Controller.CharacterId = data?.MasterId ?? 0;
        Controller.Turned = Holder.Face;
        Controller.Initialize();
        Controller.SetMode(CharacterUnitController.Mode.Normal);
        (Controller.DisableRootMotion, Controller.DisableParametersUpdate) = (true, true);
        (Controller.DisableAttack, Controller.DisableDamage, Controller.UseCollision) = (true, true, false);
        Controller.PlayerInputClient.activeInput = false;
        Controller.Object.Find("Model")!.Transform.LocalScale = Vector3.One;
        figure.Get<Figure>()!.RootMoved += (_, step) =>
        {
            if (_clip is { needRootMotion: true }) Holder.Transform.Position += step;
        };
        LetGo();
    }

    /// <summary>Begins a motion of the unit; false where it has none of that id.</summary>
    public bool Play(FadvAnimationClip clip)
    {
        if (Animator.GetAnimation(clip.AnimationId) is not { } motion) return false;
        LetGo();
        (_clip, _motion, _elapsed, _shown) = (clip, motion, 0, clip.AnimationStartTime);
        return true;
    }

    /// <summary>To be given in each frame for as long as it holds.</summary>
    public void Command(StateCommand command)
    {
        if (!_isCommanded)
        {
            LetGo();
            Controller.SetIdleState();
            Controller.VisibleBehaviourTreeUpdate(true);
            (_isCommanded, Animator.ManualUpdate) = (true, true);
        }
        Controller.AddStateCommand(command);
        Controller.ClearIgnoreCommandUnitStates();
    }

    /// <summary>Gives the figure back to its actor.</summary>
    public void LetGo()
    {
        var wasBusy = _isCommanded || _motion is not null;
        (_isCommanded, _motion, _clip, Animator.ManualUpdate) = (false, null, null, false);
        Controller.VisibleBehaviourTreeUpdate(false);
        Animator.Stop();
        if (wasBusy) Holder.Actor!.Resume();
    }

    /// <summary>Their holder goes where the unit has gone, with all that follows it.</summary>
    public void Update()
    {
        if (!_isCommanded) return;
        var moved = Controller.Position;
        Controller.Transform.LocalPosition = Vector3.Zero;
        Holder.Transform.Position = moved;
        if (Controller is { UnitState: UnitState.Wait, StateCommands.Count: 0 }) LetGo();
    }

    void IAfterAnimation.AfterAnimation()
    {
        if (_motion is null || _clip is null || Holder.IsHeld) return;
        _elapsed += Object.Clock.Delta * _clip.AnimationSpeed;
        if (FindTime(_motion, _clip, _elapsed) is not { } time)
        {
            LetGo();
            return;
        }
        if (time < _shown) _shown = time;
        _motion.Player.Time = _shown;
        _motion.Player.Evaluate(time - _shown);
        var markers = _motion.Timeline.Markers;
        for (var i = 0; i < markers.Count; i++)
        {
            if (markers[i].IsPassed(_shown, time) && IsWanted(markers[i], _clip))
                _motion.Player.SendTo(Animator.Receivers, markers[i]);
        }
        _shown = time;
    }

    protected override void OnDestroy()
    {
        _body?.ForceUnload();
        _moves?.ForceUnload();
    }

    /// <summary>A segment that goes on beyond its end repeats the loop in it, or else all of it.</summary>
    internal static double? FindTime(TimelineAnimator.Animation motion, FadvAnimationClip clip, double elapsed)
    {
        var (start, end) = (clip.AnimationStartTime, clip.AnimationEndTime > 0 ? clip.AnimationEndTime : motion.Duration);
        if (elapsed <= end - start) return start + elapsed;
        if (!clip.needLoop) return null;
        var loop = motion.GetLoopClip(0) is { } found && found.Start > start && found.End <= end ? found : null;
        var (from, length) = loop is null ? (start, end - start) : (loop.Start, loop.Duration);
        return from + (elapsed - (end - start)) % length;
    }

    private static bool IsWanted(Marker marker, FadvAnimationClip clip) => marker switch
    {
        SoundSignal => clip.evaluateSoundSignal,
        VoiceSignal => clip.evaluateVoiceSignal,
        ISystemEffectSignal => clip.evaluateKvfxTrigger,
        _ => false,
    };

    private static IEnumerable<long> EffectsOf(TimelineAnimator.Animation motion) =>
        motion.Timeline.Markers.OfType<SystemEffectSignal>().Select(signal => signal.EffectId).Distinct();
}
