using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// The opening's way through the quest screens to the first draw.

public sealed class TutorialUIHandler17() : TutorialScreenHandler<UIQuestEpisodeView>(TutorialUI_17)
{
    public override bool IsMatch => IsDue(DoneTutorial07, until: DoneTutorial08);
}

public sealed class TutorialUIHandler19() : TutorialScreenHandler<UIQuestSelectionView>(TutorialUI_19)
{
    public override bool IsMatch => IsDue(DoneTutorial08, until: DoneTutorial09);
}

public sealed class TutorialUIHandler21() : TutorialScreenHandler<UIQuestSortiePrepView>(TutorialUI_21)
{
    public override bool IsMatch => IsDue(DoneTutorial09, until: DoneTutorial10);
}

/// <summary>For a player who comes back to the chapters before the first quest is won.</summary>
public sealed class TutorialUIHandler21Suspended()
    : TutorialScreenHandler<UIQuestSelectionView>(TutorialUI_21_suspended)
{
    public override bool IsMatch => IsDue(DoneTutorial09, until: DoneTutorial10);
}

public sealed class TutorialUIHandler25() : TutorialScreenHandler<UILotteryTopView>(TutorialUI_25)
{
    public override bool IsMatch => IsDue(DoneTutorial11, until: DoneTutorial12);
}

/// <summary>The first episode and its first chapter, a story.</summary>
public sealed class TutorialUI17() : TutorialBaseState(DoneTutorial08, TutorialUI_17, "tutorial_sequence17");

/// <summary>The next chapter, and a party for it.</summary>
public sealed class TutorialUI19() : TutorialBaseState(DoneTutorial09, TutorialUI_19, "tutorial_sequence19")
{
    [Inject] private readonly PartyRepository _parties = null!;

    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        // The taps that choose his companions would send away those of a player who was cut off just after them.
        await _parties.LoadAsync().Settled();
        if (_parties.Initialized && _parties.Require(1).PartySlots.All(slot => slot.MainCharacterId != ""))
        {
            await WaitForScreenAsync(TutorialUI_19, visit);
            await PlayAsync(TutorialUI21Suspended.BackToSortie, visit);
        }
        else
        {
            await base.PrepareLuaUIScriptAsync(visit);
        }
        await _repository.ReadAsync(DoneTutorial09).During(visit);
    }
}

public sealed class TutorialUI21() : TutorialBaseState(DoneTutorial10, TutorialUI_21, "tutorial_sequence21");

public sealed class TutorialUI21Suspended() : TutorialBaseState(DoneTutorial10, TutorialUI_21_suspended, BackToSortie)
{
    public const string BackToSortie = "tutorial_sequence21_suspended";
}

/// <summary>The draw.</summary>
public sealed class TutorialUI25() : TutorialBaseState(DoneTutorial12, TutorialUI_25, "tutorial_sequence25");
