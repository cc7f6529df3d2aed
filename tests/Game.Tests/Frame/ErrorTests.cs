using CustomErrorHandler;
using Tarnel.Engine.Injection;
using Tarnel.Engine.Preferences;
using Tarnel.Error;

namespace Tarnel.Tests.Frame;

public sealed class ErrorTests : IDisposable
{
    private readonly World _world = new();
    private readonly Container _container = new();
    private readonly Dialog _dialog = new();
    private readonly List<string> _heard = [];

    public ErrorTests()
    {
        // A random path gives each test a store with nothing saved by another.
        _container.BindInstance(new PreferenceStore(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        _container.BindInstance<IErrorDialog>(_dialog);
        _container.BindInstance<ILoadedTexts>(new Texts());
        _container.Install<ErrorInstaller>();
        ErrorManager.Instance = _container.Resolve<ErrorManager>();
        _world.Messages.Subscribe<OutGameTransition>(to => _heard.Add($"{to.index}"));
        _world.Messages.Subscribe<ErrorHandlerEvent>(error => _heard.Add($"closed {error.ErrorCode}"));
    }

    public void Dispose() => _world.Dispose();

    /// <summary>Keeps each dialog open until the test answers.</summary>
    private sealed class Dialog : IErrorDialog
    {
        private TaskCompletionSource<bool> _answer = new();

        public List<string> Shown { get; } = [];
        public bool IsReady => true;

        public Task<bool> OpenAsync(string title, string message, string? positiveButton, string negativeButton)
        {
            Shown.Add(string.Join(" | ", title, message.TrimEnd(), positiveButton, negativeButton));
            // A new source for each dialog, since one can be completed only once. Answer and Fail
            // therefore reach the dialog opened last, and a second answer to the same dialog would
            // throw.
            _answer = new TaskCompletionSource<bool>();
            return _answer.Task;
        }

        public void Answer(bool positive = false) => _answer.SetResult(positive);
        public void Fail() => _answer.SetException(new FormatException("no view"));
    }

    /// <summary>Labels stand for their texts.</summary>
    private sealed class Texts : ILoadedTexts
    {
        /// <summary>
        /// Most labels come back unchanged, so expected dialogs can be written in labels. The two
        /// nulls make the manager look for another text, and the two formats are needed because it
        /// fills them in.
        /// </summary>
        public string? Find(string label) => label switch
        {
            "ServerError.0" or "ServerError.599" => null,
            "Error.Maintenance.DataTimeFormat.Unit" => "yyyy/MM/dd HH:mm:ss",
            "Error.Maintenance.DisplayLimitTime.Message" => "{0}: {1} to {2} {3}",
            _ => label,
        };
    }

    private ErrorHandle Call(long resultCode = 0) => new()
    {
        SubErrorCode = resultCode,
        ActionArgs = new ShowRetryDialogAction.Args
        {
            Cancel = () => _heard.Add("cancelled"),
            Retry = () => _heard.Add("again"),
        },
    };

    /// <summary>
    /// Dialogs read as title, message, positive and negative button; a gap between bars means that
    /// no positive button was offered. The answer is negative in each case, so the call is
    /// cancelled first. "Init" is the move to another screen, missing for 22000001, where the
    /// player stays. Code 599 has no name in the enumeration and is printed as its number.
    /// </summary>
    [Theory]
    [InlineData(0, "Error.Error | Error.NetworkError | General.Retry | General.ToTitle",
        "cancelled, closed None, Init")]
    [InlineData(1000009, "Error.Error | ServerError.1000009 | General.Retry | General.ToTitle",
        "cancelled, closed CanNotSave, Init")]
    [InlineData(4000002, "Error.Error | ServerError.4000002 |  | General.Close", "cancelled, Init")]
    [InlineData(3000001, "Error.MaintenanceTitle | Error.MaintenanceMessage |  | General.Close", "cancelled, Init")]
    [InlineData(22000001, "General.Confirm | ServerError.22000001 |  | General.Close",
        "cancelled, closed CodeNotExists")]
    [InlineData(599, "Error.Error | [S1-599] Error.ToTitle |  | General.Close", "cancelled, closed 599, Init")]
    [InlineData(12000001, "Error.Error | [S1-12000001] ServerError.12000001 |  | General.Close",
        "cancelled, closed PartyIsInvalid, Init")]
    [InlineData(20000004, "Error.Error | [S1-20000004] ServerError.20000004 |  | General.Close",
        "cancelled, closed FriendApplicationApproveByOtherUser, Init")]
    public void A_refused_call_ends_in_one_dialog_and_one_answer(long resultCode, string dialog, string after)
    {
        ErrorManager.Instance.HandleServerError(ClientServerError.FailedResponse, Call(resultCode));
        _dialog.Answer();
        Assert.Equal(dialog, Assert.Single(_dialog.Shown));
        Assert.Equal(after, string.Join(", ", _heard));
    }

    [Fact]
    public void Retry_keeps_the_screen_and_every_dropped_or_failed_error_cancels_its_call()
    {
        using var log = Log.Capture();
        ErrorManager.Instance.HandleServerError(ClientServerError.TimeOut, Call());
        // A second time-out while the dialog is open is dropped, and its own call is cancelled at
        // once. The first call is still waiting for the answer.
        ErrorManager.Instance.HandleServerError(ClientServerError.TimeOut, Call());
        Assert.Equal(["cancelled"], _heard);
        _dialog.Answer(positive: true);
        Assert.Equal(["cancelled", "again"], _heard);

        ErrorManager.Instance.HandleServerError(ClientServerError.TimeOut, Call());
        ErrorManager.Instance.HandleClientError(ClientError.DateChanged);
        // Cleared so that the "cancelled" checked below can only stem from the dialog that fails.
        _heard.Clear();
        _dialog.Fail();
        Assert.Equal("cancelled", _heard[0]);
        Assert.Contains("Error.Client.DateChanged", _dialog.Shown[^1]);
    }

    [Fact]
    public void Maintenance_at_the_title_tells_its_times_in_the_regions_own()
    {
        ErrorManager.Instance.HandleClientError(ClientError.Maintenance, new ErrorHandle
        {
            ActionArgs = new MaintenanceOnTitleAction.Args("New lamps", 101.5, 0),
        });
        // The start is counted in seconds from 1970 in UTC: 101.5 is shown as 102, or 1:42, and
        // Japan's time is nine hours ahead. An end of 0 means that none is known.
        Assert.Contains(
            "New lamps: 1970/01/01 09:01:42 to Error.Maintenance.Period.Undecided JST", Assert.Single(_dialog.Shown));
    }

    [Fact]
    public void Built_in_texts_serve_before_any_is_loaded()
    {
        // The container is empty, so no loaded texts can be found in it; a label without a
        // built-in text comes back as it is.
        var texts = new ErrorTexts(new Container());
        Assert.All(["Error.NetworkError", "General.Retry", "ServerError.4000001"],
            label => Assert.NotEqual(label, texts[label]));
        Assert.Equal("Error.Nothing", texts["Error.Nothing"]);
    }
}
