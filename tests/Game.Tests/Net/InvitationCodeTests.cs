/*
 * Checks that InvitationCode.FindIn picks the code out of pasted text, and returns the text
 * unchanged if it finds none.
 */
namespace Tarnel.Tests.Net;

public sealed class InvitationCodeTests
{
    /// <summary>
    /// HERRMANN, LEFEBVRE and 23456789 also have eight characters, so length alone can't decide.
    /// Full-width characters come back as plain ones.
    /// </summary>
    [Theory]
    [InlineData("9DWW4S2R")]
    [InlineData("Hier, 9DWW4S2R. Bis gleich!")]
    [InlineData("https://example.org/HERRMANN My code: 9DWW4S2R")]
    [InlineData("My code: 9DWW4S2R\r\n\r\n-- \r\nHERRMANN\r\nPhone: 23456789")]
    [InlineData("De : LEFEBVRE Jean\r\n\r\n> Mon code :\r\n> 9DWW4S2R\r\n\r\nJean LEFEBVRE")]
    [InlineData("招待コード：９ＤＷＷ４Ｓ２Ｒ　ＨＥＲＲＭＡＮＮ")]
    [InlineData("我的邀请码：9DWW4S2R（HERRMANN）")]
    public void The_code_is_found_in_whatever_is_pasted_with_it(string text) =>
        Assert.Equal("9DWW4S2R", InvitationCode.FindIn(text));

    /// <summary>
    /// Lower case with a gap, or seven characters, is no code, and the outer blanks stay.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData(" 9dww 4s2r ")]
    [InlineData("My code: 9DWW4S2")]
    public void What_holds_no_code_stays_as_it_is(string text) => Assert.Equal(text, InvitationCode.FindIn(text));
}
