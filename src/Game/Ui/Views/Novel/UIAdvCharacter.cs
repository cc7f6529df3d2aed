/*
 * Shows one story figure at a time and keeps its opacity. A figure arrives in two ways: Set loads
 * a template by its path and instantiates it when the load is done, or a caller that has the
 * template calls InstantiateFromTemplate itself. UIAdvCharacter only forwards to XIUIAdvCharacter,
 * which owns the loader and the controller. Weight and alpha are stored apart from the figure, so
 * they can be set before there is one and outlast its replacement.
 */
namespace VkoUI;

/// <summary>Somebody's portrait in a story.</summary>
public sealed partial class UIAdvCharacter : UIClassBase
{
    [Field] private readonly XIUIAdvCharacter _baseCharacter;

    [Spare] public string displayName { get; set; } = "";
    public float weight { get => _baseCharacter.weight; set => _baseCharacter.weight = value; }
    public float alpha { get => _baseCharacter.alpha; set => _baseCharacter.alpha = value; }

    public AdvCharacterController? GetController() => _baseCharacter.GetController();
    public AdvCharacterController InstantiateFromTemplate(Template figure) =>
        _baseCharacter.InstantiateFromTemplate(figure);
    [Spare] public void LoadFromPath(string characterPath) => _baseCharacter.Set(characterPath);
}

/// <summary>Holds one portrait, as opaque as its weight times its alpha.</summary>
public sealed class XIUIAdvCharacter : XIUIData, IPart<string?>
{
    private AdvCharacterController? _controller;
    private PrimitiveAssetLoader<Template>? _loader;

    public string characterPath { get; private set; } = "";
    /// <summary>
    /// Without a figure the value is only stored. With weight 0.5 and alpha 0.5 the figure gets
    /// 0.25.
    /// </summary>
    public float weight { get; set { field = value; SubmitColor(); } } = 1;
    public float alpha { get; set { field = value; SubmitColor(); } } = 1;

    /// <summary>
    /// A destroyed controller counts as none, so callers need to check for null only.
    /// </summary>
    public AdvCharacterController? GetController() => _controller.Exists() ? _controller : null;

    /// <summary>Loads the figure at an address, unless that is the one shown.</summary>
    public void Set(string? path)
    {
        if (path == characterPath) return;
        // The old figure and its loader go before the new path is stored, so nothing is shown
        // while the next one loads.
        DeleteInstance();
        // Null is stored as an empty string, and either one ends here with the place left empty.
        if ((characterPath = path ?? "").Length == 0) return;
        _loader = PrimitiveAssetLoader<Template>.Instantiate(FigureAddress.Of(characterPath));
        _loader.Load(loaded => InstantiateFromTemplate(loaded.asset!));
    }

    public AdvCharacterController InstantiateFromTemplate(Template figure)
    {
        GetController()?.Object.Destroy();
        _controller = SceneObject.CreateRect(AdvCharacterSetting.FirstPose, Object).Add<AdvCharacterController>();
        _controller.Initialize(figure);
        // The new controller knows nothing of the stored weight and alpha until they are
        // submitted.
        SubmitColor();
        return _controller;
    }

    public void DeleteInstance()
    {
        _loader?.ForceUnload();
        GetController()?.Object.Destroy();
        (_loader, _controller) = (null, null);
    }

    public void SubmitColor() => GetController()?.SetAlpha(weight * alpha);

    protected override void OnDestroy() => _loader?.ForceUnload();
}
