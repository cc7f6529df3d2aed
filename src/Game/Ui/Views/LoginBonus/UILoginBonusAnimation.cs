/*
 * Plays the stamping of the daily card in the steps that its base class runs. DoWait brings the
 * figure, the stamps and the balloon to their start; Stamp then plays the handover, waits for
 * today's stamp and lets voice and balloon follow.
 */
using static VkoUI.XIUILoginBonusRewardCell;

namespace VkoUI;

/// <summary>The courier holds up the parcel, the stamp lands, and the courier has a word to say.</summary>
public sealed class UILoginBonusAnimation : UILoginBonusAnimationBase
{
    private const string Idle = "Idle", HandOver = "Win";

    [Field] private readonly XIUILoadSceneObjectRender _character = null!;
    [Field] private readonly XIUILoginBonusNormalRewardCellList _loginRewards = null!;
    [Field] private readonly UISimpleAnimationController _speechBalloon = null!;

    /// <summary>What the courier holds in place of a weapon.</summary>
    [Field] private readonly Template _parcel = null!;

    public string playVoiceName { get; set; } = "";

    protected override void OnInitialize(bool isNormalInit)
    {
        // Set before Load, so that the parcel is handed over even if loading completes at once.
        _character.onComplete = () => _character.figure?.Equip(_parcel);
        _character.Load();
    }

    protected override void DoWait()
    {
        _character.PlayAnimation(Idle);
        foreach (var day in _loginRewards.list) day.reward.StopStampAnimation();
        _speechBalloon.Play();
    }

    protected override IEnumerable<Yield> Stamp()
    {
        (_character.animationNameList, _character.sequentialAnimation) = ([HandOver, Idle], true);
        _character.InvokeCompleteAction();

        // Hidden cells are passed over, and only the first GET_NEW day is stamped.
        var today = _loginRewards.list.FirstOrDefault(
            day => day.Object.ActiveSelf && day.reward.acquiredState == AcquiredState.GET_NEW);
        // Without such a day the default run counts as ended, so the wait below passes and the
        // speech still comes.
        var stamp = today?.PlayStampAnimation() ?? default;
        yield return Yield.Until(() => !stamp.IsPlaying);

        if (playVoiceName != "") SoundManager.Instance.Play(playVoiceName);
        var speech = _speechBalloon.Play("In");
        yield return Yield.Until(() => !speech.IsPlaying);
    }
}
