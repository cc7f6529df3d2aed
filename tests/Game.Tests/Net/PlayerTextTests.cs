namespace Tarnel.Tests.Net;

public sealed class PlayerTextTests
{
    /// <summary>
    /// Taking &lt;b&gt; out of "&lt;&lt;b&gt;b&gt;" leaves a new &lt;b&gt;, which has to go as
    /// well, while "&lt;3" is no tag and stays. NPC is found in any case or width and through
    /// invisible characters, but only as a word of its own, so "Npcat" passes. A visible accent on
    /// the N makes it another name.
    /// </summary>
    [Theory]
    [InlineData("Mira", "Mira", NameFault.None)]
    [InlineData(" Mi\nra\u0007 ", "Mi ra", NameFault.None)]
    [InlineData("\u202eariM\u2066", "ariM", NameFault.None)]
    [InlineData("<<b>b><size=900>Mira</size></b>", "Mira", NameFault.None)]
    [InlineData("1 <a=<b>2</b>>2 <b 3>> 4</b", "1 2 <b 3>> 4</b", NameFault.None)]
    [InlineData("I <3 cats and dogs >.<", "I <3 cats and dogs >.<", NameFault.None)]
    [InlineData("<(_ _)> </3 >_<", "<(_ _)> </3 >_<", NameFault.None)]
    [InlineData("<#F00>Mira", "Mira", NameFault.None)]
    [InlineData("👩‍🌾", "👩‍🌾", NameFault.None)]
    [InlineData("\u200b\u3164\u2800 \u200d", "\u3164\u2800 \u200d", NameFault.Invisible)]
    [InlineData("", "", NameFault.Invisible)]
    [InlineData("\ud800", "\ud800", NameFault.None)]
    [InlineData("NPC Abel", "NPC Abel", NameFault.StandIn)]
    [InlineData("-ｎpС-7", "-ｎpС-7", NameFault.StandIn)]
    [InlineData("N\u200dPC Abel", "N\u200dPC Abel", NameFault.StandIn)]
    [InlineData("N\ufe0fP\u034f\u2065\U000E0020C", "N\ufe0fP\u034f\u2065\U000E0020C", NameFault.StandIn)]
    [InlineData("\u3164NPC\u3164Abel", "\u3164NPC\u3164Abel", NameFault.StandIn)]
    [InlineData("N\u0308PC", "N\u0308PC", NameFault.None)]
    [InlineData("می\u200cنا", "می\u200cنا", NameFault.None)]
    [InlineData("Npcat", "Npcat", NameFault.None)]
    public void Names_say_what_they_show(string written, string clean, NameFault fault)
    {
        Assert.Equal(clean, PlayerText.Clean(written));
        Assert.Equal(fault, PlayerText.FaultOf(PlayerText.Clean(written)));
    }
}
