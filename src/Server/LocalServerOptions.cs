using Tarnel.Engine.Content;
using Tarnel.Server.Hosting;

namespace Tarnel.Server;

public sealed record LocalServerOptions
{
    /// <summary>Where the players' data is kept; made when missing.</summary>
    public required string DataDirectory { get; init; }

    /// <summary>Where "servers.json" and "local-server.json" are.</summary>
    public string SettingsDirectory { get; init; } = Path.Combine(AppContext.BaseDirectory, "settings");

    /// <summary>The compiled content, for the master tables.</summary>
    public required IContentSource Content { get; init; }

    /// <summary>0 takes a free port.</summary>
    public int Port { get; init; }

    /// <summary>Opens it to other machines too, over TLS; without it nothing else can reach it.</summary>
    public HostingTerms? Hosting { get; init; }

    /// <summary>
    /// Whether the "debug/" routes, which give anything for nothing, are served to callers on this machine.
    /// </summary>
    public bool ServesDebugRoutes { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Draws lotteries and drops.</summary>
    public Random Random { get; init; } = Random.Shared;

    /// <summary>One line a request, and every failure.</summary>
    public Action<string> Log { get; init; } = _ => { };
}
