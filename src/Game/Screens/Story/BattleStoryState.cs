using static Tarnel.Master.QuestStoryConnectionType;

namespace Tarnel;

/// <summary>
/// Plays a scene of a quest, and for a chapter that is nothing but its scene tells the server that it is cleared.
/// </summary>
public sealed class BattleStoryState : BattleFlowState, IBackKeyScreen
{
    [Field] private readonly StateLink _nextState = null!, _endState = null!;

    /// <summary>The point of the quest that it stands at; with None it plays the scene that is due already.</summary>
    [Field] private readonly QuestStoryConnectionType checkConnectionType = None;

    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlag = null!;

    private static LuaScriptManager Scripts => LuaScriptManager.Instance;

    /// <summary>Nothing follows a stage that was lost.</summary>
    private bool IsAnotherDue => (checkConnectionType != AfterStageClear || Quest.BattleResultData.IsCleared)
        && Quest is { AutoRepeatPlay: AutoRepeatPlayCondition.None, isSkippedScenario: false }
        && userInfo.CheckAdventure(checkConnectionType);

    BackKeyAnswer IBackKeyScreen.BackKeyAnswer => BackKeyAnswer.NotSupported;

    protected override async Task RunAsync(CancellationToken visit)
    {
        if ((checkConnectionType != None && !IsAnotherDue) || userInfo.currentAdventureData is not { } scene)
        {
            await GoEndAsync(visit);
            return;
        }
        Scripts.ClearBattleLogFlag();
        var scriptName = Path.GetFileNameWithoutExtension(scene.scriptName);
        Scripts.IsSeenBefore = !userInfo.seenStories.Add(scene.masterQuestStoryId);
        RoomnetPropertiesUtils.SetPace(PlayerPace.Reading);
        await PlayAsync(scriptName, visit);
        RoomnetPropertiesUtils.SetPace(PlayerPace.None);
        userInfo.EndScene();
        var log = new Struct.QuestStoryLog
        {
            storyId = scene.masterQuestStoryId, isAuto = Scripts.IsUseAutoMode, isSkip = Scripts.IsUseSkip,
        };
        var isChapter = checkConnectionType == None && scene.type == Story;
        if (isChapter) await FinishChapterAsync(log, visit);

        // Only now: the opening's next step needs the chapter that the finish has opened.
        await _tutorialFlag.SetTutorialFlag(scriptName).During(visit);
        if (checkConnectionType != None)
        {
            if (IsAnotherDue) Follow(_nextState);
            else await GoEndAsync(visit);
        }
        else if (isChapter)
        {
            await GoEndAsync(visit);
        }
        else
        {
            userInfo.questStoryLogList.Add(log);
            Follow(_nextState);
        }
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        Scripts.Final();
        Scripts.IsSeenBefore = false;
        Scripts.ClearBattleLogFlag();
    }

    private async Task PlayAsync(string scriptName, CancellationToken visit)
    {
        if (Scripts.BlockPlayAdventure) Log.Warning("シナリオスキップ：" + scriptName);
        else
        {
            await uiFade.CoverAsync(visit, 0);
            World.Scenes.Open("EmptyScene");
            BattleCache.Instance.VisibleBattleUI(false);
            await StoryScene.PlayAsync(scriptName, uiFade, visit, Root.CloseLoading);
        }
        Scripts.UnloadLuaDictionary();
    }

    private async Task FinishChapterAsync(Struct.QuestStoryLog log, CancellationToken visit)
    {
        var result = new BattleResultData { IsCleared = true, Stories = [log] };
        Quest.Finish(await _questDomainService.RequestQuestFinishAsync(Quest.masterQuestChapterId, result).During(visit));
        userInfo.currentUIInfo.GoAfterBattle(UIIndex.QuestChapterSelect);
    }

    private async Task GoEndAsync(CancellationToken visit)
    {
        if (checkConnectionType != AfterStageClear) await ShowLoadingAsync(visit);
        Follow(_endState);
    }
}
