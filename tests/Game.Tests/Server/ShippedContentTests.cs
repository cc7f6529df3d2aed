using Tarnel.Content;
using Tarnel.Content.Tables;

namespace Tarnel.Tests.Server;

/// <summary>The server with the game's own rows: what tests of single rules can't see.</summary>
public sealed class ShippedContentTests : IDisposable
{
    private readonly TemporaryFolder _content = new();

    public void Dispose() => _content.Dispose();

    [Fact]
    public async Task A_new_player_owns_some_of_each_kind_and_gets_his_first_login_bonuses()
    {
        var job = new ContentJob(ContentJob.FindRoot(AppContext.BaseDirectory), _content.Path);
        new TableStep().Run(job);
        Assert.Empty(job.Problems);
        await using var server = await TestServer.StartAsync(new ContentFolder(_content.Path));
        using var player = await TestPlayer.SignInAsync(server);

        var things = await player.PostAsync<Response.User.Gets>(new Request.User.Gets
        {
            tables = ["character", "memoryGem", "equipment", "item", "point", "title", "stamp", "weapon", "weaponLevel",
                "party"],
        });
        Assert.Equal(6, things.characters!.Length);
        Assert.All(things.parties![0].slots!, slot => Assert.True(slot is { mainScore: > 0, subScore: > 0 }));
        Assert.All(
            (Array[])[things.memoryGems!, things.equipments!, things.items!, things.points!, things.titles!,
                things.stamps!, things.weapons!, things.weaponLevels!],
            Assert.NotEmpty);
        // Who leaves in the middle of the opening first comes home on another day.
        server.Time.Now += TimeSpan.FromDays(1);
        var bonuses = await player.PostAsync<Response.LoginBonus.Receive>(new Request.LoginBonus.Receive());
        Assert.Equal([1L, 2L], bonuses.updatedLoginBonuses!.Select(b => b.masterLoginBonusId));
    }
}
