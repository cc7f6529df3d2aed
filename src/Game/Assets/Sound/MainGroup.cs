namespace Tarnel;

/// <summary>The categories of sound. Scores and the stored volumes use these names.</summary>
public enum MainGroup
{
    BGM,
    Jingle,
    Voice,
    SYSTEM_SE,
    BATTLE_SE,
    EVENT_SE,
}
