using static VkoUI.UISoundPlayer;
using CommandType = VkoUI.UIBattleConstant.CommandType;

namespace VkoUI;

/// <summary>A skill or an item of the ring. Among the skills, the first slot is the step.</summary>
public sealed partial class XIUIBattleCockpitCommandSlot : BattleWidget
{
    private const string Grey = """
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            return vec4(vec3(dot(picture.rgb, vec3(0.2, 0.38, 0.08))), picture.a) * tint;
        }
        """;

    [Part] public readonly XIUIText consumingPoint;
    [Field] public readonly XIUILoadAssetImage thumbImage;
    [Field] public readonly XIUIButton button;
    [Field] private readonly Graphic _highlight = null!;
    [Field] private readonly XIUIImageChanger _frame;
    [Field] private readonly SceneObject _skillButton, _stepButtonImage, _cost;
    [Field] private readonly Color _mpLabelColor = Color.White, _itemLabelColor = Color.White;
    [Field] private readonly Color _shortageLabelColor = Color.White;

    /// <summary>The number of its command, from 1.</summary>
    [Field] private readonly int _index = 0;

    private const string StepKey = "Slot1", ItemKey = "Item1";

    private CommandType _commandType = CommandType.SKILL;
    private bool _isLocked, _isTappable = true;

    /// <summary>The key of the step was pressed while this slot holds something else.</summary>
    public Action? onStepKey { get; set; }

    public enum State { ENABLED, DISABLED, SHORTAGE_CONSUME_POINT, OF_NO_USE }

    public bool isBlank => !IsStepButton() && string.IsNullOrEmpty(entity.thumbImage);
    public bool isSelectDetailsSlot { get; private set; }

    /// <summary>One that is short of points, or of no use now, still answers, with the reason.</summary>
    public bool isEnabled => _isTappable && ShownState != State.DISABLED;

    public bool isUsable => !isBlank && isEnabled;

    private State ShownState => _isLocked ? State.DISABLED : entity.state;
    private Material GrayScale => field ??= MakeGrey();

    /// <summary>How a control of the ring looks that answers nothing.</summary>
    public static Material MakeGrey() => new(Grey);

    public bool IsStepButton() => _index == 1 && _commandType == CommandType.SKILL;

    public override List<XIUIButton> GetButtons() => [button];

    public override void OnSet()
    {
        var (isStep, isOn) = (IsStepButton(), ShownState == State.ENABLED);
        (_stepButtonImage.ActiveSelf, _skillButton.ActiveSelf) = (isStep, !isStep);
        _cost.ActiveSelf = !isStep && !isBlank;
        thumbImage.Set(isStep || isBlank ? "" : PathOf(entity.thumbImage!));
        thumbImage.image!.Material = _stepButtonImage.Get<Image>()!.Material = isOn ? null : GrayScale;
        _frame.Set(isOn && !isBlank);
        if (!isOn) OnRelease();
        consumingPoint.Label!.Color = ShownState switch
        {
            State.SHORTAGE_CONSUME_POINT => _shortageLabelColor,
            State.DISABLED or State.OF_NO_USE => BattleDesignConstant.TEXT_COLOR_DISABLED,
            _ => _commandType == CommandType.SKILL ? _mpLabelColor : _itemLabelColor,
        };
    }

    /// <summary>The picture follows with the next record, which is of that kind.</summary>
    public void SetCommandType(CommandType commandType)
    {
        _commandType = commandType;
        // There is nothing to tell of a step.
        button.longTapSec = IsStepButton() ? 0 : UIConstant.LONG_PRESS_TIME;
        if (_index != 1 || button.Get<KeyButton>() is not { } key) return;
        (key.Action, key.Beside) = IsStepButton() ? (StepKey, default((string, Action)?)) : (ItemKey, (StepKey, OnStepKey));
    }

    /// <summary>It always steps aside, also from the page of items.</summary>
    private void OnStepKey()
    {
        if (_isTappable && !_isLocked) onStepKey?.Invoke();
    }

    public void SetEnabled(bool isEnabled) => _isTappable = isEnabled;

    public void SetLock(bool isLocked)
    {
        _isLocked = isLocked;
        OnSet();
    }

    public void SetHighlight(bool isHighlighted) => _highlight.Enabled = isHighlighted;
    public void OnPress() => SetHighlight(ShownState == State.ENABLED);
    public void OnRelease() => SetHighlight(false);

    public void OnClick()
    {
        Play(entity.state == State.ENABLED ? SEList.SYS_TAP_CHOICE : SEList.SYS_TAP_ERROR);
        this.PlayClip("Click");
    }

    public void OnSelect(bool isSelect)
    {
        if (isSelect == isSelectDetailsSlot) return;
        if (isSelect) Select("Select");
        else SetHighlight(isSelectDetailsSlot = false);
    }

    public void OnLongPress() => Select("LongPress");

    public void OnExecuteCommand(CommandType type)
    {
        if (!isBlank) entity.onExecuteActionCommand?.Invoke(type);
    }

    private string PathOf(string icon) => $"{(_commandType == CommandType.ITEM ? "Item" : "Skill")}/{icon}";

    private void Select(string clip)
    {
        SetHighlight(isSelectDetailsSlot = true);
        Play(SEList.SYS_TAP_CHOICE);
        this.PlayClip(clip);
    }

    public partial class Entity
    {
        /// <summary>The name of its icon; without one the slot is blank.</summary>
        public string? thumbImage;

        public State state;
        public Action<CommandType>? onExecuteActionCommand;
    }
}
