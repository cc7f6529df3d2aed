/*
 * Compares what goes over the wire with literal values: the scrambling of bodies and of the
 * maintenance file, the JSON of requests and answers, and the message that gets signed. It calls
 * the codec classes directly, without a game or a server. A change that breaks one of these tests
 * changes the format for both sides.
 */
using System.Text;
using Tarnel.ApiSchema.Struct;

namespace Tarnel.Tests.Net.Wire;

/// <summary>
/// The bytes themselves: client and server share the code, so a fault of both would pass every other test.
/// </summary>
public class CodecTests
{
    /// <summary>
    /// Each byte is combined by XOR with its key and with the scrambled byte before it: 0x10 ^ 1 =
    /// 0x11, then 0x20 ^ 5 ^ 0x11 = 0x34, then 0x30 ^ 17 ^ 0x34 = 0x15.
    /// </summary>
    [Theory]
    [InlineData(new byte[] { 0x10, 0x20, 0x30 }, new byte[] { 0x11, 0x34, 0x15 })]
    [InlineData(new byte[] { 0x10 }, new byte[] { 0x11 })]
    [InlineData(new byte[0], new byte[0])]
    public void Bodies_are_chained(byte[] plain, byte[] scrambled)
    {
        // Keys 1, 5, 17: only their low bytes count.
        var chain = new BodyChain(new ChainConstants(0xAB01, 0xCD03, 0xEF02));
        // Scrambling works in place, so a copy keeps the plain bytes for the last comparison.
        var bytes = plain.ToArray();
        chain.Scramble(bytes);
        Assert.Equal(scrambled, bytes);
        chain.Unscramble(bytes);
        Assert.Equal(plain, bytes);
    }

    [Fact]
    public void The_maintenance_file_begins_with_the_second_key()
    {
        // Zero bytes come out as the bare keys. Each key is the last one times 3 plus 2, so 1 is
        // followed by 5, 17 and 53, and the 1 itself is skipped.
        var bytes = new byte[3];
        new MaintenanceChain(new ChainConstants(1, 3, 2)).Apply(bytes);
        Assert.Equal([5, 17, 53], bytes);
    }

    /// <summary>
    /// A raw body is merged into the object after hdr, and an empty one adds nothing. Typed
    /// requests write their own members first and hdr last, with zeros and nulls included.
    /// </summary>
    public static TheoryData<RequestPayload, string> Requests => new()
    {
        { new RawRequestPayload { hdr = "a\"b", body = "{}" }, """{"hdr":"a\u0022b"}""" },
        { new RawRequestPayload { hdr = "h", body = """{"x":1}""" }, """{"hdr":"h","x":1}""" },
        { new Request.Home.Talk { hdr = "h" }, """{"dummyParameter":0,"hdr":"h"}""" },
        { new Request.Character.Sell { characterIds = [] }, """{"characterIds":[],"hdr":null}""" },
        { new Request.Stamina.Recovery { staminaRecoveryType = ApiSchema.Struct.Enum.StaminaRecoveryType.Item },
            """{"staminaRecoveryType":2,"masterItemId":0,"quantity":0,"recoveryCount":0,"hdr":null}""" },
    };

    [Theory]
    [MemberData(nameof(Requests))]
    public void Requests_are_written_whole(RequestPayload request, string text) =>
        Assert.Equal(text, Encoding.UTF8.GetString(ApiJson.Write(request)));

    [Fact]
    public void Names_in_answers_may_differ_in_case()
    {
        var answer = ApiJson.Read<Response.Item.Sell>("""{"reward":{"items":[{"MasterItemId":5,"new":1}]}}"""u8);
        Assert.Equal(new Item { masterItemId = 5 }, answer.reward!.items!.Single());
        Assert.Null(answer.reward.gems);
    }

    [Fact]
    public void A_request_is_signed_over_what_names_it_and_its_body()
    {
        var headers =
            new Dictionary<string, string> { ["x-msgid"] = "9", ["x-client-version"] = "1.0", ["x-device"] = "d" };
        // Headers that are missing add nothing to the message, and x-device is left out although
        // it is present. The body goes in as raw bytes, so 0xFF needn't be valid text.
        var message = RequestSignature.Message("7", "KEY", headers.GetValueOrDefault, [0xFF]);
        Assert.Equal([.. "7KEY1.09"u8, 0xFF], Convert.FromBase64String(message));

        (headers["x-client-timestamp"], headers["x-asset-version"]) = ("1800", "ab");
        Assert.Equal("N0tFWTEuMGFiMTgwMDn/", RequestSignature.Message("7", "KEY", headers.GetValueOrDefault, [0xFF]));
    }
}
