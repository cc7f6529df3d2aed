using System.Reflection;

namespace Tarnel.Desktop;

/// <summary>What the program was asked for on its command line.</summary>
internal sealed class Options
{
    [Option("--gallery", "show the gallery of everything that can be looked at")]
    public bool Gallery { get; private set; }

    [Option("--drive FILE", "play a list of steps against the window; the exit code is 0 only if all held")]
    public string? Drive { get; private set; }

    [Option("--fresh", "start with an empty player and empty settings")]
    public bool Fresh { get; private set; }

    [Option("--data DIR", "keep player and settings in this folder")]
    public string? Data { get; private set; }

    [Option("--language CODE", "start in this language: en or ja; zh, ko, de and fr show English texts")]
    public string? Language { get; private set; }

    [Option("--fast", "run frames as fast as they come")]
    public bool Fast { get; private set; }

    [Option("--help", "show this list")]
    public bool Help { get; private set; }

    public static string Usage => "Options:\n" + string.Join("\n", All().Select(o => $"  {o.Option.Usage,-18} {o.Option.Help}"));

    public static Options Read(IReadOnlyList<string> arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Count; i++)
        {
            var (property, option) = All().FirstOrDefault(o => o.Option.Name == arguments[i]);
            if (property is null) throw new OptionException($"There is no option \"{arguments[i]}\"");
            if (property.PropertyType == typeof(bool)) property.SetValue(options, true);
            else if (i + 1 < arguments.Count) property.SetValue(options, arguments[++i]);
            else throw new OptionException($"Write \"{option.Usage}\"");
        }
        return options;
    }

    private static IEnumerable<(PropertyInfo Property, OptionAttribute Option)> All() =>
        from property in typeof(Options).GetProperties()
        let option = property.GetCustomAttribute<OptionAttribute>()
        where option is not null
        select (property, option);

    [AttributeUsage(AttributeTargets.Property)]
    private sealed class OptionAttribute(string usage, string help) : Attribute
    {
        public string Usage => usage;
        public string Help => help;
        public string Name => usage.Split(' ')[0];
    }
}

internal sealed class OptionException(string message) : Exception(message);
