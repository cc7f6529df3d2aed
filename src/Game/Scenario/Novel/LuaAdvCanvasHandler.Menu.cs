namespace Tarnel;

// What the buttons of the menu do: auto, skip, the backlog and hiding the views; and movies.
public sealed partial class LuaAdvCanvasHandler
{
    private const string GeneralThumb = "Common/lantern";
    private const float DimAlpha = 0.5f;

    private VkoUIButton? _hideUIButton;
    private int _dimCount;

    public void OnHideUIEvent()
    {
        if (Scripts.IsHideUI || FrontUIFade is null) return;
        Scripts.IsHideUI = true;
        _hideUIButton ??= FrontUIFade.Object.GetOrAdd<VkoUIButton>();
        _hideUIButton.onClick = OnShowUIEvent;
        // So do the keys that read on and go back.
        FrontUIFade.Object.GetOrAdd<KeyTap>().Enabled = true;
        FrontUIFade.Object.Tag = AndroidBackKeyPresenter.Tag;
        FrontUIFade.LockTouch(true);
        VisibleUI(false);
    }

    public void OnShowUIEvent()
    {
        if (!Scripts.IsHideUI) return;
        Scripts.IsHideUI = false;
        _hideUIButton?.onClick = null;
        FrontUIFade?.Object.Get<KeyTap>()?.Enabled = false;
        FrontUIFade?.Object.Tag = "";
        FrontUIFade?.LockTouch(false);
        VisibleUI(true);
    }

    public bool IsVisibleFrontOfNovelUIFade() => _dimCount > 0;

    /// <summary>Dims the story and holds it, until all who asked for that have said otherwise.</summary>
    public void VisibleFrontOfNovelUIFade(bool visible, float duration = 0)
    {
        if (visible)
        {
            _dimCount++;
            FrontOfNovelUIFade?.MaxAlpha = DimAlpha;
            FrontOfNovelUIFade?.FadeInToBlack(duration);
            Scripts.PauseScript();
        }
        else if (_dimCount > 0)
        {
            Scripts.ResumeScript();
            if (--_dimCount == 0) FrontOfNovelUIFade?.FadeOutToBlack(duration);
        }
    }

    /// <param name="fullLog">The whole scene from its beginning; else what has been read, at its last line.</param>
    public void ShowNovelLogModal(bool fullLog = false)
    {
        var logs = _proxy.novelLogManager;
        var lines = (fullLog ? logs?.fullNovelLogList.SelectMany(InPages) : logs?.readNovelLogList) ?? [];
        var view = (LuaAdvBacklogHander ??= AddDialog<UIAdvBacklogView>()).view;
        VisibleLines(false);
        view.Object.ActiveSelf = true;
        view.Initialize(new UIAdvBacklogView.Entity
        {
            closeButton = { onClick = CloseBacklog },
            cells = [.. lines.Where(line => !line.IsEmpty()).Select(ToCell)],
        });
        if (!fullLog && view.cells.dataCount > 0) view.cells.SetFocus(view.cells.dataCount - 1);
    }

    public string GetThumbPath(string label) =>
        _proxy.provider.LuaDictionary?.FindCharacter(label)?.Thumbnail is { Length: > 0 } thumb ? thumb : GeneralThumb;

    /// <summary>False where there is no view for it.</summary>
    internal bool PlayMovie(string path, float volume)
    {
        if (LuaDownloadHandler is null)
        {
            if ((LuaDownloadHandler = AddIfFull<UIDownloadView>(1)) is null) return false;
            LuaDownloadHandler.view.AddOutAnimationFinishCallBack(EndMovie);
        }
        var view = LuaDownloadHandler.view;
        var hasEnded = false;
        view.SetTouchEnable(true);
        LuaDownloadHandler.SetAlpha(1);
        view.Initialize(new UIDownloadView.Entity
        {
            displayType = UIDownloadView.DisplayType.MOVIE,
            tips = [],
            movie = { videoPath = path, videoVolume = volume },
            skipButton = { onClick = Leave },
            OnMovieEnd = Leave,
        });
        view.SetTouchScreenEnabled();
        return true;

        void Leave()
        {
            if (hasEnded) return;
            hasEnded = true;
            view.Out();
        }
    }

    private void EndMovie()
    {
        Scripts.StopMovie();
        if (LuaDownloadHandler is { HasView: true }) LuaDownloadHandler.view.Object.ActiveSelf = false;
    }

    private UIViewHandler<UIAdvMenuView>? AddMenu()
    {
        var handler = AddIfFull<UIAdvMenuView>(0);
        handler?.view.Set(new UIAdvMenuView.Entity
        {
            skipButton = { onClick = () => _proxy.advCanvasHandler?.AskToSkip() },
            autoButton = { onClick = ToggleAuto },
            autoModeButton = { onClick = ToggleAuto },
            visibleButton = { onClick = () => _proxy.advCanvasHandler?.OnHideUIEvent() },
            logButton = { onClick = () => _proxy.advCanvasHandler?.OpenBacklog() },
        });
        return handler;
    }

    private UIViewHandler<T> AddDialog<T>() where T : UIClassBase
    {
        var handler = Needed(AddToUI<T>(_proxy.provider.View<T>()));
        var view = handler.view;
        view.AddOutAnimationFinishCallBack(() => view.Object.ActiveSelf = false);
        return handler;
    }

    private void ToggleAuto() => LuaAdvMenuHandler!.view.SetAutoMode(Scripts.IsAutoMode = !Scripts.IsAutoMode);

    private void OpenBacklog()
    {
        VisibleFrontOfNovelUIFade(true);
        ShowNovelLogModal();
    }

    private void CloseBacklog()
    {
        LuaAdvBacklogHander!.view.Out();
        VisibleLines(true);
        if (Scripts.IsWaitFinishBacklog) Skip();
        else VisibleFrontOfNovelUIFade(false);
    }

    /// <summary>What is being told would stick out from below the backlog.</summary>
    private void VisibleLines(bool visible)
    {
        LuaAdvHandler.ShortVisible(visible);
        LuaAdvChoiceHandler?.ShortVisible(visible);
        LuaAdvScreenTextHander?.ShortVisible(visible);
    }

    private void AskToSkip()
    {
        if (Scripts.IsSeenBefore)
        {
            Skip();
            return;
        }
        VisibleFrontOfNovelUIFade(true);
        var dialog = (LuaAdvSkipDialogHandler ??= AddDialog<UIAdvSkipDialog>()).view;
        dialog.Initialize(new UIAdvSkipDialog.Entity
        {
            skipButton = { onClick = Skip },
            cancelButton = { onClick = (Action)dialog.Out + (() => VisibleFrontOfNovelUIFade(false)) },
            logButton = { onClick = (Action)dialog.Out + ReadAllAndSkip },
        });
    }

    private void ReadAllAndSkip()
    {
        Scripts.IsWaitFinishBacklog = true;
        ShowNovelLogModal(fullLog: true);
    }

    private static void Skip()
    {
        // First, for those who are told of the end note it at once.
        Scripts.IsUseSkip = true;
        Scripts.SkipAllScript();
        Scripts.Final();
    }

    private IEnumerable<NovelLog> InPages(NovelLog line)
    {
        var pages = new List<string>();
        Paginate(Scripts.ReplaceName(line.messageBody), UIAdvTalkWindow.WindowType.ADV, pages);
        return pages.Select(page => line with { messageBody = page });
    }

    private XIUIAdvBacklogCell.Entity ToCell(NovelLog line)
    {
        var text = Scripts.ReplaceName(line.messageBody);
        var isHero = line.speakerName.StartsWith(LuaScriptManager.HeroPlaceholder, StringComparison.Ordinal);
        return new XIUIAdvBacklogCell.Entity
        {
            logType = line.logType,
            thumb = GetThumbPath(isHero ? LuaDictionary.Hero : line.label),
            name = Scripts.ReplaceName(line.speakerName),
            text = text,
            choices = text,
        };
    }
}
