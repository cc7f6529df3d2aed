/*
 * Draws one star of a status's chain, with the line to the star before it, and the cells for the
 * items that panels need. OnSet takes the look, the badge and the materials from the entity, then
 * works out the star's place and the line from the index alone. A cell therefore needs nothing
 * from its neighbour, which the virtual scroll view need not have on hand.
 */
namespace VkoUI;

/// <summary>A panel as a star, tied to the one above it by a line that is lit once the panel is open.</summary>
public sealed partial class XIUIAumraBoardPanelCell : XIUICustomBase
{
    public enum UnlockState { NONE, LOCK, UNLOCKED }
    public enum CellLockType { OPENED, NOT_OPEN, CONDITIONAL_OPENING }

    [Part<UIConstant.StatusType>] public readonly XIUIImageChanger statusIcon;
    [Part] public readonly XIUIText name;
    [Part] public readonly XIUIAumraBoardUnlockMaterialCellList materials;
    [Part] public readonly XIUIText conditionalOpeningMessage;

    /// <summary>The star's look for each kind of lock.</summary>
    [Field] private readonly XIUIFrame _look;
    [Field] private readonly SceneObject _badge, _statusSelectedBg;
    [Field] private readonly UIButton _button;
    [Field] private readonly RectTransform _star;
    [Field] private readonly Image _link;
    [Field] private readonly Color _litColor = Color.White, _unlitColor = Color.White;

    /// <summary>
    /// How far the stars stand from the cell's left edge, in turn. Each status begins elsewhere in it.
    /// </summary>
    [Field] private readonly float[] _course = [0];

    public override void OnSet()
    {
        // Openness is read from cellLockType; it hides the materials, brings the icon to full
        // strength and lights the line.
        var isOpen = entity.cellLockType == CellLockType.OPENED;
        _look.Set(entity.cellLockType);
        _badge.ActiveSelf = entity.canUnlock;
        _statusSelectedBg.ActiveSelf = entity.isSelected;
        conditionalOpeningMessage.SetActive(entity.cellLockType == CellLockType.CONDITIONAL_OPENING);
        materials.SetActive(!isOpen);
        statusIcon.baseImage.RendererAlpha = isOpen ? 1 : 0.5f;
        _star.SetAnchoredPositionX(PlaceOf(entity.entityIndex));

        // Leads from this star to the one before, a cell's height up. With places 100 here and 40
        // there and a height of 80 it is (-60, 80), whose length is 100.
        var way = new Vector2(PlaceOf(entity.entityIndex - 1) - PlaceOf(entity.entityIndex), rectTransform.Size.Y);
        var clear = _star.Size.X / 2;
        // The first star has none before it; PlaceOf(-1) is still worked out above, and Wrap keeps
        // it within the course.
        _link.SetActive(entity.entityIndex > 0);
        _link.Color = isOpen ? _litColor : _unlitColor;
        _link.Object.Rect.AnchoredPosition = way / 2;
        // Half a star comes off at each end, so the line stops at the stars' edges: a length of
        // 100 with stars 30 wide leaves 70.
        _link.Object.Rect.SetSizeDelaX(way.Length() - 2 * clear);
        _link.Transform.LocalRotation = Angles.ToRotation(new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X))));
    }

    /// <summary>
    /// The entity is read at the click, so a cell that has been given another record reports the
    /// panel it shows now.
    /// </summary>
    protected override void OnFirstSet() => _button.onClick += () => entity.onClick?.Invoke();

    /// <summary>
    /// Each status starts three places after the one numbered below it, and the course repeats:
    /// index 1 of status number 2 is 1 + 6 = 7, which is place 2 in a course of five. The course
    /// needs at least one entry.
    /// </summary>
    private float PlaceOf(int index) => _course[Cells.Wrap(index + 3 * (int)entity.statusIcon, _course.Length)];

    public partial class Entity
    {
        public int entityIndex;
        public long masterAumraBoardPanelId;
        public UnlockState unlockState = UnlockState.LOCK;
        public CellLockType cellLockType = CellLockType.CONDITIONAL_OPENING;
        public bool canUnlock, isSelected;
        public Action? onClick;
    }
}

/// <summary>An item that panels need: how many are owned of how many.</summary>
public sealed partial class XIUIAumraBoardUnlockMaterialCell : XIUICustomBase
{
    private const string NEGATIVE_STYLE_FORMAT = "<color=#ff3c00>{0}</color>/{1}";

    [Part] public readonly XIUIButtonExtends button;
    [Part] public readonly XIUILoadAssetImage thumb;

    [Field] private readonly TextLabel _amounts;

    /// <summary>
    /// The entity says whether the amount is enough; the two amounts are not compared here. With 3
    /// owned of 5 and the flag off, only the 3 is coloured.
    /// </summary>
    public override void OnSet() => _amounts.Text = Wording.Format(
        entity.isEnoughAmount ? "{0}/{1}" : NEGATIVE_STYLE_FORMAT,
        entity.possessionAmount, entity.requiredAmount);

    public partial class Entity
    {
        [Spare] public long masterAumraBoardItemId;
        public bool isEnoughAmount = true;
        public int possessionAmount, requiredAmount;

        /// <summary>For each one that is missing.</summary>
        public int requiredGemAmount;
    }
}

public sealed class XIUIAumraBoardPanelCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIAumraBoardPanelCell.Entity, XIUIAumraBoardPanelCell>;

public sealed class XIUIAumraBoardUnlockMaterialCellList
    : XIUIDataListBase<XIUIAumraBoardUnlockMaterialCell, XIUIAumraBoardUnlockMaterialCell.Entity>;
