/*
 * Two states that show nothing themselves: each reads the mission selected for a transition as it
 * begins and follows one link at once. Without such a mission, or with one that asks for something
 * else, they take backState, so the usual way in stays open.
 */
using static Tarnel.CharacterSelectionConfig;
using static Tarnel.MemoryGemSelectionConfig;
using To = Tarnel.Master.MissionTransitionState;

namespace Tarnel;

/// <summary>For the entry of the smithy: straight to refining, where that is what a mission has asked for.</summary>
public sealed class MissionBlacksmithState : VkoStateBehaviour
{
    [Field] private readonly StateLink backState = null!, blacksmithEquipmentRefineState = null!;
    [Inject] private readonly MissionInfo _missions = null!;

    protected override void OnStateBegin()
    {
        base.OnStateBegin();
        // Null without a selected mission, which equals no member and so leads to backState.
        var wanted = _missions.SelectedMissionForTransition?.MissionTransitionState;
        Follow(wanted == To.EquipmentRefine ? blacksmithEquipmentRefineState : backState);
    }
}

/// <summary>For the entry of the training ground: straight to the growth that a mission has asked for.</summary>
public sealed class MissionRefineState : VkoStateBehaviour
{
    [Field] private readonly StateLink backState = null!, characterAwakeState = null!, characterEvolveState = null!;
    [Field] private readonly StateLink characterLimitBreakState = null!, characterRefineState = null!;
    [Field] private readonly StateLink aumraBoardRefineState = null!, memoryGemListState = null!;
    [Inject] private readonly MissionInfo _missions = null!;

    protected override void OnStateBegin()
    {
        base.OnStateBegin();
        // The chosen arm runs before Follow is called, so a config is handed on before the next
        // state is entered. Evolving, limit break and awakening of characters need none and go by
        // their link alone.
        Follow(_missions.SelectedMissionForTransition?.MissionTransitionState switch
        {
            To.CharacterRefine => Choosing(CharacterSelectionType.Refine, characterRefineState),
            To.AumraBoardRefine => Choosing(CharacterSelectionType.AumraBoardRefine, aumraBoardRefineState),
            To.CharacterEvolve => characterEvolveState,
            To.CharacterLimitBreak => characterLimitBreakState,
            To.CharacterAwake => characterAwakeState,
            To.MemoryGemRefine => Choosing(MemoryGemSelectionType.Refine),
            To.MemoryGemLimitBreak => Choosing(MemoryGemSelectionType.LimitBreak),
            _ => backState,
        });
    }

    /// <summary>
    /// Hands on what the selection is for and returns the link unchanged, so that both fit in one
    /// arm of the switch.
    /// </summary>
    private StateLink? Choosing(CharacterSelectionType type, StateLink link)
    {
        HandOn(new CharacterSelectionConfig { SelectionType = type });
        return link;
    }

    /// <summary>
    /// Takes no link, as refining and limit break of memory gems share one list; only the config
    /// tells them apart.
    /// </summary>
    private StateLink? Choosing(MemoryGemSelectionType type)
    {
        HandOn(new MemoryGemSelectionConfig { SelectionType = type });
        return memoryGemListState;
    }
}
