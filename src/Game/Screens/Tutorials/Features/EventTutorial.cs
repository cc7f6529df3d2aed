using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// Events, once the equipment is explained.

public sealed class TutorialUIHandlerEventHome() : TutorialScreenHandler<UIHomeView>(TutorialUI_event, "TutorialEvent")
{
    public override bool IsMatch => IsDue(DoneTutorialEquipmentEnd, until: DoneTutorialEventEnd)
        && (_repository.IsRead(DoneTutorialEventUnlocked)
            || IsEarned(DoneTutorialEventUnlocked, DoneTutorialEventStart));
}

public sealed class TutorialUIHandlerEventEpisode() : TutorialScreenHandler<UIQuestEpisodeView>(TutorialUI_event)
{
    public override bool IsMatch => IsDue(DoneTutorialEventStart, until: DoneTutorialEventEnd);
}

public abstract class EventStep(string script)
    : FeatureStep(DoneTutorialEventEnd, TutorialUI_event, script, DoneTutorialEventStart);

public sealed class TutorialEventHome() : EventStep("tutorial_event_home");

public sealed class TutorialEventEpisode() : EventStep("tutorial_event_episode")
{
    protected override MasterTutorialIds? Help => DoneTutorialEventUnlocked;
    protected override MasterTutorialIds[] Finished => [DoneTutorialEventUnlocked, DoneTutorialEventEnd];
}
