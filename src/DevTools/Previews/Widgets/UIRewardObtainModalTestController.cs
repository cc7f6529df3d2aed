/*
 * Previews the reward modal: Show swaps the thumbnail and its caption alone, while Join sets the
 * whole view again.
 */
namespace VkoUI;

public sealed class UIRewardObtainModalTestController
    : ThumbnailPreview<UIRewardObtainModal, UIRewardObtainModal.Entity>
{
    protected override IEnumerable<PageStep> Operations => [.. Kinds, Step("Somebody joins", Join)];

    protected override UIRewardObtainModal.Entity CreateEntity() => new()
    {
        rewardName = "Hearth loaf x 3",
        text = "For clearing this quest for the first time.",
        reward = { thumb = "Item_0010_HearthLoaf" },
    };

    protected override void Show(XIUIThumbnail.Entity thing, string name)
    {
        // Stored in the entity as well as shown, because Join leaves the reward alone and sets the
        // view with the last one.
        view.reward.Set(entity.reward = thing);
        view.rewardName.Set(entity.rewardName = name);
    }

    private void Join()
    {
        (entity.card, entity.rewardName, entity.text) = ("Ysmay", "Ysmay", "She comes along from now on.");
        view.Set(entity);
    }
}
