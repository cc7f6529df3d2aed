using Tarnel.Engine.Documents;
using Tarnel.Engine.Graphs;
using Tarnel.Engine.Tests.Documents;

namespace Tarnel.Engine.Tests.Graphs;

public sealed class GraphLibraryTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly World _world = new();
    private readonly GraphLibrary _library;

    public GraphLibraryTests() => _library = new GraphLibrary(_content, typeof(GraphLibraryTests).Assembly);

    public void Dispose() => _world.Dispose();

    public class TitleState : StateBehaviour
    {
        [Field] private readonly StateLink? _next = null;
        [Field] public int Seconds { get; private set; } = 5;
        [Field] public DialogModule Dialog { get; private set; } = new();

        protected internal override void OnStateUpdate() => Follow(_next);
    }

    public class DialogModule
    {
        [Field] public GraphTemplate? Template { get; private set; }
        [Field] public List<StateLink> Exits { get; private set; } = [];
    }

    public class DoorState : StateBehaviour
    {
        [Field] public readonly StateLink back = null!;
        [Field] public readonly HallModule hall = new();
        [Field] public readonly StateLink? garden = null;
    }

    public class HallModule
    {
        [Field] public readonly GraphTemplate dialog = null!;
        [Field] public readonly HallModule? behind = null;
    }

    private void Write(string name, string json) => _content[$"graphs/{name}.json"] = json;

    private GraphTemplate Get(string name) => _library.LoadAsync(name).GetAwaiter().GetResult();

    [Fact]
    public void Documents_give_states_with_their_behaviours_links_and_child_graphs()
    {
        Write("Root", """
            {
              "Title": [
                { "is": "TitleState", "next": "Home", "dialog": { "template": "Dialog", "exits": ["Home", "Title"] } },
                { "is": "TitleState", "seconds": 9, "next": "Title" }
              ],
              "Home": []
            }
            """);
        Write("Dialog", """{ "Open": [{ "is": "TitleState", "dialog": { "template": "Root" } }] }""");

        var (one, two) = (Get("Root").Create(), Get("Root").Create());
        var first = one.Get<TitleState>()!;
        Assert.Same(Get("Dialog"), first.Dialog.Template);
        Assert.Equal([new StateLink("Home"), new StateLink("Title")], first.Dialog.Exits);
        Assert.NotSame(first.Dialog, two.Get<TitleState>()!.Dialog);

        _world.Step();
        Assert.Equal("Home", one.Current?.Name);
        Assert.Empty(_library.CheckAsync(["Root", "Dialog"]).Result);
        Assert.Equal("Dialog(Clone)", first.Dialog.Template!.Create(parent: one.Object).Object.Name);
    }

    [Fact]
    public void All_faults_are_found_with_file_and_line()
    {
        Write("a", """
            {
              "One": [
                { "is": "TitleSate" },
                { "is": "TitleState", "next": "Tow" },
                { "next": "Two" }
              ],
              "Two": [{ "is": "TitleState",
                "dialog": { "template": "Missing" } }],
              "Three": [
                { "is": "DoorState", "hall": { "dialog": "b" } },
                { "is": "DoorState", "back": "One" },
                { "is": "DoorState", "back": "One", "hall": {} },
                { "is": "DoorState", "back": "One", "hall": { "dialog": "b" } }]
            }
            """);
        Write("b", "[]");
        Assert.Equal(
            [
                "a.json:3: there is no StateBehaviour \"TitleSate\"; did you mean \"TitleState\"?",
                "a.json:4: there is no state \"Tow\"; did you mean \"Two\"?",
                "a.json:5: a behaviour names its type under \"is\"",
                "a.json:8: there is no graph \"Missing\"",
                "a.json:10: DoorState needs \"back\"",
                "a.json:11: DoorState needs \"hall\"",
                "a.json:12: HallModule needs \"dialog\"",
                "b.json:1: a graph has states by name, in braces",
            ],
            _library.CheckAsync(["a", "b"]).Result.Select(fault => fault.Message[GraphLibrary.Folder.Length..]));
        for (var attempt = 0; attempt < 2; attempt++)
            Assert.Contains("a.json:3", Assert.Throws<DocumentException>(() => Get("a").Create()).Message);
        Assert.Throws<FileNotFoundException>(() => Get("c"));
    }
}
