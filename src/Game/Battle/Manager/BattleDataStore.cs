/*
 * Keeps a snapshot of the running battle as one entry in the preferences and lays it over the
 * battle of the next stage. SaveDataStore gathers it from BattleManager.Instance into the private
 * records; LoadDataStore gets it back through Read and writes it onto a battle whose party and
 * item slots must already be set up, since both are matched by position. Loading leaves the entry
 * in place, except on a first stage, where it is deleted unused.
 */
using System.Text.Json;
using MemberType = Tarnel.Battle.BattleTeamData.MemberType;

namespace Tarnel.Battle;

/// <summary>
/// Every stage has a scene and units of its own; this carries the running quest from one to the next.
/// </summary>
public static class BattleDataStore
{
    public const string Key = "Tarnel.BattleDataStore";

    private static readonly PrefsRepository Prefs = new();

    /// <summary>
    /// After this Read finds no key, and LoadDataStore leaves the battle as it is.
    /// </summary>
    public static void ClearDataStore()
    {
        BattleLogger.Log("BattleDataStore: インゲームデータをクリア");
        Prefs.DeleteKey(Key);
    }

    public static void SaveDataStore()
    {
        BattleLogger.Log("BattleDataStore: インゲームデータを保存");
        // Has to be called while the battle still exists; without one nothing is written and an
        // older entry stays.
        if (BattleManager.Instance is not { } battle) return;
        var (attack, ranking) = (battle.ElementAttack, battle.Ranking);
        Prefs.Set(Key, new Stored(
            [.. battle.Party.Select(Keep)], battle.Items, attack.SpecialAttackDatas, battle.BattleResultData,
            battle.AutoModeEnabled, battle.MoveAssistEnabled, battle.ElapsedTime, attack.ElementAttackAttribute,
            ranking.TotalPlayerDealtDamage, ranking.TotalPlayerTakenDamage));
    }

    /// <summary>What a damaged entry lacks stays as the stage has set it up.</summary>
    public static void LoadDataStore(QuestInfo questInfo)
    {
        BattleLogger.Log("BattleDataStore: インゲームデータを読込");
        // Comes before the check for the first stage, so a first stage with nothing stored passes
        // without an error in the log.
        if (BattleManager.Instance is not { } battle || Read() is not { } stored) return;
        if (questInfo.isFirstStage)
        {
            DefaultLogger.LogError("[LoadDataStore] 初回ステージでインゲームデータをロードしている.");
            DefaultLogger.LogError("[LoadDataStore] フェイルセーフのためインゲームデータをクリア");
            ClearDataStore();
            return;
        }
        // Goes before the auto mode is set below, as that setter calls SetupAiMode on
        // CurrentPlayerData when the value changes.
        RestoreParty(battle, stored.Teams ?? []);
        foreach (var (slot, kept) in battle.Items.Zip(stored.Items ?? []))
        {
            BattleLogger.LogFormat(
                "アイテム個数調整 {0} {1} -> {2} 個", slot.GetItemData()?.Name, slot.Count, kept.Count);
            (slot.Count, slot.DefaultCount, slot.Found) = (kept.Count, kept.DefaultCount, kept.Found);
        }
        // Appended to what the battle already holds, as the damage totals below are added, so a
        // second load in the same stage would count both twice.
        battle.ElementAttack.SpecialAttackDatas.AddRange(stored.SpecialAttackDatas ?? []);
        battle.BattleResultData = stored.BattleResultData ?? battle.BattleResultData;
        battle.ElementAttack.ElementAttackAttribute = stored.ElementAttackAttribute;
        battle.ElapsedTime = stored.ElapsedTime;
        (battle.AutoModeEnabled, battle.MoveAssistEnabled) = (stored.AutoModeEnabled, stored.MoveAssistEnabled);
        battle.Ranking.AddTotalPlayerDealtDamage(stored.DealtDamage);
        battle.Ranking.AddTotalPlayerTakenDamage(stored.TakenDamage);
    }

    private static Stored? Read()
    {
        try
        {
            // A missing key and unreadable JSON both come out as null, so a broken entry costs the
            // progress but doesn't stop the stage.
            return Prefs.HasKey(Key) ? Prefs.Get<Stored>(Key) : null;
        }
        catch (JsonException e)
        {
            DefaultLogger.LogWarning($"What the last stage left can't be read: {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// A member without a controller is kept with a null Status; RestoreParty then gives back its
    /// charge and leaves its gauges alone.
    /// </summary>
    private static Team Keep(BattleTeamData team) => new(
        team.SlotId, team.Name, team.WaitContinue, team.ActiveMemberType, team.InActiveMember1Type,
        [.. team.Members.Select(member =>
            new Member(member.CurrentChargePoint, member.Ctrl?.Parameters.Current.StatusData, member.OriginHp,
                member.OriginMp))]);

    private static void RestoreParty(BattleManager battle, List<Team> teams)
    {
        // Half of a party would leave two teams in one slot.
        if (teams.Count != battle.Party.Count) return;
        foreach (var (team, kept) in battle.Party.Zip(teams))
        {
            (team.SlotId, team.Name, team.WaitContinue) = (kept.SlotId, kept.Name ?? "", kept.WaitContinue);
            // The kept order comes first. Only when the members have their health back can it be
            // seen whether the active one is dead; then the first living member takes the lead and
            // the kept one is next. With nobody alive the kept order stands.
            team.RestoreOrder(kept.Active, kept.Next);
            foreach (var (member, was) in team.Members.Zip(kept.Members ?? []))
            {
                member.CurrentChargePoint = was.ChargePoint;
                if (was.Status is null || member.Ctrl?.Parameters is not { } parameters) continue;
                // What raised the maxima isn't there yet. When it comes, it keeps the gauges as full as they are.
                was.Status.Hp = Share(was.Status.Hp, was.MaxHp, parameters.MaxHp);
                // Scaled to the new maximum: 100 of 300 becomes (100 * 250 + 299) / 300 = 84 of
                // 250. Zero stays zero, so the rounding revives nobody.
                was.Status.Mp = Share(was.Status.Mp, was.MaxMp, parameters.MaxMp);
                parameters.Current.StatusData = was.Status;
            }

            // One who fell as the stage ended has not been replaced yet.
            if (team.ActiveMember.IsDead
                && Array.FindIndex(team.Members, member => !member.IsDead) is >= 0 and var next)
                team.RestoreOrder((MemberType)next, kept.Active);
        }
        // Waits until every team has its final order, as a fallen member may have been replaced in
        // the loop above; the camera follows for the same reason.
        foreach (var member in battle.Members) member.SetupAiMode();
        battle.ResetFollowTargetCam();
    }

    /// <summary>Rounded up, so that nobody falls between two stages, or lacks the last point for a skill.</summary>
    private static int Share(int value, int oldMax, int newMax) =>
        oldMax < 1 ? value : (int)(((long)value * newMax + oldMax - 1) / oldMax);

    /// <summary>
    /// MaxHp and MaxMp hold the member's OriginHp and OriginMp at the time of saving, the base from
    /// which Share scales.
    /// </summary>
    private sealed record Member(float ChargePoint, UnitStatusData? Status, int MaxHp, int MaxMp);

    private sealed record Team(
        int SlotId, string? Name, bool WaitContinue, MemberType Active, MemberType Next, List<Member>? Members);

    /// <summary>
    /// The lists and the result are nullable because an entry can be readable and still lack them;
    /// LoadDataStore then takes an empty list or the battle's own result.
    /// </summary>
    private sealed record Stored(
        List<Team>? Teams, List<BattleItemSlotData>? Items, List<BattleSpecialAttackData>? SpecialAttackDatas,
        BattleResultData? BattleResultData, bool AutoModeEnabled, bool MoveAssistEnabled, float ElapsedTime,
        AttributeType ElementAttackAttribute, int DealtDamage, int TakenDamage);
}
