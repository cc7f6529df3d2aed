namespace Tarnel;

/// <summary>Runs the opening tutorial's graph, unless a developer has switched that off.</summary>
public sealed class ForceTutorialState : VkoStateBehaviour
{
    [Field] public readonly SubStateModule subStateModule = new();

    /// <summary>Followed in place of the tutorial.</summary>
    [Field] public StateLink? nextState { get; init; }

    private bool _isSkipped;

    protected override void OnStateAwake()
    {
        _isSkipped = SkipPrologueTutorialFlag.IsSkip;
        if (!_isSkipped) AddModule(subStateModule);
    }

    protected override void OnStateBegin()
    {
        base.OnStateBegin();
        if (!_isSkipped) return;
        TutorialLogger.Log("強制チュートリアルスキップ有効を検知. スクリプトを起動せずスキップします");
        Follow(nextState);
    }
}
