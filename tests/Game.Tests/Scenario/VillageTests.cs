using System.Numerics;
using Tarnel.Engine.Ways;
using Tarnel.Fadv;
using Tarnel.Master;
using static Tarnel.Fadv.FieldObjcetEvent;

namespace Tarnel.Tests.Scenario;

public sealed class VillageTests
{
    private const long Gloamwood = 210010001105, YsmayJoins = 210010001204, OldDrowse = 210010001205,
        YearsEnd = 210010001305;

    [Theory]
    [InlineData("en")]
    [InlineData("ja")]
    public void Every_villager_says_all_that_they_have_to_say_as_the_story_goes_on(string language)
    {
        using var theatre = new Theatre(language);
        var (square, said) = (new Square(theatre), new HashSet<string>());

        foreach (var reached in (long[])[0, Gloamwood, YsmayJoins, OldDrowse, YearsEnd])
        {
            var chapters = theatre.Game.Get<QuestChapterRepository>();
            Struct.QuestChapter cleared = new() { masterQuestChapterId = reached, clearCount = 1 };
            if (reached > 0) theatre.Game.Await(chapters.UpdateDataAsync(cleared));
            theatre.Game.JumpTo(UIIndex.Home);
            theatre.Game.WaitForVillagers();
            var villagers = square.Field.Object.GetBelow<FadvNpcHolder>().Where(npc => npc.IsRunning).ToList();
            Assert.Equal(reached != OldDrowse, villagers.Any(npc => npc.Object.Name == "Maud"));
            var before = said.Count;
            foreach (var villager in villagers)
            {
                for (var talk = 0; talk < square.Field.NpcTalkPriority[villager.luaScriptName].Count; talk++)
                    said.UnionWith(square.TalkTo(villager.Object.Name));
            }
            Assert.True(said.Count > before, $"Nobody has news after {reached}");
        }

        var guests = theatre.Game.Get<Masters>().Character.DataList.Select(row => row.HomeConversationPath ?? "");
        var villagersOwn = Theatre.Shipped("Village.Live").Except(guests).Where(name => name != "npc_guest");
        Assert.Equal(villagersOwn.Sum(name => LinesOf(name, language)), said.Count);
        theatre.AssertQuiet();
    }

    [Theory]
    [InlineData("en")]
    [InlineData("ja")]
    public void Those_of_the_players_characters_who_live_elsewhere_visit_and_have_their_own_to_say(string language)
    {
        using var theatre = new Theatre(language, PlayerStart.Veteran);
        var square = new Square(theatre);
        theatre.Game.WaitForVillagers();
        var guests = square.Field.Object.GetBelow<FadvNpcHolder>()
            .Where(npc => npc is { IsRunning: true, NPCType: FadvNpcHolder.NpcType.RANDOM_CHARACTER }).ToList();
        Assert.NotEmpty(guests);
        foreach (var guest in guests)
        {
            var talks = square.Field.NpcTalkPriority[guest.luaScriptName].Count;
            var said = Enumerable.Range(0, talks).SelectMany(_ => square.TalkTo(guest.Object.Name)).Distinct();
            Assert.Equal(LinesOf(guest.luaScriptName, language), said.Count());
        }
        theatre.AssertQuiet();
    }

    [Fact]
    public void Friends_tell_more_at_the_second_and_the_fourth_level_of_their_bond()
    {
        using var theatre = new Theatre();
        var (square, bonds) = (new Square(theatre), theatre.Game.Get<UserLinkLevelRepository>());
        (string Name, long Identity)[] friends =
        [
            ("Pell", 600100010305), ("Odrick", 600100010202), ("Fenna", 600100010201), ("Suvi", 600100010203),
            ("Calder", 600100010204), ("Ysmay", 600100010205), ("Maud", 600100010306),
        ];
        foreach (var level in (int[])[2, 4])
        {
            foreach (var (_, identity) in friends)
                theatre.Game.Await(bonds.UpdateDataAsync(
                    new Struct.LinkLevel { masterIdentityId = identity, level = level, receivedLevel = level }));
            theatre.Game.JumpTo(UIIndex.Home);
            theatre.Game.WaitForVillagers();
            foreach (var (name, _) in friends)
            {
                var own = File.ReadAllText(TextOf($"npc_{name.ToLowerInvariant()}", "en"));
                var friend = square.Field.Object.FindDeep(name)!.Get<FadvNpcHolder>()!;
                Assert.True(friend.HasNews);
                var said = square.TalkTo(name);
                Assert.False(friend.HasNews);
                Assert.Equal(2, said.Count);
                Assert.All(said.Index(), line => Assert.Contains(
                    $"\"L{level / 2}{line.Index + 1}\": \"{line.Item.Replace("\"", "\\\"")}", own));
            }
        }
        theatre.AssertQuiet();
    }

    [Fact]
    public void The_hero_walks_by_keys_and_swipes_stays_in_the_square_and_stands_still_in_a_talk()
    {
        using var theatre = new Theatre();
        var (square, game) = (new Square(theatre), theatre.Game);
        var start = square.Hero;

        game.Drive("keydown A", "pause 0.5", "keyup A", "pause 1");
        Assert.True(square.Hero.X < start.X - 1, $"{square.Hero}");
        game.Drive("press 900 500", "drag 1200 500", "pause 0.5", "release", "pause 1");
        Assert.True(square.Hero.X > start.X - 1, $"{square.Hero}");
        game.Drive("keydown S", "pause 6", "keyup S");
        Assert.InRange(square.Hero.Z, -6, 0);

        square.Tap("Pell");
        var talking = square.Hero;
        game.Drive("keydown A", "pause 0.5", "keyup A");
        Assert.Equal(talking, square.Hero);
    }

    [Fact]
    public void Enter_talks_however_long_the_hero_has_stood_there()
    {
        using var theatre = new Theatre();
        var (square, game) = (new Square(theatre), theatre.Game);
        square.StepUpTo("Pell");
        game.Drive("pause 30", "key Enter", "pause 1");
        Assert.True(FadvFieldObjectHolder.Instance!.IsLockNovelTalk);
    }

    [Fact]
    public void A_door_asks_first_and_the_hero_comes_back_before_it()
    {
        using var theatre = new Theatre();
        var (square, game) = (new Square(theatre), theatre.Game);

        square.Tap("Road");
        game.Drive("wait UIGenericModal", "click UIGenericModal/negativeButton", "gone UIGenericModal");
        Assert.False(FadvFieldObjectHolder.Instance!.IsLockNovelTalk);
        square.Tap("Road");
        game.Drive("wait UIGenericModal", "click UIGenericModal/positiveButton", "gone UIHomeView", "pause 1");
        Assert.Equal("Quest", game.Place);
        Assert.False(theatre.Scripts.IsBooted());

        game.JumpTo(UIIndex.Home);
        var door = square.Field.Object.FindDeep("Road")!.Get<FadvFieldObject>()!;
        Assert.True(Vector3.Distance(door.SpawnPosition, square.Hero) < 0.5f, $"{square.Hero}");
    }

    [Fact]
    public void The_way_is_free_to_everybody_and_to_every_door()
    {
        using var theatre = new Theatre("en", PlayerStart.Veteran);
        theatre.Game.WaitForVillagers();
        var (square, floor, way) = (new Square(theatre), WalkableFloor.Current!, new List<Vector3>());

        Assert.All(square.Field.Object.GetBelow<FadvFieldObject>().Where(one => one.IsRunning), one =>
        {
            floor.FindWay(square.Hero, one.Transform.Position, way);
            Assert.InRange(Vector3.Distance(way[^1], one.Transform.Position), 0, one.Radius - 0.1f);
            if (one.transitionType != TransitionType.NONE) Assert.True(floor.Contains(one.SpawnPosition));
        });
    }

    [Fact]
    public void Every_hub_has_its_corner()
    {
        using var theatre = new Theatre();
        var host = theatre.World.Scenes.All<OutGameState>().Single();
        FieldScript[] hubs =
        [
            FieldScript.Formation(), FieldScript.Refine(), FieldScript.Mission(), FieldScript.Shop(),
            FieldScript.Blacksmith(), FieldScript.Friend(),
        ];

        foreach (var hub in hubs)
        {
            Assert.True(theatre.Game.Await(hub.OpenAsync(host, CancellationToken.None)));
            theatre.Run(900);
            Assert.Single(FadvHolder.Instance!.Figures);
            hub.Close();
            Assert.Null(FadvHolder.Instance);
        }

        theatre.AssertQuiet();
    }

    private static int LinesOf(string script, string language) =>
        File.ReadLines(TextOf(script, language)).Count(line => line.StartsWith("  \"T0"));

    private static string TextOf(string script, string language) =>
        Path.Combine(ContentFolder.OfProgram().Paths[0], $"text/{language}/stories/{script}.json");
}
