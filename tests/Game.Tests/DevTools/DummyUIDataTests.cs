/*
 * Checks that SwapData exchanges main and sub by building new records, so the old main still has
 * its 30 hp afterwards.
 */
using static DummyUIData.BattlePartyData;

namespace Tarnel.Tests.DevTools;

public sealed class DummyUIDataTests
{
    [Fact]
    public void Members_change_places_as_new_records()
    {
        PCData main = new() { hp = 30, maxsp = 7, attributeType = UIConstant.AttributeType.FIRE };
        PCData sub = new() { hp = 50, entryCategory = EntryCategory.SUB };
        Group group = new() { pcDataList = [main, sub] };

        group.SwapData();

        Assert.Equal([(50, EntryCategory.MAIN), (30, EntryCategory.SUB)],
            group.pcDataList.Select(member => (member.hp, member.entryCategory)));
        // Only some values move along: maxsp 7 and FIRE are not carried over, and both new records
        // show the defaults.
        Assert.All(group.pcDataList, member => Assert.Equal((100, default), (member.maxsp, member.attributeType)));
        Assert.Same(sub.effectList, group.GetDataByEntryCategory(EntryCategory.MAIN)!.effectList);
        Assert.Equal(30, main.hp);
    }
}
