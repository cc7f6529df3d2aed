namespace Tarnel.Battle;

// Who steers by hand leads: the companions give all that they can with him, and less without.
public sealed partial class BattleManager
{
    private float _ledAt = float.NegativeInfinity;

    /// <summary>On auto nobody waits for anybody, and in a room each team has a leader of its own.</summary>
    public bool IsLed =>
        AutoModeEnabled || Roomnet.InRoom || ElapsedTime - _ledAt < BattleSettings.SecondsOfLead;

    public void Lead() => _ledAt = ElapsedTime;
}
