/*
 * Shows values before and after a rank up, colours those that have grown, and plays the
 * celebration. In resets the tap prompt and the touch cover and starts CelebrateAsync, which plays
 * the effect and then the prompt before it sets the cover again. Out takes the cover away with the
 * view.
 */
namespace VkoUI;

/// <summary>Celebrates a new rank and lists what it has raised. It takes a tap only when that has been seen.</summary>
public sealed partial class UIRankUpView : UIClassBase
{
    [Part] public readonly XIUITouchCover touchCover;

    [Part<int>] public readonly XIUITextExtends
        beforeRank, afterRank, beforeStamina, afterStamina, beforeSp, afterSp, beforeFriendMaxNumber,
        afterFriendMaxNumber;

    [Field] private readonly SceneObject _rankUpEffect, _tapScreen;

    public override void OnSet()
    {
        // Only a real rise is coloured: stamina that goes from 50 to 50 keeps the default colour.
        SetFontColor(afterRank, entity.afterRank > entity.beforeRank);
        SetFontColor(afterStamina, entity.afterStamina > entity.beforeStamina);
        SetFontColor(afterSp, entity.afterSp > entity.beforeSp);
        SetFontColor(afterFriendMaxNumber, entity.afterFriendMaxNumber > entity.beforeFriendMaxNumber);
    }

    public override void In()
    {
        base.In();
        UISoundPlayer.Play(UISoundPlayer.SEList.RESULT_BONDS_LEVELUP);
        touchCover.In();
        // Follows the cover's own In, so that false is what holds until CelebrateAsync has ended.
        touchCover.SetTouchCover(false);
        _tapScreen.ActiveSelf = false;
        CelebrateAsync(Object.Lifetime).Forget("The new rank");
    }

    public override void Out()
    {
        base.Out();
        touchCover.Out();
    }

    private static void SetFontColor(XIUITextExtends text, bool isUp) =>
        text.SetColor(isUp ? XIUITextExtends.ColorType.POSITIVE : XIUITextExtends.ColorType.DEFAULT);

    private async Task CelebrateAsync(CancellationToken life)
    {
        await XIUIQuestResultStep.PlayClip(_rankUpEffect, "In", life);
        await XIUIQuestResultStep.PlayClip(_tapScreen, "In", life);
        // Asks the cover for its present state instead of passing true, since Out may have run
        // while the clips played.
        touchCover.SetTouchCover(touchCover.IsShow);
    }
}
