namespace Tarnel;

/// <summary>What a step on the way through a feature does: the feature opens, and a script explains it.</summary>
/// <param name="Target">The step is passed over when this is read.</param>
/// <param name="Key">The screen or battle that it waits for tells this.</param>
public sealed record TutorialLesson(
    MasterTutorialIds Target, TutorialEventKey Key, string Script, params MasterTutorialIds[] Opening)
{
    /// <summary>It is given in a battle, whose exits wait meanwhile.</summary>
    public bool IsInBattle { get; init; }

    /// <summary>The step whose help is shown at its end.</summary>
    public MasterTutorialIds? Help { get; init; }

    /// <summary>What is read when it has ended, where it is the last.</summary>
    public MasterTutorialIds[] Finished { get; init; } = [];
}
