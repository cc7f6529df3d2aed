using System.Numerics;
using Tarnel.Fadv;

namespace Tarnel.Tests.Scenario;

/// <summary>What a player does in the village.</summary>
sealed class Square(Theatre theatre)
{
    public FadvHolder Field => FadvHolder.Instance!;
    public Vector3 Hero => Field.GetPlayableCharacterHolder()!.Transform.Position;

    /// <summary>Steps up to a villager or a door, and taps the balloon.</summary>
    public void Tap(string name)
    {
        StepUpTo(name);
        theatre.Game.Drive($"click Balloon_{name}/button");
    }

    public void StepUpTo(string name)
    {
        theatre.Game.WaitForVillagers();
        var at = Field.Object.FindDeep(name)!.Transform.Position;
        Field.GetPlayableCharacterHolder()!.SetPosition(at - Vector3.UnitZ);
        theatre.Run(60);
    }

    /// <summary>Gives the lines that were said.</summary>
    public List<string> TalkTo(string name)
    {
        var lines = new List<string>();
        Tap(name);
        for (var taps = 0; FadvFieldObjectHolder.Instance!.IsLockNovelTalk; taps++)
        {
            Assert.True(taps < 200, $"The talk with {name} doesn't end");
            theatre.Run(10);
            if (theatre.World.Scenes.All<UIGenericModal>().Any())
                theatre.Game.Drive("click UIGenericModal/negativeButton", "gone UIGenericModal");
            if (theatre.Line is not { } line) continue;
            if (line != lines.LastOrDefault()) lines.Add(line);
            theatre.Game.Drive("tap 960 900");
        }
        return lines;
    }
}
