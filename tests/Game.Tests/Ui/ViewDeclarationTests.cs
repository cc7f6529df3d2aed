using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Tarnel.Generators.Views;

namespace Tarnel.Tests.Ui;

public sealed class ViewDeclarationTests : IDisposable
{
    private const string Document = """
        <TestView anchor="fill">
          <TestFrame name="frame"><Object name="closeButton"/></TestFrame>
          <Object name="other" from="parts/Button"/>
          <Object name="veil"><Object>
            <TextLabel name="label" text="sample"/>
            <TextLabel name="count" XIUIText.formatText="Lv.{0}"/>
            <Object name="closeButton"/>
          </Object></Object>
          <Object name="mood"><Object name="calm"/><Object name="cross"/></Object>
          <Object name="isLit"/>
          <Object name="notes"><TextLabel/><Object/><TextLabel/></Object>
        </TestView>
        """;

    private readonly ViewStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Fields_find_their_nodes_and_leave_those_of_inner_parts_alone()
    {
        var view = _stage.Make<TestView>(Document);

        Assert.Equal(view.Object.Find("frame/closeButton"), view.frame.closeButton.Object);
        Assert.Equal(view.Object.Find("veil/Object/closeButton"), view.closeButton.Object);
        Assert.Equal(view.Object.Find("veil/Object/label"), view.label.Object);
        Assert.Equal("veil", view._veil.Object.Name);
        Assert.Equal(2, view._notes.Length);
        Assert.Null(view.rows);
        Assert.Equal([view.frame.closeButton, view.closeButton], view.GetButtons());
    }

    [Fact]
    public void A_document_that_lacks_a_part_is_refused_with_its_place()
    {
        var fault = Assert.Throws<DocumentException>(
            () => _stage.Load<TestView>(Document.Replace("\"count\"", "\"cont\"")));

        Assert.Equal((1, "TestView needs a XIUIText named \"count\" below it"), (fault.Line, fault.What));
    }

    [Fact]
    public void A_record_is_handed_out_and_no_record_spares_plain_values()
    {
        var view = _stage.Make<TestView>(Document);

        view.Set(new TestView.Entity { label = "Ash", count = -12, mood = Mood.Cross, note = "one" });
        Assert.Equal(
            ("Ash", "Lv.-12", "cross", true),
            (view.label.Text, view.count.Text, view.mood.Label, view.isLit.IsVisible));

        view.Set(null);
        Assert.Equal(("", "Lv.-12", false), (view.label.Text, view.count.Text, view.HasEntity));
        Assert.Equal(["first", "set one", "set "], view.Calls);
    }

    [Fact]
    public void A_derived_view_adds_to_the_record_and_works_without_a_document()
    {
        using var log = Log.Capture();
        var view = _stage.Make<TestLargerView>();
        var clicks = 0;

        view.Initialize(
            new TestLargerView.Entity { count = 7, mood = Mood.Cross, rows = [new()], extra = new(() => clicks++) });
        _stage.Play("wait TestLargerView", "expect TestLargerView/count 7", "click extra");

        Assert.Equal(1, clicks);
        Assert.Single(view.rows!.Rows!);
        Assert.Equal(3, view.GetButtons().Count);
        Assert.Contains(view.Object.GetBelow<TextLabel>(), label => label.Text == "Cross");
        Assert.Empty(log.Errors);
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    public void Every_button_of_a_crowded_plain_layout_can_be_reached(int width, int height)
    {
        _stage.World.Screen.Set(new(width, height));
        var view = _stage.Make<TestCrowdedModal>();
        view.Initialize(new());
        var clicked = new List<XIUIButton>();

        foreach (var (index, button) in view.GetButtons().Index())
        {
            (button.Object.Name, button.OnClick) = ($"button{index}", () => clicked.Add(button));
            _stage.Play($"click button{index}");
        }

        Assert.Equal(16, clicked.Count);
        Assert.Equal(view.GetButtons(), clicked);
    }

    [Theory]
    [InlineData("class V : UIClassBase { [Part] XIUIText a; }", "V has parts, so it must be partial")]
    [InlineData(
        "partial class V { [Part] XIUIText a; }", "V has parts, so it must derive from UIClassBase or XIUICustomBase")]
    [InlineData(
        "class O { partial class V : UIClassBase { } }", "V can't be nested: documents call it by its name alone")]
    [InlineData(
        "partial class V : UIClassBase { public class Entity; }",
        "The record of V is written \"public partial class Entity\"")]
    [InlineData("partial class V : UIClassBase { [Part] static XIUIText a; }", "The part a can't be static")]
    [InlineData(
        "partial class V : UIClassBase { [Part] XIUIText entity; }",
        "A part can't be called entity: that is the name of the record")]
    [InlineData(
        "partial class V : UIClassBase { [Part<float>] XIUIText a; }", "XIUIText has no Set that takes the float of a")]
    [InlineData(
        "partial class V : UIClassBase { [Part] VkoUIButton a; }",
        "VkoUIButton takes no value, for it is no IPart<T>: mark a [Field] to only refer to it")]
    [InlineData(
        "class P : XIUICustomBase; partial class V : UIClassBase { [Part] P a; }",
        "P has no record for a: declare it partial")]
    [InlineData(
        "partial class V<T> : UIClassBase { [Part] XIUIText @base; public void Initialize(Entity? e) => Set(e); }",
        null)]
    public void Wrong_declarations_are_named(string source, string? error)
    {
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(path => Path.GetFileName(path) is "Tarnel.Game.dll" or "Tarnel.Engine.dll" or "System.Runtime.dll"
                or "System.Private.CoreLib.dll" or "System.Collections.dll")
            .Select(path => MetadataReference.CreateFromFile(path));
        var written = CSharpCompilation.Create(
            "Views", [CSharpSyntaxTree.ParseText("using VkoUI; " + source)], libraries, new(
                OutputKind.DynamicallyLinkedLibrary));

        CSharpGeneratorDriver.Create(new ViewGenerator()).RunGeneratorsAndUpdateCompilation(
            written, out var whole, out var faults);

        Assert.Equal(error, faults.SingleOrDefault()?.GetMessage());
        if (error is null)
            Assert.DoesNotContain(whole.GetDiagnostics(), found => found.Severity == DiagnosticSeverity.Error);
    }
}
