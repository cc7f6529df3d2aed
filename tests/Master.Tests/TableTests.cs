/*
 * Writes small tables through Rows and checks what their containers give back: columns and their
 * defaults, indexes, equality of rows, and rows seen as items. Each test makes its own tables, so
 * none depends on another. Only the test of damage comes between writing and opening, to spoil the
 * bytes.
 */
using static Tarnel.Master.Tests.Rows;

namespace Tarnel.Master.Tests;

public class TableTests
{
    [Fact]
    public void ColumnsReadAsWrittenOrAsTheirDefault()
    {
        // The first row sets columns of several types; the second sets none, so all that is read
        // from it has to be a default.
        var table = Table<MasterEnemyContainer>(
            new()
            {
                ["MasterEnemyId"] = long.MaxValue, ["NameEn"] = "", ["RecoveryStatusType"] = StatusType.Luck,
                ["UnitRadius"] = 0.5f, ["AssetPath"] = "灯", ["Boss"] = true, ["WeakPointDamageId"] = -7,
                ["ChangeAiBossFlag"] = true,
            },
            []);
        var (full, empty) = (table.DataList[0], table.DataList[1]);

        Assert.Equal(
            (long.MaxValue, "", StatusType.Luck, 0.5f, "灯", true, -7, true),
            (full.MasterEnemyId, full.NameEn, full.RecoveryStatusType, full.UnitRadius, full.AssetPath, full.Boss,
                full.WeakPointDamageId, full.ChangeAiBossFlag));
        Assert.Equal(
            (0L, (string?)null, StatusType.None, 0f, (string?)null, false, 0, false),
            (empty.MasterEnemyId, empty.NameEn, empty.RecoveryStatusType, empty.UnitRadius, empty.AssetPath, empty.Boss,
                empty.WeakPointDamageId, empty.ChangeAiBossFlag));
        Assert.Null(full.ReleaseLabel);
    }

    [Fact]
    public void IndexesKeepTableOrderAndMissQuietly()
    {
        var table = Table<MasterRewardContainer>(
            new() { ["MasterRewardId"] = 3L, ["MasterRewardGroupId"] = 1L },
            new() { ["MasterRewardId"] = 2L, ["MasterRewardGroupId"] = 9L },
            new() { ["MasterRewardId"] = 1L, ["MasterRewardGroupId"] = 1L });

        // Rows of a group come in the order they were written, 3 before 1, and not sorted by key.
        // A group that doesn't exist is empty, while the index of single rows is asked with
        // ContainsKey.
        Assert.Equal([3, 1], table.MasterRewardGroupIdIndexer[1].Select(row => row.MasterRewardId));
        Assert.Empty(table.MasterRewardGroupIdIndexer[5]);
        Assert.Equal(9, table.MasterRewardIdIndexer[2].MasterRewardGroupId);
        Assert.False(table.MasterRewardIdIndexer.ContainsKey(4));
    }

    [Fact]
    public void ARepeatedOrMissingKeyFailsItsIndexOnly()
    {
        var table = Table<MasterMessageContainer>(
            new() { ["MasterMessageId"] = 1L, ["Label"] = "A" }, new() { ["MasterMessageId"] = 1L });

        // The second round asks for indexes that have failed before: they must fail again and not
        // come back half filled.
        for (var i = 0; i < 2; i++)
        {
            Assert.Throws<ArgumentException>(() => table.MasterMessageIdIndexer);
            // The second row has no label, so its key is null. Assert.Throws wants the exact type
            // and thus tells this from the repeated key above, although ArgumentNullException
            // derives from ArgumentException.
            Assert.Throws<ArgumentNullException>(() => table.LabelIndexer);
        }
        Assert.Equal(2, table.DataList.Count);
    }

    [Fact]
    public void ATableWithoutRowsIsEmptyEverywhere()
    {
        // One table was written without rows, the other container never got any bytes; both have
        // to behave alike.
        foreach (var table in new[] { Table<MasterRewardContainer>(), new MasterRewardContainer() })
        {
            Assert.Empty(table.DataList);
            Assert.Empty(table.MasterRewardIdIndexer);
            Assert.Empty(table.MasterRewardGroupIdIndexer);
        }
    }

    [Fact]
    public void RowsAreEqualByTheirStoredColumns()
    {
        // Each call writes a table of its own, so equal rows lie in different buffers and only
        // their values can make them equal.
        static MasterEffect Effect(string name, float time) => Table<MasterEffectContainer>(
            new Dictionary<string, object> { ["MasterEffectId"] = 1L, ["Name"] = name, ["DestoryTime"] = time })
            .DataList[0];
        var (one, other, named, nan) = (Effect("a", 2), Effect("a", 2), Effect("b", 2), Effect("a", float.NaN));
        MasterEffect? none = null;

        Assert.True(one == other && one.GetHashCode() == other.GetHashCode());
        Assert.True(one != named);
        // NaN is unequal to itself, and a row that holds it takes this over, even when compared
        // with itself.
        Assert.False(nan.Equals(nan));
        Assert.True(none == null && none != one && one != none);
        Assert.False(one.Equals(Table<MasterDamageContainer>(new Dictionary<string, object>()).DataList[0]));
    }

    [Fact]
    public void AnAbsentValueRowReadsDefaults()
    {
        // This row is a struct, so an empty table yields a default value and not null. It has no
        // table behind it, which IsValid tells, and its properties must still answer.
        var none = Table<MasterUserWeaponLevelContainer>().DataList.FirstOrDefault();

        Assert.False(none.IsValid);
        Assert.Equal((0, WeaponType.None, null), (none.RequiredExp, none.WeaponType, none.ReleaseLabel));
    }

    [Fact]
    public void PointsAndTicketsAnswerAsItems()
    {
        IMasterItem Point(PointCategory category) => Table<MasterPointContainer>(
            new Dictionary<string, object> { ["MasterPointId"] = 4L, ["PointCategory"] = category }).DataList[0];

        // TowerPoint has no item category to answer with, so it gives None.
        Assert.Equal(
            [ItemCategory.Gem, ItemCategory.Gold, ItemCategory.None],
            new[] { PointCategory.Gem, PointCategory.Gold, PointCategory.TowerPoint }
                .Select(category => Point(category).ItemCategory));
        var point = Point(PointCategory.Gold);
        // The Id is the MasterPointId that was written. No limit was, and it reads as int.MaxValue
        // and not as 0.
        Assert.Equal((4, int.MaxValue, 0, false), (point.Id, point.MaxLimit, point.Price, point.IsItemCollection));

        IMasterItem ticket = Table<MasterLotteryTicketItemContainer>(
            new Dictionary<string, object> { ["Value"] = 3, ["Price"] = 8 }).DataList[0];
        Assert.Equal((3, 8, true), (ticket.Value, ticket.Price, ticket.IsItemCollection));
    }

    [Fact]
    public void ADamagedTableIsRefusedOrReadsWithinItself()
    {
        var bytes = Bytes<MasterMessageContainer>(
            new() { ["MasterMessageId"] = 1L, ["Label"] = "General.Confirm" },
            new() { ["MasterMessageId"] = 2L, ["Label"] = "General.Close" });
        var refused = 0;
        for (var i = 0; i < bytes.Length; i++)
        {
            // Where a byte already has the value, nothing is damaged and the table simply reads.
            foreach (var wrong in (byte[])[0xff, 0x7f, 0x80, 0])
            {
                var damaged = (byte[])bytes.Clone();
                damaged[i] = wrong;
                refused += ReadsOrIsRefused(damaged) ? 0 : 1;
            }
            refused += ReadsOrIsRefused(bytes[..i]) ? 0 : 1;
        }
        // There are five tries for each byte, four changed and one cut, so more than a fifth must
        // be refused. Without this the test would also pass if damage were never noticed.
        Assert.True(refused > bytes.Length);
    }

    private static bool ReadsOrIsRefused(byte[] bytes)
    {
        MasterMessageContainer table;
        try
        {
            table = Open<MasterMessageContainer>(bytes);
        }
        catch (InvalidDataException)
        {
            return false;
        }
        // Reading is outside the try on purpose: a table may be refused only when it is opened,
        // and an exception from here fails the test. The values may be wrong and aren't compared.
        foreach (var row in table.DataList) _ = (row.MasterMessageId, row.Label, row.ReleaseLabel);
        return true;
    }
}
