namespace VkoUI;

/// <summary>What the first clear of a chapter gives. One that was had before is stamped from the start.</summary>
public sealed partial class XIUIQuestResultFirstClearReward : XIUIQuestResultStep
{
    public const float HadBeforeAlpha = 0.5f;

    [Part] public readonly XIUIThumbnail item;
    [Part<int>] public readonly XIUIText amount;
    [Part] public readonly XIUIText name;

    [Field] private readonly SceneObject _stamp, _none;
    [Field] private readonly CanvasGroup _prize;

    private bool IsEmpty => string.IsNullOrEmpty(entity.name);

    public override void OnSet()
    {
        (_none.ActiveSelf, _prize.Object.ActiveSelf) = (IsEmpty, !IsEmpty);
        amount.Object.ActiveSelf = entity.amount > 0;
        _stamp.ActiveSelf = entity.isAcquired && !IsEmpty;
        _prize.Alpha = entity.isAcquired ? HadBeforeAlpha : 1;
    }

    protected override Task PresentAsync(CancellationToken skip)
    {
        if (entity.isAcquired || IsEmpty) return Task.CompletedTask;
        PlaySound(UISoundPlayer.SEList.RESULT_NEW_ITEM01);
        return PlayClip(_stamp, "In", skip);
    }

    protected override void ShowEnd() => _stamp.ActiveSelf = !IsEmpty;

    public partial class Entity
    {
        /// <summary>Whether an earlier clear has brought it.</summary>
        public bool isAcquired;
    }
}
