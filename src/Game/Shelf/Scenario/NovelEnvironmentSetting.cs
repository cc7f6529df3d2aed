using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>Where avatars stand, how far they turn to the middle, and what lights them.</summary>
public sealed class NovelEnvironmentSetting : Component
{
    [Field] private readonly List<CharacterWorldPosition> _worldPositions = [];

    [Field] public Sky? light { get; set; }
    [Field] public float centerRotateAngle { get; set; }

    public Vector3 FindCharacterWorldPosition(LuaAvatarPosition positionType) =>
        _worldPositions.First(place => place.positionType == positionType).value;

    public sealed record CharacterWorldPosition(LuaAvatarPosition positionType, Vector3 value);
}
