namespace Tarnel;

// What the episodes tell on entry: one that has just opened, and new difficulties and features.
public sealed partial class QuestEpisodePhase
{
    private const string ReleaseScene = "parts/Quests/ChapterRelease";

    private SceneObject? _releaseScene;

    /// <summary>Asking takes the news away.</summary>
    public int GetEpisodeReleaseAnimeIndex() => Array.FindIndex(Episodes, episode =>
        Quest.CheckReleasedQuestEpisode(episode.masterEpisode, episode.questChapters.Any(some => some.IsCleared)));

    public async Task WelcomeToEpisodesAsync(int released, CancellationToken visit)
    {
        if (released >= 0) await SetEpisodeReleaseAnime(released, visit);
        Quest.ClearQuestEpisode = null;
        var news = new QuestNews(_locks, messages);
        if (news.OfDifficulties() is [_, ..] difficulties)
        {
            await View.WaitInAnimation().During(visit);
            await TellAsync("General.Notice", difficulties, visit);
        }

        string[] features =
        [
            _locks.IsShowEvolveReleaseMessage() ? _locks.EvolveReleaseMessage() + "\n" : "",
            _locks.IsShowHardReleaseMessage() ? _locks.HardReleaseMessage() : "",
            _locks.IsShowAwakeReleaseMessage() ? _locks.AwakeReleaseMessage() + "\n" : "",
            news.OfAbyss(),
            news.OfDungeons(),
        ];
        // Some end with an empty line, which is for a message that stands alone.
        await TellAsync("General.Notice", string.Concat(features).Replace("\n\n", "\n"), visit);
    }

    private async Task SetEpisodeReleaseAnime(int index, CancellationToken visit)
    {
        var episode = Episodes[index];
        FocusEpisode(index);
        Hide();
        if (episode.EpisodeType == QuestEpisodeType.Main)
        {
            // The news is shown all the same where its scene can't be.
            var scene = StartMainEpisodeReleaseAnime(episode.FruitsImagePath, visit);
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
        using var document = GameServices.Get<AssetStore>().Load<Template>(ReleaseScene);
        var template = await document;
        visit.ThrowIfCancellationRequested();
        _releaseScene = template.Create(Screen.Layers, root => root.GetOrAdd<Canvas>());
        var scene = _releaseScene.Get<QuestSelectionChapterReleaseManager>()!;
        await VisitWaits.Until(done => scene.PlayRelease(fruit, done), visit);
    }

    public override void OnStateEnd()
    {
        base.OnStateEnd();
        DestroyReleaseScene();
    }

    private void DestroyReleaseScene()
    {
        if (_releaseScene.Exists()) _releaseScene.Destroy();
        _releaseScene = null;
    }
}
