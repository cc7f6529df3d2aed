namespace Tarnel;

/// <summary>What of a face can have an expression of its own. An option is an overlay, such as "Cheek".</summary>
public enum FacePart { Face, Eye, Mouth, Option }

/// <summary>
/// The face of a figure. Below the node "Mesh" lie the layers: "Face" with a node for each expression, its "EyeClose"
/// and its "Talk", and the overlays "Option_Cheek" and "Option_Sweat". An expression has "Eye" with "EyeOpen" and
/// perhaps "EyePanning", and "Mouth". Eyes that laugh or are closed have neither name: they stay, and don't blink.
/// </summary>
public sealed class AdvCharacterAnimator : Component
{
    public const string Neutral = "Neutral";

    private const string FaceLayer = "Face", EyeOpen = "EyeOpen", EyePanning = "EyePanning";
    private const float LongestTalk = 100;

    private readonly List<SceneObject> _faces = [];
    private readonly List<(FacePart Part, string Expression, SceneObject Node)> _features = [];
    private readonly Dictionary<FacePart, string> _own = [];
    private readonly List<SceneObject> _overlays = [];
    private SceneObject? _closedEyes;
    private AdvLipSyncAnimation? _lips;
    private bool _showCheek, _showSweat, _showPanning, _eyeBlink = true, _forceClose;

    /// <summary>The nodes of the plain face that the figure has in battles; these take their place.</summary>
    [Field] public string[] Replaces { get; set; } = ["EyeR", "EyeL", "BrowR", "BrowL", "Mouth"];

    [Field] public AdvBlinkAnimationConfig Blinking { get; set; } = new();
    [Field] public AdvCharacterPreset? CharacterPreset { get; set; }

    public bool IsInitialized { get; private set; }
    public string CurrentFaceName { get; private set; } = Neutral;
    public AdvCharacterSetting CurrentSetting { get; } = new();
    public IEnumerable<string> faceList => _faces.Select(face => face.Name);
    public bool IsTalking => _lips?.IsPlaying() == true;

    public void Initialize()
    {
        if (IsInitialized) return;
        IsInitialized = true;
        if (Object.FindDeep("Mesh") is not { } root)
        {
            Log.Error($"AdvCharacterAnimator: {Object.Name} のパーツルートが設定されておりません。");
            return;
        }
        HidePlainFace(root.Parent!, root);
        _overlays.AddRange(root.Children.Where(layer => layer.Name.StartsWith("Option_", StringComparison.Ordinal)));
        foreach (var part in root.Find(FaceLayer)?.Children.ToArray() ?? [])
        {
            if (part.Name == "EyeClose") _closedEyes = part;
            else if (part.Name != "Talk") AddFace(part);
            else _lips = part.Children is [var first, ..] ? first.GetOrAdd<AdvLipSyncAnimation>() : null;
        }
        _closedEyes?.ActiveSelf = false;
        _lips?.OnStopCallback = () => SubmitAnimation(0);
        SubmitAnimation(0);
    }

    /// <summary>A face that it lacks is the neutral one, without blinking.</summary>
    public void ChangeFace(string face, bool blink)
    {
        Initialize();
        (CurrentFaceName, _eyeBlink) = faceList.Contains(face) ? (face, blink) : (Neutral, false);
        SubmitAnimation(0);
    }

    /// <summary>Lays the eyes, the mouth or an overlay of an expression over the present face; none takes them off.
    /// False where it has none of that name.</summary>
    public bool ChangePart(FacePart part, string? expression, bool blink)
    {
        Initialize();
        if (part == FacePart.Face)
        {
            ChangeFace(expression ?? Neutral, blink);
            return true;
        }
        if (expression is null) _own.Remove(part);
        else if (Knows(part, expression)) _own[part] = expression;
        else return false;
        SubmitAnimation(0);
        return true;
    }

    public void VisibleCheek(bool visible, float duration) => Change(ref _showCheek, visible, duration);
    public void VisibleSweat(bool visible, float duration) => Change(ref _showSweat, visible, duration);
    public void VisiblePanning(bool visible) => Change(ref _showPanning, visible, 0);
    public void ForceCloseEye(bool enable) => Change(ref _forceClose, enable, 0);

    public void PlayTalk()
    {
        Initialize();
        _lips?.PlayLipSync(null, LongestTalk);
        SubmitAnimation(0);
    }

    public void StopTalk() => _lips?.StopLipSync();

    public AdvCharacterPreset.Preset? SearchPreset(string presetName) =>
        CharacterPreset?.Find(presetName) ?? AdvCharacterPreset.Common.Find(presetName);

    /// <param name="timeSec">Only the overlays fade; all else changes at once.</param>
    public void SubmitAnimation(float timeSec)
    {
        foreach (var overlay in _overlays)
        {
            var isShown = (_showCheek && IsOption(overlay, "Cheek")) || (_showSweat && IsOption(overlay, "Sweat"))
                || (_own.TryGetValue(FacePart.Option, out var option) && IsOption(overlay, option));
            var fader = overlay.GetOrAdd<MeshFader>();
            fader.Initialize();
            if (fader.GetTargetValue() != (isShown ? 1 : 0) || !fader.IsFading())
                fader.StartFade(isShown ? 1 : 0, overlay.Parent!.IsActive ? timeSec : 0, autoActive: true);
        }
        foreach (var face in _faces) face.ActiveSelf = face.Name == CurrentFaceName;
        foreach (var (part, expression, node) in _features)
            node.ActiveSelf = expression == ExpressionOf(part) && !(part == FacePart.Mouth && IsTalking);
        _lips?.Object.ActiveSelf = IsTalking;
        ArrangeEyes();
    }

    /// <summary>Whose eyes, or whose mouth, it has now.</summary>
    public string ExpressionOf(FacePart part) => _own.GetValueOrDefault(part, CurrentFaceName);

    protected override void OnCreate() => Initialize();

    private void Change(ref bool flag, bool value, float duration)
    {
        Initialize();
        flag = value;
        SubmitAnimation(duration);
    }

    private void HidePlainFace(SceneObject node, SceneObject except)
    {
        foreach (var child in node.Children.Where(child => child != except))
        {
            if (Replaces.Contains(child.Name)) child.ActiveSelf = false;
            else HidePlainFace(child, except);
        }
    }

    /// <summary>Its eyes and its mouth stand beside it from now on, so that each can be shown without the rest.</summary>
    private void AddFace(SceneObject face)
    {
        _faces.Add(face);
        foreach (var part in (ReadOnlySpan<FacePart>)[FacePart.Eye, FacePart.Mouth])
        {
            if (face.Find($"{part}") is not { } node) continue;
            node.SetParent(face.Parent);
            _features.Add((part, face.Name, node));
        }
    }

    private bool Knows(FacePart part, string expression) => part == FacePart.Option
        ? _overlays.Exists(overlay => IsOption(overlay, expression))
        : _features.Exists(feature => feature.Part == part && feature.Expression == expression);

    private static bool IsOption(SceneObject overlay, string name) =>
        overlay.Name.StartsWith("Option_" + name, StringComparison.Ordinal);

    private void ArrangeEyes()
    {
        var eyes = _features.Find(feature => feature is { Part: FacePart.Eye, Node.ActiveSelf: true }).Node?.Children ?? [];
        var kind = _showPanning && eyes.Any(eye => eye.Name == EyePanning) ? EyePanning : EyeOpen;
        foreach (var eye in eyes.Where(eye => eye.Name is EyeOpen or EyePanning)) eye.ActiveSelf = eye.Name == kind;

        // Handed over at each change: a face that doesn't blink must not keep the next one from it.
        eyes.FirstOrDefault(eye => eye.Name == kind)?.GetOrAdd<AdvBlinkAnimation>()
            .Use(Blinking, _eyeBlink || _forceClose ? _closedEyes : null, _forceClose);
    }
}
