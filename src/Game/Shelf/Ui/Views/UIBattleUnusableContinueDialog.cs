namespace VkoUI;

/// <summary>Says that there is no fighting on, and may count down by itself.</summary>
public sealed partial class UIBattleUnusableContinueDialog : UIModalBase
{
    [Part] private readonly XIUIText contentsText, countDownUnitText;
    [Part] public readonly XIUIButtonExtends retireButton;
    [Field] private readonly SceneObject _countDowns;
    [Field] private readonly UICountDownTimer _timer;

    protected override void OnFirstSet()
    {
        if (!(_countDowns.ActiveSelf = entity.hasCountDownTimer)) return;
        _timer.SetOnCompletedCallback(() => entity.onCompletedCountDown?.Invoke());
        _timer.StartCountDown(entity.countDownTime, isCountDown: true);
    }

    public partial class Entity
    {
        public bool hasCountDownTimer = true;
        public int countDownTime = 60;
        public Action? onCompletedCountDown;
    }
}
