/*
 * Checks templates: XML documents that are loaded through an asset store and then made into scene
 * objects with components, looks, assets and references. A test first writes its documents into
 * the TestContent, then loads one by its address without the extension, and mostly calls Create to
 * inspect the objects. The later tests cover faults, which must carry file and line, and copies of
 * objects already made. TestLabel, TestTitle and TestStep serve as the components and data that
 * the documents fill.
 */
using System.Numerics;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Documents;

public sealed class TemplateTests : IDisposable
{
    private readonly World _world = new();
    private readonly TestContent _content = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Each call makes a new store, so nothing loaded earlier is reused, but the documents must be
    /// written before the call. A failed load shows up as a missing Value.
    /// </summary>
    private Template Load(string address) => _content.Store().Load<Template>(address).Value!;

    [Fact]
    public void ColoursOfThePaletteStandInDocumentsAndLooksAndOtherDollarsStay()
    {
        // The part after the slash is the opacity in percent: 40 % of 255 is 102. In the text "$5"
        // and "$golden" stay as written, since neither is the name of a palette colour, though the
        // second begins with one.
        _content["palette.xml"] = """<palette><color name="gold" value="#FFCC00"/></palette>""";
        _content["looks.xml"] = """<looks><look name="veil" color="$gold/40"/></looks>""";
        _content["view.xml"] = """<TextLabel look="veil" outlineColor="$gold" text="$5 or $golden"/>""";

        var label = Load("view").Create().Get<TextLabel>()!;

        Assert.Equal(Color.FromBytes(255, 204, 0, 102), label.Color);
        Assert.Equal(Color.FromBytes(255, 204, 0), label.OutlineColor);
        Assert.Equal("$5 or $golden", label.Text);
    }

    [Fact]
    public void ADocumentGivesPlacedObjectsWithLooksAssetsAndReferences()
    {
        // "note" builds on "small", so the label gets lines="2" through two looks. Its own green
        // colour holds over the red of the look, and "CanvasGroup.alpha" gives it a component that
        // the element does not mention.
        _content["looks.xml"] = """
            <looks>
              <look name="small" lines="2" color="#ff0000"/>
              <look name="note" look="small" margin="24" CanvasGroup.alpha="0.5"/>
            </looks>
            """;
        _content["ui/star.png"] = "star";
        // References are paths from the object that holds them: "../last" is a sibling, and
        // "/:TestTitle" is the component of that type on the root. The step and "first" both point
        // to "last", which comes later in the text, so they can be resolved only once the objects
        // exist.
        _content["view.xml"] = """
            <TestTitle anchor="fill" text="Hello">
              <steps>
                <step at="0.5" label="list/last"/>
              </steps>
              <TestLabel name="note" look="note" anchor="top right" size="200 40" color="#00ff00"
                  picture="ui/star" frames="ui/star, ui/star"/>
              <Object name="list" anchor="bottom wide" height="80" margin="10 0" active="false">
                <TestLabel name="first" next="../last" rotation="90"/>
                <TestLabel name="last" next="/:TestTitle" at="0 -5"/>
                <Object name="badge"/>
              </Object>
              <with.CanvasGroup blocksTouches="false"/>
            </TestTitle>
            """;
        var view = Load("view").Create();
        var title = view.Get<TestTitle>()!;
        var note = view.Find("note")!;

        // Without a name attribute the root is called after its element, and anchored to fill it
        // has no size of its own beyond its parent.
        Assert.Equal(("TestTitle", new Vector2(0, 0)), (view.Name, view.Rect.SizeDelta));
        // One entry shows that OnCreate ran once, and its words show that the text and the step
        // were already filled by then.
        Assert.Equal(["created Hello 1"], title.Log);
        Assert.False(view.Get<CanvasGroup>()!.BlocksTouches);
        Assert.Equal((2, new Color(0, 1, 0), "star"),
            (note.Get<TestLabel>()!.Lines, note.Get<TestLabel>()!.Color, note.Get<TestLabel>()!.Picture!.Content));
        Assert.Equal((0.5f, 2), (note.Get<CanvasGroup>()!.Alpha, note.Get<TestLabel>()!.Frames.Count));
        // The margin of 24 from the look pushes inwards from the top right corner, hence the
        // negative position with the pivot at (1, 1).
        Assert.Equal((Vector2.One, new Vector2(-24, -24)), (note.Rect.Pivot, note.Rect.AnchoredPosition));

        var list = view.Find("list")!;
        var (first, last) = (list.Find("first")!.Get<TestLabel>()!, list.Find("last")!.Get<TestLabel>()!);
        Assert.False(list.ActiveSelf);
        // Stretched over the width, the list loses its margin of 10 on both sides, so its size
        // delta is -20, while the height of 80 stays as given.
        Assert.Equal((new Vector2(-20, 80), new Vector2(0, 0)), (list.Rect.SizeDelta, list.Rect.AnchoredPosition));
        Assert.Equal((last, title, last), (first.Next, last.Next, title.Steps[0].Label));
        // A turn of 90 degrees takes the x axis to the y axis; the tolerance allows for rounding
        // in the quaternion.
        Assert.Equal(Vector3.UnitY, Vector3.Transform(Vector3.UnitX, first.Transform.LocalRotation),
            (a, b) => Vector3.Distance(a, b) < 1e-5f);
        // No attribute sets the badge. The field is filled with the object called "badge",
        // although that lies two levels below the title.
        Assert.Same(list.Find("badge"), title.Badge);
    }

    /// <summary>
    /// The bar alone would be 360 by 24, as its height holds over its size. In the second row width
    /// likewise wins over size, though it is written first. A wide anchor with margin 10 gives 1920
    /// - 2 * 10 = 1900 and keeps the bar's height of 24, while fill drops both measures of the bar.
    /// </summary>
    [Theory]
    [InlineData("size='480 32'", 480, 32)]
    [InlineData("width='90' size='480 32'", 90, 32)]
    [InlineData("anchor='top wide' margin='10'", 1900, 24)]
    [InlineData("anchor='fill'", 1920, 1080)]
    public void WhatAnElementSaysOfItsMeasuresHoldsOverThoseOfItsDocument(string attributes, float width, float height)
    {
        _content["bar.xml"] = "<Object size='360 100' height='24'/>";
        _content["view.xml"] = $"<Object from='bar' {attributes}/>";

        Assert.Equal(new Vector2(width, height), Load("view").Root.Rect.Size);
    }

    [Fact]
    public void AnElementCanBeMadeFromAnotherDocumentAndChangeIt()
    {
        _content["parts/button.xml"] = """
            <TestLabel size="300 80" text="?" at="0 10">
              <Object name="frame"><TestLabel name="label" text="button"/></Object>
            </TestLabel>
            """;
        // "ok" takes the button but is a TestTitle, and its part element reaches into the button
        // to change a label and add a dot. "no" uses the same button unchanged, to show that the
        // changes stay with "ok".
        _content["view.xml"] = """
            <Object>
              <TestTitle name="ok" from="parts/button" text="OK" at="0 20">
                <part name="frame/label" text="changed"><Object name="dot"/></part>
                <TestLabel name="more"/>
              </TestTitle>
              <Object name="no" from="parts/button"/>
            </Object>
            """;
        var view = Load("view").Create();
        var ok = view.Find("ok")!;
        // A single component means that the TestTitle took the place of the button's TestLabel
        // instead of joining it.
        Assert.Equal("OK", Assert.IsType<TestTitle>(Assert.Single(ok.Components)).Text);
        Assert.Equal((new Vector2(0, 20), new Vector2(300, 80)), (ok.Rect.AnchoredPosition, ok.Rect.SizeDelta));
        Assert.Equal("changed", ok.Find("frame/label")!.Get<TestLabel>()!.Text);
        // Children added by the element come after those of the document it is made from.
        Assert.Equal(["frame", "more"], ok.Children.Select(child => child.Name));
        Assert.NotNull(ok.Find("frame/label/dot"));
        Assert.Equal("button", view.Find("no/frame/label")!.Get<TestLabel>()!.Text);
    }

    [Theory]
    [InlineData("<TestLabel txet=\"a\"/>", "a.xml:2: TestLabel has no field \"txet\"; did you mean \"text\"?")]
    [InlineData("<TestLabel\n achor=\"fill\"/>", "a.xml:3: TestLabel has no field \"achor\"; did you mean \"anchor\"?")]
    [InlineData("<TestLabel anch=\"fill\"/>", "a.xml:2: TestLabel has no field \"anch\"; did you mean \"anchor\"?")]
    [InlineData("<TestLable/>", "a.xml:2: there is no Component \"TestLable\"; did you mean \"TestLabel\"?")]
    [InlineData("<TestLabel lines=\"two\"/>", "a.xml:2: \"two\" is no number")]
    [InlineData("<TestLabel lines=\"0\"/>", "a.xml:2: lines: a text has at least one line")]
    [InlineData("<TestLabel color=\"#12\"/>", "a.xml:2: \"#12\" is no colour; write \"#RRGGBB\" or \"#RRGGBBAA\"")]
    [InlineData("<TestLabel next=\"../Titel\"/>", "a.xml:2: Object has no part \"Titel\"; did you mean \"Title\"?")]
    [InlineData("<TestLabel next=\"../../x\"/>", "a.xml:2: \"../../x\" leads out of the document")]
    [InlineData("<TestLabel next=\"..\"/>", "a.xml:2: \"..\" has no TestLabel")]
    [InlineData("<TestLabel picture=\"ui/none\"/>", "a.xml:2: there is no TestPicture \"ui/none\"")]
    [InlineData("<TestLabel><steps><step\nat=\"x\"/></steps></TestLabel>", "a.xml:3: \"x\" is no number")]
    [InlineData("<TestLabel look=\"big\"/>", "a.xml:2: there is no look \"big\"")]
    [InlineData("<TestLabel from=\"none\"/>", "a.xml:2: there is no document \"none\"")]
    [InlineData("<TestLabel from=\"a\"/>", "a.xml:2: the document is made from itself: a > a")]
    [InlineData("<Object anchor=\"tpo\"/>", "a.xml:2: \"tpo\" is no anchor; did you mean \"top\"?")]
    [InlineData("<Object size=\"1 2 3\"/>", "a.xml:2: 2 numbers with spaces between them are expected, not \"1 2 3\"")]
    [InlineData("<Object text=\"a\"/>", "a.xml:2: an object has no \"text\"")]
    [InlineData("<Object space=\"true\"><Object size=\"1\"/></Object>", "a.xml:2: an object in space has no rectangle")]
    [InlineData("<TestLabel>\n<Object name=\"Badge\"/></TestLabel>",
        "a.xml:3: TestLabel has no part \"Badge\"; did you mean \"badge\"?")]
    [InlineData("<part name=\"Titel\"/>", "a.xml:2: Object has no part \"Titel\"; did you mean \"Title\"?")]
    [InlineData("<Object>",
        "a.xml:3: Unexpected end of file has occurred. The following elements are not closed: Object.")]
    public void FaultsNameTheirPlaceAndWhatWasProbablyMeant(string part, string expected)
    {
        _content["a.xml"] = $"<Object><Object name=\"Title\"/>\n{part}\n</Object>";
        var faults = new List<DocumentException>();
        // A fault arrives either through the callback or as the error of the load. Both go into
        // one list, and Single demands that it is told once and not both ways.
        var loaded = _content.Store(faults.Add).Load<Template>("a");
        if (loaded.Error is DocumentException fault) faults.Add(fault);
        Assert.StartsWith(expected, Assert.Single(faults).Message);
    }

    [Fact]
    public void TheGameStopsAtAFaultButGoesOnWithoutAPicture()
    {
        // With no callback given, a misspelt field fails the whole load, while a missing picture
        // is just logged and the label is still made with its text.
        _content["bad.xml"] = "<TestLabel\ntxet=\"a\"/>";
        _content["good.xml"] = "<TestLabel picture=\"ui/none\" text=\"a\"/>";
        Assert.StartsWith("bad.xml:2: TestLabel has no field", _content.Store().Load<Template>("bad").Error!.Message);
        using var log = Log.Capture();
        Assert.Equal("a", Load("good").Create().Get<TestLabel>()!.Text);
        Assert.Equal(["good.xml:1: there is no TestPicture \"ui/none\""], log.Errors);
    }

    [Fact]
    public void ACopyKeepsReferencesAmongItsPartsAndIsFilledBeforeItIsCreated()
    {
        _content["a.xml"] = """
            <TestTitle text="x" next="child">
              <steps><step label="child"/></steps>
              <TestLabel name="child" next=".." at="5 5"/>
            </TestTitle>
            """;
        var original = Load("a").Create();
        // Added in code and not in the document, so the two steps of the copy show that it is
        // taken from the living object.
        original.Get<TestTitle>()!.Steps.Add(new TestStep());
        original.Rect.AnchoredPosition = new Vector2(7, 8);
        var parent = SceneObject.CreateRect("parent");

        // The prepare function has to run before OnCreate, as the log of the copy must already
        // hold the prepared text.
        var copy = original.Copy(parent, prepare: made => made.Get<TestTitle>()!.Text = "prepared");

        var (title, child) = (copy.Get<TestTitle>()!, copy.Find("child")!.Get<TestLabel>()!);
        // Log is no marked field, so the entry of the original, "created x 1", does not come
        // along.
        Assert.Equal(["created prepared 2"], title.Log);
        // References to parts inside the copied tree must lead to their copies; otherwise the new
        // title would still point at the child of the original.
        Assert.Equal((child, title, child), (title.Next, child.Next, title.Steps[0].Label));
        // Steps are copied one by one and not shared, so changing a step of the copy leaves the
        // original alone.
        Assert.NotSame(original.Get<TestTitle>()!.Steps[0], title.Steps[0]);
        Assert.Equal((parent, new Vector2(7, 8)), (copy.Parent, copy.Rect.AnchoredPosition));
        Assert.Equal("x", original.Get<TestTitle>()!.Text);
    }
}
