using static VkoUI.GlobalMenuSubFuncCellSetting;

namespace VkoUI;

/// <summary>A tile of the global menu. A locked one still tells of a tap; a disabled one doesn't.</summary>
public sealed partial class XIUIGlobalMenuSubFuncCell : XIUICustomBase
{
    public enum State { ENABLED, DISABLED, LOCKED }

    private const float ShutAlpha = 0.4f;

    [Part] private readonly XIUIButtonExtends button;
    [Part] private readonly XIUIBadge badge;
    [Field] private readonly TextLabel _buttonLabel;
    [Field] private readonly XIUILoadAssetImage _icon;
    [Field] private readonly CanvasGroup _sign;

    /// <summary>Lies over a locked tile, with the lock's picture in it.</summary>
    [Field] private readonly UIButton _lockButton;

    public override void OnSet()
    {
        var caption = Default.GetButtonLabel(entity.labelType);
        _buttonLabel.Text = entity.labelType == ButtonLabelType.FREE
            ? TextFormatUtil.FormatIgnoreErrorFormat(caption, entity.labelText)
            : caption;
        _icon.Set(Default.GetIcon(entity.labelType));
        UpdateState();
    }

    protected override void OnFirstSet() => _lockButton.onClick = () => entity.button.onClick?.Invoke();

    private void UpdateState()
    {
        button.SetEnabled(entity.state == State.ENABLED);
        _sign.Alpha = entity.state == State.ENABLED ? 1 : ShutAlpha;
        _lockButton.Object.ActiveSelf = entity.state == State.LOCKED;
    }

    public partial class Entity
    {
        public ButtonLabelType labelType = ButtonLabelType.FREE;
        public string labelText = "";
        public State state;

        /// <summary>A count goes before the plain mark of a notification.</summary>
        public static Entity CreateSubMenu(
            ButtonLabelType type, State state, string label, bool notification, int badge, Action action) => new()
        {
            labelType = type,
            labelText = label,
            state = state,
            button = { onClick = action },
            badge =
            {
                badgeValue = Math.Max(badge, 0),
                badgeType = badge > 0 ? XIUIBadge.BadgeType.VALUE
                    : notification ? XIUIBadge.BadgeType.EXCLAMATION_MARK
                    : XIUIBadge.BadgeType.NONE,
            },
        };
    }
}

public sealed class XIUIGlobalMenuSubFuncCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIGlobalMenuSubFuncCell.Entity, XIUIGlobalMenuSubFuncCell>;
