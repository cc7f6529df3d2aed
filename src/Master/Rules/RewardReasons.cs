namespace Tarnel.Master;

/// <summary>Rows of <see cref="MasterRewardReason"/> that the rules know: why something lies in the present box.</summary>
public static class RewardReasons
{
    public const long UncollectedErrand = 4, NoRoom = 11;
}
