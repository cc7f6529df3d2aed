namespace VkoUI;

public sealed partial class XIUIProfileWeaponProficiencyCell : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends button;
    [Part] public readonly XIUIImageChanger weaponIcon;
    [Part] public readonly XIUIMaskGage expGauge;
    [Part<int>] public readonly XIUIText level;

    public void SetSelected(bool isSelected) => button.SetSelected(isSelected);
}

public sealed class XIUIProfileWeaponProficiencyCellList
    : XIUIDataListBase<XIUIProfileWeaponProficiencyCell, XIUIProfileWeaponProficiencyCell.Entity>;

/// <summary>What the skill with one type of weapon adds. A tap anywhere on it closes it.</summary>
public sealed partial class XIUIProfileWeaponProficiencyDetails : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends button;
    [Part] public readonly XIUIMaskGage expGauge;
    [Part] public readonly XIUIImageChanger attributeIcon, weaponIcon;
    [Part] public readonly XIUIProfileProficiencyEfficacyCellList efficacyList;
    [Part] public readonly XIUIText name;
    [Part<int>] public readonly XIUIText level, nextExp;
}

public sealed partial class XIUIProfileProficiencyEfficacyCell : XIUICustomBase
{
    [Part] public readonly XIUIText efficacyName, efficacyValue;
}

public sealed class XIUIProfileProficiencyEfficacyCellList
    : XIUIDataListBase<XIUIProfileProficiencyEfficacyCell, XIUIProfileProficiencyEfficacyCell.Entity>;
