/*
 * Checks the packed form of a party: Pack and Unpack must round-trip, and Unpack must turn flawed
 * input into a usable party instead of throwing.
 */
using System.Text;

namespace Tarnel.Tests.Data;

public sealed class MultiPartyInfoTests
{
    [Fact]
    public void A_party_reaches_the_other_players_as_it_is()
    {
        var party = new MultiPartyInfo { masterTitleId = 7, playerNumber = 2 };
        party.userMultiPartySlots[1] = new() { Name = "Alda", MemoryGem = { Level = 9 } };

        var read = MultiPartyInfo.Unpack(party.Pack());

        Assert.Equivalent(party, read, strict: true);
    }

    /// <summary>
    /// IdleMotions drops its null, while Equipments only has to be free of nulls, since Assert.All
    /// also passes on an empty list.
    /// </summary>
    [Fact]
    public void Gaps_in_another_players_lists_are_filled()
    {
        const string text = """
            { "userMultiPartySlots": [{ "MasterCharacterId": 7, "IdleMotions": [null, "Wave"], "Equipments": [null] }] }
            """;
        var slot = MultiPartyInfo.Unpack(Gzip.Pack(Encoding.UTF8.GetBytes(text))).userMultiPartySlots[0]!;
        Assert.Equal(["Wave"], slot.IdleMotions);
        Assert.All(slot.Equipments, Assert.NotNull);
    }

    /// <summary>
    /// The last row is valid JSON padded with spaces to 1,000,000 characters, so its size alone
    /// makes it an empty party. A padding of 0 leaves the text as it is.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("{}", 0)]
    [InlineData("""{ "masterTitleId": 7, "items": null }""", 0)]
    [InlineData("""{ "masterTitleId": 7""", 0)]
    [InlineData("""{ "masterTitleId": 7 }""", 1_000_000)]
    public void What_is_empty_damaged_or_too_large_is_an_empty_party(string text, int padding)
    {
        var packed = Gzip.Pack(Encoding.UTF8.GetBytes(text.PadRight(padding)));

        Assert.Equivalent(new MultiPartyInfo(), MultiPartyInfo.Unpack(packed), strict: true);
    }
}
