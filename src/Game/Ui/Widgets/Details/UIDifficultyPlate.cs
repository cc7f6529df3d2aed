namespace VkoUI;

/// <summary>The plate of a quest's difficulty.</summary>
public sealed class UIDifficultyPlate : Component, INeedsParts
{
    [Field] private XIUIImageChanger _imageChanger = null!;

    /// <summary>Pictures hold no words: a frame for each difficulty.</summary>
    [Field] private XIUIFrame? _caption = null;

    /// <summary>Of any enumeration that counts none, normal, hard and very hard from 0.</summary>
    public void SetDifficulty<T>(T difficulty) where T : struct, Enum
    {
        _imageChanger.Set(difficulty);
        _caption?.Set(difficulty);
    }
}
