using Tarnel.Error;

namespace Tarnel.Tests.Assets;

/// <summary>Takes the place of the game's error dialogs and answers each at once.</summary>
sealed class ShownErrors : IErrorDialog
{
    public List<string> Messages { get; } = [];
    public Func<bool> Answer { get; set; } = () => false;
    public bool IsReady => true;

    public static ShownErrors Of(TestGame game)
    {
        var dialog = new ShownErrors();
        game.Container.Unbind<IErrorDialog>();
        game.Container.BindInstance<IErrorDialog>(dialog);
        return dialog;
    }

    public Task<bool> OpenAsync(string title, string message, string? positiveButton, string negativeButton)
    {
        Messages.Add(message);
        return Task.FromResult(Answer());
    }
}
