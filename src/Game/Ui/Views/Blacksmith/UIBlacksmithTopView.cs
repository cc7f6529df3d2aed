namespace VkoUI;

/// <summary>The smith's ring, before his forge.</summary>
public sealed partial class UIBlacksmithTopView : UIRingMenuView
{
    [Part] public readonly XIUITopMenuCircleSelector circleSelector;
    [Part] public readonly XIUICampaing campaign;

    protected override void OnFirstSet()
    {
        base.OnFirstSet();
        _animationController.onFinishedIn += campaign.Show;
        _animationController.onOut += campaign.Hide;
    }

    protected override void OnFinishedIn() => entity.onFinishedIn?.Invoke();
    protected override void OnFinishedOut() => entity.onFinishedOut?.Invoke();

    public partial class Entity
    {
        public Action? onFinishedIn, onFinishedOut;
    }
}

public sealed class UIBlacksmithTopViewAnimation : UIRingMenuAnimation;
