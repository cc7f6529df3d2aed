namespace VkoUI;

/// <summary>What goes with an enemy: its weaknesses, its health, what works on it, and a charge to break.</summary>
public sealed partial class UIBattleEnemyStatus : BattleHudView
{
    [Part] public readonly XIUIBattleWeaknessAttribute weaknessAttribute;
    [Part] public readonly XIUIBattleHealthGauge gauge;
    [Part] public readonly XIUIGage specialDownGauge;
    [Part] public readonly XIUIBattleAdditionalEffectList additionalEffect;
    [Field] public readonly TextLabel bossName;
    [Field] private readonly BattleSpecialDownGauge _downGuage;

    /// <summary>For a boss, whose gauge hangs over its face: all stands in one row.</summary>
    [Field] private readonly Vector2 _effectsInRow = default, _downGaugeInRow = default;
    [Field] private readonly float _scaleInRow = 0.5f;

    private Vector2 _specialDownGaugeInitPosition, _effectsInitPosition;
    private float _effectsInitScale;
    private bool _isRow;

    public void ShowSpecialDownGauge() => _downGuage.Show();
    public void HideSpecialDownGauge() => _downGuage.Hide();
    public void ShowTimeToBreak(float left) => _downGuage.TimeLeft = left;
    public void Reset() => _downGuage.Reset();

    public void Arrange(bool isRow)
    {
        _isRow = isRow;
        var effects = additionalEffect.rectTransform;
        effects.AnchoredPosition = isRow ? _effectsInRow : _effectsInitPosition;
        effects.LocalScale = new Vector3(isRow ? _scaleInRow : _effectsInitScale);
        _downGuage.Transform.LocalScale = new Vector3(1, isRow ? _scaleInRow : 1, 1);
        UpdateSpDownGaugePosition(additionalEffect.buffCount);
    }

    protected override void OnFirstSet()
    {
        var effects = additionalEffect.rectTransform;
        (_effectsInitPosition, _effectsInitScale) = (effects.AnchoredPosition, effects.LocalScale.X);
        _specialDownGaugeInitPosition = _downGuage.Object.Rect.AnchoredPosition;
        additionalEffect.onUpdateBuffCount = UpdateSpDownGaugePosition;
        UpdateSpDownGaugePosition(additionalEffect.buffCount);
    }

    /// <summary>It takes the place of the icons while there are none.</summary>
    private void UpdateSpDownGaugePosition(int buffCount) => _downGuage.Object.Rect.AnchoredPosition = _isRow ? _downGaugeInRow : buffCount > 0
        ? _specialDownGaugeInitPosition
        : _specialDownGaugeInitPosition with { Y = additionalEffect.rectTransform.AnchoredPosition.Y };
}

/// <summary>The gauge of a charge that can be broken; it blinks while it is shown.</summary>
public sealed class BattleSpecialDownGauge : Component
{
    [Field] private readonly Image _time = null!;

    /// <summary>The share of its time that is left to break it; a line below the gauge runs out with it.</summary>
    public float TimeLeft { set => _time.Fill = value; }

    [Spare] public bool IsShow() => Object.ActiveSelf;

    public void Show()
    {
        Object.ActiveSelf = true;
        this.PlayClip("In");
    }

    public void Hide() => this.PlayClip("Out");

    [ClipEnd("Out")]
    public void Reset() => Object.ActiveSelf = false;
}
