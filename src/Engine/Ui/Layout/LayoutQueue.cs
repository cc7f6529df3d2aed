namespace Tarnel.Engine.Ui;

/// <summary>
/// The layouts that have changed. Each is worked out when something below it is read, and the rest once a frame.
/// </summary>
internal sealed class LayoutQueue
{
    private const int MostPerFrame = 100_000;

    private readonly Queue<LayoutNode> _nodes = new();
    private int _waiting;
    private bool _running;
    private int _builders;

    /// <summary>
    /// Works nothing out while objects are being built: half of their settings would still be missing.
    /// </summary>
    public void Build(Action build)
    {
        _builders++;
        try
        {
            build();
        }
        finally
        {
            _builders--;
        }
    }

    public void Add(LayoutNode node)
    {
        if (node.IsWaiting) return;
        node.IsWaiting = true;
        _waiting++;
        _nodes.Enqueue(node);
    }

    /// <summary>Works out what the place and size of a rectangle depend on.</summary>
    public void Settle(RectTransform rect)
    {
        if (_waiting == 0 || _running || _builders > 0) return;
        if (rect.Object.Parent?.Transform is RectTransform parent) Settle(parent);
        if (rect.Layout is { IsWaiting: true } node) Run(node);
    }

    public void SettleAll()
    {
        for (var count = 0; _nodes.TryDequeue(out var node); count++)
        {
            if (count == MostPerFrame)
            {
                Log.Error($"The layout of {node.Rect.Object} changes itself without end");
                return;
            }
            if (node.IsWaiting) Settle(node.Rect);
        }
    }

    private void Run(LayoutNode node)
    {
        node.IsWaiting = false;
        // One that was worked out on demand still stands in the queue.
        if (--_waiting == 0) _nodes.Clear();
        _running = true;
        try
        {
            node.Settle();
        }
        finally
        {
            _running = false;
        }
    }
}
