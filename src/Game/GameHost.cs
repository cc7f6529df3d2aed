using System.Reflection;
using System.Text.Json;

namespace Tarnel;

/// <summary>What the game gets from the program that runs it: the window's, or a test.</summary>
/// <param name="Content">The content that came with the program.</param>
/// <param name="DataDirectory">Where the game may keep files of its own.</param>
/// <param name="LocalServer">What "settings/servers.json" calls the local server.</param>
public sealed record GameHost(PreferenceStore Preferences, ContentFolder Content, string DataDirectory, Uri LocalServer)
{
    public string SettingsDirectory { get; init; } = Path.Combine(AppContext.BaseDirectory, "settings");

    /// <summary>Spoken until the player has chosen a language.</summary>
    public TPLanguage.Language SystemLanguage { get; init; } = TPLanguage.English;

    /// <summary>Opens web pages. Tests and driven runs keep the one that only notes them.</summary>
    public IBrowser Browser { get; init; } = new NotingBrowser();

    /// <summary>Tests and driven runs keep the one that only notes what it was asked for.</summary>
    public IDesktop Desktop { get; init; } = new NotingDesktop();

    /// <summary>Beside the engine and the game: whose components and states documents may name.</summary>
    public Assembly[] AddedCode { get; init; } = [];

    /// <summary>What others join this player's server with; null where it isn't open to them.</summary>
    public string? HostCode { get; init; }

    /// <summary>Whether the player is on a server of his own that lets nobody else in.</summary>
    public bool IsClosed => ServerControl is not null && HostCode is null;

    /// <summary>Lets a new player in on another's server; null on one's own.</summary>
    public string? Invitation { get; init; }

    /// <summary>The player whom a guest brings from home.</summary>
    public JsonElement? Traveller { get; init; }

    /// <summary>The key of a device that has none yet; without one it makes its own.</summary>
    public string? FirstKey { get; init; }

    /// <summary>The way to the rooms of co-op play; without one they are asked over the network.</summary>
    public IRoomRoad? RoomRoad { get; init; }

    /// <summary>The local server, where it runs inside this program.</summary>
    public ILocalServer? ServerControl { get; init; }
}
