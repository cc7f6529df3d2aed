namespace VkoUI;

/// <summary>A picture with a name that can be pressed.</summary>
public sealed partial class XIUISampleParts : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIText label;
    [Part] public readonly XIUIButton button;
}
