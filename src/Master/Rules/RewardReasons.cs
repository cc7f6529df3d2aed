namespace Tarnel.Master;

/// <summary>Why something lies in the present box: rows that the rules know.</summary>
public static class RewardReasons
{
    public const long UncollectedErrand = 4, NoRoom = 11;
}
