using System.Text.Json;
using Tarnel.Engine.Content;
using Tarnel.Server.Routes;

namespace Tarnel.Server.Rules;

/// <summary>An enemy on a stage, as far as the server cares.</summary>
public sealed record Placement(long enemyId, long questDropGroupId, Placement.Summoning? summonData, int level = 1)
{
    /// <summary>How often it can fall in one run.</summary>
    public int Lives => 1 + Math.Max(0, summonData?.repeatNum ?? 0);

    /// <summary>Its group has rows at some levels only; between two of them it runs straight.</summary>
    public int Hp(Masters master)
    {
        var group = master.Enemy.Require(enemyId).MasterEnemyStatusGroupId;
        var rows = master.EnemyStatus.MasterEnemyStatusGroupIdIndexer[group].ToList();
        var below = rows.FindLast(row => row.Level <= level) ?? rows[0];
        return rows.Find(row => row.Level > level) is { } above && above.Level > below.Level
            ? below.Hp + (int)((long)(above.Hp - below.Hp) * (level - below.Level) / (above.Level - below.Level))
            : below.Hp;
    }

    public sealed record Summoning(int repeatNum);
}

/// <summary>What the rules read of the content beside the tables. Used by one operation at a time.</summary>
public sealed class Documents(IContentSource content)
{
    private static readonly JsonSerializerOptions Json =
        new() { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly Dictionary<long, Placement[]> _placements = [];

    public IReadOnlyList<StandIn> StandIns => field ??=
        [.. Read<StandIn[]>("server/StandIns").Select((row, place) => row with { userId = StandIn.FirstId + place })];

    /// <summary>Each with its group of rewards.</summary>
    public IReadOnlyDictionary<string, long> SerialCodes =>
        field ??= Read<Dictionary<string, long>>("server/SerialCodes");

    /// <summary>Those of all its stages, in their order.</summary>
    public IReadOnlyList<Placement> PlacementsOf(MasterQuestChapter chapter, Masters master)
    {
        var group = chapter.MasterQuestStageGroupId;
        if (_placements.TryGetValue(group, out var known)) return known;
        var stages = master.QuestStage.MasterQuestStageGroupIdIndexer[group];
        return _placements[group] =
            [.. stages.SelectMany(stage => Read<Stage>(stage.EnemyDataPath!).stageEnemyDatas ?? [])];
    }

    private T Read<T>(string address)
    {
        var text = content.ReadAsync($"{address}.json").GetAwaiter().GetResult();
        return JsonSerializer.Deserialize<T>(text.AsSpan(), Json)!;
    }

    private sealed record Stage(Placement[]? stageEnemyDatas);
}
