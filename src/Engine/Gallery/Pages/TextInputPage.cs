/*
 * Tries out text fields for a name, a letter, a number and a password. The only wiring is the
 * greeting, written when the name is submitted; the rest is shown by the steps, which build on
 * each other through the fields and the clipboard.
 */
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Text", "Text input", "A caret, a selection by mouse or Shift, and the clipboard with Ctrl+C, X and V.")]
public sealed class TextInputPage : GalleryPage
{
    [Field] private readonly TextField _who = null!;
    [Field] private readonly TextLabel _greeting = null!;

    /// <summary>
    /// The name is cut to 12 characters. Control and Backspace twice leaves "Ysmay " with its
    /// space, which the single Backspace removes before Enter submits it.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        Step("A long name is cut", "click who", "type \"Ysmay of the Books\"", "expect who \"Ysmay of the\""),
        Step("Take two words back", WithControl("Backspace", "Backspace"), "key Backspace", "key Enter"),
        Step("She is greeted", "expect greeting \"Good evening, Ysmay.\""),
        Step("Copy her name", WithControl("A", "C")),
        Step("Paste it into a letter", "click letter", "type \"Dear \"", WithControl("V"), "key Enter", "type こんばんは。"),
        Step("It has arrived", "contains letter \"Dear Ysmay\""),
        Step("A number takes no letters", "click number", "type 4x2", "expect number 42"),
        Step("A password shows dots", "click secret", "type moth", "expect secret ●●●●"),
    ];

    protected override void OnCreate() => _who.Submitted += name => _greeting.Text = $"Good evening, {name}.";

    /// <summary>
    /// Puts one driver command on each line: "A", "C" gives keydown, key A, key C, keyup. Without
    /// the last, Control would stay held for later steps.
    /// </summary>
    private static string WithControl(params string[] keys) =>
        $"keydown LeftControl\n{string.Concat(keys.Select(key => $"key {key}\n"))}keyup LeftControl";
}
