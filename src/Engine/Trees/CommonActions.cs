namespace Tarnel.Engine.Trees;

/// <summary>Runs until it is aborted.</summary>
internal sealed class Idle : TreeAction;

internal sealed class WaitSeconds : TreeAction
{
    [Field] private readonly ITreeValue<float> _seconds = null!;
    private float _left;

    protected override void OnStart() => _left = _seconds.Value;

    protected override void OnExecute()
    {
        _left -= Delta;
        if (_left <= 1e-5f) FinishExecute(true);
    }
}

internal abstract class SetParameter<T> : TreeAction
{
    [Field] private readonly TreeParameter<T> _parameter = null!;
    [Field] private readonly ITreeValue<T> _to = null!;

    protected override void OnStart()
    {
        _parameter.Value = _to.Value;
        FinishExecute(true);
    }
}

internal sealed class SetSwitch : SetParameter<bool>;

internal sealed class SetNumber : SetParameter<float>;

/// <summary>
/// Runs the tree on the object in a parameter once and ends as that does; fails where there is none. When another
/// object is put there meanwhile, that one's tree takes over.
/// </summary>
internal sealed class SubTree : TreeAction
{
    [Field] private readonly TreeParameter<SceneObject?> _parameter = null!;
    private BehaviourTree? _inner;

    protected override void OnExecute()
    {
        var wanted = _parameter.Value.Exists() ? _parameter.Value.Get<BehaviourTree>() : null;
        if (wanted != _inner)
        {
            _inner?.Stop();
            (_inner = wanted)?.Stop();
        }
        var result = _inner?.Step() ?? NodeStatus.Failed;
        if (result != NodeStatus.Running) FinishExecute(result == NodeStatus.Succeeded);
    }

    protected override void OnEnd()
    {
        _inner?.Stop();
        _inner = null;
    }
}
