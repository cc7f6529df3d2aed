/*
 * Checks that the game learns the player's keyboard layout from which letters come with which
 * keys, and that hints and lessons then name the keys as printed. Type plays scripted frames of
 * key presses and text into a game's input, and the tests compare the names that KeyNames fills
 * into a template, or the text shown on screen. Key values stand for places on an American
 * keyboard, so Key.Q with the text "a" points to a French one. One further test covers keyboard
 * focus in the window that asks for a name.
 */
using Tarnel.Engine.Input;
using Tarnel.Master;
using Tarnel.Tests.Battle;

namespace Tarnel.Tests.Ui;

/// <summary>Typing is written as frames "KEYS+text"; one with "-" follows at once, "..." is a longer while.</summary>
public sealed class KeyboardTests
{
    /// <summary>
    /// Filled in for an American keyboard this gives "W A S D", "J K / Z X" and "Q 2", in the order
    /// of the three groups. The expected strings below have the same order, so their first
    /// character is the sign on Key.W.
    /// </summary>
    private const string Controls = "{key MoveUp MoveLeft MoveDown MoveRight} {keys Attack Slot2} {key Member1 Team2}";
    private const string American = "W A S D J K / Z X Q 2", French = "Z Q S D J K / W X A 2";

    /// <summary>
    /// One telling letter is enough: in "J+J E+e Q+a N+n" only Q gives another letter than its own,
    /// and that makes the keyboard French. If later letters disagree, the later one wins, as "Q+a
    /// A+a" ends up American. Letters of other scripts leave the result as it was.
    /// </summary>
    [Theory]
    [InlineData("J+J E+e Q+a N+n", French)]
    [InlineData("C+C H+h L+l O+o D2+é", French)]
    [InlineData("L+L -U+u -T+t -Y+z", "W A S D J K / Y X Q 2")]
    [InlineData("K+T D+e H+d", ", A O E H T / ; Q ' 2")]
    // Shift and its lock swap signs and digits, on French keyboards the other way round.
    [InlineData("Q+a D2+2 M+? A+Q", French)]
    // An input method brings a letter a little later than its key, which may be with the next key, or never.
    [InlineData("Q+ -+a", French)]
    [InlineData("Z+ -Y+z -+y -ZY+zy", American)]
    [InlineData("Q+ ... -+a +a", American)]
    [InlineData("A+あ W+ㅈ", American)]
    [InlineData("Q+a A+ф Q+й", French)]
    [InlineData("Q+a A+a", American)]
    public void Keys_are_called_by_what_is_printed_on_the_players_own(string typed, string names)
    {
        using var game = new TestGame();
        game.Get<Keyboard>().Initialize();
        Type(game, typed);
        Assert.Equal(names, KeyNames.FillIn(Controls, game.World.Input.Actions.Bindings));
        // A second Keyboard made from the same preferences knows the sign too, so what was learnt
        // has to be stored there and not just held in the first object.
        Assert.Equal(names[0], new Keyboard(game.Preferences).SignOn(Key.W));
    }

    /// <summary>Whichever language it was typed in.</summary>
    [Theory]
    [InlineData("J+J U+u L+l I+i E+e N+n", French, American)]
    [InlineData("H+H U+u G+g O+o Q+a", French, French)]
    [InlineData("H+H U+u G+g O+o W+w", American, American)]
    [InlineData("L+L A+a Y+z", "W A S D J K / Y X Q 2", "W A S D J K / Y X Q 2")]
    public void Who_plays_in_French_has_the_keyboard_of_France_until_a_letter_tells(
        string typed, string inFrench, string inEnglish)
    {
        // The language at the time of typing must make no difference, so the same frames are typed
        // under both. The language at the time of asking does: J, U, L, I, E and N sit in the same
        // places on both keyboards, so the names then follow the language.
        foreach (var language in new[] { TPLanguage.French, TPLanguage.English })
        {
            using var game = new TestGame();
            game.Get<Keyboard>().Initialize();
            TPLanguage.CurrentLanguage = language;
            Type(game, typed);
            Assert.Equal((inFrench, inEnglish), (NamesIn(TPLanguage.French), NamesIn(TPLanguage.English)));

            string NamesIn(TPLanguage.Language other)
            {
                // CurrentLanguage is static, so it is set right before the names are filled in.
                TPLanguage.CurrentLanguage = other;
                return KeyNames.FillIn(Controls, game.World.Input.Actions.Bindings);
            }
        }
    }

    [Fact]
    public void A_new_player_who_has_typed_his_name_is_told_the_keys_of_his_keyboard()
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        // The control key is released before the name is typed, or the letters would arrive with
        // it held down.
        game.Drive("wait UIGenderSelectView 30", "pause 0.5", "click UIGenderSelectView/okButton",
            "click UIGenericModal/positiveButton", "wait UIUserNameInputModal",
            "click UIUserNameInputModal/messageField", "keydown LeftControl", "key A", "keyup LeftControl");
        // Q gives "a" in this name, which settles the French names before the lesson on moving is
        // heard.
        Type(game, "J+J E+e Q+a N+n");
        player.PlayUntil(() => player.Heard.Contains("Move"));
        Assert.Contains(">Z Q S D<", Lesson());

        // Whose name tells nothing is told anew as soon as a key does.
        Type(game, "A+a");
        game.Drive("pause 0.3");
        Assert.Contains(">W A S D<", Lesson());

        string Lesson() => game.World.Scenes.All<UITutorial>().Single().messageContainer.entity.message;
    }

    /// <summary>The hero must have a name, so this window has no way out.</summary>
    [Fact]
    public void A_window_that_asks_for_words_has_the_keyboard_whenever_nothing_lies_over_it()
    {
        const string Box = "UIUserNameInputModal/messageField";
        using var game = Beginner.Start();
        game.Drive("wait UIGenderSelectView 30", "pause 0.5", "click UIGenderSelectView/okButton",
            "click UIGenericModal/positiveButton", "wait UIUserNameInputModal", "pause 0.5");

        // Escape must leave the window open. The picture is one sign made of several code points.
        // While the modal lies over the box, "x" must not reach it: the later Backspace takes away
        // the picture as a whole and leaves "Mia".
        game.Drive("key Escape", "pause 0.6", "type \"Mia👩‍🌾\"", $"expect {Box} \"Mia👩‍🌾\"", "key Enter",
            "wait UIGenericModal", "type \"x\"", "key Enter", "gone UIGenericModal");
        game.Drive("key Backspace", $"expect {Box} \"Mia\"", "type \"👩‍🌾\"", "click UIUserNameInputModal/okButton",
            "wait UIGenericModal", "pause 0.6", "key Escape", "gone UIGenericModal");
        // The picture goes again and "s" takes its place, so the stored name is "Mias". This time
        // Enter closes the window itself, and nothing may keep the focus afterwards.
        game.Drive("key Backspace", "type \"s\"", "key Enter", "gone UIUserNameInputModal");
        Assert.Null(game.World.Focus.Current);
        Assert.Equal("Mias", game.Get<UserService>().GetSync()!.Name);
    }

    [Fact]
    public void The_hints_of_a_fight_follow_at_once()
    {
        using var battle = TestBattle.Begin(mode: BattleAutoMode.MANUAL);
        battle.Game.Drive("expect UIBattleCockpitView/sub/key \"Q\"");
        // W giving "z" is enough to tell a French keyboard, so the hint for the key at Q becomes
        // "A" although Q was never typed.
        Type(battle.Game, "W+z");
        battle.Game.Drive("expect UIBattleCockpitView/sub/key \"A\"");
    }

    /// <summary>
    /// Expects frames parted by single spaces, each with a "+" unless it is "...". The scripted
    /// source is added for the duration of the call and removed at the end.
    /// </summary>
    private static void Type(TestGame game, string frames)
    {
        var input = new ScriptedInput();
        game.World.Input.Sources.Add(input);
        foreach (var frame in frames.Split(' '))
        {
            // Waits 10 steps before a usual frame, 40 for "..." and none where the frame begins
            // with "-". The gap decides whether a late letter still counts for the key before it.
            for (var i = 0; i < (frame == "..." ? 40 : 10) && frame[0] != '-'; i++) game.World.Step();
            if (frame == "...") continue;
            var parts = frame.TrimStart('-').Split('+');
            // "D2" is one digit key, while "ZY" is two keys pressed in the same frame. An empty
            // part, as in "-+a", gives no key at all, just text.
            var keys = parts[0] is ['D', >= '0' and <= '9'] ? [parts[0]] : parts[0].Select(key => $"{key}");
            input.NextFrame(into =>
            {
                into.Keys.AddRange(keys.Select(key => new KeySample(Enum.Parse<Key>(key), IsDown: true)));
                into.Text.Append(parts[1]);
            });
            game.World.Step();
        }
        game.World.Input.Sources.Remove(input);
    }
}
