namespace VkoUI;

/// <summary>The way that all sounds of the interface take.</summary>
public sealed partial class UISoundPlayer : Component
{
    public static ISoundHandler Play(string seName) => SoundManager.Instance.Play(seName);
    public static ISoundHandler Play(SEList se) => Play(se.ToString());

    /// <summary>For the events of clips.</summary>
    public ISoundHandler PlaySound(string seName) => Play(seName);
}
