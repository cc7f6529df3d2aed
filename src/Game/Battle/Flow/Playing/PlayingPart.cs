/*
 * Gives the fight's parts short ways to shared state. Each property reads the fight or a static
 * holder anew, so no part keeps a player who has since been replaced.
 */
namespace Tarnel.Battle;

/// <summary>A topic of the fight, with what all of them need.</summary>
public abstract class PlayingPart(BattleMainPlayingState fight)
{
    protected BattleMainPlayingState Fight => fight;
    protected BattleManager Battle => fight.Battle;
    protected QuestInfo Quest => fight.Quest;
    protected BattleLessons Lessons => fight.Lessons;
    protected CharacterUnitController Player => fight.Player;
    protected EventListeners Listeners => fight.Listeners;
    protected MessageRepository Messages => fight.messages;
    protected static UIBattleCockpitView Cockpit => BattleFlowState.Cockpit;
    protected static UIBattleCockpitGameStatusView Status => BattleFlowState.Status;
    protected static TutorialBattleManager? Tutorial => TutorialBattleManager.Instance;
}
