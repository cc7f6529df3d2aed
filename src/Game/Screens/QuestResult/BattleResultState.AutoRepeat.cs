namespace Tarnel;

public sealed partial class BattleResultState
{
    [Field] private readonly GraphTemplate questResultAutoRepeatModalState = null!, autoRepeatResultModalState = null!;

    private SubStateModule? _progressModal;

    /// <summary>Opened after the result's own view, so that it lies over that.</summary>
    private void ShowAutoRepeatProgress() => _progressModal = OpenWith(
        questResultAutoRepeatModalState,
        new AutoRepeatResultModalConfig { OnRemoveQuestResultAutoRepeat = _series.Stop });

    private async Task ContinueAutoRepeatAsync(CancellationToken visit)
    {
        if (_progressModal is { } progress) RemoveModule(progress);
        _progressModal = null;
        try
        {
            if (Quest.AutoRepeatPlay != AutoRepeatPlayCondition.Ongoing
                || (_userInfo.autoRepeatInfo.EndedBy = _series.Obstacle) is not null)
            {
                ToEndAutoRepeat();
            }
            else if (await _series.RecoverAsync().During(visit))
                await RetryAsync(isNoStaminaCost: false, _series.NextPrice, visit);
            else Alert("Quest.StaminaShortage", "Quest.StaminaShortageWarning", "General.Close", ToEndAutoRepeat);
        }
        catch (OperationCanceledException) when (!visit.IsCancellationRequested && !World.IsClosing)
        {
            // The player has been told why the next run didn't start.
            ToEndAutoRepeat();
        }
    }

    private void ToEndAutoRepeat()
    {
        _series.Stop();
        // The sum of the series lists what they have paid.
        Quest.TellGoals();
        var visit = token;
        Open(autoRepeatResultModalState).Ended += () =>
        {
            if (!visit.IsCancellationRequested && _series.HasTooMuchEquipment) ShowEquipmentLimitExcessModal();
        };
    }
}
