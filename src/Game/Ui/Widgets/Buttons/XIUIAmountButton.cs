namespace VkoUI;

/// <summary>A button with words and what it costs or holds.</summary>
public partial class XIUIAmountButton : XIUINumberButton
{
    [Part] public readonly XIUILoadAssetImage icon;
    [Part<int>] public readonly XIUITextExtends amount;
    [Part] private readonly XIUIBadge? badge;
    [Field] private readonly RectTransform _amountContainer;

    public Action<XIUIAmountButton>? onFinishedIn { get; set; }
    public Action<XIUIAmountButton>? onFinishedOut { get; set; }

    public UIAmountButton amountButton => (UIAmountButton)uiButton;
    public bool isAnimation => Motion is { isAnimation: true };

    /// <summary>The way to come and go that its object has, if any.</summary>
    private UIScriptInOutBase? Motion
    {
        get
        {
            if (field is not null || (field = Get<UIScriptInOutBase>()) is null) return field;
            field.Initialize(true);
            field.onFinishedIn += () => onFinishedIn?.Invoke(this);
            field.onFinishedOut += () => onFinishedOut?.Invoke(this);
            return field;
        }
    }

    public override void OnSet()
    {
        _amountContainer.Object.ActiveSelf = entity.displayAmount;
        if (!string.IsNullOrEmpty(entity.label)) SetLabel(entity.label);
    }

    public void ResetAnimation() => Motion?.Wait();
    public void StartInLoopAnimation() => Motion?.InLoop();

    public void StartInAnimation()
    {
        if (!isAnimation) Motion?.In();
    }

    public void StartOutAnimation()
    {
        if (!isAnimation) Motion?.Out();
    }

    public partial class Entity
    {
        public string? label;
        public bool displayAmount = true;
    }
}
