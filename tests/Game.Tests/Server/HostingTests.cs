using System.Net;
using PelkKestLib;
using Tarnel.ApiSchema.Payload;

namespace Tarnel.Tests.Server;

public sealed class HostingTests
{
    [Fact]
    public async Task A_guest_plays_as_at_home_but_for_what_only_the_host_may()
    {
        await using var server = await TestServer.StartHostingAsync();
        using var guest = await TestPlayer.SignInAsync(server);
        Assert.NotNull(await guest.PostAsync<Response.User.Gets>(new Request.User.Gets()));

        var refused = await Assert.ThrowsAsync<HttpRequestException>(
            () => guest.AskPlatformAsync("socialLogin", 1, "somebody", ""));
        Assert.Equal(HttpStatusCode.BadRequest, refused.StatusCode);
        var debug = guest.Prepare("debug/user/sets", new RawRequestPayload { body = "{}" });
        Assert.Equal(HttpStatusCode.NotFound, (await guest.SendAsync(debug)).StatusCode);
    }

    [Fact]
    public async Task One_address_makes_only_so_many_players()
    {
        await using var server = await TestServer.StartHostingAsync();
        for (var i = 0; i < 20; i++) (await TestPlayer.SignInAsync(server)).Dispose();
        await Assert.ThrowsAsync<HttpRequestException>(() => TestPlayer.SignInAsync(server));
        server.Time.Now += TimeSpan.FromHours(1);
        (await TestPlayer.SignInAsync(server)).Dispose();
    }

    [Fact]
    public async Task Only_the_host_of_the_code_is_joined()
    {
        await using var server = await TestServer.StartHostingAsync();
        await using var other = await TestServer.StartHostingAsync();
        var code = server.HostCode!;
        Assert.Equal(HostProblem.None, await CheckAsync(code));
        Assert.Equal(HostProblem.Stranger, await CheckAsync(code with { Port = other.HostCode!.Port }));
        Assert.Equal(HostProblem.Unreachable, await CheckAsync(code with { Port = 1 }));

        using var tunnel = new HostTunnel(code with { Port = other.HostCode.Port });
        await Assert.ThrowsAsync<HttpRequestException>(() => new HTTPComm.WebRequest(tunnel.Address, 10).SendAsync());

        static async Task<HostProblem> CheckAsync(HostCode code)
        {
            using var tunnel = new HostTunnel(code);
            return await tunnel.CheckAsync();
        }
    }

    [Fact]
    public void A_code_is_read_as_it_was_written_or_not_at_all()
    {
        var code = new HostCode(IPAddress.Parse("0.1.2.255"), 5081, "000102030405060708090a0b");
        var text = code.ToString();
        Assert.Equal(39, text.Length);
        Assert.Equal(code, HostCode.Parse(text));
        Assert.Equal(code, HostCode.Parse($" {text.Replace("-", "").ToLowerInvariant()} "));
        var mistyped = text[..^1] + (text[^1] == 'A' ? 'B' : 'A');
        foreach (var wrong in new[] { "", "hello", mistyped, text + "A", text[1..], new string('9', 32) })
            Assert.Null(HostCode.Parse(wrong));
    }
}
