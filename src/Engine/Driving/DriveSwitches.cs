namespace Tarnel.Engine.Driving;

/// <summary>What the program lets a drive change behind the scenes, by the step "set NAME VALUE".</summary>
public sealed class DriveSwitches
{
    private readonly Dictionary<string, Action<string>> _switches = new(StringComparer.OrdinalIgnoreCase);

    public static DriveSwitches Current => World.Current.Only<DriveSwitches>();

    public void Add<T>(string name, Action<T> set) where T : struct, Enum => _switches[name] = text => set(
        Enum.TryParse<T>(text, ignoreCase: true, out var value) && Enum.IsDefined(value)
            ? value
            : throw new DriveException($"{name} is one of {string.Join(", ", Enum.GetNames<T>())}"));

    /// <summary>A switch that takes a number.</summary>
    public void Add(string name, Action<long> set) => _switches[name] = text =>
        set(long.TryParse(text, out var value) ? value : throw new DriveException($"{name} is a whole number"));

    /// <summary>A switch that takes any word.</summary>
    public void AddText(string name, Action<string> set) => _switches[name] = set;

    internal Task Set(string name, string value)
    {
        if (!_switches.TryGetValue(name, out var set))
            throw new DriveException($"there is no switch \"{name}\"; there are {string.Join(", ", _switches.Keys)}");
        set(value);
        return Task.CompletedTask;
    }
}
