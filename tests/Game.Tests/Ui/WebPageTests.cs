using System.Text;
using Tarnel.Engine.Input;
using Tarnel.Master;

namespace Tarnel.Tests.Ui;

public sealed class WebPageTests
{
    [Theory]
    [InlineData("<h1>A</h1>b <b>c</b>\n  d<h3 id=x>e</h3><hr>", "Title A; Paragraph b <b>c</b> d; Heading#x e; Rule ")]
    [InlineData("<ol><li>a<ul><li><p>b</ul><li>c</ol>", "ListItem 1.|a; ListItem •|b; ListItem 2.|c")]
    [InlineData("<table><tr><th>a<th>b<tr><td>1<td><p>2</table>", "TableHead a|b; TableRow 1|2")]
    [InlineData("<script>alert(1)</script><p>a<script>b</script><style>c</style>", "Paragraph a")]
    [InlineData("a <code>b --c</code>", "Paragraph a <b><nobr>b --c</nobr></b>")]
    [InlineData("", "")]
    public void A_page_is_read_as_blocks(string html, string blocks) => Assert.Equal(blocks, string.Join("; ",
        PageDocument.Parse(html).Select(block =>
            $"{block.Kind}{string.Concat(block.Anchors.Select(anchor => "#" + anchor))} "
            + string.Join('|', block.Cells.Select(cell => cell.Markup)))));

    [Fact]
    public void The_help_tells_the_keys_as_the_player_has_set_them()
    {
        using var game = TestGame.StartedAtHome();
        game.World.Input.Actions.Bind("Attack", Key.F, Key.Left);
        Browser.OpenURL(AnnouncementService.GetHelpUrl);
        game.Drive("wait UIWebViewModal", "click link1", "expect sheet/title \"Getting about\"");

        var sheet = game.World.Scenes.All<PageSheet>().Single();
        var shown = sheet.Object.GetBelow<TextLabel>().Select(label => label.PlainText).ToList();
        Assert.Superset(new HashSet<string> { "F / ←", "K L / X C", "Space" }, shown.ToHashSet());
        Assert.DoesNotContain(shown, text => text.Contains("{keys"));
    }

    [Fact]
    public void The_news_of_weekly_rankings_tell_when_the_next_week_begins_by_the_players_clock()
    {
        using var game = TestGame.StartedAtHome();
        PlayerClock.Zone = TimeZoneInfo.CreateCustomTimeZone("Home", TimeSpan.FromHours(-5), null, null);
        var monday = DateTimeService.ServerTime().Date.AddDays(1);
        while (monday.DayOfWeek != DayOfWeek.Monday) monday = monday.AddDays(1);
        foreach (var episode in new[] { 210010004200, 210010004300 })
        {
            Browser.OpenURL(AnnouncementService.GetEventNoticeUrl(episode));
            game.Drive("wait UIWebViewModal", "pause 0.5");
            var words = game.World.Scenes.All<PageSheet>().Single().Object.GetBelow<TextLabel>()
                .Select(label => label.PlainText);
            Assert.Contains(words, text => text.Contains($"next on {monday.AddDays(-1):yyyy/MM/dd} 23:00, your time"));
            game.Drive("key Escape", "gone UIWebViewModal");
        }
    }

    [Fact]
    public void Every_notice_that_a_screen_can_open_is_there()
    {
        using var game = TestGame.StartedAtHome();
        var masters = game.Get<Masters>();
        string[] addresses =
        [
            .. typeof(AnnouncementService).GetProperties().Select(property => property.GetValue(null)).OfType<string>()
                .Where(address => address.Contains("announcement", StringComparison.Ordinal)),
            .. masters.KestlibProduct.DataList.Select(row => row.AnnouncementId).Distinct()
                .Select(AnnouncementService.GetNoticeUrlByAnnouncementId),
            .. masters.LotteryShop.DataList.Select(row => row.MasterLotteryShopId)
                .SelectMany(id => new[]
                    { AnnouncementService.GetLotteryNoticeUrl(id), AnnouncementService.GetLotteryRatesUrl(id) }),
            .. Enumerable.Range(1, 6).Select(page => AnnouncementService.GetHelpUrlById(page)),
            .. masters.QuestEpisode.DataList
                .Where(row => row.EpisodeType is QuestEpisodeType.Event or QuestEpisodeType.Training
                    or QuestEpisodeType.EquipmentDungeon || row.HardType != QuestHardType.Default)
                .Select(row => AnnouncementService.GetEventNoticeUrl(row.MasterQuestEpisodeId)),
        ];
        using var client = new HttpClient();
        Assert.True(addresses.Length > 12);
        Assert.All(addresses, address =>
        {
            using var answer = client.Send(new HttpRequestMessage(HttpMethod.Get, address));
            Assert.True(answer.IsSuccessStatusCode, new Uri(address).AbsolutePath);
        });
    }

    [Fact]
    public void Links_lead_on_within_the_game_and_a_missing_page_is_reported()
    {
        using var log = Log.Capture();
        using var game = TestGame.StartedAtHome();
        Browser.OpenURL(AnnouncementService.GetNoticeUrl);
        game.Drive("wait UIWebViewModal", "click link2", "expect sheet/title \"When a day begins\"");
        game.Drive(
            "click link1", "expect sheet/title \"The notice board\"", "key Escape",
            "expect sheet/title \"When a day begins\"", "pause 0.5", "key Escape",
            "expect sheet/title \"The notice board\"");

        var sheet = game.World.Scenes.All<PageSheet>().Single();
        sheet.Show(PageDocument.Parse("<p>1 &lt;size=900>2 <a href='https://example.com/a'>out</a>"));
        game.Drive("pause 0.1", "expect sheet/paragraph \"1 <size=900>2 out\"", "click link1");
        Assert.Equal([new Uri("https://example.com/a")], ((NotingBrowser)game.Get<IBrowser>()).Shown);

        var web = game.World.Scenes.All<UIWebView>().Single();
        sheet.Show(PageDocument.Parse(
            $"<a href='#end'>down</a>{string.Concat(Enumerable.Repeat("<p>line", 60))}<a id=end href='/web/help/7'>on</a>"));
        game.Drive("pause 0.1", "click link1", "pause 0.1");
        Assert.True(sheet.Object.Rect.AnchoredPosition.Y > web.Object.Rect.Size.Y);
        game.Drive("click link2", "gone UIWebViewModal", "wait UIGenericModal");
        Assert.Contains("HTTP 404", log.Lines.Last(line => line.Level == LogLevel.Warning).Text);
    }
}
