using Tarnel.Engine.Input;

namespace Tarnel.Tests.Ui;

public sealed class AltEnterTests
{
    /// <summary>Keys as the window reports them, a word for each picture; "-" before one that is let go.</summary>
    [Theory]
    [InlineData("LeftAlt Enter -Enter -LeftAlt")]
    [InlineData("RightAlt Enter -RightAlt -Enter")]
    [InlineData("LeftAlt,-LeftAlt,Enter,-Enter")]
    public void Alt_and_enter_fill_the_screen_and_reach_neither_field_nor_button(string keys)
    {
        using var game = TestGame.StartedAtHome();
        var (switches, enters) = (0, 0);
        game.World.Input.FrameRead += () =>
        {
            if (game.World.Input.Actions.WasPressed(InputActions.FullScreen)) switches++;
            if (game.World.Input.IsHeld(Key.Enter)) enters++;
        };
        game.JumpTo(UIIndex.Profile);
        game.Drive("wait UIProfileView", "click editCommentButton", "wait UIUserCommentInputModal");
        Press(game, keys);
        game.Drive("pause 1", "click UIUserCommentInputModal/messageField", "key End", "type \"Wren\"");
        Press(game, keys);
        game.Drive("pause 1", "wait UIUserCommentInputModal");
        Assert.Equal((2, 0), (switches, enters));

        Press(game, "Enter -Enter");
        game.Drive("gone UIUserCommentInputModal", "contains UIProfileView/comment \"Wren\"");
    }

    private static void Press(TestGame game, string keys)
    {
        var input = new ScriptedInput();
        var altEnter = new AltEnter(game.World.Input);
        game.World.Input.Sources.Add(input);
        foreach (var picture in keys.Split(' '))
        {
            input.NextFrame(frame =>
            {
                frame.Keys.AddRange(picture.Split(',').Select(
                    key => new KeySample(Enum.Parse<Key>(key.TrimStart('-')), IsDown: key[0] != '-')));
                altEnter.Sift(frame.Keys);
            });
            game.World.Step();
        }
        game.World.Input.Sources.Remove(input);
    }
}
