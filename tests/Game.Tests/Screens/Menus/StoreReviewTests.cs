/*
 * Opens the store review question over home by running its graph, answers it either way, and
 * checks that it counts as read only after the answer's message has been closed.
 */
using Tarnel.Engine.Graphs;

namespace Tarnel.Tests;

public sealed class StoreReviewTests
{
    [Theory]
    [InlineData("yesButton", "Would you tell others?")]
    [InlineData("noButton", "What would make it better?")]
    public void The_question_must_be_answered_and_is_then_never_asked_again(string answer, string words)
    {
        using var game = TestGame.StartedAtHome();
        var tutorials = game.Get<TutorialRepository>();
        // One who starts at home has been spared it.
        game.Await(tutorials.RemoveModelAsync(tutorials.Require((long)MasterTutorialIds.DoneTutorialShowStoreReview)));
        game.World.Scenes.All<HomeState>().Single()
            .Open(game.Await(game.Get<GraphLibrary>().LoadAsync("Menus/StoreReview")));
        // The first Escape must leave the question standing, or the click on the answer after it
        // would find no button.
        game.Drive(
            "wait UIStoreReviewModal", "key Escape", "pause 0.6", $"click UIStoreReviewModal/{answer}",
            $"contains UIStoreReviewModal/message \"{words}\"");
        Assert.Equal(10, game.Get<UserStartupStatusRepository>().StoreReviewCheckCount);
        Assert.False(tutorials.IsRead(MasterTutorialIds.DoneTutorialShowStoreReview));

        game.Drive("key Escape", "gone UIStoreReviewModal");

        // The mark may come some steps after the modal has gone, so the world is stepped until it
        // shows.
        Assert.True(game.World.StepUntil(() => tutorials.IsRead(MasterTutorialIds.DoneTutorialShowStoreReview)));
    }
}
