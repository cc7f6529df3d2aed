/*
 * Plays the news that greets the player at the episodes. WelcomeToEpisodesAsync goes through it in
 * a fixed order: the release of an episode, then new difficulties, then one notice for the other
 * features. Each step is awaited with the visit's token, so leaving the screen drops the rest. A
 * main episode also gets a scene of its own, kept in _releaseScene only while it plays.
 */
namespace Tarnel;

// What the episodes tell on entry: one that has just opened, and new difficulties and features. Each is told once.
public sealed partial class QuestState
{
    private const string ReleaseScene = "parts/Quests/ChapterRelease";

    /// <summary>
    /// Set by StartMainEpisodeReleaseAnime and cleared by DestroyReleaseScene.
    /// </summary>
    private SceneObject? _releaseScene;

    /// <summary>Asking takes the news away.</summary>
    private int GetEpisodeReleaseAnimeIndex() => Array.FindIndex(Episodes, episode =>
        Quest.CheckReleasedQuestEpisode(episode.masterEpisode, episode.questChapters.Any(some => some.IsCleared)));

    /// <summary>
    /// The index comes from a search that gives -1 for no release, so 0 is a real one: the first
    /// episode.
    /// </summary>
    private async Task WelcomeToEpisodesAsync(int released, CancellationToken visit)
    {
        if (released >= 0) await SetEpisodeReleaseAnime(released, visit);
        Quest.ClearQuestEpisode = null;
        // The pattern matches any text that isn't empty. The wait for the view's entrance is thus
        // spent only when there is a difficulty to tell.
        if (DifficultyNews() is [_, ..] difficulties)
        {
            await _episodes.View.WaitInAnimation().During(visit);
            await TellAsync("General.Notice", difficulties, visit);
        }

        var locks = _featureLockService;
        // A feature without news adds an empty string, so the joined notice holds just the lines
        // that apply, in this order.
        string[] features =
        [
            locks.IsShowEvolveReleaseMessage() ? locks.EvolveReleaseMessage() + "\n" : "",
            locks.IsShowHardReleaseMessage() ? locks.HardReleaseMessage() : "",
            locks.IsShowAwakeReleaseMessage() ? locks.AwakeReleaseMessage() + "\n" : "",
            AbyssNews(),
            DungeonNews(),
        ];
        await TellAsync("General.Notice", string.Concat(features), visit);
    }

    private async Task SetEpisodeReleaseAnime(int index, CancellationToken visit)
    {
        var episode = Episodes[index];
        FocusEpisode(index);
        // The list stays hidden while the scene plays and comes back through ShowEpisodes for its
        // own part of the animation.
        Hide(_episodes);
        if (episode.EpisodeType == QuestEpisodeType.Main)
        {
            // The news is shown all the same where its scene can't be.
            var scene = StartMainEpisodeReleaseAnime(episode.FruitsImagePath, visit);
            // WhenAny ends with the scene but doesn't throw its failure, which Forget takes over
            // on the next line. Leaving the screen still cancels the wait.
            await Task.WhenAny(scene).During(visit);
            scene.Forget("The release of an episode");
            DestroyReleaseScene();
        }

        var view = ShowEpisodes();
        view.SetTouchEnable(false);
        await VisitWaits.Until(done => view.ShowNewChapterRelease(episode.FruitsImagePath, done), visit);
        view.SetTouchEnable(true);
    }

    private async Task StartMainEpisodeReleaseAnime(string fruit, CancellationToken visit)
    {
        // Disposed when the method ends, thus after the animation, so the asset is held for as
        // long as the scene plays.
        using var document = GameServices.Get<AssetStore>().Load<Template>(ReleaseScene);
        var template = await document;
        // The visit may have ended during the load; without this check a scene would be created
        // for a screen already left.
        visit.ThrowIfCancellationRequested();
        _releaseScene = template.Create(_wipe.View.Object.Parent, root => root.GetOrAdd<Canvas>());
        var scene = _releaseScene.Get<QuestSelectionChapterReleaseManager>()!;
        await VisitWaits.Until(done => scene.PlayRelease(fruit, done), visit);
    }

    private void DestroyReleaseScene()
    {
        // The scene may be missing, if loading failed, or already gone.
        if (_releaseScene.Exists()) _releaseScene.Destroy();
        _releaseScene = null;
    }

    /// <summary>
    /// A negative number means nothing new. With hard at 5 and very hard at -1, the result is the
    /// hard line for episode 5 and a line break.
    /// </summary>
    private string DifficultyNews()
    {
        return Line("Quest.HardOpen", _featureLockService.GetHardQuestReleaseEpisodeNumber())
               + Line("Quest.VeryHardOpen", _featureLockService.GetVeryHardQuestReleaseEpisodeNumber());

        string Line(string label, int episodeNumber) => episodeNumber < 0 ? "" : Text(label, episodeNumber) + "\n";
    }

    private string AbyssNews() =>
        _featureLockService.IsShowAbyssReleaseMessage() ? _featureLockService.AbyssReleaseMessage() : "";

    /// <summary>
    /// Asking has an effect: ReadTutorial is called for each release that is found, so call this
    /// only where the text will be shown.
    /// </summary>
    private string DungeonNews()
    {
        var (locks, news) = (_featureLockService, "");
        if (locks.IsMemoryGemDungeonRelease())
        {
            news += locks.MemoryGemRefineDungeonReleaseMessage();
            locks.ReadTutorial(MasterTutorialIds.DoneTutorialMemoryGemRefineDungeonUnlocked);
        }

        if (!locks.IsEquipmentDropDungeonRelease()) return news;
        locks.ReadTutorial(MasterTutorialIds.DoneTutorialEquipmentDropDungeonUnlocked);
        return news + locks.EquipmentDropDungeonReleaseMessage();
    }
}
