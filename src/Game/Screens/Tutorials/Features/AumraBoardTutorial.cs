using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// The growth board: from a result over home to the hero's board, and on to the training that feeds it.

public sealed class TutorialUIHandlerAumraBoardResult()
    : TutorialScreenHandler<UIQuestResultView>(TutorialUI_aumraboard_refine, "TutorialAumraBoardState")
{
    public override bool IsMatch => !_repository.IsRead(DoneTutorialAumraBoardEnd)
        && IsChapterOf(DoneTutorialAumraBoardStart) && Quest.BattleResultData.IsCleared;
}

public sealed class TutorialUIHandlerAumraBoardHome()
    : TutorialScreenHandler<UIHomeView>(TutorialUI_aumraboard_refine, "TutorialAumraBoardState")
{
    public override bool IsMatch => IsDue(DoneTutorialAumraBoardStart, until: DoneTutorialAumraBoardRefine)
        || IsEarned(DoneTutorialAumraBoardStart, DoneTutorialAumraBoardStart);
}

public abstract class AumraBoardHandler<TView>() : TutorialScreenHandler<TView>(TutorialUI_aumraboard_refine)
    where TView : UIClassBase
{
    public override bool IsMatch => IsDue(DoneTutorialAumraBoardStart, until: DoneTutorialAumraBoardRefine);
}

public sealed class TutorialUIHandlerAumraBoardRefineTop : AumraBoardHandler<UIRefineTopView>;
public sealed class TutorialUIHandlerAumraBoardCharacter : AumraBoardHandler<UICharacterCollectionView>;
public sealed class TutorialUIHandlerAumraBoardRefine : AumraBoardHandler<UICharacterDetailsView>;
public sealed class TutorialUIHandlerAumraBoardQuest : AumraBoardHandler<UIQuestEpisodeView>;

public abstract class AumraBoardStep(string script)
    : FeatureStep(DoneTutorialAumraBoardRefine, TutorialUI_aumraboard_refine, script, DoneTutorialAumraBoardStart);

public sealed class TutorialAumraBoardResult() : AumraBoardStep("tutorial_aumraboard_result")
{
    /// <summary>Also where the tutorial begins at home.</summary>
    protected override bool IsPassed => base.IsPassed || !_screens.IsLatest<UIQuestResultView>();
}

public sealed class TutorialAumraBoardHome() : AumraBoardStep("tutorial_aumraboard_home");
public sealed class TutorialAumraBoardCharacter() : AumraBoardStep("tutorial_aumraboard_character");

/// <summary>For a way that leads over the ring of growth; the shipped one goes from home to the characters.</summary>
public sealed class TutorialAumraBoardRefineTop() : AumraBoardStep("tutorial_aumraboard_refine_top");

public sealed class TutorialAumraBoardRefine() : AumraBoardStep("tutorial_aumraboard_refine")
{
    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await base.PrepareLuaUIScriptAsync(visit);
        World.Messages.Publish(new OutGameTransition(UIIndex.QuestEpisodeSelect));
    }
}

public sealed class TutorialAumraBoardQuest() : AumraBoardStep("tutorial_aumraboard_quest")
{
    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await base.PrepareLuaUIScriptAsync(visit);
        await FinishAsync(visit, DoneTutorialAumraBoardRefine, DoneTutorialAumraBoardEnd);
    }
}
