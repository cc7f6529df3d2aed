namespace Tarnel.Engine.Trees;

/// <summary>
/// A leaf that does something: started, then executed in that step and each after it until it finishes itself, then
/// ended. One that is cut off is aborted before it is ended. One that throws is reported and has failed.
/// </summary>
public abstract class TreeAction : TreeNode
{
    private NodeStatus _result;

    protected void FinishExecute(bool success) => _result = success ? NodeStatus.Succeeded : NodeStatus.Failed;

    protected virtual void OnStart() { }
    protected virtual void OnExecute() { }
    protected virtual void OnAbort() { }
    protected virtual void OnEnd() { }

    private protected sealed override void Begin()
    {
        _result = NodeStatus.Running;
        Call("Start", static action => action.OnStart());
    }

    private protected sealed override NodeStatus Run()
    {
        if (_result == NodeStatus.Running && !Tree.IsStopping) Call("Execution", static action => action.OnExecute());
        return _result;
    }

    private protected sealed override void End(bool isAborted)
    {
        if (isAborted) Call("Abort", static action => action.OnAbort());
        Call("End", static action => action.OnEnd());
    }

    private void Call(string what, Action<TreeAction> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception e)
        {
            _result = NodeStatus.Failed;
            Tree.World.Report(Tree, $"{what} of {this}", e);
        }
    }
}
