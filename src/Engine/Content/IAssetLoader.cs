namespace Tarnel.Engine.Content;

/// <summary>Stands for one asset at one address. Making it loads nothing.</summary>
public interface IAssetLoader
{
    /// <summary>Whether a load is on its way.</summary>
    bool running { get; }

    /// <summary>Gives one use back; a load that nobody wants any more is cancelled.</summary>
    void Unload();

    /// <summary>Gives the asset up, whoever still uses it.</summary>
    void ForceUnload();
}

public interface IAssetLoader<T> : IAssetLoader where T : class?
{
    /// <summary>Null until a load has succeeded, and again when the last use was given back.</summary>
    T? asset { get; }

    /// <summary>
    /// Begins one use, which needs one <see cref="IAssetLoader.Unload"/> unless it fails. A failure is reported to
    /// nobody but who awaits it.
    /// </summary>
    Task<T> UseAsync();
}
