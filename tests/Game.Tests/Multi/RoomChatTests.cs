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
    private RoomChat Chat => two.Games[0].Get<RoomChat>();

    /// <summary>A record as a changed program of the second player might send it.</summary>
    [Theory]
    [InlineData("""{"message":"Hi <b>all</b>\nnext"}""", "Hi all next")]
    [InlineData("""{"message":"anything","isFixedPhrase":true,"masterMultiPhraseId":5}""", "Thank you, everyone.")]
    [InlineData("""{"stamp":"../../secret","thumb":"../../secret"}""", null)]
    [InlineData("""{"message":"   "}""", null)]
    [InlineData("""{"message":""", null)]
    [InlineData("7", null)]
    public void A_record_only_tells_what_was_said(string json, string? shown) => InFirst(() =>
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
        InFirst(() => Assert.Null(Chat.Read(new(10, 9, """{"message":"I am not here"}"""))));
        InFirst(() => Assert.True(Chat.Read(new(10, 1, """{"message":"I","userName":"You"}""")) is
            { isSelf: true, isHost: true, userName: "Player 1" }));
    }

    /// <summary>One test after another, as they share their games.</summary>
    private void InFirst(Action work)
    {
        lock (two) two.Games.In(0, work);
    }
}
