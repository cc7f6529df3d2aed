namespace Tarnel;

/// <summary>What the awakening screen shares with its two modals.</summary>
public sealed class CharacterAwakeInfo
{
    public XIUICharacterThumbnail.Entity? Thumbnail { get; set; }
    public XIUICharacterThumbnail.Entity? resultThumbnail { get; set; }

    /// <summary>As it was before the request.</summary>
    public ModelCharacter? ModelCharacter { get; set; }
}
