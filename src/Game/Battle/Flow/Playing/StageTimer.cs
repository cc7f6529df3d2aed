using CutIn = VkoUI.XIUIBattleTimeRemainingAlert.CutIn;

namespace Tarnel.Battle;

/// <summary>Shows what is left of a chapter's time, and warns once of each threshold that is passed.</summary>
public sealed class StageTimer
{
    private const int OneMinute = 60, HalfMinute = 30, CountDown = 10;

    private readonly UIBattleCockpitGameStatusView _view;
    private readonly int _timeLimit;
    private float _left;

    /// <summary>A stage that begins with little time doesn't warn of what was passed before.</summary>
    public StageTimer(UIBattleCockpitGameStatusView view, int timeLimit, float elapsed)
    {
        (_view, _timeLimit, _left) = (view, timeLimit, timeLimit - elapsed);
        if (_left <= OneMinute) view.timer.Alert();
    }

    public bool IsUp => _left < 1;

    public void Show(int elapsedSeconds, bool isHidden)
    {
        var (before, left) = (_left, Math.Max(0, _timeLimit - elapsedSeconds));
        _left = left;
        _view.entity.timer.text = isHidden ? "" : FormattableString.Invariant($"{left / 60:00}:{left % 60:00}");
        _view.timer.Set(_view.entity.timer);

        var (alert, record) = (_view.timeRemainingAlert, _view.entity.timeRemainingAlert);
        if (before > OneMinute && left <= OneMinute) _view.timer.Alert();
        if (left <= CountDown)
        {
            record.count = left;
            alert.Set(record);
            alert.ShowCountDownText();
            if (left < before) SoundManager.Instance.PlaySystemSe("SYS_TAP_CHOICE");
        }
        else if ((before > OneMinute && left <= OneMinute) || (before > HalfMinute && left <= HalfMinute))
        {
            record.cutIn = left <= HalfMinute ? CutIn.THIRTY_SECONDS_LEFT : CutIn.ONE_MINUTE_LEFT;
            alert.Set(record);
            alert.ShowCutIn();
        }
    }

    public void Stop()
    {
        _view.timer.StopAlert();
        _view.timeRemainingAlert.HideCountDownText();
    }
}
