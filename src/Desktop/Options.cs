using System.Net;
using System.Net.Sockets;
using System.Reflection;
using HTTPComm;
using Tarnel.Master;
using Tarnel.Server;

namespace Tarnel.Desktop;

/// <summary>What the program was asked for on its command line.</summary>
internal sealed class Options
{
    /// <summary>Empty for the page that was open last.</summary>
    [ToolOption("--gallery [PAGE]", "show the gallery of everything that can be looked at; F2 shows and hides its lists")]
    public string? Gallery { get; private set; }

    [Option("--drive FILE", "play a list of steps against the window; the exit code is 0 only if all held")]
    public string? Drive { get; private set; }

    [Option("--fresh", "start with an empty player and empty settings")]
    public bool Fresh { get; private set; }

    [ToolOption("--start PLACE",
        "go straight home: as a \"beginner\" with most features locked, a new player (\"home\") or a \"veteran\"")]
    public string? Start { get; private set; }

    [Option("--no-tutorials", "a new player comes by the title, but is spared the opening and all tutorials")]
    public bool NoTutorials { get; private set; }

    [Option("--data DIR", "keep player and settings in this folder")]
    public string? Data { get; private set; }

    [Option("--host [ADDRESS]",
        "let others play on your server, and show the code to join with; ADDRESS if they find you at another one")]
    public string? Host { get; private set; }

    [Option("--new-code", "with --host: nobody new gets in with the code so far; those who have joined stay known")]
    public bool NewCode { get; private set; }

    [Option("--join CODE",
        "play on another's server, as a player who is kept there; gems, presents and friends wait at home")]
    public string? Join { get; private set; }

    [Option("--language CODE", "choose this language: en, ja, zh, ko, de or fr")]
    public string? Language { get; private set; }

    [Option("--size WxH", "open the window at this size, such as 1920x1080")]
    public string? Size { get; private set; }

    [ToolOption("--overlay", "start with the developers' overlay open; F1 opens and closes it")]
    public bool Overlay { get; private set; }

    [ToolOption("--download", "have the local server announce content that must be downloaded")]
    public bool Download { get; private set; }

    [Option("--fast", "run frames as fast as they come")]
    public bool Fast { get; private set; }

    [Option("--sparse", "show two pictures a second, so that a drive through a battle keeps to real time")]
    public bool Sparse { get; private set; }

    [ToolOption("--sheet NAMES",
        "only save out/sheet.png: figures, stages or effects from all sides, by address or file name")]
    public string? Sheet { get; private set; }

    [ToolOption("--clips NAMES", "with --sheet: show these clips of the figure, or \"all\", frame by frame")]
    public string? Clips { get; private set; }

    [ToolOption("--check-graphs", "only name what is wrong in the graphs, as each build does")]
    public bool CheckGraphs { get; private set; }

    [ToolOption("--record", "record the answers for playing without a server anew, as a player who isn't kept")]
    public bool Record { get; private set; }

    [Option("--first-frame", "only say when the window has drawn its first frame, for measuring the start")]
    public bool FirstFrame { get; private set; }

    [Option("--help", "show this list")]
    public bool Help { get; private set; }

    public (int Width, int Height) WindowSize => Size is null ? (1280, 720)
        : Size.Split('x') is [var x, var y] && int.TryParse(x, out var width) && int.TryParse(y, out var height)
        && width > 0 && height > 0
            ? (width, height)
            : throw new OptionException($"\"{Size}\" is no size; write one such as 1920x1080");

    /// <summary>
    /// Whether the window opens as it was left, and is remembered. The player's own isn't changed by a drive.
    /// </summary>
    public bool KeepsWindow => Size is null && (Drive is null || Fresh || Data is not null);

    public HostCode? HostCode => Join is null
        ? null
        : HTTPComm.HostCode.Parse(Join)
            ?? throw new OptionException($"\"{Join}\" is no code to join with; copy it once more from the host");

    /// <summary>Null takes this machine's own address.</summary>
    public IPAddress? HostAddress => Host is null or "" ? null
        : IPAddress.TryParse(Host, out var address) && address.AddressFamily == AddressFamily.InterNetwork ? address
        : throw new OptionException($"\"{Host}\" is no address; write one such as 192.168.0.7");

    /// <summary>
    /// A drive with a new player begins at noon, whenever it is played: the end of a game day would lead it to the title.
    /// </summary>
    public TimeProvider WallClock => field ??= Drive is not null && Fresh ? FromNoon() : TimeProvider.System;

    /// <summary>Drives are written for English.</summary>
    public TPLanguage.Language SystemLanguage => Drive is null ? Desktop.SystemLanguage.Find() : TPLanguage.English;

    public PlayerStart PlayerStart => Start switch
    {
        null => PlayerStart.New,
        "beginner" => PlayerStart.Beginner,
        "home" => PlayerStart.Home,
        "veteran" => PlayerStart.Veteran,
        _ => throw new OptionException($"There is no start \"{Start}\"; write beginner, home or veteran"),
    };

    public static string Usage =>
        "Options:\n" + string.Join("\n", All().Select(o => $"  {o.Option.Usage,-18} {o.Option.Help}"));

    /// <summary>
    /// A drive may name options in its first line, as "# options: --gallery"; those given here come after.
    /// </summary>
    public static Options Read(IReadOnlyList<string> arguments)
    {
        const string Mark = "# options:";
        var options = ReadPlain(arguments);
        var first = options.Drive is null ? null : File.ReadLines(options.Drive).FirstOrDefault();
        if (first?.StartsWith(Mark, StringComparison.Ordinal) != true) return options;
        return ReadPlain([.. first[Mark.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries), .. arguments]);
    }

    private static MovableTime FromNoon()
    {
        var time = new MovableTime(TimeProvider.System);
        time.Move(TimeSpan.FromHours(12) - time.GetUtcNow().TimeOfDay);
        return time;
    }

    private static Options ReadPlain(IReadOnlyList<string> arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Count; i++)
        {
            var (property, option) = All().FirstOrDefault(o => o.Option.Name == arguments[i]);
            if (property is null) throw new OptionException($"There is no option \"{arguments[i]}\"");
            if (property.PropertyType == typeof(bool)) property.SetValue(options, true);
            else if (i + 1 < arguments.Count && !arguments[i + 1].StartsWith("--"))
                property.SetValue(options, arguments[++i]);
            else if (option.Usage.EndsWith(']')) property.SetValue(options, property.GetValue(options) ?? "");
            else throw new OptionException($"Write \"{option.Usage}\"");
        }
        return options.Language is null || TPLanguage.GetLanguage(options.Language) is not null
            ? options
            : throw new OptionException($"There is no language \"{options.Language}\"");
    }

    private static IEnumerable<(PropertyInfo Property, OptionAttribute Option)> All() =>
        from property in typeof(Options).GetProperties()
        let option = property.GetCustomAttribute<OptionAttribute>()
        where option is not null && (Tools.AreHere || option is not ToolOptionAttribute)
        select (property, option);

    [AttributeUsage(AttributeTargets.Property)]
    private class OptionAttribute(string usage, string help) : Attribute
    {
        public string Usage => usage;
        public string Help => help;
        public string Name => usage.Split(' ')[0];
    }

    /// <summary>One that only a build with the developers' tools knows.</summary>
    private sealed class ToolOptionAttribute(string usage, string help) : OptionAttribute(usage, help);
}

internal sealed class OptionException(string message) : Exception(message);
