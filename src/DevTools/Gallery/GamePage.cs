using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>
/// A page of the gallery that shows something of the game. It and all below it are injected from the game's container
/// before they are created; its layout is content/gallery/CLASS.xml, where there is one.
/// </summary>
public abstract class GamePage : GalleryPage
{
    [Inject] private readonly Container _container = null!;

    protected Container Container => _container;

    public static PageSource SourceFor(Container game) =>
        new(typeof(GamePage).Assembly, game.Resolve<AssetStore>(), "gallery/", game.InjectTree);

    /// <summary>A step that is played against the whole window: dialogs stand outside the page.</summary>
    protected static PageStep WindowStep(string name, params string[] lines) => Await(name, async () =>
    {
        using var driver = new Driver(World.Current, new ObjectStage(World.Current));
        await Step(name, lines).Play(driver);
    });

    protected void WhenClicked(string button, Action action) =>
        Object.FindDeep(button)!.Get<Button>()!.Clicked += action;

    /// <summary>Signs the gallery's own player in; such a page is marked <see cref="NeedsServerAttribute"/>.</summary>
    protected Task SignInAsync() => _container.Resolve<QuickSignIn>().RunAsync();

    /// <summary>
    /// Makes the objects of a document, injected like the page. Without a parent they stand in space.
    /// </summary>
    protected async Task<SceneObject> CreateAsync(string address, SceneObject? parent = null)
    {
        var template = await LoadAsync<Template>(address);
        return template.Create(parent ?? Space, _container.InjectTree);
    }
}
