namespace Tarnel;

/// <summary>
/// The running copies of the tutorials' graphs, one of each. They outlast the screens that they lead through; a return
/// to the title ends them.
/// </summary>
public sealed class TutorialGraphs : IReset
{
    public const string Folder = "Tutorials/";

    private readonly Dictionary<string, Copy> _copies = [];
    private readonly GraphLibrary _graphs;
    private readonly Container _container;

    public TutorialGraphs(GraphLibrary graphs, Container container)
    {
        (_graphs, _container) = (graphs, container);
        World.Current.Messages.Subscribe<OutGameTransition>(jump =>
        {
            if (jump.index is UIIndex.Title or UIIndex.Init) Reset();
        });
    }

    /// <summary>Also while it is being read.</summary>
    public bool IsRunning(string name) => _copies.GetValueOrDefault(name) is { IsOver: false };

    /// <summary>Does nothing while a copy runs.</summary>
    public async Task StartAsync(string name)
    {
        if (IsRunning(name)) return;
        var copy = _copies[name] = new();
        var template = await _graphs.LoadAsync(Folder + name);
        if (copy.IsOver) return;
        var graph = copy.Graph = template.Create(_container);
        graph.Object.Name = name + "(Clone)";
        graph.Object.MoveTo(graph.World.Scenes.Lasting);
    }

    public void End(string name)
    {
        if (_copies.Remove(name, out var copy)) copy.End();
    }

    public void Reset()
    {
        foreach (var name in _copies.Keys.ToArray()) End(name);
    }

    private sealed class Copy
    {
        private bool _wasEnded;

        public StateGraph? Graph { get; set; }
        public bool IsOver => _wasEnded || Graph is { IsDestroyed: true };

        public void End()
        {
            _wasEnded = true;
            if (!Graph.Exists()) return;
            Graph.End();
            Graph.Object.Destroy();
        }
    }
}
