using Tarnel.Engine.Gallery;

namespace Tarnel.Error;

/// <summary>
/// The dialog that needs no content: it comes with the program, and serves while no other one is ready.
/// </summary>
public sealed class BuiltInErrorDialog : IErrorDialog
{
    private readonly AssetStore _assets = new(new GalleryContent(typeof(BuiltInErrorDialog).Assembly));

    public BuiltInErrorDialog() =>
        new TemplateLoader(typeof(World).Assembly, typeof(ErrorDialog).Assembly).AddTo(_assets);

    public bool IsReady => !World.Current.IsClosing;

    public async Task<bool> OpenAsync(string title, string message, string? positiveButton, string negativeButton)
    {
        using var template = _assets.Load<Template>(nameof(ErrorDialog));
        var made = (await template).Create();
        made.MoveTo(World.Current.Scenes.Lasting);
        return await made.Get<ErrorDialog>()!.AskAsync(title, message, positiveButton, negativeButton);
    }
}
