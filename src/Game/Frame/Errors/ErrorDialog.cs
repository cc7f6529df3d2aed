using Tarnel.Engine.Driving;
using Tarnel.Engine.Input;

namespace Tarnel.Error;

/// <summary>The window of <see cref="BuiltInErrorDialog"/>: it asks one question and goes.</summary>
public sealed class ErrorDialog : Component, IDrivenView, IHeeded, IUpdate
{
    private readonly TaskCompletionSource<bool> _answer = new();

    [Field] private readonly TextLabel _title = null!;
    [Field] private readonly TextLabel _message = null!;
    [Field] private readonly Button _positive = null!;
    [Field] private readonly Button _negative = null!;

    public bool IsShown { get; private set; }

    Heed IHeeded.Heed => Heed.Unasked;

    public Task<bool> AskAsync(string title, string message, string? positiveButton, string negativeButton)
    {
        (_title.Text, _message.Text) = (title, message.TrimEnd());
        Offer(_positive, positiveButton, answer: true);
        Offer(_negative, negativeButton, answer: false);
        Get<ClipPlayer>()!.Play("In");
        return _answer.Task;
    }

    /// <summary>The keys are fixed: what failed may be the settings. A question with two answers has no usual one.</summary>
    void IUpdate.Update()
    {
        if (!IsShown) return;
        var isOnlyAnswer = !_positive.Object.ActiveSelf;
        if (Answers(Key.Escape) || (isOnlyAnswer && Answers(Key.Enter))) Close(answer: false);
    }

    protected override void OnDestroy() => _answer.TrySetCanceled();

    private void Offer(Button button, string? label, bool answer)
    {
        button.Object.ActiveSelf = label is not null;
        button.Object.GetBelow<TextLabel>().Single().Text = label ?? "";
        button.Clicked += () => Close(answer);
    }

    private bool Answers(Key key) => World.Input.WasPressed(key) && !World.Input.WasPressedOn(key, this);

    private void Close(bool answer)
    {
        Object.ActiveSelf = false;
        Object.Destroy();
        _answer.TrySetResult(answer);
    }

    [ClipEnd("In")]
    private void OnShown() => IsShown = true;
}
