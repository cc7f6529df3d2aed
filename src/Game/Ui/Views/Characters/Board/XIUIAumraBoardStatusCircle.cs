/*
 * Links the wheel to its record and defines the icons that stand on it. A tap on an icon goes
 * through onClickCallback to AumraBoardStatusCircle, which turns the wheel and sends the status
 * back by onFocus to the entity.
 */
namespace VkoUI;

public sealed partial class XIUIAumraBoardStatusCircle : XIUICustomBase
{
    [Part] public readonly XIUIAumraBoardStatusIcon
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;

    [Field] private readonly AumraBoardStatusCircle _circle;

    protected override void OnFirstSet()
    {
        // Init adds click handlers with +=, so it belongs in the first set; in OnSet each new
        // record would add them again.
        _circle.Init();
        _circle.onFocus = type => entity.onFocus?.Invoke(type);
    }

    public partial class Entity
    {
        /// <summary>A status is being turned to the focus.</summary>
        public Action<UIConstant.StatusType>? onFocus;
    }
}

/// <summary>One status on the wheel, with how many of its panels are open.</summary>
public sealed partial class XIUIAumraBoardStatusIcon : XIUICustomBase
{
    public enum AumraBoardStatusCircleIcon { AUMRA_STATUS_NORMAL_ICON, AUMRA_STATUS_MAX_ICON }

    [Part<AumraBoardStatusCircleIcon>] public readonly XIUIImageChanger iconStatus;
    [Part] public readonly XIUIText unlockRate;

    [Field] private readonly SceneObject _badge;
    [Field] private readonly UIButton _button;
    [Field] private readonly Color _normalColor = Color.White, _maxColor = Color.White;

    /// <summary>
    /// Comes from the icon's own field and not from the record, so it must fit the place the icon
    /// has in the wheel's items.
    /// </summary>
    [Field] public UIConstant.StatusType statusType { get; private set; }

    /// <summary>Where it stands, clockwise from the top.</summary>
    public float degree { get; set; }

    public Action<UIConstant.StatusType>? onClickCallback { get; set; }

    public override void OnSet()
    {
        _badge.ActiveSelf = entity.hasUnlockablePanel;
        unlockRate.Label!.Color = entity.isMax ? _maxColor : _normalColor;
    }

    protected override void OnFirstSet() => _button.onClick += () => onClickCallback?.Invoke(statusType);

    public partial class Entity
    {
        public bool hasUnlockablePanel, isMax;
    }
}
