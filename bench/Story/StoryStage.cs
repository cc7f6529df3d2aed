/*
 * Plays a fight frame by frame, without drawing, and writes what it measures into the StoryFight
 * it is given. Play resets the fight's fields, lends a party, enters the quest and steps the world
 * until IsOver. Begin runs when the stage changes and hooks up the damage events; Steer runs on
 * playing frames, lets the chosen hands act and takes the samples. The damage handlers gather hits
 * in _blows and _taken, and CloseBlows moves finished blows to the fight. The chapter searches use
 * the same game, and HasBoss chooses quests in it, so they belong between fights, not within one.
 */
using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Models;
using Tarnel.Tests.Battle;

namespace Tarnel.Bench.Story;

/// <summary>Plays one fight, from the village and back, and writes down what happens in it.</summary>
internal sealed class StoryStage : IDisposable
{
    /// <summary>
    /// Fifteen minutes at 60 frames a second, 54,000 frames. A fight that runs out of them counts
    /// as not won, as its step isn't "Clear".
    /// </summary>
    private const int MostFrames = 60 * 60 * 15;

    /// <summary>Without a player a crowd that is only held stands for as long as the quest lasts.</summary>
    private const double MostSecondsHeld = 180;

    private readonly TestBattle _test = new();

    /// <summary>What one attack has taken so far from one fighter.</summary>
    private readonly Dictionary<(int Enemy, string Victim, string Attack), (AnnouncedBlow Blow, float Since)>
        _blows = [];

    /// <summary>What the attacks of one kind have taken from the boss, one after the other.</summary>
    private readonly Dictionary<(int Attacker, AttackGroup Kind), (double Share, float Last)> _taken = [];

    /// <summary>
    /// Set at the start of Play; the handlers and Steer rely on it, so none of them may run before.
    /// </summary>
    private StoryFight _fight = null!;
    private GoodPlayer _player = null!;
    /// <summary>
    /// Frames in a row with the boss out of the picture, not attacking, or held. A count falls to 0
    /// when its state ends, and the fight keeps the longest in seconds: 90 frames are 1.5.
    /// </summary>
    private int _gone, _harmless, _held;
    private Treadmill _run = null!;

    public TestBattle Test => _test;

    public void Play(StoryFight fight)
    {
        (_fight, _gone, _harmless, _held, _run) = (fight, 0, 0, 0, new());
        _player = new()
        {
            SavesElementAttack = fight.SavesElementAttack, IsAverage = fight.Hands == Hands.Average,
            IsHasty = fight.Hands == Hands.Hasty,
        };
        // Lives only as long as this call, because the handlers write into this fight's numbers
        // and mustn't count the next one's.
        using var listeners = new EventListeners();
        // One skill after the other is more than one attack.
        listeners.Add<BattleUseSkillEvent>(_ => _taken.Clear());
        listeners.Add<BattleEnemyDamageEvent>(OnEnemyHit);
        listeners.Add<BattleUseElementAttackEvent>(_ => fight.ElementAttacks++);
        // The seed moves the party's start by three places: with six members and no companion,
        // seed 0 lends fighters 0 to 5 and seed 1 fighters 3 to 8, counted round the list.
        if (fight.Hands == Hands.Novice) StoryParty.LendFirst(_test);
        else StoryParty.Lend(_test, (int)(fight.Strength * StoryFights.Strength * fight.Chapter.Power), fight.Seed * 3,
            fight.HasTalents ? 1 : 0, fight.PartySize, fight.Companion);
        _test.Enter(fight.Chapter.Id, fight.Seed, asksServer: false);
        if (fight.IsLastStageOnly) _test.Quest.GoToStage(_test.Quest.stages!.Length - 1);
        for (var (frame, stage) = (0, -1); frame < MostFrames && !IsOver(); frame++)
        {
            if (_test.Step == "Playing")
            {
                // The stage starts at -1, so the first playing frame begins one even at index 0.
                // Begin has to come before Steer, which adds its time to the entry that Begin
                // appends.
                if (stage != _test.Quest.currentStageIndex) Begin(stage = _test.Quest.currentStageIndex);
                Steer();
            }
            _test.World.Step(draw: false);
        }
        (fight.IsWon, fight.Result) = (_test.Step == "Clear", _test.Battle.BattleResultData);
        if (fight.IsWon)
        {
            var masters = _test.Game.Get<Masters>();
            // A chapter without a row of time ranks gets the default rank.
            fight.Rank = masters.QuestTimeRank.Find(masters.QuestChapter.Require(fight.Chapter.Id).MasterQuestTimeRankId)
                ?.RankOf(fight.Result.ClearTime) ?? default;
        }
        // Closes the blows still open, whatever their age, so that they are recorded and _blows is
        // empty for the next fight.
        CloseBlows(float.MaxValue);
        _test.Leave();
    }

    public void Dispose() => _test.Dispose();

    private bool IsOver()
    {
        if (_test.Step is "Clear" or "Failed") return true;
        // Looks only at the stage played last: [50, 181] ends the fight, while an empty list
        // doesn't match.
        if (_fight is { Hands: Hands.Nobody, Stages: [.., > MostSecondsHeld] }) return true;
        return _test.Step == "Playing" && _test.Battle is { IsLose: true, InQuest: false };
    }

    private void Begin(int stage)
    {
        _fight.Stages.Add(0);
        foreach (var member in _test.Battle.Members)
        {
            if (member.Ctrl is { } unit) unit.OnDamage += hit => OnHit(unit, hit);
        }
        // What follows concerns the last stage alone. Clearing _taken drops the sums left by an
        // earlier fight, whose keys could be the same.
        if (stage != _test.Quest.stages!.Length - 1) return;
        _taken.Clear();
        if (_test.Battle.GetFirstPriorityBoss()?.Ctrl is { } boss) boss.OnDamage += hit => OnBossHit(boss, hit);
        if (_test.Battle.CurrentPlayerData is { } leader)
            _fight.MpAtLastStage = (double)leader.CurrentMp / Math.Max(1, leader.OriginMp);
    }

    private void Steer()
    {
        var battle = _test.Battle;
        var mode = _fight.Hands == Hands.Auto ? BattleAutoMode.AUTO : BattleAutoMode.SEMI_AUTO;
        // Frames on which nobody could act end here, so they add nothing to the stage's seconds or
        // to the counts below.
        if (!GoodPlayer.IsToPlay(battle, mode)) return;
        // Auto and Nobody match none of these branches: no key is pressed for them, but the frame
        // is still measured.
        if (_fight.Hands is Hands.Good or Hands.Average or Hands.Hasty) _player.Play(battle);
        else if (_fight.Hands == Hands.Novice) GoodPlayer.OnlyStrike(battle);
        else if (_fight.Hands == Hands.Blind) BlindPlayer.Play(battle);
        else if (_fight.Hands == Hands.OneKey) BlindPlayer.Strike(battle);
        _fight.Stages[^1] += 1 / 60.0;
        if (battle.CurrentPlayer is { } hero) _run.Watch(hero);
        _fight.RunsOnTheSpot = _run.Seconds;
        _gone = BattleSight.IsBossInPicture(_test.World) ? 0 : _gone + 1;
        _fight.BossGone = Math.Max(_fight.BossGone, _gone / 60.0);
        var members = battle.Members.ToList();
        // The party's health as one share: 300 and 100 left of 500 each give 0.4. Max keeps an
        // empty party from dividing by zero.
        _fight.Health = members.Sum(one => (double)one.CurrentHp) / Math.Max(1, members.Sum(one => one.OriginHp));
        // A blow stays open for three seconds from its first hit. One begun at 10.0 still takes a
        // hit at 12.5 and is closed once the time has passed 13.
        CloseBlows(battle.ElapsedTime - 3);
        if (_test.Quest.currentStageIndex != _test.Quest.stages!.Length - 1
            || battle.GetFirstPriorityBoss()?.Ctrl is not { AIController: { } ai } boss)
        {
            return;
        }
        Follow($"{ai.CurrentAIMode}");
        _harmless = boss is { BreakParam.IsChargeAction: true } or { Prediction.IsAttackAnimeContinuous: true } ? 0 : _harmless + 1;
        _fight.BossHarmless = Math.Max(_fight.BossHarmless, _harmless / 60.0);
        _held = boss.IsHeld ? _held + 1 : 0;
        _fight.BossHeld = Math.Max(_fight.BossHeld, _held / 60.0);
    }

    /// <summary>
    /// Adds a frame to the current part, or opens a new one when the mode differs from the last.
    /// Modes A, A, B, A give three parts, as a return to A isn't joined to the first. Health is
    /// overwritten each time, so it ends as the health at the part's close.
    /// </summary>
    private void Follow(string mode)
    {
        if (_fight.Parts.Count == 0 || _fight.Parts[^1].Mode != mode) _fight.Parts.Add((mode, 0, 0));
        _fight.Parts[^1] = (mode, _fight.Parts[^1].Seconds + 1 / 60.0, _fight.Health);
    }

    private void OnEnemyHit(BattleEnemyDamageEvent hit)
    {
        _fight.Dealt += hit.Damage;
        if (hit.CharacterUniqueId == _test.Battle.CurrentPlayer?.CharacterUniqueId) _fight.DealtByLeader += hit.Damage;
    }

    /// <summary>
    /// Adds up the hits of one attack on one member as shares of his full health: 100 and then 150
    /// of 1000 make one blow of 0.25. Hits whose sender isn't an enemy in the midst of an attack
    /// animation are left out. The time kept is that of the first hit.
    /// </summary>
    private void OnHit(CharacterUnitController victim, IDamage hit)
    {
        if (_test.Battle.Enemies.Find(enemy => enemy.Ctrl is { } unit && unit.SenderId == hit.SenderId)?.Ctrl is not
            {
                Prediction.IsAttackAnimeContinuous: true,
                TimelineAnimator.CurrentAnimation.Id: { } attack,
            } attacker)
        {
            return;
        }
        var key = (hit.SenderId, victim.CharacterUniqueId, attack);
        var share = (double)hit.DamageValue / victim.Parameters.MaxHp;
        _blows[key] = _blows.TryGetValue(key, out var running)
            ? (running.Blow with { Share = running.Blow.Share + share }, running.Since)
            : (new(RankOf(attacker), attacker.GetUnitId(), attack, share), _test.Battle.ElapsedTime);
    }

    private void OnBossHit(EnemyUnitController boss, IDamage hit)
    {
        const float pause = 1.5f;
        var (key, now) = ((hit.SenderId, hit.AttackGroup), _test.Battle.ElapsedTime);
        // The time compared is that of the latest hit, so a chain lasts while its gaps stay under
        // the pause: 0.02 at 10, 11 and 12 seconds makes 0.06. Normal attacks are not chained, and
        // an unknown key yields a share of 0.
        var before = _taken.GetValueOrDefault(key) is var last && now - last.Last < pause && hit.AttackGroup != AttackGroup.Normal
            ? last.Share
            : 0;
        var share = before + (double)hit.DamageValue / boss.Parameters.MaxHp;
        _taken[key] = (share, now);
        _fight.LargestBlow = Math.Max(_fight.LargestBlow, share);
    }

    private void CloseBlows(float since)
    {
        // The copy lets the loop remove entries from the dictionary it goes through.
        foreach (var (key, running) in _blows.Where(one => one.Value.Since < since).ToList())
        {
            _fight.Blows.Add(running.Blow);
            _blows.Remove(key);
        }
    }

    /// <summary>The main story's on Hard and beyond.</summary>
    public List<StoryChapter> FindHardChapters()
    {
        var masters = _test.Game.Get<Masters>();
        return [.. masters.QuestChapter.DataList.Where(row => row is { Difficulty: not QuestChapterDifficulty.Normal,
                    ChapterType: not QuestChapterType.Story }
                && masters.QuestEpisode.Require(row.MasterQuestEpisodeId).EpisodeType == QuestEpisodeType.Main)
            .Select(row => new StoryChapter(row.MasterQuestChapterId, $"{row.MasterQuestChapterId % 10_000}",
                row.RecommendCombatPower, HasBoss(row)))];
    }

    /// <summary>Of the story's battles, in their order; or the first and the last of every other road.</summary>
    /// <param name="wantsAll">Of the other roads too.</param>
    public List<StoryChapter> FindChapters(bool isStory, bool wantsAll = false)
    {
        var masters = _test.Game.Get<Masters>();
        // With isStory false this is the whole remainder, the main story's harder chapters
        // included.
        var found = masters.QuestChapter.DataList
            .Where(row => row is { ChapterType: not QuestChapterType.Story, RecommendCombatPower: > 0,
                    PlayModeType: not PlayModeType.Multi }
                && isStory == (row.Difficulty == QuestChapterDifficulty.Normal && masters.QuestEpisode
                    .Require(row.MasterQuestEpisodeId).EpisodeType == QuestEpisodeType.Main));
        if (!isStory && !wantsAll)
        {
            // A road is an episode at one difficulty. Distinct keeps a road of a single chapter
            // from being listed twice.
            found = found.GroupBy(row => (row.MasterQuestEpisodeId, row.Difficulty))
                .SelectMany(road => new[] { road.First(), road.Last() }.Distinct());
        }
        return [.. found.Select(row => new StoryChapter(
            row.MasterQuestChapterId, NameOf(row), row.RecommendCombatPower, HasBoss(row)))];

        // For the story, the hundreds digit of the episode and the chapter's number: episode 1203
        // with chapter 5 is "2-5".
        string NameOf(MasterQuestChapter row) => isStory
            ? $"{row.MasterQuestEpisodeId / 100 % 10}-{row.ChapterNum}"
            : $"{row.MasterQuestChapterId % 10_000}";
    }

    /// <summary>
    /// Chooses the chapter in the running game to learn its enemies, and leaves it chosen. Only the
    /// last stage is searched for a boss.
    /// </summary>
    private bool HasBoss(MasterQuestChapter row)
    {
        _test.Game.Await(_test.Quick.ChooseAsync(row.MasterQuestChapterId));
        return _test.Quest.QuestEnemies![^1].stageEnemyDatas
            .Exists(enemy => _test.Game.Get<Masters>().Enemy.Require(enemy.enemyId).Boss);
    }

    /// <summary>
    /// Bosses are told apart first, so one with durability 8 still ranks as Boss.
    /// </summary>
    private Rank RankOf(EnemyUnitController enemy) => enemy.IsBoss ? Rank.Boss
        : _test.Game.Get<Masters>().Enemy.Require(enemy.GetUnitId()).MasterEnemyDurabilityId == 8 ? Rank.Leader
        : Rank.Small;
}
