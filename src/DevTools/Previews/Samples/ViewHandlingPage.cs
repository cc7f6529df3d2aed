/*
 * Shows a post screen and the letters opened from it, using views from the pool as the game's
 * screens do. OnLoadAsync loads both templates, makes the background and adds the post view, whose
 * buttons lead to Open. Open puts a letter into _letter, and Close fades it out and destroys it.
 * The canvas and the two handlers live in fields, so that OnDestroy can release them whatever is
 * on show.
 */
namespace VkoUI;

/// <summary>A screen whose view has no document, nor have the parts in it.</summary>
public sealed partial class UISamplePostView : UIClassBase
{
    [Part] private readonly XIUIText notice;
    [Part] private readonly XIUISamplePostBox morning, evening;
    [Part] private readonly XIUIButton backButton;
}

public sealed partial class XIUISamplePostBox : XIUICustomBase
{
    [Part] private readonly XIUILoadAssetImage seal;
    [Part] private readonly XIUIText sender;
    [Part<UIConstant.AttributeType>] private readonly XIUIFrame element;
    [Part] private readonly XIUIButton openButton;
}

[Page("View framework", "Handlers and the back key",
    "Views from the pool on the game's own canvas, as screens use them.",
    Frame = PageFrame.Window)]
public sealed class ViewHandlingPage : GamePage
{
    private const float FadeSeconds = 0.2f;

    [Inject] private readonly AndroidBackKeyPresenter _backKey = null!;

    private Canvas? _background;
    private UIViewHandler<UISamplePostView>? _post;
    private UIViewHandler<UISampleLetterModal>? _letter;

    /// <summary>
    /// The back key must take only the letter and leave the post view shown. The last check looks
    /// through the scenes, so a letter that was merely hidden would fail it.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        Step("Open a letter", "click morning/openButton", "wait UISampleLetterModal"),
        Step("The back key closes it", "key Escape", "gone UISampleLetterModal", "shown UISamplePostView"),
        Step("Open the other", "click evening/openButton", "wait UISampleLetterModal", "click closeButton"),
        Check("Its view has gone", () => !World.Scenes.All<UISampleLetterModal>().Any()),
    ];

    protected override async Task OnLoadAsync()
    {
        // Both templates are awaited before the post view exists, so a press on openButton can
        // build its letter at once.
        var post = await LoadAsync<Template>(UIAssetLoader<UISamplePostView>.Address);
        var letter = await LoadAsync<Template>(UIAssetLoader<UISampleLetterModal>.Address);
        _background = CanvasContainer.CreateCanvas("Background", sortingOrder: 1);
        await CreateAsync("gallery/parts/Preview", _background.Object);
        _backKey.Initialize();
        _post = UIViewPool.AddView<UISamplePostView>(post);
        // The back button fades the post view out and, after half a second, in again. The second
        // step asks for _post with ?. because it runs later, when the page may have gone.
        _post.view.Initialize(new()
        {
            notice = "Two letters have come for you.",
            morning = Box("Suvi", UIConstant.AttributeType.WATER),
            evening = Box("Calder", UIConstant.AttributeType.FIRE),
            backButton = { onClick = () => _post.FadeOut(FadeSeconds, () => _post?.FadeIn(FadeSeconds, delay: 0.5f)) },
        });

        // Builds one box. The seal's path uses the number of the element, not its name, and the
        // press keeps the loaded letter template and the sender for Open.
        XIUISamplePostBox.Entity Box(string sender, UIConstant.AttributeType element) => new()
        {
            seal = $"Icon/Element/{(int)element}", sender = sender, element = element,
            openButton = { onClick = () => Open(letter, sender) },
        };
    }

    /// <summary>
    /// _letter is null when no letter was opened, and the other fields when loading didn't get that
    /// far, so these calls must bear null.
    /// </summary>
    protected override void OnDestroy()
    {
        _backKey.Dispose();
        CanvasContainer.SafeDestroy(ref _background);
        UIViewHandler.SafeDestroy(ref _letter);
        UIViewHandler.SafeDestroy(ref _post);
    }

    private void Open(Template template, string sender)
    {
        // Takes away the letter before, so that _letter holds the one handler to release. At the
        // first call it is still null.
        UIViewHandler.SafeDestroy(ref _letter);
        _letter = UIViewPool.AddView<UISampleLetterModal>(template);
        // isReceived is true from the start, so this letter's receive button is locked and only
        // closing is left.
        _letter.view.Initialize(new()
        {
            title = $"A letter from {sender}",
            message = "Come by when the lamps are lit.",
            daysLeft = 30,
            gift = { thumb = "Icon/gold", label = "Coins × 200" },
            rarity = 2,
            isReceived = true,
            closeButton = { onClick = Close },
        });
    }

    /// <summary>
    /// Destroys the handler in the callback of the fade, because doing so at once would cut the
    /// fade short.
    /// </summary>
    private void Close() => _letter?.FadeOut(FadeSeconds, () => UIViewHandler.SafeDestroy(ref _letter));
}
