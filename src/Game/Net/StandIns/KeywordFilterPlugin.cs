using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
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

    /// <summary>The words alone, between the marks of the text's ends.</summary>
    private static string Plain(string text)
    {
        var letters = string.Concat(text.Select(c => char.IsLetter(c) ? c : ' '));
        return $"^ {string.Join(' ', letters.Split(' ', StringSplitOptions.RemoveEmptyEntries))} $";
    }

    /// <summary>
    /// A Latin word counts only as a whole one; other scripts have no blanks to tell by. What has punctuation begins an
    /// address, and is looked for as it is written: "www" alone, or before a pause, is how Japanese laugh.
    /// </summary>
    private static bool Holds(string text, string word) =>
        word.Any(char.IsPunctuation) ? Regex.IsMatch(text, Regex.Escape(word) + @"[\w/]")
        : Ascii.IsValid(word) ? $" {Plain(text)} ".Contains($" {word} ")
        : Plain(text).Replace(" ", "").Contains(word);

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
        text = string.Concat(PlayerText.Seen(text).Select(c => char.ToLowerInvariant(PlayerText.Narrow(c))));
        var result = mode == ServiceMode.Refuses || List("black").Any(word => Holds(text, word)) ? Result.BLACK
            : List("gray").Any(word => Holds(text, word)) ? Result.GRAY
            : Result.OK;
        return PlatformAnswer.Success(new { filter_status = (int)result });
    }

    private IEnumerable<string> List(string name) =>
        (_lists?[name] as JsonArray ?? []).Select(PluginObjectBase.TextOrNone).OfType<string>();
}
