using System.ComponentModel;
using System.Diagnostics;

namespace VkoUI;

/// <summary>Shows web pages outside the game.</summary>
public interface IBrowser
{
    /// <summary>Answers whether the page was handed over.</summary>
    bool Show(Uri page);
}

public static class Browser
{
    /// <summary>Opens a web address: one of our server in the game, any other in the player's browser.</summary>
    public static bool OpenURL(string? url)
    {
        if (PageAt(url) is { } page)
            return (IsOurs(page) && WebModals.TryOpenAnywhere(url!)) || GameServices.Get<IBrowser>().Show(page);
        DefaultLogger.LogWarning($"\"{url}\" is no web address and is not opened");
        return false;
    }

    public static bool IsOurs(Uri page) => new[] { ServerSettings.ApiServerHost, ServerSettings.WebHtmlHost }
        .Any(root => new Uri(root).GetLeftPart(UriPartial.Authority) == page.GetLeftPart(UriPartial.Authority));

    /// <summary>Only https is a page, or http on this machine.</summary>
    public static Uri? PageAt(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var page)
        && page is { Scheme: "https" } or { Scheme: "http", IsLoopback: true } ? page : null;
}

/// <summary>The browser that the player has chosen in the system.</summary>
public sealed class SystemBrowser : IBrowser
{
    public bool Show(Uri page)
    {
        try
        {
            // The system's opener gets the address as one argument; no command line is put together.
            using var opener = Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception e)
        {
            DefaultLogger.LogWarning($"No browser could be opened: {e.Message}");
            return false;
        }
    }
}

/// <summary>Opens nothing, and notes what it was asked for.</summary>
public sealed class NotingBrowser : IBrowser
{
    public List<Uri> Shown { get; } = [];

    public bool Show(Uri page)
    {
        Shown.Add(page);
        return true;
    }
}
