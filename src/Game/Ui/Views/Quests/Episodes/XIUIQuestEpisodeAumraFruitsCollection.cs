namespace VkoUI;

/// <summary>The ring of fruits that turns with the list of episodes.</summary>
public sealed partial class XIUIQuestEpisodeAumraFruitsCollection : XIUICustomBase
{
    private const float Step = XIUIQuestEpisodeAumraFruitsCarousel.perAngle;

    [Part] public readonly XIUIQuestEpisodeAumraFruitsCarousel dataList;

    /// <summary>The record at the front; between two it has a fraction.</summary>
    public float Position => dataList.rotationAngle / Step + dataList.padding;

    public override void OnSet()
    {
        dataList.ImmediateRotateEnd(entity.focusedIndex);
        SetFocus();
    }

    public void SyncRotate(float position) => dataList.OnRotate(position * Step);
    public void SyncRotateEnd(int index) => dataList.OnRotateEnd(index);

    /// <summary>Turns to a record from the one before it.</summary>
    public void ScrollTo(int index) => dataList.OnRotateEndByPrevIndex(index - 1, index);

    public void SetScrollEnabled(bool isEnabled) => Object.GetOrAdd<CanvasGroup>().BlocksTouches = isEnabled;

    public void SetOnTouchedItem(Action<int> action) => dataList.SetOnTouchEnd(touched =>
    {
        var fruit = touched?.Get<XIUIQuestEpisodeAumraFruits>() ?? touched?.GetAbove<XIUIQuestEpisodeAumraFruits>();
        if (fruit is null) return;
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_SLIDE);
        action(fruit.entity.index);
        fruit.entity.onClick?.Invoke();
    });

    /// <summary>For the end of a drag of the ring, with the record that it will rest on.</summary>
    public void SetOnRotateEnd(Action<int> action) => dataList.SetOnRotateEnd(() =>
    {
        action(dataList.focusedIndex);
        entity.onRotateEnd?.Invoke();
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_SLIDE);
    });

    protected override void OnFirstSet() => dataList.SetOnUpdateItems(SetFocus);

    private void SetFocus()
    {
        foreach (var entry in dataList.listItems) entry.item.SetDistance(Math.Abs(entry.item.entity.index - Position));
    }

    public partial class Entity
    {
        public int focusedIndex;
        public Action? onRotateEnd;
    }
}
