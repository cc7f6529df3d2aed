namespace VkoUI;

/// <summary>Asks before a run is given up or begun again, and shows the drops that would be lost.</summary>
public sealed partial class UIBattleRetireModal : UIModalBase
{
    [Part] private readonly XIUIThumbnailVirtualScrollView dropItems;
    [Part] public readonly XIUIButtonExtends cancelButton, retireButton;
    [Field] private readonly TextLabel _title, _confirmMessage;

    public enum RetireType { GIVE_UP, RETRY }

    public override void OnSet()
    {
        var isRetry = entity.retireType == RetireType.RETRY;
        _title.SetTerm(isRetry ? "BattleHud.Retry" : "BattleHud.Retire");
        _confirmMessage.SetTerm(isRetry ? "Quest.RetryConfirm" : "Quest.RetireConfirm");
    }

    public partial class Entity
    {
        public RetireType retireType;
    }
}
