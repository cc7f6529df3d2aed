namespace Tarnel.Battle;

/// <summary>A clock that always runs below the nearest group clock above it.</summary>
public sealed class GroupLocalClock : GroupGlobalClock
{
    public GroupLocalClock() => SetParentType(ParentType.GROUP);
}
