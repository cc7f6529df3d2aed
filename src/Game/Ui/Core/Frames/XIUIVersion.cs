namespace VkoUI;

/// <summary>Shows its object only from a version of the game on, or only before it.</summary>
public sealed class XIUIVersion : Component
{
    [Field] public string version { get; set; } = "";

    /// <summary>Whether the object is for the time after the release.</summary>
    [Field] public bool isActive { get; set; } = true;

    public bool IsReleasedVersion() =>
        version.Length == 0 || XIUIVersionManager.Instance.version is not { } present
        || Version.Parse(present) >= Version.Parse(version);

    protected override void OnCreate() => Object.ActiveSelf = IsReleasedVersion() == isActive;
}

public interface IGetVersion
{
    string baseVersion { get; }
}

/// <summary>
/// The version that <see cref="XIUIVersion"/> compares with. Without one everything counts as released.
/// </summary>
public sealed class XIUIVersionManager
{
    private IGetVersion? _provider;

    public static XIUIVersionManager Instance => World.Current.Only<XIUIVersionManager>();

    public string? version => _provider?.baseVersion;

    public void InitVersion(IGetVersion provider) => _provider = provider;
}
