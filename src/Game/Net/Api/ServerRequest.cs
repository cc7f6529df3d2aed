using System.Diagnostics;
using R3;
using Tarnel.ApiSchema.Payload;

namespace Tarnel;

/// <summary>
/// The one way to the game server. A call ends with its payload or as cancelled: every failure goes to the player
/// first, who may be offered to try again.
/// </summary>
public sealed class ServerRequest(UserInfo userInfo, DateTimeService dateTimeService, DummyResponses dummies)
    : IServerCalls
{
    private const double RetryPause = 0.5;
    private const string TitleStart = "api/title/start";

    /// <summary>
    /// These finish what the player began before the day changed, or are asked for on the title screen, where the last
    /// call may be of any day.
    /// </summary>
    private static readonly HashSet<string> RoutesOfAnyDay =
    [
        "api/party/multi/sets", "api/tutorial/sets", "api/party/sets", "api/quest/finish", "api/party/support/sets",
        "api/lottery/draw", "api/tutorial/lottery/sets", "api/home/talk", "api/quest/multi/finish",
        "api/quest/continue", "api/user/delete", "api/migration/name/gets",
    ];

    /// <summary>The route that changed the status last, and whether its call waits for the server.</summary>
    public sealed record Status(string routing, bool isBusy);

    /// <summary>Whether calls are answered from the content, without a server.</summary>
    public static bool IsDummy
    {
        get => World.Current.Only<Shared>().IsDummy;
        set => World.Current.Only<Shared>().IsDummy = value;
    }

    /// <summary>Is given each route and its answer, before the caller. Only the recorder of answers sets it.</summary>
    public static Action<string, ResponsePayload>? Listener
    {
        get => World.Current.Only<Shared>().Listener;
        set => World.Current.Only<Shared>().Listener = value;
    }

    /// <summary>Tells the present status at once, then every change.</summary>
    public static ReadOnlyReactiveProperty<Status> CurrentStatus => World.Current.Only<Shared>().Status;

    /// <summary>The player sees that he waits. What the platform is asked for him runs here too.</summary>
    public static async Task<T> WhileBusy<T>(string routing, Func<Task<T>> work)
    {
        SetStatus(routing, true);
        try
        {
            return await work();
        }
        finally
        {
            SetStatus(routing, false);
        }
    }

    public static void SetStatus(string routing, bool isBusy) =>
        World.Current.Only<Shared>().Status.OnNext(new Status(routing, isBusy));

    public static void ClearLoading() => SetStatus(CurrentStatus.CurrentValue.routing, false);

    public Task<TSuccessResponsePayload> PostAsync<TRequestPayload, TSuccessResponsePayload>(
        string routing, TRequestPayload request, CancellationToken ct = default)
        where TRequestPayload : RequestPayload
        where TSuccessResponsePayload : ResponsePayload =>
        CallAsync<TSuccessResponsePayload>(routing, request, ct);

    /// <summary>The usual way: route and answer follow from the request.</summary>
    /// <param name="question">Asks whether to try again, where that needs other words than usual.</param>
    public Task<TResponse> PostAsync<TResponse>(
        IRequest<TResponse> request, CancellationToken ct = default, string? question = null)
        where TResponse : ResponsePayload =>
        CallAsync<TResponse>(ApiRoutes.RouteOf(request.GetType()), (RequestPayload)request, ct, question: question);

    /// <summary>Signed with another id than the stored one.</summary>
    public Task<TResponse> PostAsAsync<TResponse>(string? transientXUID, string routing, RequestPayload request)
        where TResponse : ResponsePayload =>
        CallAsync<TResponse>(routing, request, default, transientXUID);

    [Spare] public Task<TSuccessResponsePayload> GetAsync<TSuccessResponsePayload>(
        string routing, CancellationToken ct = default)
        where TSuccessResponsePayload : ResponsePayload =>
        CallAsync<TSuccessResponsePayload>(routing, null, ct);

    void IServerCalls.Abandon()
    {
        ServerRequestQueue.Instance.OnError();
        ClearLoading();
    }

    private Task<T> CallAsync<T>(
        string routing, RequestPayload? payload, CancellationToken ct, string? transientXUID = null,
        string? question = null)
        where T : ResponsePayload
    {
        if (HasDateChanged(routing, payload))
        {
            ErrorManager.Instance.HandleClientError(ClientError.DateChanged);
            return Task.FromCanceled<T>(new CancellationToken(canceled: true));
        }
        if (IsDummy) return WhileBusy(routing, () => dummies.LoadAsync<T>(routing, ct));
        var headers = BaseRequestHeaderProvider.Instance;
        var request = payload is null
            ? ApiTransportRequest.Get(routing, headers)
            : ApiTransportRequest.Post(routing, payload, headers, transientXUID);
        // A caller that stops waiting takes nothing back: the request goes its way, and its failure is still told.
        return SendUntilAnswered<T>(routing, request, question, new StackTrace(), ct).WaitAsync(ct);
    }

    /// <summary>Asks whether the last call was on another game day, and notes this one's time for the next.</summary>
    private bool HasDateChanged(string routing, RequestPayload? payload)
    {
        if (payload is not null && (IsOfAnyDay(routing, payload) || userInfo.IsTutorialPlaying)) return false;
        var hasChanged = routing != TitleStart && dateTimeService.IsDateChanged();
        var time = payload is not null && routing == TitleStart ? 0 : DateTimeService.CurrentUnixTime();
        if (time != userInfo.LastUpdatedAt) userInfo.UpdateLastUpdatedAtTime(time);
        return hasChanged;
    }

    /// <summary>A fight that is taken up again for free is still the one that was paid for.</summary>
    private static bool IsOfAnyDay(string routing, RequestPayload payload) =>
        RoutesOfAnyDay.Contains(routing) || payload is Request.Quest.Start { isRetry: true };

    private static async Task<T> SendUntilAnswered<T>(
        string routing, ApiTransportRequest request, string? question, StackTrace caller, CancellationToken ct)
        where T : ResponsePayload
    {
        while (true)
        {
            var (payload, failure) = await WhileBusy(routing, request.SendAsync<T>);
            if (failure is null)
            {
                Listener?.Invoke(routing, payload!);
                return payload!;
            }
            await AskToRetry(routing, failure, question, caller);
            await Wait.Seconds(RetryPause, ct);
        }
    }

    /// <summary>Cancelled unless the player chooses to try again.</summary>
    private static Task AskToRetry(string routing, ApiFailure failure, string? question, StackTrace caller)
    {
        var choice = new TaskCompletionSource();
        var handle = new ErrorHandle
        {
            Routing = routing,
            StackTrace = caller.ToString(),
            SubErrorCode = failure.Code,
            Message = failure.Kind == ClientServerError.FailedResponse ? failure.Message : "",
            DebugMessage = failure.Kind == ClientServerError.ErrorResponse ? failure.Message : "",
            IgnoreError = IsRepetition,
            ActionArgs = new ShowRetryDialogAction.Args
            {
                Retry = choice.SetResult, Cancel = choice.SetCanceled, Question = question,
            },
        };
        ErrorManager.Instance.HandleServerError(failure.Kind, handle, failure.Exception);
        return choice.Task;
    }

    /// <summary>A call that got no answer has a dialog of its own, so that each can be tried again.</summary>
    private static bool IsRepetition(ErrorData earlier, ErrorData now) =>
        earlier.ErrorCode == now.ErrorCode
        && (ClientServerError)now.ErrorCode is not (ClientServerError.TimeOut or ClientServerError.UnExpected);

    private sealed class Shared
    {
        public readonly ReactiveProperty<Status> Status = new(new Status("", false));
        public bool IsDummy;
        public Action<string, ResponsePayload>? Listener;
    }
}
