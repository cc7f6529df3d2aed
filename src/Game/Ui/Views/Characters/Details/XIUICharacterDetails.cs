/*
 * Shows one character or one material, and swaps the status panel with the skill panel in the same
 * tab. OnSet brings locks, buttons and name into line with the entity and ends in Show, which the
 * toggle button calls too. Show alone moves the panels, and it stores the choice in _display, so
 * the next character opens on the panel that was last in use. ResetInitialize puts that choice
 * back to the statuses.
 */
namespace VkoUI;

/// <summary>The first tab: who it is, with its statuses or its skills. A material has a description instead.</summary>
public sealed partial class XIUICharacterDetails : XIUICustomBase
{
    public enum Display { STATUS, SKILL }

    /// <summary>
    /// The name sits 16 lower when a nickname shares the block with it.
    /// </summary>
    private const float CHARACTER_NAME_SINGLE_POS_Y = 776, CHARACTER_NAME_TWO_POS_Y = 760;

    [Part] public readonly XIUIButtonExtends cardButton, voiceButton, weaponButton, dressButton;
    [Part] public readonly XIUIText name, nickName;
    [Part] public readonly XIUICharacterDetailsStatus status;
    [Part] public readonly XIUIImageChanger weaponIcon;
    [Part] public readonly XIUIText strategyType;
    [Part] public readonly XIUIButtonExtends strategyButton;
    [Part] public readonly XIUICharacterDetailsSkill skill;
    [Part] public readonly XIUICharacterDetailsMaterial material;
    [Part] public readonly XIUICharacterDetailsCommonStatus commonStatus;
    [Part] public readonly XIUIImageChanger attributeIcon;

    [Field] private readonly UIItemLock _itemLock;
    [Field] private readonly XIUIButtonExtends _toggleButton;
    [Field] private readonly SceneObject _sortieLabel, _fighterButtons;
    [Field] private readonly RectTransform _nameBlock;

    /// <summary>
    /// Kept here and not in the entity, so that it outlives a change of record.
    /// </summary>
    private Display _display;

    /// <summary>
    /// Changes only the remembered choice; the panels follow at the next OnSet.
    /// </summary>
    public void ResetInitialize() => _display = Display.STATUS;
    [Spare] public void SetStrategyType() => strategyType.Set(entity.strategyType);
    public void SetLockButtonEnabled(bool isEnabled) => _itemLock.SetEnabled(isEnabled);

    /// <summary>
    /// A null nickname counts as an empty one. Call it again if the nickname in the entity changes
    /// without a full Set.
    /// </summary>
    public void SetCharacterNamePosition() => _nameBlock.SetAnchoredPositionY(
        string.IsNullOrEmpty(entity.nickName) ? CHARACTER_NAME_SINGLE_POS_Y : CHARACTER_NAME_TWO_POS_Y);

    /// <summary>One that is in the abyss keeps its gear: the buttons look locked, and a tap says why.</summary>
    public void SetSortieState(bool isSortie)
    {
        // The entity does not carry this state and OnSet does not work it out, so the caller has
        // to pass it whenever it may differ.
        weaponButton.button.IsTouchableLock = status.equipmentButton.button.IsTouchableLock = isSortie;
        _sortieLabel.ActiveSelf = isSortie;
    }

    public override void OnSet()
    {
        _itemLock.isLocked = entity.isLocked;
        status.statusDetailsButton.isLock = entity.isMaterial;
        commonStatus.SetRarityPosition();
        material.SetActive(entity.isMaterial);
        _fighterButtons.ActiveSelf = voiceButton.Object.ActiveSelf = !entity.isMaterial;
        SetCharacterNamePosition();
        // A material is forced to the statuses, and since Show stores what it is given, a
        // character shown after it opens there too.
        Show(entity.isMaterial ? Display.STATUS : _display);
    }

    protected override void OnFirstSet()
    {
        _itemLock.Init();
        // The handler reads the entity when the lock changes, not when it is registered, so one
        // registration serves later records as well.
        _itemLock.SetOnLockStateChanged(() => entity.onLockStateChanged?.Invoke(_itemLock.isLocked));
        _toggleButton.uiButton!.onClick += () => Show(_display == Display.STATUS ? Display.SKILL : Display.STATUS);
    }

    /// <summary>The button names the panel that it leads to.</summary>
    private void Show(Display display)
    {
        // The field is written before the comparison, so the next tap on the toggle starts from
        // the new panel.
        var showsSkills = (_display = display) == Display.SKILL;
        _toggleButton.SetTerm(showsSkills ? "Growth.Statuses" : "Growth.Skills");
        // For a material both this panel and the skills are out, while the common status below
        // still comes in.
        status.Transition(!showsSkills && !entity.isMaterial);
        commonStatus.Transition(!showsSkills);
        skill.Transition(showsSkills);
    }

    public partial class Entity
    {
        public string? characterId;
        public bool isLocked, isMaterial;
        public Action<bool>? onLockStateChanged;
    }
}

/// <summary>One of the panels that share the first tab.</summary>
public abstract class XIUICharacterDetailsPanel : XIUICustomBase
{
    /// <summary>
    /// The animation component is added on first use, so a panel need not carry it beforehand.
    /// </summary>
    public virtual void Transition(bool isIn) => Object.GetOrAdd<CharacterDetailsPanelAnimation>().Transition(isIn);
}

public sealed partial class XIUICharacterDetailsMaterial : XIUICustomBase
{
    [Part] public readonly XIUITextExtends explanation;
}
