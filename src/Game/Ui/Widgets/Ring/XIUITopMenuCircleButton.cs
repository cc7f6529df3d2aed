/*
 * Shows one menu entry as a button with icon, label, badge and lock, and offers the setters that
 * the ring's animation drives. OnSet looks up the entry in the table that menuType names and
 * derives the button's state from the entity. For the motion there are nested layers: the button's
 * own transform cancels the spoke's angle, the next layer points the slide, one inside it carries
 * the offset, and the innermost turns the content upright again.
 */
using static VkoUI.UITopMenuCircleItem;

namespace VkoUI;

/// <summary>The button of an entry of a ring menu, inside the layers that slide it and keep it upright.</summary>
public sealed partial class XIUITopMenuCircleButton : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends button;
    [Part] public readonly XIUIBadge? badge;
    [Field] public readonly XIUIImageChanger bg;
    [Field] private readonly RectTransform _moveRotationContainer, _moveAnimationContainer, _rotateAnimationContainer;
    [Field] private readonly CanvasGroup _alphaAnimationCanvas, _lockImages;
    [Field] private readonly TextLabel _label;
    [Field] private readonly Image _icon;
    [Field] private ShopTopMenuCircleButtonSetting _shop = new();
    [Field] private RefineTopMenuCircleButtonSetting _refine = new();
    [Field] private FormationTopMenuCircleButtonSetting _formation = new();
    [Field] private BlacksmithTopMenuCircleButtonSetting _blacksmith = new();

    public enum TopMenuType { SHOP, REFINE, FORMATION, BLACKSMITH }

    /// <summary>Which table gives it icon and label.</summary>
    [Field] public TopMenuType menuType { get; set; }

    public int menuItemType { get; private set; }
    public float rotation { get; private set; }
    public float animationRotation { get; private set; }

    /// <summary>The direction in which it slides.</summary>
    public float animationMoveRotation
    {
        get;
        set => Turn(_moveRotationContainer, field = value);
    }

    [Spare] public float animationPositionX => _moveAnimationContainer.AnchoredPosition.X;
    [Spare] public float animationPositionY => _moveAnimationContainer.AnchoredPosition.Y;

    /// <summary>It takes touches only while it is fully there.</summary>
    public float animationAlpha
    {
        get => _alphaAnimationCanvas.Alpha;
        // At 0.99 touches are still blocked; from 1 on they pass.
        set => (_alphaAnimationCanvas.Alpha, _alphaAnimationCanvas.BlocksTouches) = (value, value >= 1);
    }

    public void SetRotation(float angle) => Turn(Transform, rotation = angle);

    public void SetAnimationPosition(float x, float y) => _moveAnimationContainer.AnchoredPosition = new Vector2(x, y);

    public void SetAnimationRotation(float angle)
    {
        animationRotation = angle;
        // Takes back the slide direction as well. For an entry at -90 whose spoke is turned by a
        // further 180, the angle is -180 and the slide direction -90, which gives -90; the layers
        // -90, 180, 90, -90 and -90 then add up to 0.
        Turn(_rotateAnimationContainer, angle - animationMoveRotation);
    }

    [Spare] public int GetCreateMenuItemMax() => menuType switch
    {
        TopMenuType.SHOP => _shop.GetLength(),
        TopMenuType.REFINE => _refine.GetLength(),
        TopMenuType.FORMATION => _formation.GetLength(),
        _ => _blacksmith.GetLength(),
    };

    /// <summary>
    /// Reads menuType, which therefore has to be set before.
    /// </summary>
    public void SetMenuItemType(int itemType)
    {
        menuItemType = itemType;
        switch (menuType)
        {
            case TopMenuType.SHOP: ShowEntry(_shop); break;
            case TopMenuType.REFINE: ShowEntry(_refine); break;
            case TopMenuType.FORMATION: ShowEntry(_formation); break;
            case TopMenuType.BLACKSMITH: ShowEntry(_blacksmith); break;
        }
    }

    public override void OnSet()
    {
        SetMenuItemType(entity.itemType);
        // A lock outweighs isEnabled: an entry with both set does not accept clicks.
        button.SetEnabled(entity is { isLock: false, isEnabled: true });
        button.uiButton?.onRefusedClick = entity.onRefused;
        // Background 1 is for entries that are disabled without being locked. A locked one keeps
        // background 0 and is marked by the lock images instead.
        bg.Set(entity.isLock || entity.isEnabled ? 0 : 1);
        _lockImages.Alpha = entity.isLock ? 1 : 0;
    }

    private void ShowEntry<T>(ImageLabelTableBase<T> setting) where T : struct, Enum
    {
        // The conversion accepts any number, also one without a name in T. Where the table has no
        // row for it, the former icon and label stay.
        if (setting.GetData((T)Enum.ToObject(typeof(T), menuItemType)) is not { } row) return;
        _icon.Sprite = row.image;
        _label.SetTerm(row.label);
    }

    public partial class Entity
    {
        public int itemType;
        public Action? onRefused;
        public bool isLock;
        public bool isEnabled = true;
    }
}
