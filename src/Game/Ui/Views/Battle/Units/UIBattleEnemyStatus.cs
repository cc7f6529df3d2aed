using System.Numerics;
using Tarnel.Engine.Clips;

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
    private Vector2 _specialDownGaugeInitPosition;

    public void ShowSpecialDownGauge() => _downGuage.Show();
    public void HideSpecialDownGauge() => _downGuage.Hide();
    public void Reset() => _downGuage.Reset();

    protected override void OnFirstSet()
    {
        _specialDownGaugeInitPosition = _downGuage.Object.Rect.AnchoredPosition;
        additionalEffect.onUpdateBuffCount = UpdateSpDownGaugePosition;
        UpdateSpDownGaugePosition(additionalEffect.buffCount);
    }

    /// <summary>It takes the place of the icons while there are none.</summary>
    private void UpdateSpDownGaugePosition(int buffCount) => _downGuage.Object.Rect.AnchoredPosition = buffCount > 0
        ? _specialDownGaugeInitPosition
        : _specialDownGaugeInitPosition with { Y = additionalEffect.rectTransform.AnchoredPosition.Y };
}

/// <summary>The gauge of a charge that can be broken; it blinks while it is shown.</summary>
public sealed class BattleSpecialDownGauge : Component
{
    public bool IsShow() => Object.ActiveSelf;

    public void Show()
    {
        Object.ActiveSelf = true;
        this.PlayClip("In");
    }

    public void Hide() => this.PlayClip("Out");

    [ClipEnd("Out")]
    public void Reset() => Object.ActiveSelf = false;
}
