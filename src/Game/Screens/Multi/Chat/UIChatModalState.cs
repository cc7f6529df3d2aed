using R3;

namespace Tarnel;

/// <summary>The talk of a waiting room, whose record it shares: what is added there is seen here at once.</summary>
public sealed class UIChatModalState : ModalState<UIChatModal>
{
    [Inject] private readonly UIChatModal.Entity _entity = null!;

    private bool _hasNews;

    protected override void Show()
    {
        _entity.modal.onClickBackground = _entity.closeButton.onClick = Exit;
        _entity.onAddMessage = () => _hasNews = true;
        WriteTimes();
        view.Initialize(_entity);
        AddDisposableList(Observable.Interval(TimeSpan.FromMinutes(1)).Subscribe(_ => UpdateTimeStamp()));
    }

    protected override void OnStateUpdate()
    {
        base.OnStateUpdate();
        if (_hasNews) UpdateTimeStamp();
    }

    protected override void OnStateEnd()
    {
        (_entity.onAddMessage, _hasNews) = (null, false);
        base.OnStateEnd();
    }

    private void UpdateTimeStamp()
    {
        _hasNews = false;
        WriteTimes();
        view.Set(_entity);
    }

    private void WriteTimes()
    {
        var now = Roomnet.Client.ServerTimestamp;
        foreach (var message in _entity.chatMessages ?? [])
        {
            // The clock overflows, which the difference doesn't notice.
            var (label, count) = DateTimeService.GetSinceTimeDisplayData(unchecked(now - message.sendTimeInt) / 1000);
            message.sendTime = LocalizeTranslator.Translate(label, count);
        }
    }
}
