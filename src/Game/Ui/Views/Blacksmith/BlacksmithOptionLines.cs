namespace VkoUI;

/// <summary>A piece's picture, name, slot and stars. Its document goes on from parts/Blacksmith/Portrait.</summary>
public partial class XIUIEquipmentPortrait : XIUICustomBase
{
    [Part] public readonly XIUIImageChanger equipmentType, rarity;
    [Part] public readonly XIUIText equipmentName;
    [Part] public readonly XIUILoadAssetImage thumb;

    [Field] private readonly UIRarityStar _rarityStar;

    public override void OnSet() => (_rarityStar.maxNum, _rarityStar.num) = (entity.rarity, entity.rarity);
}

/// <summary>
/// An option on the smith's bench: its value and what that becomes, or a slot that is shut or about to open.
/// </summary>
public sealed partial class XIUIRefineStatusSkillOption : XIUIStatusLine
{
    public enum RefineResultType { NONE, ENHANCED, UNLOCKED }

    [Part] public readonly XIUIText mainEfficacyValue, mainResultValue;

    [Field] private readonly SceneObject _values, _notice, _arrow;
    [Field] private readonly UISimpleAnimationController _effect;

    public override void OnSet()
    {
        base.OnSet();
        _values.ActiveSelf = !entity.isUnopened;
        _notice.ActiveSelf = entity is { isUnopened: true, isAddSubOptionNotice: true };
        _arrow.ActiveSelf = !string.IsNullOrEmpty(entity.mainResultValue);
    }

    /// <summary>Changes to another record with a flash.</summary>
    public void Refine(RefineResultType result, Entity after, bool isGreat)
    {
        Set(after);
        var opens = result == RefineResultType.UNLOCKED;
        UISoundPlayer.Play(
            opens ? UISoundPlayer.SEList.EQUIPMENT_ADD_SUBOPTION : UISoundPlayer.SEList.EQUIPMENT_LEVELUP);
        _effect.Play($"{(isGreat ? "Great" : "Normal")}{(opens ? "Unlock" : "Enhance")}");
    }

    public new partial class Entity
    {
        public bool isUnopened, isAddSubOptionNotice;
    }
}

public sealed class XIUIRefineStatusSkillOptionList
    : XIUIDataListBase<XIUIRefineStatusSkillOption, XIUIRefineStatusSkillOption.Entity>;

/// <summary>An option before and after. One that is new has nothing before.</summary>
public sealed partial class XIUIBlacksmithEquipmentRefineResultModalParam : XIUIStatusLine
{
    [Part] public readonly XIUIText paramBefore, paramAfter;

    [Field] private readonly SceneObject _newMark;

    public override void OnSet()
    {
        base.OnSet();
        _newMark.ActiveSelf = string.IsNullOrEmpty(entity.paramBefore);
    }

    public new partial class Entity;
}

public sealed class XIUIBlacksmithEquipmentRefineResultModalParamList
    : XIUIDataListBase<XIUIBlacksmithEquipmentRefineResultModalParam,
        XIUIBlacksmithEquipmentRefineResultModalParam.Entity>;

/// <summary>An option that a reset leaves. One whose value is drawn anew has none yet.</summary>
public sealed partial class XIUIBlacksmithResetResultOption : XIUIStatusLine
{
    [Part] public readonly XIUIText efficacyValue;

    public override void OnSet()
    {
        base.OnSet();
        if (!string.IsNullOrEmpty(entity.efficacyValue)) return;
        var unknown = LocalizeTranslator.Translate("Caption.EQUIPMENT_RESET_INIT_VALUE");
        efficacyValue.Set(entity.isRatio ? LocalizeTranslator.Translate("Gear.InPerCent", unknown) : unknown);
    }

    public new partial class Entity
    {
        public bool isRatio;
    }
}

public sealed class XIUIBlacksmithResetResultOptionList
    : XIUIDataListBase<XIUIBlacksmithResetResultOption, XIUIBlacksmithResetResultOption.Entity>;
