namespace Tarnel.Tests.Server;

/// <summary>Players who ask the routes over the wire, on the shipped content.</summary>
public abstract class RouteTest : IAsyncDisposable
{
    private readonly BuiltInContent _content = new(ContentFolder.OfProgram());
    private readonly List<TestPlayer> _players = [];

    /// <summary>Starts with the first player.</summary>
    private protected TestServer Server { get; private set; } = null!;

    /// <summary>Who has come last.</summary>
    private protected TestPlayer Player => _players[^1];

    public async ValueTask DisposeAsync()
    {
        foreach (var player in _players) player.Dispose();
        if (Server is not null) await Server.DisposeAsync();
        _content.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>As a new player.</summary>
    private protected async Task<TestPlayer> SignIn(PlayerStart start = PlayerStart.Veteran)
    {
        Server ??= await TestServer.StartAsync(_content);
        Server.NewPlayers = start;
        _players.Add(await TestPlayer.SignInAsync(Server));
        return Player;
    }

    protected Task<Response.User.Gets> Gets(params string[] tables) =>
        Player.PostAsync<Response.User.Gets>(new Request.User.Gets { tables = tables });

    protected static async Task Refused(ErrorCode code, Task call) =>
        Assert.Equal(code, (await Assert.ThrowsAsync<ResultCode>(() => call)).Code);
}
