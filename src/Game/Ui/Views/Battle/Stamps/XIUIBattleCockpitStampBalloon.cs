/*
 * Sets the stamp's picture, plays a sound and the clip In, then the clip Out after StaySeconds,
 * counted from the call and not from the end of In.
 */
namespace VkoUI;

/// <summary>Shows a stamp over its sender's team for a second.</summary>
public sealed partial class XIUIBattleCockpitStampBalloon : XIUICustomBase
{
    private const float StaySeconds = 1;

    [Field] private readonly XIUILoadAssetImage _stamp;
    [Field] private readonly string _stampQueName = "BTL_SYS_NOTICE";

    public void ShowStamp(string? stampId)
    {
        _stamp.Set(stampId);
        UISoundPlayer.Play(_stampQueName);
        this.PlayClip("In");
        this.Stopped().Call(this, StaySeconds, () => this.PlayClip("Out"));
    }

    public partial class Entity
    {
        public string? stamp;
    }
}
