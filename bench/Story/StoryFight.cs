using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Tests.Battle;

namespace Tarnel.Bench.Story;

/// <summary>Who holds the controls.</summary>
internal enum Hands
{
    Nobody, Auto, Good, Average,

    /// <inheritdoc cref="GoodPlayer.IsHasty"/>
    Hasty,

    /// <summary>With those whom the opening gives, at the first level. He only strikes.</summary>
    Novice,

    /// <summary>The same keys again and again, whatever is on the screen.</summary>
    Blind,

    /// <summary>The attack key, and nothing else.</summary>
    OneKey,
}

/// <summary>What an enemy is to the party.</summary>
internal enum Rank { Small, Leader, Boss }

/// <param name="Name">As 3-4; of other roads the last four digits of the id.</param>
/// <param name="Power">What is suggested.</param>
/// <param name="HasBoss">At its end.</param>
internal sealed record StoryChapter(long Id, string Name, int Power, bool HasBoss);

/// <summary>One quest of the story, or only its last stage by a fresh party, and what is fought there.</summary>
/// <param name="Strength">Of the party, against what is suggested.</param>
/// <param name="PartySize">The three mains first, then their partners.</param>
/// <param name="Companion">Who must come along, by the last digits of the person; 0 for nobody.</param>
internal sealed record StoryFight(
    StoryChapter Chapter, Hands Hands, int Seed, bool IsLastStageOnly = false, bool HasTalents = false,
    int PartySize = StoryParty.Members, int Companion = 0,
    bool SavesElementAttack = false, double Strength = 1)
{
    public bool IsWon { get; set; }

    /// <summary>For its time; none where it was lost.</summary>
    public QuestTimeRank Rank { get; set; }

    /// <summary>What the server would hear.</summary>
    public BattleResultData Result { get; set; } = new();

    /// <summary>Of each stage, with enemies about: the walks between are left out.</summary>
    public List<double> Stages { get; } = [];

    public double Seconds => Stages.Sum();

    public long Dealt { get; set; }

    /// <summary>By the member whom the player steers.</summary>
    public long DealtByLeader { get; set; }

    public int ElementAttacks { get; set; }

    /// <summary>The largest share of the last stage's boss that one attack has taken, with all its hits.</summary>
    public double LargestBlow { get; set; }

    /// <summary>For how many seconds a boss was out of the picture at most.</summary>
    public double BossGone { get; set; }

    /// <summary>For how many seconds the last stage's boss neither announced a blow nor gathered for one, at most.</summary>
    public double BossHarmless { get; set; }

    /// <summary>For how many seconds no blow could take anything from the last stage's boss, at most.</summary>
    public double BossHeld { get; set; }

    /// <summary>For how many seconds the member whom the player steers ran without getting anywhere, at most.</summary>
    public double RunsOnTheSpot { get; set; }

    /// <summary>The ways in which the last stage's boss fought, each with its seconds and the party's health at its end.</summary>
    public List<(string Mode, double Seconds, double Health)> Parts { get; } = [];

    /// <summary>What the party has left at its end, all members together.</summary>
    public double Health { get; set; }

    /// <summary>Of the leader's full MP, when the last stage begins; none where nobody got there.</summary>
    public double? MpAtLastStage { get; set; }

    /// <summary>What each announced attack took from whom it struck, in shares of his full health.</summary>
    public List<AnnouncedBlow> Blows { get; } = [];

    public override string ToString() =>
        $"{Chapter.Name} {Hands,-6} seed {Seed}{(IsLastStageOnly ? ", last stage" : "")}{(HasTalents ? ", talents" : "")}: "
        + $"{(IsWon ? "won" : $"lost in stage {Stages.Count}")} in {Seconds,4:0} s, by stage {string.Join('+', Stages.Select(one => $"{one:0}"))}; "
        + $"{Dealt / Seconds,5:0} damage a second, {100.0 * DealtByLeader / Dealt,2:0} % by the leader; "
        + $"{ElementAttacks,2} element attacks, {100 * MpAtLastStage ?? 0,3:0} % MP at the last stage, "
        + $"{100 * Health,3:0} % health at the end, boss gone for {BossGone:0.0} s, harmless for {BossHarmless:0.0} s, "
        + $"held for {BossHeld:0.0} s, {RunsOnTheSpot:0.0} s on the spot, "
        + $"{100 * LargestBlow:0.0} % of him by one attack; "
        + $"party of {PartySize}: combo of {Result.ComboMaxCount}, "
        + $"{Result.Characters.Sum(log => log.deadCount)} falls, "
        + $"{Result.Characters.Sum(log => log.abnormalStatusCount)} ailments, "
        + $"{Result.Characters.Sum(log => log.consumeTotalHp)} damage taken, {Result.ClearTime} s on the clock, {Rank}"
        + (Result.IsDefeatBossWithElementAttack ? ", boss felled by an element attack" : "")
        + (Parts.Count > 2 ? $"; {string.Join(", ", Parts.Select(part => $"{part.Mode} {part.Seconds:0} s to {100 * part.Health:0} %"))}" : "");
}

internal sealed record AnnouncedBlow(Rank Rank, long EnemyId, string Attack, double Share);
