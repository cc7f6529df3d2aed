/*
 * Checks how a JSON document fills the marked fields of an object and how a fault in it is told.
 * The tests parse their text under the name a.json and hand it to one shared ValueReader, which
 * works on Widget, whose fields cover the kinds of value that matter here. Good input goes through
 * Fill and is compared field by field. Bad input must give the same message from Check, which gets
 * just the type, as from Fill, which gets an object.
 */
using System.Numerics;
using System.Text;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Tests.Documents;

public class DataTests
{
    private enum Shape { Round, Flat }

    /// <summary>
    /// To has no default, so a document must give it, or the error is: Range needs "to". From may
    /// be left out and is then 1.
    /// </summary>
    private sealed record Range(int To, int From = 1);

    /// <summary>
    /// The marked field is private, readonly and inherited, and a document calls it "count",
    /// without the underscore. Count lets the test read what arrived.
    /// </summary>
    private abstract class Base { [Field] private readonly int _count = 0; public int Count => _count; }

    private class Widget : Base
    {
        [Field] public string? Title = "none";
        [Field] public float Size { get; private set; }
        [Field] public Shape? Shape { get; set; }
        [Field] public Vector2 Place { get; set; }
        [Field] public List<Widget> Parts = [];
        [Field] public long[] Ids = [];
        [Field] public Uri? Link { get; set; }
        [Field] public Color Tint { get; private set; }
        [Field] public Range Range { get; private set; } = new(0, 0);
        /// <summary>
        /// Public but not marked, so a document that names it gets an error, and the list of known
        /// fields leaves it out.
        /// </summary>
        public int Hidden = 1;
    }

    private static DataNode Parse(string json) => DataNode.Parse(Encoding.UTF8.GetBytes(json), "a.json");

    private static readonly ValueReader Reader = new ValueReader().With(node => new Uri("file:///" + node.Text));

    [Fact]
    public void Fills_marked_fields_with_typed_values()
    {
        var widget = new Widget();
        // The text also holds a comment and a comma after the last part, both of which must be
        // accepted. "is" matches no field of Widget and passes because it is named as skipped.
        Reader.Fill(widget, Parse("""
            {
              // what it is
              "is": "Widget",
              "count": 3, "title": null, "size": 1.5, "shape": "Flat", "place": [1, -2e1], "tint": "#ff0000",
              "ids": [9007199254740993, 2],
              "link": "x", "range": { "to": 5 },
              "parts": [{ "title": "inner", "parts": [{}] },],
            }
            """), skipped: "is");
        Assert.Equal((3, null, 1.5f, Shape.Flat, new Vector2(1, -20), new Color(1, 0, 0)),
            (widget.Count, widget.Title, widget.Size, widget.Shape, widget.Place, widget.Tint));
        // 9007199254740993 is 2^53 + 1, which a double cannot hold, so it arrives whole only if it
        // is never read as one.
        Assert.Equal([9007199254740993, 2], widget.Ids);
        Assert.Equal("file:///x", widget.Link?.ToString());
        Assert.Equal(new Range(5, 1), widget.Range);
        // The innermost part is an empty object, so its title keeps the initial value, while the
        // null given to the outer title replaced it.
        Assert.Equal("none", widget.Parts[0].Parts[0].Title);
    }

    [Theory]
    [InlineData("{\n\n  \"title\": 3\n}", "a.json:3: a text is expected")]
    [InlineData("{\n  \"tilte\": 3 }", "a.json:2: Widget has no field \"tilte\"; did you mean \"title\"?")]
    [InlineData("{ \"hidden\": 3 }",
        "a.json:1: Widget has no field \"hidden\"; "
        + "there are: count, ids, link, parts, place, range, shape, size, tint, title")]
    [InlineData("{ \"count\": 3000000000 }", "a.json:1: 3000000000 is no value of the type Int32")]
    [InlineData("{ \"count\": 1.5 }", "a.json:1: 1.5 is no value of the type Int32")]
    [InlineData("{ \"count\": null }", "a.json:1: a value is expected")]
    [InlineData("{ \"shape\": \"1\" }", "a.json:1: \"1\" is no Shape; there are: Flat, Round")]
    [InlineData("{ \"tint\": \"#12\" }", "a.json:1: \"#12\" is no colour; write \"#RRGGBB\" or \"#RRGGBBAA\"")]
    [InlineData("{ \"place\": [1] }", "a.json:1: 2 numbers in brackets are expected")]
    [InlineData("{ \"parts\": [\n{\n\"size\": true}] }", "a.json:3: a number is expected")]
    [InlineData("{ \"parts\": {} }", "a.json:1: a list in brackets is expected")]
    [InlineData("{ \"range\": {\n} }", "a.json:1: Range needs \"to\"")]
    [InlineData("{ \"range\": { \"to\": 1,\n \"form\": 1 } }",
        "a.json:2: Range has no field \"form\"; did you mean \"from\"?")]
    [InlineData("{ \"title\": \"a\",\n \"title\": \"b\" }", "a.json:2: \"title\" stands here twice")]
    [InlineData("[]", "a.json:1: the fields of Widget are expected in braces")]
    public void Errors_name_the_place(string json, string expected)
    {
        Assert.Equal(
            expected, Assert.Throws<DocumentException>(() => Reader.Check(typeof(Widget), Parse(json))).Message);
        Assert.Equal(expected, Assert.Throws<DocumentException>(() => Reader.Fill(new Widget(), Parse(json))).Message);
    }

    [Theory]
    [InlineData("{\n\"a\": 1\n\"b\" }", 3)]
    [InlineData("{}\n{}", 2)]
    [InlineData("", 1)]
    public void A_broken_document_names_the_line(string json, int line) =>
        Assert.StartsWith($"a.json:{line}: ", Assert.Throws<DocumentException>(() => Parse(json)).Message);
}
