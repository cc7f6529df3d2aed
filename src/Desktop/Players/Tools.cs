using Tarnel.Engine.Content;
using Tarnel.Engine.Injection;
using Tarnel.Engine.Raylib;

namespace Tarnel.Desktop;

/// <summary>Players have none. Each member stands for its namesake in Developers/.</summary>
internal static class Tools
{
    public static bool AreHere => false;

    public static int? Run(Options _) => null;

    public static Container Compose(GameHost host) => GameComposition.Compose(host);

    public static IDisposable? AddTo(GameWindow _, Container __, ContentFolder ___, Options ____) => null;

    public static Task? Start(Options _, Container __, GameWindow ___) => null;
}
