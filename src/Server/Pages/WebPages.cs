/*
 * Answers requests for the texts with HTML. Has tells whether a path fits the pattern; Serve takes
 * the path apart with that same pattern, settles the language and reads the text, which
 * LotteryPages fills in when the number belongs to a lottery. PageMarkup then makes the HTML. A
 * text that is missing in English too ends in a 404.
 */
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Http;
using Tarnel.Engine.Content;

namespace Tarnel.Server.Pages;

/// <summary>Terms, notices and help: the texts of "content/pages", as web pages.</summary>
internal sealed partial class WebPages(IContentSource content, TableReader tables)
{
    /// <summary>
    /// Lives as long as this object, because it remembers the pages it has written.
    /// </summary>
    private readonly LotteryPages _lotteries = new(tables);

    public static bool Has(string path) => Address().IsMatch(path);

    public async Task Serve(HttpContext context)
    {
        var address = Address().Match(context.Request.Path.Value!);
        var language = LanguageOf(address.Groups["language"].Value, context.Request);
        try
        {
            // With "/web/notices/1210" the id is 1210: if there is a lottery shop 12, the ending
            // 10 chooses the form for its prizes. A number without a form is read as a text of its
            // own, "notices/1210".
            var text = long.TryParse(address.Groups["id"].Value, out var id) && _lotteries.FormOf(id) is { } form
                ? await _lotteries.GetAsync(id, language, await ReadAsync(language, form))
                : await ReadAsync(language, address.Groups["name"].Value);
            var hasWayBack = !context.Request.Query.ContainsKey("noBack");
            // Only a numbered page has a "/" in its name, so a list with such pages needs a text
            // "back".
            if (address.Groups["name"].Value.Contains('/') && hasWayBack)
                text += "\n\n" + await ReadAsync(language, $"{address.Groups["list"].Value}/back");
            context.Response.ContentType = "text/html; charset=utf-8";
            // Carries the language as the number that LanguageOf looks for, since "/web/"
            // addresses have no folder for it.
            var query = $"?language={TPLanguage.GetLanguage(language)!.TarnelServerCode}";
            if (!hasWayBack) query += "&noBack=1";
            await context.Response.WriteAsync(PageMarkup.ToHtml(text, language, query));
        }
        catch (FileNotFoundException)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        }
    }

    /// <summary>A page that its language lacks is read in English.</summary>
    private async Task<string> ReadAsync(string language, string name)
    {
        try
        {
            return Encoding.UTF8.GetString(await content.ReadAsync($"pages/{language}/{name}.txt"));
        }
        catch (FileNotFoundException) when (language != TPLanguage.EnglishCode)
        {
            return await ReadAsync(TPLanguage.EnglishCode, name);
        }
    }

    /// <summary>As the address or the query says, else as the browser does; English for any other.</summary>
    private static string LanguageOf(string folder, HttpRequest request)
    {
        // A number in the query that fits no language gives English, without a look at the
        // browser's header. Of "pt-BR,en" only "pt" counts.
        var language = folder != "" ? TPLanguage.GetLanguage(folder)
            : request.Query.TryGetValue("language", out var number)
                ? TPLanguage.Languages.FirstOrDefault(offered => offered.TarnelServerCode == number)
                : TPLanguage.GetLanguage(string.Concat(request.Headers.AcceptLanguage.ToString().Take(2)));
        return (language ?? TPLanguage.English).Code;
    }

    // The licences are the same on every system.
    [GeneratedRegex(
        @"^/(html/((?<language>[a-z]{2})/)?(?<name>[a-z-]+)(_[a-z]+)?\.html|web/(?<name>(?<list>[a-z]+)(/(?<id>\d+))?))$")]
    private static partial Regex Address();
}
