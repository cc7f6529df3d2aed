namespace VkoUI;

/// <summary>The gift of one day, and the stamp that says it was collected.</summary>
public sealed partial class XIUILoginBonusRewardCell : XIUICustomBase
{
    public enum AcquiredState { NO_GET, GET_OLD, GET_NEW }

    [Part] public readonly XIUIThumbnail thumbIcon;
    [Part<int>] private readonly XIUIText count;

    [Field] private readonly SceneObject _getStampOld, _getStampNew;
    [Field] private readonly UISimpleAnimationController _vfxStamp;

    public AcquiredState acquiredState { get; private set; }

    public override void OnSet()
    {
        SetAcquiredState(entity.acquiredState);
        count.Object.ActiveSelf = entity.count > 0;
    }

    /// <summary>Today's stamp stays out of sight until it is played.</summary>
    public void SetAcquiredState(AcquiredState state)
    {
        StopStampAnimation();
        _getStampOld.ActiveSelf = state == AcquiredState.GET_OLD;
        _getStampNew.ActiveSelf = state == AcquiredState.GET_NEW;
        acquiredState = state;
    }

    /// <summary>On any day but today it has ended at once.</summary>
    public ClipRun PlayStampAnimation()
    {
        if (acquiredState != AcquiredState.GET_NEW) return default;
        Object.SiblingIndex = int.MaxValue;
        return _vfxStamp.Play();
    }

    public void StopStampAnimation() => _vfxStamp.Stop();

    protected override void OnFirstSet() =>
        _vfxStamp.onPlayAnimationSe = () => UISoundPlayer.Play(UISoundPlayer.SEList.SYS_LOGINBONUS_STAMP);

    public partial class Entity
    {
        public AcquiredState acquiredState;

        /// <summary>For the dialog that names the gift; the cell doesn't show it.</summary>
        public string? rewardItemName;
    }
}

public sealed class XIUILoginBonusRewardCellList
    : XIUIDataListBase<XIUILoginBonusRewardCell, XIUILoginBonusRewardCell.Entity>;
