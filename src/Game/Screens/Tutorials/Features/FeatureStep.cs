namespace Tarnel;

/// <summary>A step on the way through a feature. On its screen the feature opens, and a script explains it.</summary>
public abstract class FeatureStep(
    MasterTutorialIds target, TutorialEventKey key, string script, params MasterTutorialIds[] opening)
    : TutorialEveryTimeBaseState
{
    protected override MasterTutorialIds TargetTutorialId => target;

    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await ArriveAsync(key, visit);
        OpenFeature(opening);
        await StartScriptAsync(script, visit);
    }
}
