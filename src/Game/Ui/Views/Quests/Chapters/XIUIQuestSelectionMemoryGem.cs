namespace VkoUI;

/// <summary>The episode's memory gem, of which each first clear uncovers a piece.</summary>
public sealed partial class XIUIQuestSelectionMemoryGem : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage memoryGemCard;

    /// <summary>An ornament that an episode may bring. Nothing waits for it.</summary>
    [Part] public readonly XIUILoadAssetImage memoryGemEffect;
    [Field] private readonly QuestMemoryGemReleaseManager _releaseManager;

    public override void OnSet()
    {
        _releaseManager.Object.ActiveSelf = !string.IsNullOrEmpty(entity.memoryGemCard);
        _releaseManager.Show(entity.startIndex, entity.divisionNumber);
    }

    /// <summary>Uncovers the piece after <see cref="Entity.startIndex"/>, and counts it.</summary>
    public void Release()
    {
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_MEMORY_OPEN);
        _releaseManager.Release(() =>
        {
            entity.startIndex++;
            OnSet();
            entity.onReleased?.Invoke();
        });
    }

    public partial class Entity
    {
        public int rarity, startIndex, divisionNumber = 4;
        public Action? onReleased;
    }
}

public sealed class QuestMemoryGemReleaseManager : Component, INeedsParts, ILateUpdate
{
    [Field] private readonly Image _coverImage = null!;
    [Field] private readonly XIUIText _pieces = null!;

    private int _startIndex, _divisionNum = 1;
    private Action? _onEnd;

    /// <summary>How much of the next piece shows; the clip "Release" moves it from 0 to 1.</summary>
    [Field] public float releaseValue { get; set; }

    public float RevealedShare => (_startIndex + (_onEnd is null ? 0 : releaseValue)) / _divisionNum;

    public void Show(int startIndex, int divisionNum)
    {
        (_startIndex, _divisionNum, _onEnd) = (startIndex, Math.Max(1, divisionNum), null);
        _pieces.Set([startIndex, divisionNum]);
    }

    /// <summary>Where there is no gem to be seen it ends at once.</summary>
    public void Release(Action onEnd)
    {
        _onEnd = onEnd;
        _pieces.Set([_startIndex + 1, _divisionNum]);
        if (Object.IsActive) Object.GetOrAdd<ClipPlayer>().Play("Release");
        else ReleaseEnd();
    }

    [ClipEnd("Release")] public void ReleaseEnd() => Interlocked.Exchange(ref _onEnd, null)?.Invoke();

    void ILateUpdate.LateUpdate() => _coverImage.Fill = 1 - RevealedShare;
}
