/*
 * Carries the fight's state into the cockpit and status views: values are first written to a
 * view's entity, then the view is set from it. ListenForCockpit must run before events have any
 * effect here. Status and party changes only raise flags, which RefreshWhatChanged turns into a
 * single redraw, while combo, talent, drops and the like are shown as their events arrive. The
 * element field takes a longer path: in a room a local event is sent out or dropped, and only the
 * remote one changes the field and its display.
 */
namespace Tarnel.Battle;

/// <summary>Keeps the cockpit true. Statuses change many times in a frame, and are shown once at its end.</summary>
public sealed class PlayingCockpit(BattleMainPlayingState fight) : PlayingPart(fight)
{
    /// <summary>
    /// The field takes no further element at this count, and AddElement enables the attack button
    /// on reaching it.
    /// </summary>
    public const int ChargesToFill = 3;
    private const int TutorialElementLevel = 3;

    /// <summary>A talent that comes and goes is named once in so many seconds.</summary>
    private const float TalentSeconds = 30;

    /// <summary>
    /// Maps a skill's id to the battle's elapsed time at which its name was last shown.
    /// </summary>
    private readonly Dictionary<long, float> _toldTalents = [];
    private bool _hasStatusChanged, _hasPartyChanged;

    /// <summary>
    /// Several handlers only pass on to the fight or the party part, so a switch asked for by event
    /// takes the same path as one made by hand.
    /// </summary>
    public void ListenForCockpit()
    {
        Listeners.Add<BattleChangeStatus>(_ => _hasStatusChanged = true);
        Listeners.Add<BattleChangePartyInfo>(_ => _hasPartyChanged = true);
        Listeners.Add<BattleForceBuddySwitch>(forced => Fight.Party.ShowSwitch(forced.SlotId, BattleTeamData.ActiveType.InActive1));
        Listeners.Add<BattleAIBuddySwitchEvent>(wish => Fight.Party.SwitchMember(wish.SlotId, wish.TargetType));
        Listeners.Add<BattleAutoModeChanged>(_ => ShowAutoMode());
        Listeners.Add<BattleDisableActionEvent>(_ => Fight.SetLockAction(true));
        Listeners.Add<BattleEnableActionEvent>(_ => Fight.SetLockAction(false));
        Listeners.Add<BattleChangeElementAttackEvent>(OnChangeElementAttack);
        Listeners.Add<BattleElementAttackButtonEnableEvent>(e =>
            Cockpit.aumraField.SetEnabledSpiritMagicButton(e.Enable));
        Listeners.Add<BattleComboEvent>(combo => ShowCombo(combo.ComboCount));
        Listeners.Add<BattleComboEndEvent>(_ => Status.combo.Out());
        Listeners.Add<BattleComboDameUpEvent>(ShowComboBonus);
        Listeners.Add<BattlePassiveSkillEvent>(ShowTalent);
        Listeners.Add<BattleItemDropEvent>(drop => ShowDropCount(drop.TotalDropCount));
        Listeners.Add<BattleDyingOverlayEvent>(crisis => Status.ShowDyingOverlay(crisis.State));
        Listeners.Add<BattleUIVisibleEvent>(OnUIVisible);
        Listeners.Add<BattleSetTouchEnable>(touch =>
        {
            Cockpit.SetTouchEnable(touch.IsEnable);
            Status.SetTouchEnable(touch.IsEnable);
        });
    }

    /// <summary>Has the next picture show what has changed in a way that no event tells.</summary>
    public void NoteStatusChange() => _hasStatusChanged = true;
    public void NotePartyChange() => _hasPartyChanged = true;

    public void RefreshWhatChanged()
    {
        // The flags stay set during a pause, so a change made in it is shown by the first call
        // afterwards.
        if (BattleClocks.Root.Paused) return;
        // The party comes first because its redraw covers the status too and clears both flags.
        if (_hasPartyChanged) RefreshParty();
        else if (_hasStatusChanged) RefreshStatus();
    }

    /// <summary>
    /// Also called directly after a change of teams, without waiting for the flags. The ring is
    /// filled before the cockpit is set, so that one Set carries both.
    /// </summary>
    public void RefreshParty()
    {
        _hasPartyChanged = _hasStatusChanged = false;
        Cockpit.entity.Set(Battle.Party);
        FillRing();
        Cockpit.Set(Cockpit.entity);
        // Works the lock out anew from the current player's ailments, as the player may be another
        // than when it was last set.
        Fight.SetLockAction(Player.AilmentEfficacyController.HasDisableActionEfficacy());
    }

    private void RefreshStatus()
    {
        _hasStatusChanged = false;
        Cockpit.entity.SetStatus(Battle.Party);
        foreach (var team in Cockpit.party.Teams)
        {
            // A team's panel may lack its second reserve, and either reserve its status, hence the
            // null checks; the entity itself was filled by SetStatus above.
            team.status.Set(team.entity.status);
            team.sub.subMemberStatus?.Set(team.entity.sub.subMemberStatus);
            team.sub2?.subMemberStatus?.Set(team.entity.sub2.subMemberStatus);
        }
        if (Fight.IsMulti) RefreshRoomEntries();
        RefreshRing();
    }

    private void RefreshRoomEntries()
    {
        // Zip ends with the shorter list, so an entry without a record is left untouched.
        foreach (var (i, (entry, record))
            in Cockpit.multiPlayer.parties.Zip(Cockpit.entity.multiPlayer.parties).Index())
        {
            // Entries count from 0 and the other teams' slots from 2: entry 0 shows slot 2, entry
            // 1 slot 3. Where no team holds the slot, the entry stays as it was.
            if (Battle.FindBattleTeamData(i + 2) is not { } team) continue;
            entry.Set(record);
            entry.SetDead(team.ActiveMember.IsDead);
        }
    }

    /// <summary>
    /// Redraws the ring alone, for a turned page or a change of status.
    /// </summary>
    public void RefreshRing()
    {
        FillRing();
        Cockpit.commandMenu.Set(Cockpit.entity.commandMenu);
    }

    /// <summary>
    /// Writes only to the entity; the caller has to set the view afterwards, or nothing is seen.
    /// </summary>
    private void FillRing()
    {
        var ring = Cockpit.entity.commandMenu;
        ring.canCharge = Player.CanCharge;
        if (Quest.BattleUIRingCmdType == UIBattleConstant.CommandType.ITEM) ring.Set(Battle.Items);
        else ring.Set(Battle.CurrentPlayerData!);
    }

    public void ShowAutoMode()
    {
        Status.entity.autoButton.mode = (XIUIBattleCockpitAutoButton.Mode)Battle.AutoMode;
        Status.autoButton.Set(Status.entity.autoButton);
    }

    public static void ShowDropCount(int count) =>
        Status.dropItemAmount.Set(Status.entity.dropItemAmount = $"{count}");

    /// <summary>
    /// A count of 1 or less is no combo and is ignored. A count of 2 normally brings the display
    /// in, and 3 counts it up if it is still playing; otherwise it comes in again.
    /// </summary>
    private static void ShowCombo(int count)
    {
        if (count <= 1) return;
        Status.entity.combo.count = count;
        Status.combo.Set(Status.entity.combo);
        if (Status.combo.isPlaying) Status.combo.CountUp();
        else Status.combo.In();
    }

    private static void ShowComboBonus(BattleComboDameUpEvent step)
    {
        // Turns the ratio into the percentage gained: 1.25 gives 25. Halves go to the even number,
        // so 1.125 gives 12.
        Status.entity.comboBonus.bonus = MathF.Round(step.ComboDamageRatio * 100 - 100);
        Status.comboBonus.Set(Status.entity.comboBonus);
        Status.comboBonus.In();
    }

    /// <summary>So that one knows why one suddenly strikes harder. Those of companions would only be noise.</summary>
    private void ShowTalent(BattlePassiveSkillEvent held)
    {
        // Drops a talent without an owner or a name, and that of anyone but the current player.
        if (held is not { Owner: { } owner, Skill: { Id: var id, Name: { Length: > 0 } name } }
            || owner != Battle.CurrentPlayer) return;
        // Told at 100 seconds, a talent is silent until 130. Being held back doesn't renew the
        // time, so one that triggers constantly is still named again.
        if (_toldTalents.TryGetValue(id, out var told) && Battle.ElapsedTime < told + TalentSeconds) return;
        _toldTalents[id] = Battle.ElapsedTime;
        Status.entity.talent.talentName = name;
        Status.talent.Set(Status.entity.talent);
        Status.talent.In();
    }

    public void ShowRankingScore()
    {
        Status.entity.rankingScore.totalScore = Battle.Ranking.GetRankingScore();
        Status.rankingScore.Set(Status.entity.rankingScore);
        Status.rankingScore.Show();
    }

    /// <summary>All but invisible, they still take touches.</summary>
    private static void OnUIVisible(BattleUIVisibleEvent wish)
    {
        // The two ways are independent: what was hidden by its alpha stays faint if it's shown by
        // the active flag, so a pair of events should agree on Interactive.
        if (wish.Interactive) Cockpit.canvasGroup.Alpha = Status.canvasGroup.Alpha = wish.Visible ? 1 : 0.01f;
        else Cockpit.Object.ActiveSelf = Status.Object.ActiveSelf = wish.Visible;
    }

    private void OnChangeElementAttack(BattleChangeElementAttackEvent change)
    {
        // In the tutorial the main member of team 1 gives the element, whatever the event says. A
        // null giver adds nothing.
        var giver = Tutorial is null
            ? PlayerHolder.Instance!.GetCharacterData(change.TeamId, change.MemberType)
            : Battle.FindBattleTeamDataByTeamId(1)?.Main;
        // A local event never touches the field in a room. The master, or an event with a debug
        // level, sends it on; for others it ends here.
        if (Roomnet.InRoom && !change.IsRemote)
        {
            if (Roomnet.IsMasterClient || change.DebugLevel > 0) TellRoom(change, giver);
            return;
        }
        // A reset needs no giver. With three elements already there a further one is ignored,
        // though the display is still refreshed.
        if (change.Reset) Fight.ElementField.Clear();
        else if (giver is not null && Fight.ElementField.Count < ChargesToFill) AddElement(change, giver);
        RefreshElementField(Roomnet.InRoom ? change.TargetAttribute : AttributeType.None);
    }

    /// <summary>In a room it counts only when it comes back, numbered by the master and the same for all.</summary>
    private void TellRoom(BattleChangeElementAttackEvent change, BattleCharacterData? giver)
    {
        // A reset is sent without a new target or number.
        if (!change.Reset)
        {
            // The target is worked out as if the element were already in: two in the field and the
            // giver's make a list of three. The field itself waits for the event to return.
            List<AttributeType> elements = [.. Fight.ElementField.Select(given => given.AttributeType)];
            if (giver is not null) elements.Add(giver.Data.AttributeType);
            change.TargetAttribute = BattleSpecialAttackData.CalculateTargetAttribute(elements);
            change.MagicSpecialId++;
        }
        RaiseEventSender.SendBattleChangeElementEvent(change);
    }

    private void AddElement(BattleChangeElementAttackEvent change, BattleCharacterData giver)
    {
        var given = new BattleSpecialAttackData(giver);
        // The tutorial's fixed level goes before a debug level, and without either the giver's own
        // counts, raised to at least 1.
        given.Level = Tutorial is not null ? TutorialElementLevel
            : change.DebugLevel > 0 ? change.DebugLevel
            : Math.Max(1, given.Level);
        Fight.ElementField.Add(given);
        // Only the element that fills the field goes on: with two there before, this is the third.
        if (Fight.ElementField.Count < ChargesToFill) return;
        // Stored before the event is raised, so that whoever reacts to the enabled button finds
        // the number that belongs to this filling.
        Battle.ElementAttack.MagicSpecialId = change.MagicSpecialId;
        SoundManager.Instance.PlayReadyMagicSpecialVoice(Battle.CurrentPlayerData!.Data.SoundId);
        BattleManager.Raise(new BattleElementAttackButtonEnableEvent { Enable = true });
        Lessons.Tell(BattleMoment.ElementFieldFull);
    }

    public void RefreshElementField(AttributeType target)
    {
        var field = Cockpit.entity.aumraField;
        // An empty field has its entity reset before it is set, so that nothing of the earlier
        // elements is left.
        if (Fight.ElementField.Count == 0) field.Reset();
        field.Set(Fight.ElementField, target);
        Cockpit.aumraField.Set(field);
    }
}
