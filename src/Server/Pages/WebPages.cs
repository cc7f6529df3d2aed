using System.Net;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Http;
using Tarnel.Engine.Content;

namespace Tarnel.Server.Pages;

/// <summary>Terms, notices and help: the texts of "content/pages", as pages for a browser.</summary>
internal sealed partial class WebPages(IContentSource content)
{
    private const string Style = """
        body { margin: 0; padding: 3rem 1rem; background: #0e1a2e; font: 1.15rem/1.65 Georgia, serif; }
        main { max-width: 40rem; margin: auto; padding: 2rem 3rem 3rem; background: #f4e6c4; color: #3e2a1a;
               border: 3px double #b98d45; border-radius: 12px; }
        h1 { text-align: center; padding-bottom: 1rem; border-bottom: 1px solid #b98d45; }
        h1, h2 { color: #5a2e16; }
        h2 { margin: 2rem 0 0; font-size: 1.25rem; }
        """;

    public static bool Has(string path) => Address().IsMatch(path);

    public async Task Serve(HttpContext context)
    {
        var address = Address().Match(context.Request.Path.Value!);
        var language = LanguageOf(address.Groups["language"].Value, context.Request);
        try
        {
            var text = await content.ReadAsync($"pages/{language}/{address.Groups["name"].Value}.txt");
            context.Response.ContentType = "text/html; charset=utf-8";
            await context.Response.WriteAsync(ToHtml(Encoding.UTF8.GetString(text), language));
        }
        catch (FileNotFoundException)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        }
    }

    /// <summary>As the address or the query says, else as the browser does. There are texts in two languages.</summary>
    private static string LanguageOf(string folder, HttpRequest request)
    {
        var isJapanese = folder != "" ? folder == TPLanguage.JapaneseCode
            : request.Query.TryGetValue("language", out var number) ? number == TPLanguage.Japanese.TarnelServerCode
            : request.Headers.AcceptLanguage.ToString().StartsWith(TPLanguage.JapaneseCode, StringComparison.Ordinal);
        return isJapanese ? TPLanguage.JapaneseCode : TPLanguage.EnglishCode;
    }

    /// <summary>The first line is the title, one that begins with "# " a heading, any other a paragraph.</summary>
    private static string ToHtml(string text, string language)
    {
        var lines = text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(WebUtility.HtmlEncode).ToArray();
        var body = lines.Skip(1).Select(line => line!.StartsWith("# ") ? $"<h2>{line[2..]}</h2>" : $"<p>{line}</p>");
        return $"""
            <!doctype html>
            <html lang="{language}">
            <meta name="viewport" content="width=device-width">
            <title>{lines[0]}</title>
            <style>{Style}</style>
            <main><h1>{lines[0]}</h1>{string.Concat(body)}</main>
            </html>
            """;
    }

    // The licences are the same on every system, and all notices share one page.
    [GeneratedRegex(@"^/(html/((?<language>[a-z]{2})/)?(?<name>[a-z-]+)(_[a-z]+)?\.html|web/(?<name>[a-z]+)(/\d+)?)$")]
    private static partial Regex Address();
}
