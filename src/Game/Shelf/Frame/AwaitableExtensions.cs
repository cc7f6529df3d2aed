namespace Tarnel;

public static class AwaitableExtensions
{
    /// <summary>A node of a tree of loading that ends as the task does.</summary>
    public static SynchronizingObject ToSynchronizingObject(this Task task) =>
        new(node => Follow(task, node).Forget());

    private static async Task Follow(Task task, SynchronizingObject node)
    {
        await task.WithHandler(node.Fail);
        if (task.IsCompletedSuccessfully) node.Complete();
    }
}
