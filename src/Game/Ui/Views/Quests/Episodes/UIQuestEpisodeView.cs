/*
 * Ties the list of episodes, the ring of fruits and the picture to one index, and locks the tabs
 * while the list scrolls. OnSet clears the focus and OnShowListCell brings it back, called by the
 * clip after In, or by OnSet itself when the view is already in. Two fields steer this:
 * _imageIndex tells which picture is up, and _isReleasing holds back the cursor and the picture
 * while ShowNewChapterRelease plays its longer chain of callbacks.
 */
using static VkoUI.UIQuestConstant;
using static VkoUI.XIUIQuestEpisodeImage;
using QuestEpisodeType = VkoUI.UIQuestConstant.QuestEpisodeType;

namespace VkoUI;

/// <summary>
/// The episodes of one tab: their list, the ring of their fruits, and the picture of the one in focus.
/// </summary>
public sealed partial class UIQuestEpisodeView : UIClassBase
{
    [Part] public readonly XIUIQuestEpisodeAumraFruitsCollection aumraFruitsCollection;
    [Part] public readonly XIUIQuestEpisodeImage episodeImage;
    [Part] public readonly XIUIQuestEpisodeCollection episodeCollection;
    [Part] public readonly XIUITabButton mainTab, eventTab, trainingTab, hardTab;
    [Part] public readonly XIUIButtonExtends materialDungeonButton, equipmentDungeonButton;
    [Part] public readonly XIUIButtonExtends season1Button, season2Button;
    [Part] public readonly XIUITutorialData tutorialData;
    [Field] private readonly CanvasGroup _tabBar;
    [Field] private readonly SceneObject _emptyMessage, _dungeonButtonGroup, _mainButtonGroup;

    /// <summary>The episode whose picture is shown; below 0 for none.</summary>
    private int _imageIndex = -1;
    private bool _isIn, _isReleasing;

    public Action? OnCompletedCellReleaseAnimCallback { get; set; }

    private bool IsEmpty => entity.episodeCollection.cells is null or [];
    private int FocusedIndex => entity.episodeCollection.focusedIndex;

    public override void OnSet()
    {
        var type = entity.questEpisodeType;
        // A tab's place plus 1 must equal the number of its type, so the third one, hardTab, is
        // selected for type 3. The order of this array is not that of the fields.
        foreach (var (place, tab) in new[] { mainTab, trainingTab, hardTab, eventTab }.Index())
            tab.SetSelected(place + 1 == (int)type);
        _mainButtonGroup.ActiveSelf = type == QuestEpisodeType.MAIN;
        _dungeonButtonGroup.ActiveSelf = type == QuestEpisodeType.TRAINING;
        season1Button.SetSelected(entity.focusedMainDungeonType == QuestMainDungeonType.SEASON1);
        season2Button.SetSelected(entity.focusedMainDungeonType == QuestMainDungeonType.SEASON2);
        materialDungeonButton.SetSelected(entity.focusedTrainingDungeonType == QuestTrainingDungeonType.MATERIAL);
        equipmentDungeonButton.SetSelected(entity.focusedTrainingDungeonType == QuestTrainingDungeonType.EQUIPMENT);
        _emptyMessage.ActiveSelf = IsEmpty;
        aumraFruitsCollection.SetScrollEnabled(!IsEmpty);
        SetButtonsEnabled(true);
        // Forgets the old index too, or an episode at the same index of the new tab would stay
        // without a picture: ShowImage skips an index that is already up.
        HideFocus();
        if (_isIn) OnShowListCell();
    }

    public override void In()
    {
        (_isIn, _isReleasing, animationModule.IsIn) = (true, false, false);
        HideFocus();
        episodeCollection.HideCells();
        base.In();
    }

    public override void Out()
    {
        _isIn = false;
        episodeCollection.cursor.SetVisible(false);
        base.Out();
    }

    public void SetButtonsEnabled(bool isEnabled) => _tabBar.BlocksTouches = isEnabled;
    [Spare] public void SetScrollEnabled(bool isEnabled) => episodeCollection.SetScrollEnabled(isEnabled);

    /// <summary>
    /// In place of <see cref="In"/>: the picture of the episode in focus unfolds, then its cell opens.
    /// </summary>
    /// <param name="onShowFrontUI">Runs when all of it is over.</param>
    public void ShowNewChapterRelease(string newChapterAumraFruitLoadId, Action onShowFrontUI)
    {
        // In clears _isReleasing and the index, so it has to come first. SetImage then fills in
        // the picture without a clip, since ShowImage refuses during a release.
        In();
        _isReleasing = true;
        SetImage(FocusedIndex);
        // The steps run in a chain: the end of the picture's clip "New" calls
        // ReleasedChapterAnimation, and the end of the cell's clip "Release" calls Finish. If the
        // cell is out of sight there is no second step, and Finish follows the picture directly,
        // so that onShowFrontUI still runs.
        var cell = episodeCollection.CellAt(FocusedIndex);
        cell?.PrepareReleasedChapterAnimation(Finish);
        episodeImage.ShowEpisodeRelease(
            newChapterAumraFruitLoadId, cell is null ? Finish : cell.ReleasedChapterAnimation);

        void Finish()
        {
            _isReleasing = false;
            episodeCollection.cursor.PlayInAnimation();
            OnCompletedCellReleaseAnimCallback?.Invoke();
            onShowFrontUI();
        }
    }

    /// <summary>For the clip "In", and whenever the tab has changed.</summary>
    public void OnShowListCell()
    {
        if (IsEmpty) return;
        episodeCollection.SlideIn();
        aumraFruitsCollection.ScrollTo(FocusedIndex);
        if (!_isReleasing) episodeCollection.cursor.PlayInAnimation();
        ShowImage(FocusedIndex);
    }

    protected override void OnFirstSet()
    {
        new QuestEpisode(episodeCollection, aumraFruitsCollection).Initialize();
        episodeCollection.ScrollStarted += () => SetButtonsEnabled(false);
        // The list raises this before it writes focusedIndex back, so the index given here must be
        // used and not FocusedIndex. While _imageIndex is below 0 the first picture is left to
        // OnShowListCell.
        episodeCollection.ScrollEnded += index =>
        {
            SetButtonsEnabled(true);
            if (_imageIndex >= 0) ShowImage(index);
        };
    }

    private void HideFocus()
    {
        _imageIndex = -1;
        episodeImage.Hide();
        episodeCollection.cursor.SetVisible(false);
    }

    private void ShowImage(int index)
    {
        if (_isReleasing || index == _imageIndex) return;
        SetImage(index);
        if (episodeImage.imageType == ImageType.EPISODE_IMAGE) episodeImage.ShowEpisodeImage();
        else episodeImage.ShowEventBanner();
    }

    private void SetImage(int index)
    {
        _imageIndex = index;
        // An index beyond the fruits gives null, which on the hard tab leads to the banner.
        var hardType = entity.aumraFruitsCollection.dataList?.ElementAtOrDefault(index)?.hardType;
        episodeImage.imageType = (entity.questEpisodeType, hardType)
            is (QuestEpisodeType.MAIN, _) or (QuestEpisodeType.HARD, UIQuestConstant.QuestHardType.DEFAULT)
            ? ImageType.EPISODE_IMAGE
            : ImageType.EVENT_BANNER;
        // The callback writes entity.episodeImage, so it must run before Set reads it. The
        // imageType comes earlier still, as the picture's OnSet looks at it.
        entity.onEpisodeImageSet?.Invoke(index);
        episodeImage.Set(entity.episodeImage);
    }

    public partial class Entity
    {
        public QuestEpisodeType questEpisodeType = QuestEpisodeType.MAIN;
        public QuestTrainingDungeonType focusedTrainingDungeonType;
        public QuestMainDungeonType focusedMainDungeonType;

        /// <summary>Asked to write the picture of the episode at an index into <see cref="episodeImage"/>.</summary>
        public Action<int>? onEpisodeImageSet;
    }
}
