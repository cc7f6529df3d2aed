/*
 * Draws the two status panels of the equipment change screen: one for a piece, one for a
 * character. Each class turns its entity into labels, colours and active objects in OnSet, and
 * none of them works out a status itself. The set option also remembers its last state, to sound
 * only when that state turns. The other panels keep nothing between sets beyond what their labels
 * and objects show.
 */
using static VkoUI.XIUITextExtends;

namespace VkoUI;

/// <summary>The piece that is looked at; without a picture there is none.</summary>
public sealed partial class XIUIEquipmentChangeEquipmentStatus : XIUICustomBase
{
    [Part] public readonly XIUIImageChanger equipmentType, rarity;
    [Part] public readonly XIUIText equipmentName;
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIEquipmentStatusSkillOption mainOption;
    [Part] public readonly XIUIEquipmentStatusSkillOptionList subOptions;
    [Part] public readonly XIUIEquipmentStatusSetOption setOption;

    [Field] private readonly TextLabel _level;
    [Field] private readonly UIRarityStar _rarityStar;
    [Field] private readonly SceneObject _piece, _blank;

    /// <summary>
    /// The two objects are exact opposites, so one of them is on after each call.
    /// </summary>
    public void SetBlank(bool isBlank) => (_piece.ActiveSelf, _blank.ActiveSelf) = (!isBlank, isBlank);

    public override void OnSet()
    {
        // The picture decides, not the name or level: a null or empty thumb means blank. The
        // labels below are still filled then, behind the blank.
        SetBlank(string.IsNullOrEmpty(entity.thumb));
        _level.Text = LocalizeTranslator.Translate("Growth.LvOfCap", entity.level, entity.maxLevel);
        (_rarityStar.maxNum, _rarityStar.num) = (entity.rarity, entity.rarity);
    }

    public partial class Entity
    {
        public int level, maxLevel;
    }
}

/// <summary>The character's statuses and sets, with what it wears and with what it tries on.</summary>
public sealed partial class XIUIEquipmentChangeCharacterStatus : XIUICustomBase
{
    [Part] public readonly XIUICharacterThumbnail character;
    [Part] public readonly XIUIText characterName;
    [Part] public readonly XIUIEquipmentStatusParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;
    [Part] public readonly XIUIEquipmentChangeSetOption protectorSetOption, accessorySetOption;
}

public sealed partial class XIUIEquipmentStatusParameter : XIUICustomBase
{
    [Part<int>] public readonly XIUIText value;

    /// <summary>0 where it stays as it is.</summary>
    [Part<int>] public readonly XIUITextExtends changeValue;

    [Field] private readonly SceneObject _arrow;

    [Spare] public void SeValueActive(bool isActive) => value.SetActive(isActive);

    public override void OnSet()
    {
        // One comparison switches both the arrow and the number. A drop must therefore come as a
        // positive amount with isParameterDown set; zero or less hides both.
        changeValue.SetActive(_arrow.ActiveSelf = entity.changeValue > 0);
        // Up is tested first and wins if both flags are set. An amount of 5 with isParameterUp
        // false and isParameterDown true gets the NEGATIVE colour.
        changeValue.SetColor(
            entity.isParameterUp ? ColorType.POSITIVE2 : entity.isParameterDown ? ColorType.NEGATIVE
                : ColorType.DEFAULT2);
    }

    public partial class Entity
    {
        /// <summary>
        /// Up is the default, so whoever shows a drop must also clear isParameterUp.
        /// </summary>
        public bool isParameterUp = true, isParameterDown;
    }
}

/// <summary>The effect of a set. It is heard when it comes and when it goes.</summary>
public sealed partial class XIUIEquipmentChangeSetOption : XIUICustomBase
{
    [Part] public readonly XIUIText seriesName, efficacyValue;

    [Field] private readonly UISetOptionEfficacyIcon _efficacyIcon;
    [Field] private readonly SceneObject _container, _none;

    /// <summary>
    /// Null until the first set, so that opening the screen with a set already worn stays silent.
    /// </summary>
    private bool? _wasActive;

    public override void OnSet()
    {
        var isActive = !string.IsNullOrEmpty(entity.efficacyValue);
        // Null equals neither true nor false, so the first set never plays. After that only a turn
        // plays: true to false sounds OFF, true to true nothing. The state is stored below even
        // when playSE is false, so a silent set still counts as the last one.
        if (entity.playSE && _wasActive == !isActive)
            UISoundPlayer.Play(isActive ? "EQUIPMENT_SETEFFECT_ON" : "EQUIPMENT_SETEFFECT_OFF");
        (_wasActive, _container.ActiveSelf, _none.ActiveSelf) = (isActive, isActive, !isActive);
        _efficacyIcon.SetEfficacyOptionSprite((int)entity.efficacyType);
    }

    public partial class Entity
    {
        public UIConstant.EquipmentOptionEfficacyType efficacyType;
        public bool playSE = true;
    }
}
