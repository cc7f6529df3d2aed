namespace Tarnel;

/// <summary>Plays the unread movie announcements, one after another. Each counts as read when it begins.</summary>
public sealed class LoginAnnouncementState : BootState<UILoginAnnouncementView>
{
    [Field] private readonly StateLink backState = null!;

    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly UIFrontView _frontView = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _readStateService.Prepare().During(visit);
        if (_readStateService.FetchMovieLoginAnnouncements() is { Count: > 0 } announcements)
        {
            _frontView.HideHeader();
            var view = CreateView();
            uiFade.FadeOutToBlack(0);
            foreach (var announcement in announcements) await PlayMovie(view, announcement).During(visit);
            await uiFade.CoverAsync(visit);
            _frontView.ShowHeader();
        }
        Follow(backState);
    }

    /// <summary>Ends with a tap on the picture that follows the movie.</summary>
    private Task PlayMovie(UILoginAnnouncementView view, ModelLoginAnnouncement announcement)
    {
        var tapped = new TaskCompletionSource();
        var sound = SoundManager.Instance;
        var targets = container.Create<AnnouncementTargets>();
        _readStateService.SetAlreadyReadLoginAnnouncement(announcement);
        sound.StopBGM();
        view.Set(new UILoginAnnouncementView.Entity
        {
            image = announcement.ImagePath,
            title = targets.NameOf(announcement),
            periodInfoText = targets.Until(announcement.CloseAtText),
            imageButton = { onClick = () => tapped.TrySetResult() },
            movie = { videoPath = announcement.MoviePath, videoVolume = sound.GetSystemVolume(MainGroup.BGM) },
            onMovieStopped = announcement.Bgm == "" ? null : () => sound.PlayBGM(announcement.Bgm),
        });
        return tapped.Task;
    }
}
