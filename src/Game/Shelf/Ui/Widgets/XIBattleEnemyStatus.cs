/*
 * Holds a gauge as its part, with no logic beside it.
 */
namespace VkoUI;

public sealed partial class XIBattleEnemyStatus : XIUICustomBase
{
    [Part] public readonly XIUIGage gauge;
}
