namespace Tarnel;

/// <summary>A state above the chooser of scenes that knows which one is loaded next.</summary>
public interface INextScene
{
    string? nextScenePath { set; }
}

/// <summary>For developers: lists the stages of the content and starts the chosen one.</summary>
public sealed class SelectSceneState : ModalState<UISelectSceneView>
{
    private const string Folder = "stages/";

    [Field] public StateLink toBattleState = null!;

    [Inject] private readonly BuiltInContent _content = null!;

    protected override void Show()
    {
        uiFade.FadeIn();
        var names = _content.Catalog.Bundles.SelectMany(bundle => bundle.Files)
            .Where(file => file.StartsWith(Folder, StringComparison.OrdinalIgnoreCase))
            .Select(file => file[Folder.Length..]).Where(file => !file.Contains('/'))
            .Select(file => Path.GetFileNameWithoutExtension(file)).Distinct().Order(StringComparer.Ordinal);
        var buttons = names.Select(name => new XIUICommonButton.Entity { label = name, onClick = () => Start(name) });
        view.Initialize(new UISelectSceneView.Entity { scenes = [.. buttons] });
    }

    private void Start(string scene) => uiFade.FadeOut(UIConstant.FADE_DURATION, () =>
    {
        Object.GetAbove<INextScene>()?.nextScenePath = scene;
        Follow(toBattleState);
    });
}
