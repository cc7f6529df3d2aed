using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// Growth: from a result over home to the hero's first diaries, and on to the training that gives more. The board waits
// until the player opens one.

public sealed class TutorialUIHandlerAumraBoardResult()
    : TutorialScreenHandler<UIQuestResultView>(TutorialUI_aumraboard_refine, "TutorialAumraBoardState")
{
    public override bool IsMatch => !_repository.IsRead(DoneTutorialAumraBoardEnd)
        && IsChapterOf(DoneTutorialAumraBoardStart) && Quest.BattleResultData.IsCleared;
}

/// <summary>For who has come to the next quests without it.</summary>
public sealed class TutorialUIHandlerAumraBoardChapters()
    : TutorialScreenHandler<UIQuestSelectionView>(TutorialUI_aumraboard_refine, "TutorialAumraBoardState")
{
    public override bool IsMatch => IsDue(DoneTutorialAumraBoardStart, until: DoneTutorialAumraBoardRefine)
        || IsEarned(DoneTutorialAumraBoardStart, DoneTutorialAumraBoardStart);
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

/// <summary>Also where the game was closed after the diaries: the training is still to be shown.</summary>
public sealed class TutorialUIHandlerAumraBoardQuest()
    : TutorialScreenHandler<UIQuestEpisodeView>(TutorialUI_aumraboard_refine, "TutorialAumraBoardState")
{
    public override bool IsMatch => IsDue(DoneTutorialAumraBoardRefine, until: DoneTutorialAumraBoardEnd);
}

file static class AumraBoard
{
    public static TutorialLesson Lesson(string script) =>
        new(DoneTutorialAumraBoardRefine, TutorialUI_aumraboard_refine, script, DoneTutorialAumraBoardStart);
}

public sealed class TutorialAumraBoardResult()
    : TutorialEveryTimeBaseState(AumraBoard.Lesson("tutorial_aumraboard_result"))
{
    /// <summary>Also where the tutorial begins at home.</summary>
    protected override bool IsPassed => base.IsPassed
        || !(_screens.IsLatest<UIQuestResultView>() || _screens.IsLatest<UIQuestSelectionView>());
}

public sealed class TutorialAumraBoardHome()
    : TutorialEveryTimeBaseState(AumraBoard.Lesson("tutorial_aumraboard_home"));

public sealed class TutorialAumraBoardCharacter()
    : TutorialEveryTimeBaseState(AumraBoard.Lesson("tutorial_aumraboard_character"));

/// <summary>For a way that leads over the ring of growth; the shipped one goes from home to the characters.</summary>
public sealed class TutorialAumraBoardRefineTop()
    : TutorialEveryTimeBaseState(AumraBoard.Lesson("tutorial_aumraboard_refine_top"));

public sealed class TutorialAumraBoardRefine()
    : TutorialEveryTimeBaseState(AumraBoard.Lesson("tutorial_aumraboard_refine"))
{
    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await base.PrepareLuaUIScriptAsync(visit);
        await _repository.ReadAsync(DoneTutorialAumraBoardRefine).During(visit);
        World.Messages.Publish(new OutGameTransition(UIIndex.QuestEpisodeSelect));
    }
}

public sealed class TutorialAumraBoardQuest() : TutorialEveryTimeBaseState(
    AumraBoard.Lesson("tutorial_aumraboard_quest") with
    {
        Target = DoneTutorialAumraBoardEnd, Finished = [DoneTutorialAumraBoardEnd],
    });

/// <summary>Where the player has opened a board himself. Who has opened a panel needs no lesson.</summary>
public sealed class TutorialUIHandlerBoardPanel()
    : TutorialScreenHandler<UICharacterDetailsView>(TutorialUI_aumraboard_refine, "TutorialBoardPanel")
{
    [Inject] private readonly CharacterRepository _characters = null!;

    public override bool IsMatch => IsDue(DoneTutorialAumraBoardEnd, until: DoneTutorialAumraBoardPanel)
        && World.Current.Scenes.All<XIUICharacterDetailsAumraBoard>().Any(board => board.Object.IsActive)
        && !_characters.GetsSync().Any(one => one.AumraBoardPanelIds is not []);
}

public sealed class TutorialBoardPanel() : TutorialEveryTimeBaseState(
    new(DoneTutorialAumraBoardPanel, TutorialUI_aumraboard_refine, "tutorial_aumraboard_panel")
        { Finished = [DoneTutorialAumraBoardPanel] });
