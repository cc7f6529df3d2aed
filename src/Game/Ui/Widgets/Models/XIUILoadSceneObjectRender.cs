using Tarnel.Engine.Figures;

namespace VkoUI;

/// <summary>
/// Shows a figure inside a view, facing the player and standing near the lower edge. Its id is a model's path as the
/// master tables and models give it. Out of sight the figure rests and nothing is drawn.
/// </summary>
public sealed class XIUILoadSceneObjectRender : XIUIData, IPart<string?>, ILateUpdate
{
    /// <summary>The part of the height that lies below the feet.</summary>
    private const float Floor = 0.06f;

    private const float CameraPitch = 6, CameraDistance = 30;

    /// <summary>Metres to the right, up and away; degrees from facing the player.</summary>
    [Field] private Vector3 _modelPosition, _modelRotation = new(0, 20, 0);

    [Field] private Vector3 _modelScale = Vector3.One;

    private PrimitiveAssetLoader<Template>? _loader;
    private SceneObject? _progress;

    [Field] public string loadFormat { get; set; } = "{0}";
    [Field] public string loadId { get; set; } = "";
    [Field] public bool awakeOnLoad { get; set; }
    [Field] public Template? progressTemplate { get; set; }

    /// <summary>Stands in while there is no figure.</summary>
    [Field(Owns = true)] public SceneObject? emptyObject { get; set; }

    [Field] public string animationName { get; set; } = "";
    [Field] public List<string> animationNameList { get; set; } = [];

    /// <summary>Whether the list is played once, its last clip for ever, rather than round and round.</summary>
    [Field] public bool sequentialAnimation { get; set; }

    [Field] public bool dontDisplay { get; set; }

    /// <summary>Outside this rectangle, such as that of a list, the figure rests.</summary>
    [Field] public RectTransform? viewPort { get; set; }

    /// <summary>Half the height that is seen, in metres.</summary>
    [Field] public float orthographicSize { get; set; } = 1;

    /// <summary>Whether a figure that is too large for the picture, as bosses are, is made smaller.</summary>
    [Field] public bool fitsModel { get; set; }

    /// <summary>Whether the camera follows where clips move the figure.</summary>
    [Field] public bool useRootMotion { get; set; }

    public SceneObject? displayObject { get; private set; }
    public Figure? figure => displayObject?.GetBelow<Figure>().FirstOrDefault();

    /// <summary>Runs when a figure is shown.</summary>
    public Action? onComplete { get; set; }

    /// <summary>Runs in its place when the figure can't be had.</summary>
    public Action? onFailed { get; set; }

    [Spare] public Vector3 BasePosition => _modelPosition;
    [Spare] public Vector3 BaseScale => _modelScale;

    private SceneView View => field ??= Object.Get<SceneView>() ?? Object.Add<SceneView>(v => v.TakesTouches = false);

    public void Set(string? id)
    {
        if (IsLoaded(id)) return;
        loadId = id ?? "";
        Load();
    }

    /// <summary>Also while it is still loading.</summary>
    public bool IsLoaded(string? id) => loadId == (id ?? "") && (_loader is not null || loadId == "");

    public void Load()
    {
        Clear();
        if (loadId.Length == 0) return;
        _progress = progressTemplate?.Create(Object);
        var address = FigureAddress.Of(TextFormatUtil.FormatIgnoreErrorFormat(loadFormat, loadId));
        LoadAsync(_loader = PrimitiveAssetLoader<Template>.Instantiate(address)).Forget();
    }

    /// <summary>Shows a document that the caller holds.</summary>
    [Spare] public void SetAsset(Template? asset)
    {
        if (asset is null) return;
        Clear();
        Show(asset);
    }

    public void SetObjectTransform(Vector3 position, Vector3 rotation, Vector3 scale)
    {
        (_modelPosition, _modelRotation, _modelScale) = (position, rotation, scale);
        Place();
    }

    [Spare] public void SetObjectPosition(float x, float y, float z) =>
        SetObjectTransform(new(x, y, z), _modelRotation, _modelScale);

    /// <summary>Loops one clip in place of any list.</summary>
    public void PlayAnimation(string name)
    {
        (animationName, animationNameList, sequentialAnimation) = (name, [], false);
        InvokeCompleteAction();
    }

    /// <summary>Begins the animations anew.</summary>
    public void InvokeCompleteAction() =>
        figure?.Object.GetOrAdd<XIUILoadSceneObjectRenderScriptableAction>().Invoke(this);

    void ILateUpdate.LateUpdate()
    {
        var isSeen = !dontDisplay && IsInViewPort() && !IsFadedOut();
        displayObject?.ActiveSelf = isSeen || dontDisplay;
        View.RendererAlpha = isSeen && displayObject is not null ? 1 : 0;
        View.Camera.Enabled = View.RendererAlpha > 0 && View.Camera.Target is not null;
    }

    protected override void OnCreate()
    {
        if (awakeOnLoad && _loader is null) Load();
    }

    protected override void OnDestroy() => Clear();

    private async Task LoadAsync(PrimitiveAssetLoader<Template> loader)
    {
        try
        {
            var template = await loader.UseAsync();

            // A view that is destroyed before it was ever shown gets no OnDestroy.
            if (Object.IsDestroyed) Clear();
            else if (loader == _loader) Show(template);
        }
        catch (AssetLoadException e) when (loader == _loader)
        {
            DefaultLogger.LogWarning(e.Message);
            Clear();
            onFailed?.Invoke();
        }
    }

    private void Clear()
    {
        displayObject?.DestroyNow();
        _progress?.DestroyNow();
        (displayObject, _progress) = (null, null);
        if (emptyObject.Exists()) emptyObject.ActiveSelf = true;
        AssetLoaderUtility.SafeUnload(ref _loader);
    }

    private void Show(Template template)
    {
        _progress?.DestroyNow();
        _progress = null;
        emptyObject?.ActiveSelf = false;
        displayObject = template.Create(View.Stage);
        AimCamera();
        Place();
        onComplete?.Invoke();
        InvokeCompleteAction();
    }

    private void AimCamera()
    {
        var camera = View.Camera;
        (camera.IsOrthographic, camera.OrthographicSize) = (true, orthographicSize);
        var middle = Vector3.UnitY * orthographicSize * (1 - 2 * Floor);
        new Orbit(middle, 0, CameraPitch, CameraDistance).ApplyTo(camera);
        if (useRootMotion)
            camera.Object.GetOrAdd<XIUIFollowXCamera>().Target = figure?.FindNode(Clip.RootNode)?.Transform;
    }

    private void Place()
    {
        if (displayObject?.Transform is not { } model) return;
        model.LocalPosition = _modelPosition;
        model.LocalRotation = Angles.ToRotation(_modelRotation + Vector3.UnitY * 180);
        model.LocalScale = _modelScale * FittingScale();
    }

    private float FittingScale()
    {
        if (!fitsModel || figure?.Extent is not var (min, max)) return 1;
        var area = Object.Rect.Size;
        var height = 2 * orthographicSize * (1 - 2 * Floor);
        var breadth = MathF.Max(max.X - min.X, max.Z - min.Z);
        // A glow that is cut shows the edge of the picture.
        var top = displayObject!.GetBelow<Lamp>()
            .Aggregate(max.Y, (top, lamp) => MathF.Max(top, TopOf(lamp, displayObject!.Transform)));
        return MathF.Min(1, MathF.Min(height / top, height * area.X / area.Y / breadth));
    }

    private static float TopOf(Lamp lamp, Transform model) => model.ToLocal(lamp.Transform.Position).Y + lamp.Halo;

    private bool IsFadedOut()
    {
        for (var above = Object; above is not null; above = above.Parent)
        {
            if (above.Get<CanvasGroup>() is not { Enabled: true } group) continue;
            if (group.Alpha <= 0) return true;
            if (group.IgnoresParents) break;
        }
        return false;
    }

    private bool IsInViewPort()
    {
        if (viewPort is null) return true;
        var (own, port) = (Object.Rect.LocalRect, viewPort.LocalRect);
        var min = viewPort.ToLocal(Transform.ToWorld(new Vector3(own.Min, 0)));
        var max = viewPort.ToLocal(Transform.ToWorld(new Vector3(own.Max, 0)));
        return min.X < port.Max.X && max.X > port.Min.X && min.Y < port.Max.Y && max.Y > port.Min.Y;
    }
}
