namespace Tarnel.Tests.Multi;

public sealed class ChatSettingTests
{
    [Fact]
    public void The_order_and_the_switches_are_kept_when_the_modal_closes()
    {
        using var game = TestGame.Veteran();
        var settings = game.Get<MultiChatSettingService>();
        game.OpenMenu();
        game.Choose(GlobalMenuSubFuncCellSetting.ButtonLabelType.CHAT_SETTING);
        game.Drive(
            "wait UIMultiChatSettingModal",
            "click stampContents/favoriteSets/cell0/cell1/button", "click stampContents/owned/cell4/button",
            "click stampContents/switchDisplay", "pause 0.3", "key Escape", "gone UIMultiChatSettingModal");

        long[] ordered =
            [.. game.Get<MultiStampRepository>().FindOwnedStamps(true).Select(stamp => stamp.MasterMultiStampId)];
        Assert.Equal([101, 201, 103, 104, 102], ordered.Take(5));
        Assert.Equal((false, true), (settings.MultiStampEnabled, settings.MultiPhraseEnabled));
    }
}
