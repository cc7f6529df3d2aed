using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>Keeps the order of the model on its object.</summary>
public sealed class RendererSortingOrder : Component, IUpdate
{
    [Field] public SortingOrder sortingOrder { get; set; } = new();
    [Field] public bool autoUpdate { get; set; } = true;

    /// <summary>What hides all behind it is best drawn first.</summary>
    [Field] public bool perfectOpaque { get; set; }

    public void Update()
    {
        if (autoUpdate) Get<Model>()?.SortingOrder = sortingOrder.UpdateSortingOrder(Object) * (perfectOpaque ? -1 : 1);
    }
}

/// <summary>Beside a model below a <see cref="HierarchySortingGroup"/>.</summary>
public sealed class HierarchySortingTarget : Component
{
    [Field] public int priority { get; set; }

    public void UpdateSortingOrder(int baseSortingOrder) => Get<Model>()?.SortingOrder = baseSortingOrder + priority;
}

/// <summary>Its place gives the targets below it one order, to which each adds its priority.</summary>
public sealed class HierarchySortingGroup : Component, IUpdate
{
    private HierarchySortingTarget[]? _targets;

    [Field] public SortingOrder sortingOrder { get; set; } = new();

    public void Update()
    {
        var order = sortingOrder.UpdateSortingOrder(Object);
        foreach (var target in _targets ??= [.. Object.GetBelow<HierarchySortingTarget>()])
            target.UpdateSortingOrder(order);
    }
}

/// <summary>
/// Numbers the models that are shown below it along its forward axis, from the order of its own place on.
/// </summary>
public sealed class HierarchySortingOrder2D : Component, IUpdate
{
    private Model[] _models = [];
    private float[] _depths = [];

    [Field] public SortingOrder sortingOrder { get; set; } = new();

    public void Update()
    {
        var order = sortingOrder.UpdateSortingOrder(Object);
        for (var i = 0; i < _models.Length; i++)
            _depths[i] = Vector3.Dot(_models[i].Transform.Position, Transform.Forward);
        Array.Sort(_depths, _models);
        foreach (var model in _models)
        {
            if (model.Object.IsActive) model.SortingOrder = order++;
        }
    }

    protected override void OnCreate() => _depths = new float[(_models = [.. Object.GetBelow<Model>()]).Length];
}
