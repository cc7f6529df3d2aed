/*
 * Loads two small JSON texts through the asset store, with the test class itself as the source of
 * content, and follows a chapter to its map and a chest's label to its id.
 */
using System.Text;
using Tarnel.Tests.Data;

namespace Tarnel.Tests.Battle;

public sealed class StageSettingTests : DataFixture, IContentSource
{
    /// <summary>
    /// The second chapter id is in both entries, so the order decides which map is found.
    /// </summary>
    private const string Maps = """
        { "stageSetting": [
          { "questInfo": { "questChapterId": [1, 210010000103], "stageImagePath": "first" },
            "stageInfo": [{ "pos": [40, 80], "treasureInfo": { "normalLabelList": ["well"] } }] },
          { "questInfo": { "questChapterId": [210010000103], "stageImagePath": "second" }, "stageInfo": [] } ] }
        """;

    private const string Chests = """{ "treasureChestLabelList": [{ "labelName": "well", "treasureChestId": 7 }] }""";

    [Fact]
    public void AChapterFindsItsFirstMapAndTheIdsOfItsChests()
    {
        var assets = AssetsInstaller.CreateStore(this);
        var map = Game.Await(assets.Load<MiniMapSetting>("maps").AsTask()).Find(210010000103)!;
        var chests = Game.Await(assets.Load<TreasureChestLabelSetting>("chests").AsTask());

        Assert.Equal("first", map.questInfo.stageImagePath);
        Assert.Equal(7, chests.GetTreasureChestId(map.stageInfo[0].treasureInfo.normalLabelList[0]));
        // Labels are compared with their case, and an unknown one gives 0 instead of an error.
        Assert.Equal(0, chests.GetTreasureChestId("Well"));
    }

    /// <summary>
    /// The store asks for "maps" as "maps.json"; any other address gets the chests.
    /// </summary>
    Task<byte[]> IContentSource.ReadAsync(string address, CancellationToken cancellation) =>
        Task.FromResult(Encoding.UTF8.GetBytes(address == "maps.json" ? Maps : Chests));
}
