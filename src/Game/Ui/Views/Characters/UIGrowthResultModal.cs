namespace VkoUI;

/// <summary>A modal that celebrates a gain. Its document goes on from parts/Characters/Result.</summary>
public abstract partial class UIGrowthResultModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;

    /// <summary>The cue as the modal opens; none unless given.</summary>
    protected virtual string? RisingCue => "CHARA_UPGRADE";

    /// <summary>The cue as the light bursts.</summary>
    protected virtual string BurstCue => "CHARA_UPGRADE_SUCCESS";

    // For the events of the clip "In".
    public void PlaySe1()
    {
        if (RisingCue is { } cue) UISoundPlayer.Play(cue);
    }

    public void PlaySe2() => UISoundPlayer.Play(BurstCue);

    protected static string CueOf(UIConstant.RefineSuccess success) =>
        success == UIConstant.RefineSuccess.NORMAL ? "CHARA_UPGRADE_SUCCESS" : "CHARA_UPGRADE_GREATSUCCESS";

    /// <summary>Has the figure play the record's motions, also when it was there before them.</summary>
    protected static void Animate(XIUILoadSceneObjectRender preview, List<string> motions, bool isSequential)
    {
        (preview.animationNameList, preview.sequentialAnimation) = (motions, isSequential);
        preview.InvokeCompleteAction();
    }
}
