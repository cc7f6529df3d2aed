/*
 * Asks before an abyss challenge is used up or bought, showing the counts before and after. Both
 * modals only preview the change in Show; agreeing calls OnPositive, and AbyssTopState sends the
 * request once the modal has closed. Cancel and a tap on the background leave without that call.
 */
namespace Tarnel;

/// <summary>For the two questions of the abyss. The opener sends the request.</summary>
public sealed record AbyssConfirmModalConfig(UserAbyss Abyss, Action OnPositive);

public sealed class AbyssChallengeConfirmModalState : ModalState<UIAbyssChallengeConfirmModal>
{
    [Inject] private readonly AbyssConfirmModalConfig _config = null!;

    protected override void Show() => view.Initialize(new()
    {
        beforePlayCount = _config.Abyss.RemainingChallengeCount,
        afterPlayCount = _config.Abyss.RemainingChallengeCount - 1,
        notes = _messageRepository.GetMessage("Abyss.ChallengeWarningMessage"),
        okButton = { onClick = ExitAfter(_config.OnPositive) },
        cancelButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });
}

public sealed class AbyssPlayCountChargeModalState : ModalState<UIPlayCountChargeModal>
{
    [Inject] private readonly AbyssConfirmModalConfig _config = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;

    protected override IRepository[] Needs => [_pointRepository];

    /// <summary>
    /// The gems can be read synchronously because the repository is listed in Needs.
    /// </summary>
    protected override void Show()
    {
        var (abyss, gems) = (_config.Abyss, _pointRepository.GetGemSync()!);
        // With 30 gems and a price of 50 this is -20. The modal still opens and shows that amount,
        // but its OK button is locked.
        var left = gems.CurrentQuantity - abyss.CurrentChallengeCountChargeGem();
        view.Initialize(new()
        {
            isGem = true,
            itemName = gems.Name,
            itemIcon = gems.IconPath,
            beforePossessionAmount = gems.CurrentQuantity,
            afterPossessionAmount = left,
            beforePlayCount = abyss.RemainingChallengeCount,
            afterPlayCount = abyss.RemainingChallengeCount + 1,
            chargeCountMessage = _messageRepository.GetMessage(
                "Abyss.PlayCountChargeMessage", abyss.DailyRecoveryChallengeCount + 1, abyss.MaxRecoveryChallengeCount),
            okButton = { onClick = ExitAfter(_config.OnPositive) },
            cancelButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
        // Exactly 0 left is enough to buy. Set after Initialize, which fills the button.
        view.okButton.isLock = left < 0;
    }
}
