/*
 * Shows a text, the reward cell of the day and a button, filled from the record that CreateEntity
 * builds.
 */
namespace VkoUI;

/// <summary>Names the gift of the day.</summary>
public sealed partial class UILoginBonusReceiveModal : UIModalBase
{
    [Part] private readonly XIUITextExtends receiveInfoText;
    [Part] private readonly XIUILoginBonusRewardCell loginReward;
    [Part] public readonly XIUIButtonExtends okButton;

    /// <summary>
    /// The nested initializer writes into the button record that a new Entity already holds; it
    /// creates none.
    /// </summary>
    public static Entity CreateEntity(
        string receiveInfoText, XIUILoginBonusRewardCell.Entity loginReward, Action? onOk) =>
        new() { receiveInfoText = receiveInfoText, loginReward = loginReward, okButton = { onClick = onOk } };
}
