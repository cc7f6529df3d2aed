/*
 * Holds the sample data for the battle previews: teams, ring commands and damage colours, gathered
 * on one component. The cockpit preview copies the party, reads groups by index and fills its
 * entity from the records. Two kinds of copying exist side by side: Copy makes new groups around
 * the same member records, while CopyTo and SetNewData write values into records that already
 * exist. Edit a member after Copy and both parties see it.
 */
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

    /// <summary>
    /// An index outside 0 to 2 gives null instead of throwing.
    /// </summary>
    public Group? GetGroupByIndex(int index) => index switch { 0 => group1, 1 => group2, 2 => group3, _ => null };

    /// <summary>What changes in a fight, and who stands where; nobody's element or effects.</summary>
    public static void CopyTo(Group source, Group target)
    {
        // Writes into the target's own records, pair by pair, and stops at the shorter array. Both
        // sides need real records, since a new Group starts with two nulls. maxsp stays as the
        // target had it.
        foreach (var (from, to) in source.pcDataList.Zip(target.pcDataList))
        {
            to.CopyValues(from);
            to.entryCategory = from.entryCategory;
        }
    }

    /// <summary>
    /// Enough for reordering: reversing an array or exchanging groups in the copy leaves the
    /// source's order alone.
    /// </summary>
    public BattlePartyData Copy() => new() { group1 = group1.Copy(), group2 = group2.Copy(), group3 = group3.Copy() };

    public sealed class Group
    {
        /// <summary>The main member, then the one who waits.</summary>
        [Field] public PCData[] pcDataList { get; set; } = new PCData[MAX_PC_COUNT];

        /// <summary>
        /// The effect list is handed over, not copied, so both members then share one list.
        /// </summary>
        public static void SetNewData(PCData target, PCData source)
        {
            target.CopyValues(source);
            target.effectList = source.effectList;
        }

        /// <summary>
        /// Searches by category and not by position, skips empty places, and gives null when nobody
        /// matches.
        /// </summary>
        public PCData? GetDataByEntryCategory(EntryCategory category) =>
            Array.Find(pcDataList, member => member?.entryCategory == category);

        public void SetMainPCData(PCData member) => pcDataList[0] = member;
        public void SetSubPCData(PCData member) => pcDataList[1] = member;

        /// <summary>The two change places as new records, which have no element.</summary>
        public void SwapData()
        {
            // Both new records are filled before either is stored, so the second copy still reads
            // the old main member. The first keeps the default category, MAIN; the other must be
            // given SUB.
            var (main, sub) = (new PCData(), new PCData { entryCategory = EntryCategory.SUB });
            SetNewData(main, pcDataList[1]);
            SetNewData(sub, pcDataList[0]);
            SetMainPCData(main);
            SetSubPCData(sub);
        }

        /// <summary>
        /// A new array with the same members in it.
        /// </summary>
        public Group Copy() => new() { pcDataList = [.. pcDataList] };
    }

    public sealed class PCData
    {
        [Field] public EntryCategory entryCategory { get; set; }
        [Field] public string thumb { get; set; } = "";
        [Field] public float hp { get; set; }
        [Field] public float maxhp { get; set; }
        [Field] public float mp { get; set; }
        [Field] public float maxmp { get; set; }
        [Field] public float sp { get; set; }
        /// <summary>
        /// With 100 as the maximum, sp reads directly as a percentage, which is how the cockpit
        /// writes it.
        /// </summary>
        [Field] public float maxsp { get; set; } = 100;
        [Field] public UIConstant.WeaponType weaponType { get; set; } = UIConstant.WeaponType.GLOVE;
        [Field] public UIConstant.AttributeType attributeType { get; set; }
        [Field] public List<EfficacyType> effectList { get; set; } = [];

        /// <summary>
        /// Leaves out entryCategory, maxsp, attributeType and effectList; callers add what they
        /// need of these.
        /// </summary>
        internal void CopyValues(PCData source)
        {
            (hp, maxhp, mp, maxmp, sp) = (source.hp, source.maxhp, source.mp, source.maxmp, source.sp);
            (thumb, weaponType) = (source.thumb, source.weaponType);
        }
    }
}

/// <summary>Skills and items for the ring of commands.</summary>
public sealed class BattleCommandData
{
    [Field] public DataList skillList { get; set; } = new([]);
    [Field] public DataList itemList { get; set; } = new([]);

    public sealed record DataList(Command[] commandList, int initialCommandIndex = 0)
    {
        /// <summary>
        /// Null for an index below zero or past the end. The ring relies on it: with two commands,
        /// index 2 gives null and the third slot is disabled.
        /// </summary>
        public Command? GetDataByIndex(int index) => commandList.ElementAtOrDefault(index);
    }

    public sealed record Command(
        string assetPath, string name = "", string description = "", string consumingAmount = "");
}

/// <summary>The colours of numbers that are written in a font, by the kind of their damage.</summary>
public sealed class DamageFontDataTable
{
    [Field] public List<DamageFontData> dataList { get; set; } = [];

    /// <summary>
    /// The first entry of that type wins if there are several; null if there is none.
    /// </summary>
    public DamageFontData? GetDamageFontSource(DamageType type) => dataList.Find(font => font.damageType == type);

    public sealed record DamageFontData(DamageType damageType, Color color, Color lowerColor);
}
