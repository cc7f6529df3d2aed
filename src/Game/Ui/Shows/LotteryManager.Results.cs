namespace Pelk.Animation;

// The line-up and the close-ups.
public sealed partial class LotteryManager
{
    private const int MessageScene = 0, CardScene = 1;

    [Field] private readonly float _resultRankUpDuration = 3, _resultRankUpSwitchDuration = 1.5f;
    [Field] private readonly float _hideResultPrevRankDuration = 0.25f, _resultDetailWaitDuration = 0.75f;
    [Field] private readonly float _resultDetailSkipTime = 0;
    [Field] private readonly bool _needRankUp = true;
    [Field] private readonly List<string> _blastResultSoundList = [], _rankUpResultSoundList = [];
    [Field] private readonly XIUILotteryRewardCard _rewardCard = null!, _shadowCard = null!;
    [Field] private readonly XIUILotteryRewardName _rewardName = null!;
    [Field] private readonly XIUILotteryRewardFlavorText _rewardFlavorText = null!;
    [Field] private readonly TextLabel _message = null!;

    private int _currentResultIndex;
    private (LotterySlot Slot, ItemData Item)? _lookedAt;
    private double _resultSceneHoldTime;
    private bool _isStopResultDetailScene, _isChangedBGM;
    private Routine? _musicChange;

    public bool IsSkipableResultDetail { get; private set; }

    public void SwitchResultScene(int index) => _resultPlayerSwitcher.SwitchAndPlay(index);
    [Spare] public void ActiveResultScene(int index) => _resultPlayerSwitcher.ActiveScene(index);
    [Spare] public void NonActiveResultScene(int index) => _resultPlayerSwitcher.NonActiveScene(index);
    public void SetResultSceneNextHoldTime(double seconds) => _resultSceneHoldTime = seconds;

    /// <summary>Lets the line-up run on to its next prize. One that had a close-up is seen there only from now on.
    /// </summary>
    public void ResumeResultScene()
    {
        if (_lookedAt is { } opened) ShowPrize(opened.Slot, opened.Item);
        _lookedAt?.Slot.Light.Switch("Prize", 0);
        _lookedAt = null;
        _resultPlayerSwitcher.Hold(_resultSceneHoldTime);
    }

    public void StartOpenItem()
    {
        StartRoutine(StartOpenItemRoutine(_slots[_currentResultIndex], _itemDataArray[_currentResultIndex]));
        _currentResultIndex++;
    }

    public void ResultAnimationComplete()
    {
        _resultPlayerSwitcher.Pause();
        _resultAnimationComplete = true;
        OnWaitTap?.Invoke(true);
    }

    public void SwitchResultDatailScene(int index) => _resultDetailPlayerSwitcher.SwitchAndPlay(index);
    [Spare] public void ActiveResultDetailScene(int index) => _resultDetailPlayerSwitcher.ActiveScene(index);
    public void NonActiveResultDetailScene(int index) => _resultDetailPlayerSwitcher.NonActiveScene(index);
    [Spare] public void DisableSkipableResultDetail() => IsSkipableResultDetail = false;

    public void WaitForTapResultDetailScene()
    {
        (_isStopResultDetailScene, IsSkipableResultDetail) = (true, false);
        _resultDetailPlayerSwitcher.Pause();
        OnWaitTap?.Invoke(false);
    }

    protected override void OnDestroy()
    {
        if (_musicChange is { HasEnded: false } && !World.IsClosing) SoundManager.Instance.FadeBGM(0, 1);
    }

    private IEnumerator<Yield> StartOpenItemRoutine(LotterySlot slot, ItemData item)
    {
        for (var rarity = item.preRarity; _needRankUp && rarity < item.rarity; rarity++)
        {
            var type = rarity > 2 ? 1 : 0;
            slot.Light.Switch("RankUp", type, _hideResultPrevRankDuration);
            yield return Yield.Seconds(_resultRankUpSwitchDuration);
            SoundManager.Instance.PlaySystemSe(_rankUpResultSoundList[type]);
            yield return Yield.Seconds(_resultRankUpDuration - _resultRankUpSwitchDuration);
        }
        var band = Band(_needRankUp ? item.rarity : item.preRarity);
        slot.Light.Switch(item.rewardCard is null ? "Blast" : "GoDetailBlast", band);
        SoundManager.Instance.PlaySystemSe(_blastResultSoundList[band]);
        if (item.rewardCard is null)
        {
            ShowPrize(slot, item);
            ResumeResultScene();
            yield break;
        }
        _lookedAt = (slot, item);
        yield return Yield.Seconds(_resultDetailWaitDuration);
        PlayResultDetail(item);
    }

    private static void ShowPrize(LotterySlot slot, ItemData item)
    {
        slot.Thumbnail.Set(item.thumbnailEntity);
        slot.Sparkle.Switch("New", item.isNew ? 1 : 0);
    }

    private void PlayResultDetail(ItemData item)
    {
        _rewardCard.Set(item.rewardCard);
        _shadowCard.Set(item.rewardCard);
        _rewardName.Set(item.nameEntity);
        _rewardFlavorText.Object.ActiveSelf = item.flavorTextEntity is not null;
        _rewardFlavorText.Set(item.flavorTextEntity);
        _message.Text = item.message ?? "";

        var music = !string.IsNullOrEmpty(item.bgmName) ? item.bgmName
            : item is { itemType: ItemType.Card, rarity: >= 4 } ? "BGM_GACHA02"
            : null;
        if (_isChangedBGM = music is not null) ChangeBGM(music!, 0.5f, 0.5f);
        _resultDetailPlayerSwitcher.SwitchAndPlay(item.message is null ? CardScene : MessageScene);
        if (item is { message: not null, resultDetailLotteryVoiceID: { Length: > 0 } voice })
            SoundManager.Instance.Play(voice);
        IsSkipableResultDetail = true;
        ExecuteActiveSwitchers("ResultDetailRarity", item.rarity - 1);
        ExecuteActiveSwitchers("ResultDetailItem", (int)item.itemType);
    }

    private void ResultDetailSkip()
    {
        if (!IsSkipableResultDetail) return;
        IsSkipableResultDetail = false;
        _resultDetailPlayerSwitcher.SwitchAndPlay(CardScene);
        _resultDetailPlayerSwitcher.SetTime(_resultDetailSkipTime);
    }

    private void LeaveResultDetail()
    {
        if (!_isStopResultDetailScene) return;
        _resultDetailPlayerSwitcher.Resume();
        if (_isChangedBGM) ChangeBGM(_lotteryBgmName, 1, 0.1f);
        _isStopResultDetailScene = _isChangedBGM = false;
    }

    private void ChangeBGM(string bgmName, float fadeDuration, float nextPlayWait)
    {
        _musicChange?.End();
        _musicChange = StartRoutine(Steps());

        IEnumerator<Yield> Steps()
        {
            var sound = SoundManager.Instance;
            sound.FadeBGM(fadeDuration, 0);
            yield return Yield.Seconds(fadeDuration + nextPlayWait);
            sound.StopBGM();
            sound.FadeBGM(0, 1);
            sound.PlayBGM(bgmName);
        }
    }
}
