namespace Tarnel.Error;

/// <summary>Opens a dialog over everything else. Of several, the last bound that is ready is asked first.</summary>
public interface IErrorDialog
{
    /// <summary>Whether it can open now.</summary>
    bool IsReady { get; }

    /// <summary>Ends when the player has chosen: true for the positive button, which an alert doesn't have.</summary>
    Task<bool> OpenAsync(string title, string message, string? positiveButton, string negativeButton);
}

/// <summary>The dialogs of error actions, written by the labels of their texts.</summary>
public sealed class ErrorDialogs(Container container, ErrorTexts texts)
{
    /// <summary>How many wait for the player.</summary>
    public int OpenCount { get; private set; }

    public Task AlertAsync(string title, string message, string button) => OpenAsync(title, message, null, button);

    public async Task<bool> OpenAsync(string title, string message, string? positiveButton, string negativeButton)
    {
        foreach (var dialog in container.ResolveAll<IErrorDialog>().Where(dialog => dialog.IsReady).Reverse())
        {
            OpenCount++;
            try
            {
                return await dialog.OpenAsync(
                    texts[title], texts[message], positiveButton is null ? null : texts[positiveButton],
                    texts[negativeButton]);
            }
            catch (Exception e) when (!World.Current.IsClosing)
            {
                DefaultLogger.LogException(e);
            }
            finally
            {
                OpenCount--;
            }
        }
        DefaultLogger.LogError($"No dialog could show \"{texts[title]}\": {texts[message]}");
        return false;
    }
}
