/*
 * Turns the library's pairs of callbacks into tasks: To wraps an operation, Ask waits for it
 * through the game, and Tell lends an operation without a result a bool so that it can use Ask.
 */
namespace Tarnel.Tests.Net;

/// <summary>Awaits operations of the platform library. A failure is thrown; a second answer fails the test.</summary>
static class Reply
{
    public static Task<T> To<T>(Action<Action<T>, Action<int, string>> operation)
    {
        var reply = new TaskCompletionSource<T>();
        // SetResult and SetException throw if the task is already complete, where the Try variants
        // would hide a second answer.
        operation(reply.SetResult, (code, message) => reply.SetException(new KestLibException(code, message)));
        return reply.Task;
    }

    public static T Ask<T>(this TestGame game, Action<Action<T>, Action<int, string>> operation) =>
        game.Await(To(operation));

    public static void Tell(this TestGame game, Action<Action, Action<int, string>> operation) =>
        game.Ask<bool>((done, fail) => operation(() => done(true), fail));

    public static void AssertFails(int code, Action operation) =>
        Assert.Equal(code, Assert.Throws<KestLibException>(operation).ErrorCode);
}
