/*
 * Checks where one can walk and whether the stages of the game fit together. The walking tests lay
 * out a floor with its obstacles, then add a StageManager and feed each result of GetSafePosition
 * into the next step. The others load the masters and compare them with the stage assets. All
 * share the TestGame, which xUnit creates anew for every test case and which Dispose ends.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Ways;
using Tarnel.Master;

namespace Tarnel.Tests.Battle;

public sealed class StageTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Each row is start, goal and expected end. From (4, 0) to (6, 2) the wall at 5 is met at Z 1
    /// with half the step left, about 1.414, which is spent along the wall: 2.414. From (4, 3) the
    /// corner at 5 stops the slide. A start at 9, off the floor, is brought back to the edge, while
    /// one at 30 is left to move freely.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 1, 1, 1)]
    [InlineData(4, 0, 7, 0, 5, 0)]
    [InlineData(4, 0, 6, 2, 5, 2.414f)]
    [InlineData(4, 3, 7, 6, 5, 5)]
    [InlineData(9, 0, 8, 0, 5, 0)]
    [InlineData(30, 0, 29, 0, 29, 0)]
    public void A_step_ends_at_a_wall_and_slides_along_it(float x0, float z0, float x1, float z1, float x, float z)
    {
        var stage = new SceneObject("Stage");
        new SceneObject("NavMeshBase", stage).Add<WalkableFloor>().Outline =
            [new(-5, -5), new(5, -5), new(5, 5), new(-5, 5)];

        var end = stage.Add<StageManager>().GetSafePosition(new(x0, 0, z0), new(x1, 0, z1));

        Assert.InRange(Vector3.Distance(new(x, 0, z), end), 0, 0.03f);
    }

    /// <summary>Against the middle of it, beside that, and where only one side is open.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.3f)]
    [InlineData(-0.3f)]
    [InlineData(1.9f)]
    public void Who_walks_straight_at_a_barrel_or_a_crate_gets_past_it(float depth)
    {
        var stage = new SceneObject("Stage");
        new SceneObject("NavMeshBase", stage).Add<WalkableFloor>().Outline =
            [new(-9, -3), new(9, -3), new(9, 2), new(-9, 2)];
        var (barrel, crate) = (new SceneObject("Barrel", stage), new SceneObject("Crate", stage));
        // For a depth of 1.9 the barrel stays at 1.3 and reaches from 0.9 to 1.7, which leaves 0.3
        // up to the wall at 2.
        barrel.Transform.Position = new(-2, 0, MathF.Min(depth, 1.3f));
        crate.Transform.Position = new(3, 0, MathF.Min(depth, 1.3f));
        barrel.Add<FloorObstacle>().Radius = 0.4f;
        crate.Add<FloorObstacle>().Size = new(0.8f);
        var (manager, place) = (stage.Add<StageManager>(), new Vector3(-6, 0, depth));

        // 220 steps of 0.08 make 17.6, while 12 would do on a free way; the rest is for going
        // round. Each step aims straight ahead from wherever the last one ended.
        for (var step = 0; step < 220; step++) place = manager.GetSafePosition(place, place + Vector3.UnitX * 0.08f);

        Assert.True(place.X > 6, $"{place}");
    }

    /// <summary>The short side of them is the wall's.</summary>
    [Fact]
    public void Who_walks_along_the_wall_gets_past_barrels_side_by_side_and_a_chest()
    {
        var stage = new SceneObject("Stage");
        new SceneObject("NavMeshBase", stage).Add<WalkableFloor>().Outline =
            [new(-9, -3), new(9, -3), new(9, 3), new(-9, 3)];
        foreach (var (x, size) in new[] { (-3f, new Vector2(0.8f)), (-1.8f, new(0.8f)), (4, new(1.3f, 0.9f)) })
        {
            var thing = new SceneObject("Thing", stage);
            thing.Transform.Position = new(x, 0, 2.3f);
            thing.Add<FloorObstacle>().Size = size;
        }
        // Starts on the floor's edge itself, at Z 3, with the things at 2.3 in the way.
        var (manager, place) = (stage.Add<StageManager>(), new Vector3(-6, 0, 3));

        for (var step = 0; step < 260; step++) place = manager.GetSafePosition(place, place + Vector3.UnitX * 0.08f);

        Assert.True(place.X > 7, $"{place}");
    }

    /// <summary>With two keys held. A corner between the fence and the shut gate's post would keep him.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void Who_walks_along_the_fence_gets_past_the_gate(int side)
    {
        var stage = Load<Template>("stages/props/Arena").Create();
        // Starts 5 before the gate at X 8, at 3 or at 13 depending on the side.
        var (manager, place) = (StageManager.Instance!, new Vector3(8 - 5 * side, 0, 2.5f));

        // Each step also presses 0.04 into the fence, as with two keys held.
        for (var step = 0; step < 200; step++)
            place = manager.GetSafePosition(place, place + new Vector3(0.06f * side, 0, 0.04f));

        // Multiplying by the side makes one condition of both ways: beyond 10 for side 1, below 6
        // for side -1.
        Assert.True((place.X - 8) * side > 2, $"{place}");
        stage.DestroyNow();
    }

    [Fact]
    public void Every_stage_has_its_people_and_enemies_on_its_floor_and_can_be_won()
    {
        var masters = _game.Get<Masters>();
        _game.Await(masters.Load());
        // Grouped by scene, so each is built once for all the stages that use it.
        foreach (var scene in masters.QuestStage.DataList.GroupBy(stage => stage.SceneName))
        {
            var root = Load<Template>($"stages/{scene.Key}").Create();
            Assert.All(scene, stage => Check(stage, WalkableFloor.Current!, masters));
            // Goes before the next scene is built, as the checks take their floor from the static
            // WalkableFloor.Current.
            root.DestroyNow();
        }
    }

    [Fact]
    public void Explorations_and_nothing_else_have_a_map_with_all_their_stages()
    {
        var masters = _game.Get<Masters>();
        _game.Await(masters.Load());
        var maps = Load<MiniMapSetting>("Stage/MiniMap/MiniMapSetting");

        Assert.All(masters.QuestChapter.DataList, chapter =>
        {
            var stages = chapter.ChapterType != QuestChapterType.Exploration ? []
                : masters.QuestStage.DataList
                    .Where(stage => stage.MasterQuestStageGroupId == chapter.MasterQuestStageGroupId);
            // The indices must run from 0 without a gap and in order. A chapter without a map
            // counts as an empty list, which is what all but explorations must have.
            Assert.Equal(
                Enumerable.Range(0, stages.Count()),
                maps.Find(chapter.MasterQuestChapterId)?.stageInfo.Select(place => place.index) ?? []);
        });
    }

    private void Check(MasterQuestStage stage, WalkableFloor floor, Masters masters)
    {
        var (enemies, places) =
            (Load<StageEnemies>(stage.EnemyDataPath!),
                Load<StageCharacterSpawnPositions>(stage.CharacterPositionPath!));
        var field = enemies.field is { } address ? Load<Template>(address).Create() : null;
        // Includes enemies that only appear later, since they need floor under them too.
        Vector3[] standing =
        [
            .. enemies.stageEnemyDatas.Select(enemy => enemy.spawnPosition),
            .. places.For(3, 0).Concat(places.For(6, 0)).Select(place => place.spawnPosition),
        ];
        var first = enemies.stageEnemyDatas.Where(enemy => !enemy.IsNotAppearAtStart())
            .Select(enemy => masters.Enemy.Require(enemy.enemyId)).ToArray();

        Assert.All(standing,
            place => Assert.True(floor.Contains(place), $"{stage.EnemyDataPath}: {place} is off the floor"));
        Assert.NotEmpty(first);
        // Where victory takes something other than killing all, a boss has to be there from the
        // start.
        if (stage.StageClearCondition != StageClearCondition.KillAllEnemy) Assert.Contains(first, enemy => enemy.Boss);
        // Goes from the chest to its treasure, on to that one's chapter and its group of stages,
        // which must be the group of this stage. Without a field there is nothing to check.
        Assert.All(field?.GetBelow<TreasureChestObstacleGimmick>() ?? [], chest => Assert.Equal(
            stage.MasterQuestStageGroupId,
            masters.QuestChapter.Require(masters.TreasureChest.Require(chest.TreasureChestId).MasterQuestChapterId)
                .MasterQuestStageGroupId));
        field?.DestroyNow();
    }

    private T Load<T>(string address) where T : class
    {
        // The local function turns what the store returns into a Task, which Await can wait for.
        async Task<T> LoadAsync() => await _game.Get<AssetStore>().Load<T>(address);
        return _game.Await(LoadAsync());
    }
}
