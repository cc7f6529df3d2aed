using System.Text;
using System.Text.Json.Nodes;
using PelkKestLib;
using PelkKestLib.KeywordFilter;

namespace Tarnel.StandIns;

/// <summary>Fetches the platform's lists of words and looks for them on the device.</summary>
public sealed class KeywordFilterPlugin(PlatformLink link, PhoneFaults faults, NativeMessages messages) : INativePlugin
{
    private JsonObject? _lists;
    private bool _isCacheEnabled = true;

    public string ClassName => NativeClass.KeywordFilter;

    public object? Call(string method, object?[] args)
    {
        switch (method)
        {
            case "isRestricted": return List("restrictions").Contains(args[0]);
            case "initialize": link.Initialize(args); break;
            case "setCacheEnabled": _isCacheEnabled = args[0] is true; break;
            case "queryKeywordList": Send(Receiver.UpdateCallback, Fetch()).Forget(method); break;
            case "filterWithBase64EncodedString":
                var text = Encoding.UTF8.GetString(Convert.FromBase64String((string)args[0]!));
                Send(Receiver.FilterCallback, Filter(text)).Forget(method);
                break;
            default: throw new MissingMethodException(ClassName, method);
        }
        return null;
    }

    /// <summary>In lower case and narrow letters, with a blank for all that is no letter.</summary>
    private static string Plain(string text) => string.Concat(
        from c in text
        let narrow = c is >= '！' and <= '～' ? (char)(c - '！' + '!') : c
        select char.IsLetter(narrow) ? char.ToLowerInvariant(narrow) : ' ');

    /// <summary>A Latin word counts only as a whole one; other scripts have no blanks to tell by.</summary>
    private static bool Holds(string plain, string word) =>
        Ascii.IsValid(word) ? $" {plain} ".Contains($" {word} ") : plain.Replace(" ", "").Contains(word);

    private async Task Send(string callback, Task<PlatformAnswer> answer) =>
        messages.Send(Receiver.Name, callback, (await answer).Envelope("OK"));

    private async Task<PlatformAnswer> Fetch()
    {
        var answer = await link.Ask(PhoneService.WordFilter, "queryKeywordList");
        if (answer.IsSuccess) _lists = answer.Data;
        return answer;
    }

    private async Task<PlatformAnswer> Filter(string text)
    {
        var mode = await faults.Meet(PhoneService.WordFilter);
        if (mode == ServiceMode.Fails) return PlatformAnswer.Unreachable;
        if ((_lists is null || !_isCacheEnabled) && await Fetch() is { IsSuccess: false } failure) return failure;
        var plain = Plain(text);
        var result = mode == ServiceMode.Refuses || List("black").Any(word => Holds(plain, word)) ? Result.BLACK
            : List("gray").Any(word => Holds(plain, word)) ? Result.GRAY
            : Result.OK;
        return PlatformAnswer.Success(new { filter_status = (int)result });
    }

    private IEnumerable<string> List(string name) =>
        (_lists?[name] as JsonArray ?? []).Select(PluginObjectBase.TextOrNone).OfType<string>();
}
