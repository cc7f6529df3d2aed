/*
 * Plays one list of debug edits against a running game and checks the repositories afterwards.
 * Edit sends each line of Edits through the overlay page as typed text and waits for it before the
 * next, and AssertEdited looks at the sum of their effects. The same pair runs with a server,
 * after a restart on the same folder and without a server. The other tests call DebugService
 * directly with bad input, or ask a server that isn't run for development.
 */
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Tests.Server;
using DebugRequest = Tarnel.ApiSchema.Payload.Request.Debug;
using DebugResponse = Tarnel.ApiSchema.Payload.Response.Debug;

namespace Tarnel.Tests.DevTools;

public sealed class DebugServiceTests
{
    private const long Fenna = 600210201001, FirstEpisode = 210010001100, LowRoad = 210010001102, Book = 1030001;

    /// <summary>
    /// The order counts, since the checks look only at the end state. Rank 20 after rank 30 must
    /// leave level 30, and 14 stamina recovered less 4 consumed must leave 10.
    /// </summary>
    private static readonly string[] Edits =
    [
        "RegisterAll", $"RegisterCharacter {Fenna} 999 2 5", "RegisterUserRank 30", "RegisterUserRank 20",
        "RecoverStamina 14 false", "ConsumeStamina 4 false", "RegisterGem", "RegisterGem 50", "RegisterGem -50", $"RegisterQuestChapter {FirstEpisode} true true",
        $"RegisterQuestChapters {LowRoad} false", "MissionAchievementLatest", "MissionAchievementCleared 1003",
        "RegisterMemoryGem 0 9", "RegisterPreparedMemoryGem", "RegisterTitle", "RegisterStamp",
        "UpdateCharacterCanAwake 0", "UpdateCharacterCanLvLimitForeground 1", "UpdateCharacterCanEvolve 2",
        "UpdateLinkLevelUp 2", "ResetQuestPlayCount", "ResetQuestTreasureChest", "RegisterRankUpForeground",
        "RegisterItemByCategory CharacterExp 7", "UpdateInviteCount 3",
    ];

    [Fact]
    public void Edits_show_at_once_and_after_a_restart()
    {
        using var folder = new TemporaryFolder();
        // The first game is disposed at the end of this block, before the second opens the same
        // folder, so the second can only show what was stored.
        using (var first = TestGame.StartedAtHome(directory: folder.Path))
        {
            Edit(first);
            AssertEdited(first);
        }
        using var second = TestGame.StartedAtHome(directory: folder.Path);
        AssertEdited(second);
    }

    [Fact]
    public void Without_a_server_edits_show_as_well()
    {
        using var game = TestGame.AtTitle();
        game.World.Scenes.All<TitleState>().Single().OnTapStartWithoutAgreement();
        game.WaitForScreen("OutGame");
        game.Drive("wait UIHomeView 60");
        // The capture starts once the home view is up, so only errors from the edits and the
        // checks count.
        using var log = Log.Capture();
        Edit(game);
        AssertEdited(game, gems: 900);
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void A_bad_edit_is_said_and_changes_nothing_and_a_failed_chain_holds_no_later_edit_back()
    {
        using var game = TestGame.StartedAtHome();
        var debug = game.Get<DebugService>();
        Assert.Throws<ArgumentException>(() => game.Await(debug.RegisterItemAsync(Book, -1)));
        Assert.Throws<ArgumentException>(() => game.Await(debug.RegisterCharacterAsync(4711)));
        Assert.Throws<ArgumentException>(() => game.Await(debug.UpdateCharacterCanEvolve(99)));
        // The token is cancelled before the call, so this chain fails from the start. The edits
        // below must still go through, and the quantity of 77 shows that the refused -1 left
        // nothing behind.
        Assert.ThrowsAny<OperationCanceledException>(() => game.Await(debug.RegisterAllAsync(new(canceled: true))));

        game.Await(debug.RegisterItemAsync(Book, 77));
        Assert.Equal(77, game.Get<ItemRepository>().Require(Book).Quantity);
        game.Await(debug.SetTutorials([]));
        Assert.Empty(game.Get<TutorialRepository>().GetsSync());
    }

    [Fact]
    public async Task A_server_that_was_not_started_for_development_serves_no_debug_route()
    {
        await using var server = await TestServer.StartAsync(isForDevelopment: false);
        using var player = await TestPlayer.SignInAsync(server);
        // The player is signed in, so NotFound speaks of the route itself and not of a missing
        // sign-in.
        using var answer = await player.SendAsync(
            player.Prepare<DebugResponse.Gem.Sets>(new DebugRequest.Gem.Sets { amount = 5 }));
        Assert.Equal(System.Net.HttpStatusCode.NotFound, answer.StatusCode);
    }

    private static void Edit(TestGame game)
    {
        var page = game.Container.Create<PlayerOverlayPage>();
        foreach (var edit in Edits) game.Await(page.RunAsync(edit));
    }

    /// <summary>
    /// The gems are a parameter because the end amount differs: 600 with a server and 900 without
    /// one.
    /// </summary>
    private static void AssertEdited(TestGame game, int gems = 600)
    {
        var status = game.Get<UserStatusRepository>().GetUserStatus();
        Assert.Equal((30, 10, 1), (status.Level, status.Stamina.Quantity, status.GetRequiredExpForNext()));
        Assert.Equal(gems, game.Get<PointRepository>().GetGemSync()!.CurrentQuantity);
        Assert.Equal(7, game.Await(game.Get<ItemRepository>().Get(Book))!.Quantity);
        // The edit asked for level 999 with two limit breaks and rarity 5, and the character
        // stands at level 80.
        Assert.Contains(game.Await(game.Get<CharacterRepository>().Gets())!, one => one.CopyUserData() is
            { masterCharacterId: Fenna, rarity: 5, limitBreakCount: 2, level: 80 });
        Assert.Equal(
            5, game.Await(game.Get<EquipmentRepository>().Gets())!.DistinctBy(one => one.UserData.rarity).Count());
        var chapters = game.Get<QuestChapterRepository>();
        Assert.Equal((false, true), (chapters.IsClearedChapter(LowRoad), chapters.IsClearedChapter(LowRoad + 1)));
        var missions = game.Get<MissionRepository>();
        Assert.Equal((9, MissionStatus.Received), (missions.Require(1002).Progress, missions.Require(1003).Status));
    }
}
