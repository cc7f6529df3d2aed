using AttributeType = VkoUI.UIConstant.AttributeType;

namespace VkoUI;

/// <summary>Three sockets that gather elements, and the button for the element attack that they become.</summary>
public sealed partial class XIUIBattleCockpitAumraField : XIUICustomBase, IUpdate
{
    [Part] public readonly XIUIBattleCockpitAumraElement aumra1, aumra2, aumra3;
    [Part] public readonly XIUIBattleCockpitAumraSpiritMagic spiritMagic;
    [Part<XIUIButton.Entity>] public readonly XIUIButtonExtends button;

    public void Update()
    {
        if (aumra1.IsRegistered() && aumra2.IsRegistered() && aumra3.IsRegistered()) ActiveButton();
    }

    public void Reset()
    {
        aumra1.Reset();
        aumra2.Reset();
        aumra3.Reset();
        spiritMagic.SetVisible(false);
    }

    public void ActiveButton()
    {
        UISoundPlayer.Play("BTL_SYS_ELEMENTAL_MAGIC_MAX");
        aumra1.Hide();
        aumra2.Hide();
        aumra3.Hide();
        spiritMagic.SetActivateButton();
    }

    public void SetEnabledSpiritMagicButton(bool isEnabled) => button.SetButtonEnabled(isEnabled);

    /// <summary>Locks its button while there is nobody to strike. In a trial it is locked anyway.</summary>
    public void SetOfNoUse(bool isOfNoUse)
    {
        if (isOfNoUse) button.LockWithFactor(nameof(SetOfNoUse));
        else button.UnlockWithFactor(nameof(SetOfNoUse));
    }

    public partial class Entity
    {
        public void Reset()
        {
            aumra1.Reset();
            aumra2.Reset();
            aumra3.Reset();
            spiritMagic.Reset();
        }
    }
}

public sealed partial class XIUIBattleCockpitAumraElement : BattleWidget
{
    [Field] private readonly XIUIText _level;
    [Field] private readonly XIUIImageChanger _icon;

    /// <summary>Empty, lit, or spent on the button until the field is reset.</summary>
    public enum RegisterStatus { ABLE_REGISTER, REGISTERED, UNABLE_REGISTER }

    public RegisterStatus registerStatus { get; private set; }

    public override void OnSet() => UpdateField();

    public void UpdateField()
    {
        if (entity.attributeType == AttributeType.NONE) Reset();
        if (entity.attributeType == AttributeType.NONE || registerStatus != RegisterStatus.ABLE_REGISTER) return;
        registerStatus = RegisterStatus.REGISTERED;
        SetVisible(true);
        _level.Set(entity.level);
        _icon.Set(entity.attributeType);
        Get<ElementColors>()?.Apply((int)entity.attributeType);
        this.PlayClip($"In_{Math.Clamp((entity.level + 1) / 2, 1, 3)}");
    }

    public bool IsRegistered() => registerStatus == RegisterStatus.REGISTERED;

    public void Reset()
    {
        var wasLit = IsRegistered();
        registerStatus = RegisterStatus.ABLE_REGISTER;
        if (wasLit) this.PlayClip("Out");
        else SetVisible(false);
    }

    public void SetVisible(bool isVisible) => canvasGroup.Alpha = isVisible ? 1 : 0;

    public void Hide()
    {
        SetVisible(false);
        registerStatus = RegisterStatus.UNABLE_REGISTER;
    }

    [ClipEnd("Out")]
    public void OnCompletedOutAnimation() => SetVisible(false);

    public partial class Entity
    {
        public int level;
        public AttributeType attributeType;

        public void Reset() => (level, attributeType) = (0, AttributeType.NONE);
    }
}

public sealed partial class XIUIBattleCockpitAumraSpiritMagic : BattleWidget
{
    [Field] private readonly XIUIText _levelText;
    [Field] private readonly XIUIImageChanger _icon;

    public override void OnSet()
    {
        if (entity.attributeType == AttributeType.NONE) SetVisible(false);
    }

    public void SetActivateButton()
    {
        SetVisible(true);
        _levelText.Set(entity.level);
        _icon.Set(entity.attributeType);
        Get<ElementColors>()?.Apply((int)entity.attributeType);
        this.PlayClip("In");
    }

    public void SetVisible(bool isVisible) => canvasGroup.Show(isVisible);

    public partial class Entity
    {
        public AttributeType attributeType;
        [Spare] public string labelFormat = "";
        public int level;

        public void Reset() => (level, attributeType) = (0, AttributeType.NONE);
    }
}
