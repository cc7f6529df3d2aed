/*
 * Passes what a story asks of a portrait on to the renderer, its actor and the animator of the
 * face. Initialize comes first: until then, or for a figure without an animator, requests to the
 * face do nothing. Both forms of ChangeAnimation go through the animator's CurrentSetting, which
 * records a variant for each region.
 */
namespace Tarnel;

/// <summary>A portrait on a canvas: what stories say to it.</summary>
public sealed class AdvCharacterController : Component
{
    private AdvCharacterRenderer? _renderer;

    public AdvCharacterRenderer? GetRenderer() => _renderer;
    public AdvCharacterAnimator? GetAnimator() => _renderer?.Actor.Face;
    public float GetHeightOffset() => _renderer?.HeightOffset ?? 0;

    public void Initialize(Template figure) => (_renderer = Object.Add<AdvCharacterRenderer>()).Initialize(figure);

    public void SetAlpha(float alpha) => Object.GetOrAdd<CanvasGroup>().Alpha = alpha;
    public void SetFace(string face, bool blink) => GetAnimator()?.ChangeFace(face, blink);
    public void VisibleCheek(bool visible, float duration) => GetAnimator()?.VisibleCheek(visible, duration);
    public void VisibleSweat(bool visible, float duration) => GetAnimator()?.VisibleSweat(visible, duration);
    public void VisiblePanning(bool visible) => GetAnimator()?.VisiblePanning(visible);
    public void ForceCloseEye(bool enable) => GetAnimator()?.ForceCloseEye(enable);
    public void PlayLipSync() => GetAnimator()?.PlayTalk();
    public void StopLipSync() => GetAnimator()?.StopTalk();
    public void PlayMotion(string motion) => _renderer?.Actor.Gesture(motion);

    /// <summary>A pose is a clip of the figure, which passes into it in that time.</summary>
    public void ChangeAnimation(string regionType, string regionName, float timeSec)
    {
        // A name already recorded for the region ends here, so asking twice for a pose doesn't
        // blend into it again.
        if (GetAnimator() is not { } animator || animator.CurrentSetting.GetName(regionType) == regionName) return;
        animator.CurrentSetting.SetName(regionType, regionName);
        // Only these two regions reach the figure; a name for "Eyes" or "Mouth" is just recorded.
        // "Pose_01" becomes the idle clip, while any other pose name is itself the name of the
        // clip.
        if (regionType == AdvCharacterSetting.Face) animator.ChangeFace(regionName, true);
        else if (regionType == AdvCharacterSetting.Pose)
            _renderer!.Actor.Rest(regionName == AdvCharacterSetting.FirstPose ? FigureActor.Idle : regionName, timeSec);
    }

    /// <summary>False where there is no such preset.</summary>
    public bool ChangeAnimation(string presetName, float timeSec)
    {
        if (GetAnimator()?.SearchPreset(presetName) is not { } preset) return false;
        // Regions that already match are skipped, so "Default" on a neutral face in another pose
        // only blends back to idle.
        foreach (var region in preset.regionList) ChangeAnimation(region.type, region.name, timeSec);
        return true;
    }
}
