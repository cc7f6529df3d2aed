using static VkoUI.UIBattleConstant;

namespace DummyUIData;

public sealed class BattleSamples : Component
{
    [Field] public BattlePartyData Party { get; set; } = new();
    [Field] public BattleCommandData Commands { get; set; } = new();
    [Field] public DamageFontDataTable Fonts { get; set; } = new();
}

/// <summary>Three teams of two, for looking at the cockpit without a battle.</summary>
public sealed class BattlePartyData
{
    public const int MAX_PC_COUNT = 2;

    public enum EntryCategory { MAIN, SUB }

    [Field] public Group group1 { get; set; } = new();
    [Field] public Group group2 { get; set; } = new();
    [Field] public Group group3 { get; set; } = new();

    public Group? GetGroupByIndex(int index) => index switch { 0 => group1, 1 => group2, 2 => group3, _ => null };

    public BattlePartyData Copy() => new() { group1 = group1.Copy(), group2 = group2.Copy(), group3 = group3.Copy() };

    public sealed class Group
    {
        /// <summary>The main member, then the one who waits.</summary>
        [Field] public PCData[] pcDataList { get; set; } = new PCData[MAX_PC_COUNT];

        public PCData GetDataByEntryCategory(EntryCategory category) => pcDataList[(int)category];

        public void SwapData() => pcDataList = [pcDataList[1], pcDataList[0]];

        public Group Copy() => new() { pcDataList = [.. pcDataList] };
    }

    public sealed record PCData(
        string thumb, float hp, float maxhp, float mp, float maxmp, float sp, UIConstant.WeaponType weaponType,
        UIConstant.AttributeType attributeType, List<EfficacyType>? effectList = null, float maxsp = 100);
}

/// <summary>Skills and items for the ring of commands.</summary>
public sealed class BattleCommandData
{
    [Field] public DataList skillList { get; set; } = new([]);
    [Field] public DataList itemList { get; set; } = new([]);

    public sealed record DataList(Command[] commandList)
    {
        public Command? GetDataByIndex(int index) => commandList.ElementAtOrDefault(index);
    }

    public sealed record Command(
        string assetPath, string name = "", string description = "", string consumingAmount = "");
}

/// <summary>The colours of numbers that are written in a font, by the kind of their damage.</summary>
public sealed class DamageFontDataTable
{
    [Field] public List<DamageFontData> dataList { get; set; } = [];

    public DamageFontData? GetDamageFontSource(DamageType type) => dataList.Find(font => font.damageType == type);

    public sealed record DamageFontData(DamageType damageType, Color color, Color lowerColor);
}
