namespace Tarnel;

/// <summary>
/// Runs another graph inside a state, such as a dialog, from the end of its loading until the module ends.
/// </summary>
public class SubStateModule : StateModule
{
    /// <summary>What follows when the other graph reports an exit of that name.</summary>
    public sealed class Entity
    {
        [Field] public string methodName { get; init; } = StateExit.DefaultName;

        /// <summary>The way that the owning state then goes.</summary>
        [Field] public StateLink? stateExit { get; init; }

        public Action? onExit { get; init; }

        /// <summary>Runs to its end before anything else follows.</summary>
        public Func<IEnumerator<Yield>>? exitProcess { get; init; }
    }

    [Field] private readonly List<Entity> exitStateList = [];
    [Field] private bool removeOnExit;

    [Field] public GraphTemplate? subStateTemplate
    {
        get => field = getSubStateTemplateFunc?.Invoke() ?? field;
        set;
    }

    /// <summary>Chooses the graph when it is opened.</summary>
    public Func<GraphTemplate?>? getSubStateTemplateFunc { get; set; }

    /// <summary>The other graph while it is open.</summary>
    public StateGraph? instance { get; private set; }

    /// <summary>How often it has opened the other graph.</summary>
    public int Openings { get; private set; }

    /// <summary>Raised once, when it next ends, whether the other graph was open by then or not.</summary>
    public event Action? Ended;

    public void AddExitEntity(
        StateLink? stateLink, string exitCode, Action? onExit = null, Func<IEnumerator<Yield>>? exitProcess = null) =>
        exitStateList.Add(new Entity
        {
            methodName = exitCode, stateExit = stateLink, onExit = onExit, exitProcess = exitProcess,
        });

    public void AddExitEntity(string exitCode, Action? onExit = null, Func<IEnumerator<Yield>>? exitProcess = null) =>
        AddExitEntity(null, exitCode, onExit, exitProcess);

    /// <summary>Forgets all exits, those of the document too.</summary>
    [Spare] public void ClearExitEntity() => exitStateList.Clear();

    /// <summary>Whether an exit also removes this module from its state.</summary>
    public void RemoveModuleOnExit(bool flag) => removeOnExit = flag;

    public override void OnLoadComplete()
    {
        var template = subStateTemplate ?? throw new InvalidOperationException(
            $"SubStateModule サブステートのプレハブがありません {parent.Object.Name} {parent}");
        Log.Info($"サブステート作成{template}");
        Openings++;
        instance = template.Create(container, parent.Object);
        foreach (var exit in instance.Object.Components.OfType<IStateExitable>()) exit.onStateExit += TakeExit;
    }

    public override void OnStateEnd()
    {
        if (instance.Exists())
        {
            instance.End();
            instance.Object.Destroy();
            instance = null;
        }
        var ended = Ended;
        Ended = null;
        ended?.Invoke();
    }

    private void TakeExit(string name)
    {
        foreach (var exit in exitStateList.Where(exit => exit.methodName == name).ToArray())
        {
            parent.StartRoutine(Leave(exit));
        }
    }

    private IEnumerator<Yield> Leave(Entity exit)
    {
        if (exit.exitProcess is not null) yield return parent.StartRoutine(exit.exitProcess());
        // The way on is taken whatever the callback does.
        if (exit.onExit is not null) parent.World.Guard(parent, $"Exit {exit.methodName}", exit.onExit);
        if (removeOnExit) parent.RemoveModule(this);
        if (exit.stateExit is not null) parent.Follow(exit.stateExit);
    }
}
