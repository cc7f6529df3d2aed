/*
 * Explains events in two steps, at home and then at the episodes, which share one key and the
 * target DoneTutorialEventEnd; only the second names what is finished, so the first alone doesn't
 * end the tutorial.
 */
using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// Events, once the equipment is explained.

public sealed class TutorialUIHandlerEventHome() : TutorialScreenHandler<UIHomeView>(TutorialUI_event, "TutorialEvent")
{
    /// <summary>
    /// The parentheses matter: whether events are already unlocked or only earned, the equipment
    /// tutorial's end is required too.
    /// </summary>
    public override bool IsMatch => IsDue(DoneTutorialEquipmentEnd, until: DoneTutorialEventEnd)
        && (_repository.IsRead(DoneTutorialEventUnlocked)
            || IsEarned(DoneTutorialEventUnlocked, DoneTutorialEventStart));
}

public sealed class TutorialUIHandlerEventEpisode() : TutorialScreenHandler<UIQuestEpisodeView>(TutorialUI_event)
{
    public override bool IsMatch => IsDue(DoneTutorialEventStart, until: DoneTutorialEventEnd);
}

public sealed class TutorialEventHome() : TutorialEveryTimeBaseState(
    new(DoneTutorialEventEnd, TutorialUI_event, "tutorial_event_home", DoneTutorialEventStart));

public sealed class TutorialEventEpisode() : TutorialEveryTimeBaseState(
    new(DoneTutorialEventEnd, TutorialUI_event, "tutorial_event_episode", DoneTutorialEventStart)
    {
        Help = DoneTutorialEventUnlocked,
        Finished = [DoneTutorialEventUnlocked, DoneTutorialEventEnd],
    });
