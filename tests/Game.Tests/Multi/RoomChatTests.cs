using Tarnel.Server;
using static Tarnel.RaiseEventSender;

namespace Tarnel.Tests.Multi;

/// <summary>Two in a room, of whom the first has started as a player does.</summary>
public sealed class TwoInARoom : IDisposable
{
    public TwoInARoom()
    {
        Games.In(0, () => Games[0].Get<UserStartupStatusRepository>().SetSelectedLanguage("en"));
        Games.Await(0, () => Games[0].Container.Create<QuickStart>().RunAsync(PlayerStart.Home), 20_000);
        Games.Await(0, () => Task.WhenAll(
            Games[0].Get<MultiPhraseRepository>().LoadAsync(), Games[0].Get<MultiStampRepository>().LoadAsync()));
        for (var i = 0; i < 2; i++)
        {
            var name = $"Player {i + 1}";
            Games.In(i, () => Roomnet.Client.NickName = name);
        }
        Games.EnterRoom();
    }

    internal Together Games { get; } = new(2, withServer: true);

    public void Dispose() => Games.Dispose();
}

/// <summary>What players of a room may say, and how it is shown.</summary>
public sealed class RoomChatTests(TwoInARoom two) : IClassFixture<TwoInARoom>
{
    private readonly Together _games = two.Games;

    private RoomChat Chat => _games[0].Get<RoomChat>();

    /// <summary>A record as a changed program of the second player might send it.</summary>
    [Theory]
    [InlineData("""{"message":"Hi <b>all</b>\nnext"}""", "Hi <b>all</b> next")]
    [InlineData("""{"message":"anything","isFixedPhrase":true,"masterMultiPhraseId":5}""", "Thank you, everyone.")]
    [InlineData("""{"stamp":"../../secret","thumb":"../../secret"}""", null)]
    [InlineData("""{"message":"   "}""", null)]
    [InlineData("""{"message":""", null)]
    [InlineData("7", null)]
    public void A_record_only_tells_what_was_said(string json, string? shown) => _games.In(0, () =>
    {
        var message = Chat.Read(new((byte)RaiseEventType.ChatMessage, 2, json));

        Assert.Equal(shown, message?.message);
        if (message is null) return;
        Assert.Equal(("Player 2", false, false), (message.userName, message.isSelf, message.isHost));
        Assert.Equal("", message.character.thumb);
    });

    [Fact]
    public void Nobody_speaks_for_another()
    {
        _games.In(0, () => Assert.Null(Chat.Read(new(10, 9, """{"message":"I am not here"}"""))));
        _games.In(0, () => Assert.True(Chat.Read(new(10, 1, """{"message":"I","userName":"You"}""")) is
            { isSelf: true, isHost: true, userName: "Player 1" }));
    }
}
