/*
 * Runs behaviour trees read from JSON one step at a time and compares what their actions write
 * down. Load reads a template, Create puts a tree with it on a new unit, and Step moves the world
 * and then the tree, returning the lines of that step. Deed writes "+" with its name when it
 * starts, the bare name when it executes, "!" when it is aborted and "-" when it ends. The lines
 * go to a list kept by the world, so trees on several units share it.
 */
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Tests.Documents;
using Tarnel.Engine.Trees;

namespace Tarnel.Engine.Tests.Trees;

public sealed class BehaviourTreeTests : IDisposable
{
    /// <summary>
    /// The order of the children is their priority: fight while Alarm is on, else the tree in Task,
    /// else rest. The 99 steps keep both deeds from ending by themselves within a test.
    /// </summary>
    private const string Guard = """
        { "parameters": { "Alarm": false, "Task": null },
          "root": { "is": "Selector", "children": [
            { "is": "Deed", "name": "fight", "steps": 99,
              "decorators": [{ "is": "Condition", "holds": "$Alarm", "aborts": "Both" }] },
            { "is": "SubTree", "parameter": "$Task" },
            { "is": "Deed", "name": "rest", "steps": 99 } ] } }
        """;

    private readonly World _world = new();

    private List<string> Done => _world.Only<List<string>>();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Bars part three steps. One step passes through children that finish at once and halts at one
    /// that goes on; a tree that has ended starts over in the next. WaitSeconds lets 0.05 s, three
    /// steps, pass before a. Repeat leaves its second round to the next step, and Succeed lets the
    /// sequence go on after f has failed. With Oil at 3 the condition bars "low" until SetNumber
    /// has made it 1.
    /// </summary>
    [Theory]
    [InlineData("""{ "is": "Sequence", "children": [#A, { "is": "Deed", "name": "b", "steps": 2 }] }""",
        "+a a -a +b b | b -b | +a a -a +b b")]
    [InlineData("""{ "is": "Sequence", "children": [#F, #A] }""", "+f f -f | +f f -f | +f f -f")]
    [InlineData("""{ "is": "Selector", "children": [#F, #A, #F] }""",
        "+f f -f +a a -a | +f f -f +a a -a | +f f -f +a a -a")]
    [InlineData("""{ "is": "Sequence", "children": [{ "is": "WaitSeconds", "seconds": 0.05 }, #A] }""",
        " |  | +a a -a")]
    [InlineData("""
        { "is": "Sequence", "services": [{ "is": "Watch" }], "children": [
          { "is": "Deed", "name": "r", "decorators": [{ "is": "Repeat", "count": 2 }] },
          { "is": "Deed", "name": "f", "fails": true, "decorators": [{ "is": "Succeed" }] }, { "is": "Idle" }] }
        """, "watch +r r -r | watch +r r -r +f f -f | watch")]
    [InlineData("""
        { "is": "Selector", "children": [
          { "is": "Deed", "name": "low",
            "decorators": [{ "is": "Condition", "holds": { "is": "Less", "this": "$Oil", "than": 2 } }] },
          { "is": "SetNumber", "parameter": "$Oil", "to": 1 }] }
        """, " | +low low -low | +low low -low")]
    public void A_step_goes_on_until_an_action_takes_longer(string root, string steps)
    {
        root = root.Replace("#A", """{ "is": "Deed", "name": "a" }""")
            .Replace("#F", """{ "is": "Deed", "name": "f", "fails": true }""");
        var tree = Create($$"""{ "parameters": { "Oil": 3 }, "root": {{root}} }""");
        Assert.Equal(steps, string.Join(" | ", Step(tree), Step(tree), Step(tree)));
    }

    /// <summary>
    /// Aborting "Both" works in two ways: Alarm turning on cuts off the lower "rest", and turning
    /// off cuts off "fight" itself. While paused the tree does nothing, and the change is acted on
    /// at the first step afterwards. A copy of the unit has the Alarm of the document, not the
    /// current value.
    /// </summary>
    [Fact]
    public void A_condition_that_turns_cuts_off_what_runs_and_a_pause_keeps_the_place()
    {
        var tree = Create(Guard);
        var alarm = tree.FindParameter<bool>("Alarm")!;
        Assert.Equal("+rest rest", Step(tree));
        (alarm.Value, tree.IsPaused) = (true, true);
        Assert.Equal("", Step(tree));
        tree.IsPaused = false;
        Assert.Equal("!rest -rest +fight fight", Step(tree));
        Assert.False(tree.Object.Copy().Get<BehaviourTree>()!.FindParameter<bool>("Alarm")!.Value);
        alarm.Value = false;
        Assert.Equal("!fight -fight +rest rest", Step(tree));
    }

    /// <summary>
    /// An empty Task counts as failed, so the selector would go on to "rest". Replacing the value
    /// aborts the running tree before the new one starts. When "bake" has ended after 2 steps, the
    /// whole tree ends and begins again in the next step. The alarm cuts through into the inner
    /// tree.
    /// </summary>
    [Fact]
    public void A_tree_in_a_parameter_runs_until_it_ends_or_is_replaced_or_cut_off()
    {
        var tree = Create(Guard);
        var task = tree.FindParameter<SceneObject?>("Task")!;
        task.Value = Create("""{ "root": { "is": "Deed", "name": "sweep", "steps": 9 } }""").Object;
        Assert.Equal("+sweep sweep", Step(tree));
        task.Value = Create("""{ "root": { "is": "Deed", "name": "bake", "steps": 2 } }""").Object;
        Assert.Equal(["!sweep -sweep +bake bake", "bake -bake", "+bake bake"], [Step(tree), Step(tree), Step(tree)]);
        tree.FindParameter<bool>("Alarm")!.Value = true;
        Assert.Equal("!bake -bake +fight fight", Step(tree));
    }

    /// <summary>
    /// The throwing deed still gets its OnEnd, and the selector moves on as after a failure. "hide"
    /// fails as well, but as it has made its unit inactive, "never" must not start; the tree is
    /// left idle, and another step does nothing.
    /// </summary>
    [Fact]
    public void An_action_that_throws_has_failed_and_one_that_hides_its_unit_ends_the_step()
    {
        using var log = Log.Capture();
        var tree = Create("""
            { "root": { "is": "Selector", "children": [
              { "is": "Deed", "name": "throw" }, { "is": "Deed", "name": "hide", "fails": true },
              { "is": "Deed", "name": "never" }] } }
            """);
        Assert.Equal("+throw throw -throw +hide hide -hide", Step(tree));
        Assert.Single(log.Errors);
        Assert.Equal(NodeStatus.Idle, tree.Root!.Status);
        Assert.Equal("", Step(tree));
    }

    [Fact]
    public void All_faults_of_a_document_are_told_with_their_lines()
    {
        var faults = new List<DocumentException>();
        Load("""
            { "parameters": { "Alarm": false },
              "root": { "is": "Selector", "children": [
                { "is": "Sequense" },
                { "is": "Sequence" },
                { "is": "Repeat" },
                { "is": "WaitSeconds" },
                { "is": "WaitSeconds", "seconds": "$Alarm" },
                { "is": "Idle", "decorators": [{ "is": "Condition", "holds": "$Alarms" }] },
                { "is": "SetSwitch", "parameter": true, "to": true } ] } }
            """, faults.Add);
        Assert.Equal(
        [
            "tree.json:3: there is no TreePart \"Sequense\"; did you mean \"Sequence\"?",
            "tree.json:4: a Sequence needs \"children\"",
            "tree.json:5: Repeat is no TreeNode",
            "tree.json:6: WaitSeconds needs \"seconds\"",
            "tree.json:7: \"Alarm\" is no value of the type Single",
            "tree.json:8: there is no parameter \"Alarms\"; did you mean \"Alarm\"?",
            "tree.json:9: a parameter is expected: \"$\" and its name",
        ], faults.Select(fault => fault.Message));
    }

    /// <summary>
    /// Both assemblies are needed for the names in "is": the first has the engine's nodes, the
    /// second Deed and Watch. Waiting on the result keeps the tests synchronous.
    /// </summary>
    private static TreeTemplate Load(string json, Action<DocumentException>? fail = null)
    {
        var store = new AssetStore(new TestContent { ["tree.json"] = json });
        TreeTemplate.AddTo(store, fail, typeof(World).Assembly, typeof(Deed).Assembly);
        return store.Load<TreeTemplate>("tree").AsTask().Result;
    }

    private static BehaviourTree Create(string json) =>
        new SceneObject("Unit").Add(new BehaviourTree { Source = Load(json) });

    /// <summary>
    /// The world goes first because its step moves the time that WaitSeconds waits for; the tree's
    /// own step then runs the actions.
    /// </summary>
    private string Step(BehaviourTree tree)
    {
        Done.Clear();
        _world.Step();
        tree.Step();
        return string.Join(' ', Done);
    }

    /// <summary>
    /// An action that executes Steps times and then succeeds, or fails if Fails is set. The names
    /// "throw" and "hide" choose special behaviour.
    /// </summary>
    private sealed class Deed : TreeAction
    {
        private int _done;

        [Field] private int Steps { get; set; } = 1;
        [Field] private bool Fails { get; set; }

        protected override void OnStart()
        {
            // The same node is started again and again, so the count must begin anew or the
            // equality with Steps would not be met a second time.
            _done = 0;
            Note("+");
        }

        protected override void OnExecute()
        {
            Note("");
            if (Name == "throw") throw new InvalidOperationException("broken");
            if (Name == "hide") Object.ActiveSelf = false;
            if (++_done == Steps) FinishExecute(!Fails);
        }

        protected override void OnAbort() => Note("!");
        protected override void OnEnd() => Note("-");

        private void Note(string sign) => Object.World.Only<List<string>>().Add(sign + Name);
    }

    private sealed class Watch : TreeService
    {
        protected internal override void OnUpdate() => Object.World.Only<List<string>>().Add("watch");
    }
}
