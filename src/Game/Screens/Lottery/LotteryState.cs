/*
 * Plays the animated scene of a draw and then follows nextState. RunAsync hides the front UI,
 * awaits PlayAsync and fades out. PlayAsync loads the scene, gives its LotteryManager the items
 * and the teaser switches, starts it and then polls each frame until OnEnd has set _hasEnded. The
 * director's callbacks, the frame loop and the touch handler talk to each other only through
 * fields of this state, most of which OnStateEnd resets for the next visit.
 */
using Pelk.Animation;
using static Pelk.Animation.LotteryManager;
using ItemData = Pelk.Animation.LotteryManager.ItemData;

namespace Tarnel;

/// <summary>The show of a draw. The draw is paid by then, so whatever fails here leads on to its result.</summary>
public sealed class LotteryState : VkoStateBehaviour
{
    private const string SceneName = "Lottery";
    private const double TouchTextSeconds = 1.2;

    [Field] private readonly StateLink nextState = null!;

    [Inject] private readonly LotteryInfo _lottery = null!;
    [Inject] private readonly MessageRepository _messageRepository = null!;
    [Inject] private readonly Masters _masters = null!;

    private readonly ViewModule<UILotterySkipView> _skip = new();
    private readonly LotteryTeasers _teasers = new(World.Current.Chance);
    private SceneAssetLoader? _sceneAssetLoader;
    private LotteryManager? _lotteryManager;
    /// <summary>
    /// When the director began to wait for a tap, or null while it doesn't. It decides what a touch
    /// means in OnClickSkipButton.
    /// </summary>
    private double? _waitingSince;
    private bool _showTouchScreenText, _hasEnded;

    private UILotterySkipView Skip => _skip.View;

    protected override IStateModule[] Modules => [_skip];

    protected override async Task RunAsync(CancellationToken visit)
    {
        var host = Object.GetAbove<OutGameState>()!;
        host.HideFrontUI();
        host.PushBackgroundUI("");
        // Cancellation is let through, since a state that is being left must not follow nextState.
        try
        {
            await PlayAsync(visit);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DefaultLogger.LogException(e);
        }
        await uiFade.FadeOutAsync(visit);
        SoundManager.Instance.PlayLotteryBGM();
        host.ShowFrontUI();
        Follow(nextState);
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        // The loader is null if the state ended before PlayAsync made it. The reset matters for a
        // further visit: a _hasEnded left true would end the next show at once.
        _sceneAssetLoader?.Unload();
        (_sceneAssetLoader, _lotteryManager, _waitingSince, _hasEnded) = (null, null, null, false);
    }

    private async Task PlayAsync(CancellationToken visit)
    {
        // Stored before the wait, so that OnStateEnd can unload the scene even if loading is
        // cancelled.
        _sceneAssetLoader = SceneAssetLoader.Instantiate(SceneName, LoadSceneMode.Additive);
        var scene = await _sceneAssetLoader.UseAsync().During(visit);
        // First throws if the scene has no LotteryManager; RunAsync logs that and goes on to the
        // result.
        var director = _lotteryManager = scene.Roots.SelectMany(root => root.GetBelow<LotteryManager>()).First();
        Skip.Initialize(new UILotterySkipView.Entity { onClickSkipButton = OnClickSkipButton });

        // The callbacks are set before Play, so that none of the director's signals is missed.
        director.OnEnd = () => _hasEnded = true;
        director.OnMainEnd = () =>
        {
            if (_skip.HasView) Skip.ShowSkipButton(false);
        };
        // The wait counts even when show is false: a touch then still goes to the director as a
        // tap, only the text stays away.
        director.OnWaitTap = show => (_showTouchScreenText, _waitingSince) = (show, Object.Clock.Time);
        ItemData[] items = [.. LotteryPrize.Of(_lottery, _masters).Select(CreateItem)];
        director.SetData(_teasers.CreateAnimationSwitchData(items), items);
        using var time = new WatchedTime();
        director.Play();
        await uiFade.FadeInAsync(visit);
        while (!_hasEnded)
        {
            // The text appears once the wait has lasted 1.2. With _waitingSince null the
            // comparison is false, so an old _showTouchScreenText shows nothing.
            Skip.ShowTouchScreenText(_showTouchScreenText && Object.Clock.Time - _waitingSince >= TouchTextSeconds);
            await Wait.NextFrame(visit);
        }
    }

    /// <summary>The first touch of the main part only offers the button that skips it.</summary>
    private void OnClickSkipButton()
    {
        if (_lotteryManager is not { } director) return;
        // A touch during a wait is the awaited tap and never reaches the skip logic. Clearing the
        // time also takes the text away on the next frame.
        if (_waitingSince is not null)
        {
            _waitingSince = null;
            director.Tap();
            return;
        }
        // In a part that can be skipped, the first touch shows the button; the second finds it
        // shown, hides it and so reaches TapSkip. Elsewhere the button stays hidden and the touch
        // goes straight to TapSkip.
        Skip.ShowSkipButton(director.IsSkipableMain && !Skip.IsSkipButtonShown);
        if (!Skip.IsSkipButtonShown) director.TapSkip();
    }

    private ItemData CreateItem(LotteryPrize prize)
    {
        // Only notable prizes get a reward card: a rarity of 4 or more, a new 3, or the tutorial's
        // character. A 3 that is already owned gets none.
        var isNotable = prize.Rarity >= 4 || (prize.Rarity == 3 && prize.IsNew)
            || _lottery.TutorialResultCharacterId != 0;
        var kind = prize.IsCharacter ? UILotteryConstant.RewardType.CHARACTER : UILotteryConstant.RewardType.MEMORY_GEM;
        var greets = prize is { IsCharacter: true, Rarity: >= 4 };
        return new()
        {
            itemType = prize.IsCharacter ? ItemType.Card : ItemType.MemoryGem,
            preRarity = _teasers.GetPreRarity(prize.Rarity, prize.IsNew),
            rarity = prize.Rarity,
            isNew = prize.IsNew,
            thumbnailEntity = prize.ToThumbnail(),
            rewardCard = isNotable ? new() { rewardType = kind, card = prize.Card, rarity = prize.Rarity } : null,
            nameEntity = new() { name = prize.Name, nickName = prize.Title, rarity = prize.Rarity },
            flavorTextEntity = prize.IsCharacter ? null : new() { flavorText = prize.Flavor },
            message = greets ? _messageRepository.GetSync($"Lottery.Greeting.{prize.Id}")?.Message : null,
            bgmName = prize.IsCharacter ? MusicOf(prize.Series) : null,
            resultDetailLotteryVoiceID = prize.Voice,
        };
    }

    /// <summary>
    /// Series 1 to 6 keep their number, 7 to 11 run backwards from 12 to 8, and 12 gives 13. So
    /// series 9 gives 19 - 9 = 10 and BGM_GACHA10, while the 0 of a missing identity gives
    /// BGM_GACHA07.
    /// </summary>
    private static string MusicOf(TarnelSeries series) => $"BGM_GACHA{(int)series switch
    {
        >= 1 and <= 6 => (int)series,
        >= 7 and <= 11 => 19 - (int)series,
        12 => 13,
        _ => 7,
    }:00}";
}
