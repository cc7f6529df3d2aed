namespace Tarnel.Fadv;

/// <summary>
/// Somebody in a field: a figure by its label in the dictionary, which turns and makes gestures when asked.
/// </summary>
public abstract class FadvPerson : Component, IUpdate
{
    private const float DegreesPerSecond = 720;
    private const string Emoticon = "effects/VFX/Fx_Emoticon_1/Fx_Emoticon_1_Ex";

    private PrimitiveAssetLoader<Template>? _loader, _emoticonLoader;
    private Task<FxEmoticonManager>? _emoticon;
    private float _yaw;

    /// <summary>What scripts call them; the name of their object unless given.</summary>
    [Field] public string Label { get => field ?? Object.Name; set; }

    /// <summary>Degrees from z to the right: 180 is towards the camera.</summary>
    [Field] public float Facing { get; set; } = 180;

    /// <summary>The motion in which they stand.</summary>
    [Field] public string defaultAnimationId { get; set; } = FigureActor.Idle;

    public FigureActor? Actor { get; private set; }

    /// <summary>What turns with them.</summary>
    public SceneObject Turntable => field ??= new SceneObject("Model", Object);

    public string? FigurePath => _loader?.FilePath;

    protected internal virtual bool IsHeld => false;

    public virtual async Task OnInitialize()
    {
        _loader = PrimitiveAssetLoader<Template>.Instantiate(FigureAddress.Of(FindAssetPath()));
        var figure = await _loader.UseAsync();
        Actor = FigureActor.Create(figure, Turntable);
        if (!Actor.Rest(defaultAnimationId, 0))
            Log.Error($"[{GetType().Name}] {Object.Name} anim:{defaultAnimationId} Can't Play");
        TurnAtOnce(Facing);
    }

    /// <summary>The sign over their head; it is made when it is first wanted.</summary>
    public Task<FxEmoticonManager> GetEmoticonAsync() => _emoticon ??= LoadEmoticonAsync();

    public async Task EmoteAsync(string sign)
    {
        var emoticon = await GetEmoticonAsync();
        if (!emoticon.Play(sign)) AdventureLogger.LogW($"{Object.Name}: there is no sign {sign}");
    }

    public void TurnAtOnce(float facing)
    {
        Facing = _yaw = facing;
        Turntable.Transform.LocalRotation = Angles.ToRotation(new Vector3(0, _yaw, 0));
    }

    public void Face(Vector3 direction)
    {
        if (direction.Flat() != Vector2.Zero) Facing = float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z));
    }

    public virtual void Update()
    {
        if (Actor is null) return;
        Actor.Clips.Speed = IsHeld ? 0 : 1;
        var left = MathF.IEEERemainder(Facing - _yaw, 360);
        if (left == 0) return;
        var (target, most) = (Facing, DegreesPerSecond * Object.Clock.Delta);
        TurnAtOnce(Math.Abs(left) <= most ? target : _yaw + MathF.CopySign(most, left));
        Facing = target;
    }

    protected virtual string FindAssetPath() =>
        LuaScriptManager.Instance.LuaDictionary?.FindCharacter(Label)?.FieldAssetPath
        ?? throw new InvalidOperationException($"The dictionary doesn't know {Label}");

    protected override void OnEnable() => EventDispatcher.I.AddEventListener<FadvMotionEvent>(OnFadvMotionEvent);
    protected override void OnDisable() => EventDispatcher.I.RemoveEventListener<FadvMotionEvent>(OnFadvMotionEvent);

    protected override void OnDestroy()
    {
        _loader?.ForceUnload();
        _emoticonLoader?.ForceUnload();
    }

    private async Task<FxEmoticonManager> LoadEmoticonAsync()
    {
        _emoticonLoader = PrimitiveAssetLoader<Template>.Instantiate(Emoticon);
        var made = (await _emoticonLoader.UseAsync()).Create(Object).Get<FxEmoticonManager>()!;
        made.Setup(this);
        return made;
    }

    /// <summary>Does what a script asks for and the figure has no clip of.</summary>
    protected virtual void Force(string motion) =>
        DefaultLogger.LogError($"[メッセージ] obj:{Object.Name} motion:{motion}");

    protected virtual void EndForced() => Actor?.EndGesture();

    private void OnFadvMotionEvent(FadvMotionEvent e)
    {
        if (e.motion == FadvMotionEvent.EndForceAnimation) EndForced();
        else if (e.label == Label && Actor?.Gesture(e.motion) == false) Force(e.motion);
    }
}
