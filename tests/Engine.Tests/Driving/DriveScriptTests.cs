/*
 * Checks that DriveScript.Parse cuts a script into steps with place, verb and words, and that a
 * wrong line is refused while parsing, before any step could be played.
 */
using Tarnel.Engine.Driving;

namespace Tarnel.Engine.Tests.Driving;

public sealed class DriveScriptTests
{
    [Fact]
    public void LinesAreCutIntoWordsTextsAndComments()
    {
        // Blank and comment lines still count, hence the places 1, 4 and 5. A "#" inside quotes or
        // within a word, as in item#2, starts no comment, and "" gives an empty word.
        var script = DriveScript.Parse("""
            wait UITitleView 30   # until it is shown

            # nothing but a comment
              type "Aria \"the # bold\""
            expect UITitleView/item#2 ""
            """, "title.drive");

        Assert.Equal(
            ["title.drive:1 wait [UITitleView|30]", "title.drive:4 type [Aria \"the # bold\"]",
                "title.drive:5 expect [UITitleView/item#2|]"],
            script.Steps.Select(s => $"{s.Place} {s.Verb} [{string.Join('|', s.Words)}]"));
    }

    [Theory]
    [InlineData("clic Title", "there is no step \"clic\"; there are wait, ")]
    [InlineData("tap 12", "write \"tap X Y\", not \"tap 12\"")]
    [InlineData("quit now", "write \"quit\", not \"quit now\"")]
    [InlineData("tap 12 middle", "\"middle\" is no number of 0 or more")]
    [InlineData("wait Title soon", "\"soon\" is no number of 0 or more")]
    [InlineData("key Escap", "there is no key \"Escap\"")]
    [InlineData("type \"Aria", "a text lacks its closing quote")]
    public void AWrongLineIsNamedBeforeAnythingIsPlayed(string line, string problem)
    {
        var e = Assert.Throws<DriveException>(() => DriveScript.Parse("quit\n" + line, "a.drive"));
        Assert.StartsWith($"a.drive:2: {problem}", e.Message);
    }
}
