/*
 * Turns the public methods of DebugService into a form by reflection, so a new operation appears
 * here without further code. A line of text through RunAsync and the form through Draw both end in
 * the private RunAsync, which converts the texts with Read and invokes the method. The form goes
 * by way of ReportAsync, which puts the result into _outcome; a caller of the text version gets
 * the exception itself.
 */
using System.Globalization;
using System.Reflection;

namespace Tarnel;

/// <summary>The overlay's page of every operation of <see cref="DebugService"/>, one at a time.</summary>
public sealed class PlayerOverlayPage(Container container)
{
    /// <summary>
    /// Inherited methods and property accessors are left out. At least one must remain, since
    /// _chosen starts with the first.
    /// </summary>
    private static readonly MethodInfo[] Operations =
    [
        .. typeof(DebugService).GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(method => !method.IsSpecialName).OrderBy(method => method.Name, StringComparer.Ordinal),
    ];

    /// <summary>
    /// Keyed by parameter and not by name, so each operation keeps its own typed texts when another
    /// is chosen.
    /// </summary>
    private readonly Dictionary<ParameterInfo, string> _typed = [];
    private MethodInfo _chosen = Operations[0];
    private Task _running = Task.CompletedTask;
    private string _outcome = "";

    /// <summary>An operation's name and its arguments, with spaces between them.</summary>
    public Task RunAsync(string line)
    {
        var words = line.Split(' ');
        var operation = Array.Find(Operations, method => NameOf(method) == words[0])
            ?? throw new ArgumentException($"There is no operation {words[0]}");
        // Word 0 is the name, so the parameter at position 0 takes word 1. Missing words, and the
        // gap between two spaces, count as empty and take the default.
        return RunAsync(operation, parameter => words.ElementAtOrDefault(parameter.Position + 1) ?? "");
    }

    public void Draw(Gui gui)
    {
        gui.Heading(NameOf(_chosen));
        // A cancellation token gets no field; its text is then empty, and Read makes a default
        // token of it.
        foreach (var parameter in _chosen.GetParameters().Where(one => one.ParameterType != typeof(CancellationToken)))
        {
            var usual = parameter.HasDefaultValue ? parameter.DefaultValue : parameter.ParameterType.Name;
            var hint = $"{parameter.Name} ({usual})";
            _typed[parameter] = gui.TextField(hint, _typed.GetValueOrDefault(parameter, ""));
        }
        // The button is drawn first in either case, but a click has no effect while an operation
        // is still running.
        if (gui.Button("Run") && _running.IsCompleted) _running = ReportAsync(_chosen);
        gui.Value("Outcome", _outcome);
        var name = gui.Choice("Operation", NameOf(_chosen), Operations.Select(NameOf), perRow: 2);
        // Takes the first method of that name, so operations need names that differ once Async is
        // removed.
        _chosen = Array.Find(Operations, method => NameOf(method) == name)!;
    }

    private static string NameOf(MethodInfo operation) => operation.Name.Replace("Async", "", StringComparison.Ordinal);

    /// <summary>What is left empty takes its default, or 0. Lists have commas.</summary>
    private static object? Read(ParameterInfo parameter, string text) => parameter.ParameterType switch
    {
        var type when type == typeof(long[]) =>
            text.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(long.Parse).ToArray(),
        var type when text == "" =>
            parameter.DefaultValue is null or DBNull ? Activator.CreateInstance(type) : parameter.DefaultValue,
        { IsEnum: true } type => Enum.Parse(type, text, ignoreCase: true),
        var type => Convert.ChangeType(text, type, CultureInfo.InvariantCulture),
    };

    private async Task RunAsync(MethodInfo operation, Func<ParameterInfo, string> textOf)
    {
        object?[] arguments = [.. operation.GetParameters().Select(parameter => Read(parameter, textOf(parameter)))];
        var service = container.Resolve<DebugService>();
        // Exceptions come through unwrapped, so ReportAsync shows the operation's own message. An
        // operation that returns no task is finished when Invoke returns.
        if (operation.Invoke(service, BindingFlags.DoNotWrapExceptions, null, arguments, null) is Task work) await work;
    }

    private async Task ReportAsync(MethodInfo operation)
    {
        _outcome = "running";
        // Catches everything, because nobody awaits _running and a failure would otherwise go
        // unseen.
        try
        {
            await RunAsync(operation, parameter => _typed.GetValueOrDefault(parameter, ""));
            _outcome = "done";
        }
        catch (Exception e)
        {
            _outcome = e is OperationCanceledException ? "the server refused it, or gave no answer" : e.Message;
        }
    }
}
