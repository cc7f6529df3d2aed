namespace Tarnel.Tests.Screens;

/// <summary>What a player writes for others to read.</summary>
public sealed class WritingTests : IDisposable
{
    private readonly TestGame _game = TestGame.Veteran();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_sign_that_the_game_cannot_show_is_named_and_nothing_is_taken()
    {
        _game.JumpTo(UIIndex.Profile);
        var name = _game.Get<UserService>().GetSync()!.Name;
        _game.Drive("click editNameButton", "wait UIUserNameInputModal");
        Refuse("UIUserNameInputModal/messageField", "UIUserNameInputModal/okButton", "Mia👩‍🌾", "Mia□");
        Assert.Equal(name, _game.Get<UserService>().GetSync()!.Name);
        _game.Drive("key Backspace", "type \"ł\"", "click UIUserNameInputModal/okButton", "gone UIUserNameInputModal",
            "contains UIProfileView/userName \"Miał\"");

        foreach (var written in new[] { "王珺❤\uFE0F約翰‧史", "𠮷田ゆか\u3099〜" })
        {
            _game.Drive([
                "click editNameButton", "wait UIUserNameInputModal", "click UIUserNameInputModal/messageField", "key End",
                .. Enumerable.Repeat("key Backspace", 9), $"type \"{written}\"", "click UIUserNameInputModal/okButton",
                "gone UIUserNameInputModal", $"contains UIProfileView/userName \"{written.Replace("か\u3099", "が")}\"",
            ]);
        }

        _game.Drive("click editCommentButton", "wait UIUserCommentInputModal");
        Refuse("UIUserCommentInputModal/messageField", "UIUserCommentInputModal/okButton", "مرحبا", "□□□□□");

        _game.JumpTo(UIIndex.MultiTop);
        _game.Drive("click questSelectionButton", "wait UIQuestEpisodeView 20", "tap 1430 620",
            "wait UIQuestSelectionView", "tap 1430 620", "wait UIMultiSelectPlayTypeModal", "click createRoomButton",
            "wait UIMultiRoomSettingModal");
        Refuse("UIMultiRoomSettingModal/comment", "createButton", "ไป", "□□");
    }

    /// <summary>A name is replaced, a greeting is continued.</summary>
    [Fact]
    public void Who_types_at_once_replaces_the_name_that_stands_there()
    {
        _game.JumpTo(UIIndex.Profile);
        _game.Drive("click editCommentButton", "wait UIUserCommentInputModal", "type \" Hello\"", "key Enter",
            "gone UIUserCommentInputModal", "click editCommentButton", "wait UIUserCommentInputModal",
            "type \" there\"", "key Enter", "gone UIUserCommentInputModal",
            "contains UIProfileView/comment \"Hello there\"",
            "click editNameButton", "wait UIUserNameInputModal", "key Enter", "pause 0.5", "type \"Mira\"", "key Enter",
            "gone UIUserNameInputModal", "expect UIProfileView/userName \"Mira\"");
    }

    [Theory]
    [InlineData("I <3 cats and dogs >.<", "I <3 cats and dogs >.<")]
    [InlineData("<(_ _)>", "<(_ _)>")]
    [InlineData("<b>Hello</b> <3", "Hello <3")]
    public void What_only_has_the_signs_of_a_tag_stays_in_a_greeting(string typed, string shown)
    {
        _game.JumpTo(UIIndex.Profile);
        _game.Drive("click editCommentButton", "wait UIUserCommentInputModal", "click messageField",
            $"type \"{typed}\"", "click UIUserCommentInputModal/okButton", "gone UIUserCommentInputModal",
            $"expect UIProfileView/comment \"{shown}\"");
        Assert.Equal(shown, _game.Get<UserService>().GetSync()!.userStatus.comment);
    }

    [Fact]
    public void A_friend_is_found_by_a_number_in_wide_digits_or_groups()
    {
        _game.JumpTo(UIIndex.Friend);
        _game.Drive("click tabSearchButton", "click searchInputCtrl", "type \"９００　000 ００３\"", "click searchButton",
            "wait UIFriendSearchResultModal");
    }

    private void Refuse(string field, string button, string text, string shown) => _game.Drive([
        $"click {field}", "key End", .. Enumerable.Repeat("key Backspace", 40), $"type \"{text}\"", $"click {button}",
        "wait UIGenericModal", $"contains UIGenericModal/message \"{shown}\"", "click UIGenericModal/negativeButton",
        "gone UIGenericModal", $"contains {field} \"{text}\"", $"click {field}", "key End",
    ]);
}
