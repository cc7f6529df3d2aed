/*
 * Tries sign-in and a plain request against the local server in each condition it can be put into.
 * The three actions run through RunAsync, which shows their text or "Given up", while the
 * condition buttons change the server directly. Show mirrors player, server time and current
 * condition in each late update, so the handlers need not refresh them.
 */
namespace Tarnel;

[NeedsServer, ProvokesErrors]
[Page(
    "Frame", "Sign-in",
    "Signs in at the local server and calls it, while it is open, stopped, in maintenance or wants an update.",
    Frame = PageFrame.Screen)]
public sealed class SignInPage : GamePage
{
    [Inject] private readonly GameHost _host = null!;
    [Inject] private readonly ServerRequest _server = null!;
    [Field] private readonly TextLabel _status = null!;
    [Field] private readonly TextLabel _player = null!;
    [Field] private readonly TextLabel _time = null!;

    /// <summary>
    /// For "Stopped", the server is opened while the error dialog still waits, so the positive
    /// button repeats the same call and it is answered. The negative button gives the call up,
    /// which arrives in RunAsync as a cancellation.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        WindowStep("Sign a new player in", "click newPlayer", "expect status \"Signed in\""),
        WindowStep("Call the server", "click call", "contains status \"Answered\""),
        WindowStep(
            "No answer: try again", "click Stopped", "click call", "wait ErrorDialog", "set Server Open",
            "click ErrorDialog/positive", "contains status \"Answered\""),
        WindowStep(
            "Maintenance", "click Maintenance", "click signIn", "wait ErrorDialog", "click ErrorDialog/negative",
            "expect status \"Given up\""),
        WindowStep(
            "Forced update", "click Outdated", "click call", "wait ErrorDialog", "click ErrorDialog/negative",
            "expect status \"Given up\""),
        WindowStep("All is well again", "click Open", "click signIn", "expect status \"Signed in\""),
    ];

    private ILocalServer Server => _host.ServerControl!;

    protected override void OnCreate()
    {
        WhenClicked("newPlayer", () => Run(SignInAnew));
        WhenClicked("signIn", () => Run(SignIn));
        WhenClicked("call", () => Run(Call));
        // Buttons are looked up by the enum's member names. A new condition therefore needs an
        // object of that name in the layout, with a "chosen" child for Show; without it the lookup
        // yields null and throws.
        foreach (var condition in Enum.GetValues<ServerCondition>())
            WhenClicked($"{condition}", () => Server.Condition = condition);
        World.On(FramePhase.LateUpdate, Show).AddTo(this);
    }

    /// <summary>
    /// The condition belongs to the host's server and outlives the page, so it is set back to Open
    /// for whatever calls the server next.
    /// </summary>
    protected override void OnDestroy() => Server.Condition = ServerCondition.Open;

    private void Run(Func<Task<string>> work) => RunAsync(work).Forget();

    private async Task RunAsync(Func<Task<string>> work)
    {
        _status.Text = "On the way…";
        try
        {
            _status.Text = await work();
        }
        catch (OperationCanceledException)
        {
            _status.Text = "Given up";
        }
    }

    private Task<string> SignInAnew()
    {
        // This must come before the sign-in and is all that sets this apart from SignIn.
        TarnelPrologue.Clear();
        return SignIn();
    }

    private async Task<string> SignIn()
    {
        await SignInAsync();
        return "Signed in";
    }

    private async Task<string> Call()
    {
        // Signs in on demand, so that the button also works as the first one clicked.
        if (SignatureProvider.Instance is null) await SignInAsync();
        var answer = await _server.PostAsync(new Request.User.Gets { tables = ["character"] });
        return $"Answered: {answer.characters!.Length} companions";
    }

    private void Show()
    {
        // A missing provider and an empty id both read as no player.
        _player.Text = SignatureProvider.Instance?.XUID() is { Length: > 0 } id ? $"Player {id}" : "No player yet";
        _time.Text = $"Server time {ServerTime.serverTime:HH:mm:ss} UTC";
        foreach (var condition in Enum.GetValues<ServerCondition>())
        {
            Object.FindDeep($"{condition}")!.Find("chosen")!.ActiveSelf = condition == Server.Condition;
        }
    }
}
