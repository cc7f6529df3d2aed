namespace VkoUI;

public sealed partial class XIUIBattleTimer : XIUICustomBase
{
    [Part] public readonly XIUIText text;
    [Field] private readonly Image _timerAlertBg;

    public enum State { DEFAULT, ALERT }

    public void UpdateState()
    {
        var (label, isAlert) = (text.Label!, entity.state == State.ALERT);
        label.Color = isAlert ? BattleDesignConstant.TEXT_COLOR_DEFICIENCY : BattleDesignConstant.TEXT_COLOR_BASIC;
        // Dark red needs a light edge to be read at dusk.
        label.OutlineColor = isAlert ? Color.White : Color.Black.WithAlpha(0.8f);
    }

    /// <summary>A fight without a limit has none.</summary>
    public override void OnSet() =>
        Object.GetOrAdd<CanvasGroup>().Alpha = string.IsNullOrEmpty(entity.text) ? 0 : 1;

    public void Alert() => _timerAlertBg.Fade(0.5f, 1, 1 / 3f, Ease.QuadInOut).Repeat(pingPong: true);

    public void StopAlert() => _timerAlertBg.HoldAlpha(0);

    protected override void OnCreate() => StopAlert();

    public partial class Entity
    {
        public State state;
    }
}

/// <summary>Warns that time runs out: a banner for the last minute and half minute, then large digits.</summary>
public sealed partial class XIUIBattleTimeRemainingAlert : XIUICustomBase
{
    [Part<CutIn>] public readonly XIUIFrame cutIn;
    [Part<int>] public readonly XIUIText count;

    public enum CutIn { ONE_MINUTE_LEFT, THIRTY_SECONDS_LEFT }

    public void ShowCountDownText() => count.Label!.RendererAlpha = 0.5f;
    public void HideCountDownText() => count.Label!.RendererAlpha = 0;
    public void ShowCutIn() => this.PlayClip("Default");

    protected override void OnCreate() => HideCountDownText();
}
