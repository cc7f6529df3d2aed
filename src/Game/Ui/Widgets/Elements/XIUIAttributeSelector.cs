namespace VkoUI;

/// <summary>Shows one element; a tap folds a row of all of them out to the left, to choose from.</summary>
public sealed partial class XIUIAttributeSelector : XIUICustomBase
{
    public const float MAX_WIDTH = 987;
    public const float MIN_WIDTH = 225;
    public static readonly Vector2 CLOSED_ICON_POS = new(-28, 0);
    private const float Seconds = 1 / 6f;

    [Field] private readonly XIUIAttributeSelectorIcon[] _iconList = [];
    [Field] private readonly RectTransform _container, _buttonArrow;
    [Field] private readonly UIButton _uiButton;

    public UIConstant.AttributeType selectedAttributeType { get; private set; }
    public bool isOpen { get; private set; }

    public void Open()
    {
        Fold(open: true);
        foreach (var (index, icon) in _iconList.Index())
        {
            icon.SetSelected(icon.attributeType == selectedAttributeType);
            Slide(icon, Stacked(index), icon.initializePosition, Ease.QuadOut, alpha: 1);
        }
    }

    public void Close()
    {
        Fold(open: false);
        Reset();
        foreach (var (index, icon) in _iconList.Index())
        {
            if (icon.attributeType == selectedAttributeType) ShowAlone(icon);
            else Slide(icon, icon.initializePosition, Stacked(index), Ease.QuadIn, alpha: 0);
        }
    }

    /// <summary>Hides every mark.</summary>
    public void Reset()
    {
        foreach (var icon in _iconList) icon.SetSelected(false);
    }

    protected override void OnFirstSet()
    {
        selectedAttributeType = entity.focusedAttributeType;
        _uiButton.onClick += Toggle;
        foreach (var icon in _iconList)
        {
            icon.Set(new XIUIAttributeSelectorIcon.Entity());
            icon.onClick = () => Select(icon);
            (icon.canvasGroup.Alpha, icon.canvasGroup.BlocksTouches) = (0, false);
            if (icon.attributeType == selectedAttributeType) ShowAlone(icon);
        }
    }

    private static void ShowAlone(XIUIAttributeSelectorIcon icon) =>
        (icon.rectTransform.AnchoredPosition, icon.canvasGroup.Alpha) = (CLOSED_ICON_POS, 1);

    private void Toggle()
    {
        if (isOpen) Close();
        else Open();
    }

    private void Select(XIUIAttributeSelectorIcon icon)
    {
        if (!isOpen) return;
        Reset();
        icon.OnPress();
        selectedAttributeType = icon.attributeType;
        entity.onSelect?.Invoke(icon.attributeType);
    }

    private void Fold(bool open)
    {
        isOpen = open;
        World.Tweens.EndGroup(this);
        _buttonArrow.LocalScale = new Vector3(open ? -1 : 1, 1, 1);
        foreach (var icon in _iconList) icon.canvasGroup.BlocksTouches = open;
        var width = open ? MAX_WIDTH : MIN_WIDTH;
        World.Tweens.Run(this, _container.Size.X, width, Seconds, static (own, x) => own._container.SetSizeDelaX(x))
            .With(open ? Ease.CubicOut : Ease.CubicIn).In(this);
    }

    /// <summary>The icons overlap by half, and the last lies on the closed spot.</summary>
    private Vector2 Stacked(int index)
    {
        var icon = _iconList[index];
        var way = icon.rectTransform.Size.X / 2 * (_iconList.Length - 1 - index);
        return icon.initializePosition with { X = CLOSED_ICON_POS.X - way };
    }

    private void Slide(XIUIAttributeSelectorIcon icon, Vector2 from, Vector2 to, Ease ease, float alpha)
    {
        icon.rectTransform.AnchoredPosition = from;
        World.Tweens.Run(icon, from, to, Seconds, static (moved, at) => moved.rectTransform.AnchoredPosition = at)
            .With(ease).In(this);
        World.Tweens.Run(icon.canvasGroup, icon.canvasGroup.Alpha, alpha, Seconds, static (group, a) => group.Alpha = a)
            .With(Ease.QuadOut).In(this);
    }

    public partial class Entity
    {
        /// <summary>Only that of the first record counts.</summary>
        public UIConstant.AttributeType focusedAttributeType;
        public Action<UIConstant.AttributeType>? onSelect;
    }
}
