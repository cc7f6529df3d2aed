namespace Tarnel.Battle;

/// <summary>Where the teams stand when a stage begins.</summary>
public sealed class StageCharacterSpawnPositions
{
    private const int MostOfSmallParty = 3;

    [Field] public StageCharacterSpawnPositionData[] threeMemberSpawnPositions = [], sixMemberSpawnPositions = [];

    /// <summary>For those who come in through a numbered way; the first is number 1.</summary>
    [Field] public ExploreStageCharacterSpawnPositionData[] exprolerSpawnPositions = [];

    public StageCharacterSpawnPositionData[] For(int teams, int spawnPointNumber) => teams > MostOfSmallParty
        ? sixMemberSpawnPositions
        : exprolerSpawnPositions.ElementAtOrDefault(spawnPointNumber - 1)?.spawnPositions ?? threeMemberSpawnPositions;
}

public sealed record StageCharacterSpawnPositionData(Vector3 spawnPosition, Direction direction = Direction.Right);

public sealed record ExploreStageCharacterSpawnPositionData(StageCharacterSpawnPositionData[] spawnPositions);
