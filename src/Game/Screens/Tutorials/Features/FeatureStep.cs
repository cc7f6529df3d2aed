namespace Tarnel;

/// <summary>A step on the way through a feature. On its screen the feature opens, and a script explains it.</summary>
public abstract class FeatureStep(
    MasterTutorialIds target, TutorialEventKey key, string script, params MasterTutorialIds[] opening)
    : TutorialEveryTimeBaseState
{
    protected override MasterTutorialIds TargetTutorialId => target;

    /// <summary>The step whose help is shown at its end.</summary>
    protected virtual MasterTutorialIds? Help => null;

    /// <summary>What is read when it has ended, where it is the last.</summary>
    protected virtual MasterTutorialIds[] Finished => [];

    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await ArriveAsync(key, visit);
        OpenFeature(opening);
        await StartScriptAsync(script, visit);
        if (Help is { } help) await ShowHelpAsync(help, visit);
        if (Finished is not []) await FinishAsync(visit, Finished);
    }
}
