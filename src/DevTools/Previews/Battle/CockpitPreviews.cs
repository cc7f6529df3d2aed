/*
 * Previews the battle cockpit with sample teams and commands in place of a running battle. Loading
 * fetches the samples, CreateEntity turns them into an entity, and the Wire methods attach
 * callbacks that change the samples, refill the entity and set the view again. _party holds the
 * current line-up, so a switch of members or teams is made there first and then copied to the
 * entity. The co-op preview inherits all this and changes the mode and the steps.
 */
using DummyUIData;
using static VkoUI.UIBattleConstant;
using CommandType = VkoUI.UIBattleConstant.CommandType;
using SlotState = VkoUI.XIUIBattleCockpitCommandSlot.State;

namespace VkoUI;

public class UIBattleCockpitViewTestController : BattlePreview<UIBattleCockpitView, UIBattleCockpitView.Entity>
{
    /// <summary>
    /// The line-up as it stands now. Callbacks reorder it, and FillParty reads it afresh each time.
    /// </summary>
    private BattlePartyData _party = null!;
    private BattleCommandData _commands = null!;

    protected virtual GameMode Mode => GameMode.SINGLE;

    /// <summary>
    /// The steps build on each other: Fenna comes forward by reversing group1, then Odrick by
    /// exchanging group1 with group2. Moving a step changes what the later checks find.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Attack by key", "key J"),
        CheckLogged("onTapedAttackButton"),
        Step("Hold the attack", "keydown J"),
        CheckLogged("onLonTapedAttackButton"),
        Step("Let go", "keyup J"),
        CheckLogged("onLonTapedEndAttackButton"),
        Step("Switch members", "click team1/sub/button"),
        Check("Fenna is in front", () => entity.party.team1.main.thumbImage == "Fenna"),
        Step("Take over the second team", "key D2"),
        Check("Odrick is in front", () => entity.party.team1.main.thumbImage == "Odrick"),
        Step("Turn to the items", "key Tab"),
        CheckLogged("Switch ITEM"),
        Step("Use one", "pause 0.2", "key K"),
        CheckLogged("Execute ITEM Command2"),
        Step("The cover takes the keys too", "pause 0.3", "key J"),
        CheckLogged("Execute ITEM Command2"),
        Step("Think better of it", "tap 960 600", "pause 0.3"),
        Step("A third element", FillElements),
        Step("The element attack", "pause 0.1", "key O"),
        CheckLogged("Execute Spirit FIRE Magic"),
        Step("A trial", () => view.SetTrialMode(true)),
    ];

    protected override async Task OnLoadAsync()
    {
        // Both fields are set before the base load because CreateEntity reads them through
        // FillParty and FillRing. The party is copied since switching reorders its groups and
        // arrays; the commands are only read, so they are shared.
        var samples = (await CreateAsync("gallery/parts/BattleSamples", Object)).Get<BattleSamples>()!;
        (_party, _commands) = (samples.Party.Copy(), samples.Commands);
        await base.OnLoadAsync();
        view.messageBar.In();
    }

    protected override UIBattleCockpitView.Entity CreateEntity()
    {
        // The spirit button's callback looks up entity when clicked, not while this object is
        // being built. It therefore logs the element that FillElements puts in later.
        var sample = new UIBattleCockpitView.Entity
        {
            gameMode = Mode,
            messageBar = { message = "Forty Lamps", messageType = MessageType.SKILL },
            aumraField =
            {
                aumra1 = { level = 2, attributeType = UIConstant.AttributeType.FIRE },
                aumra2 = { level = 5, attributeType = UIConstant.AttributeType.WIND },
                button = { onClick = () => Log($"Execute Spirit {entity.aumraField.spiritMagic.attributeType} Magic") },
            },
            pcSelection = { text = "Who shall have it?" },
            touchCover = { area = { onClick = CloseDetails } },
            multiPlayer = { parties = [.. Enumerable.Range(0, 5).Select(Guest)] },
            stampWindow = { tables = [StampTable(1, 5), StampTable(6, 3)] },
        };
        FillParty(sample.party);
        FillRing(sample.commandMenu, CommandType.SKILL);
        Wire(sample.party);
        Wire(sample.commandMenu);
        return sample;
    }

    /// <summary>
    /// Stamp names are padded to three digits: StampTable(6, 3) gives 006, 007 and 008. The click
    /// reads cell.stamp at that moment and shows it on the first team.
    /// </summary>
    private XIUIBattleCockpitStampTable.Entity StampTable(int first, int count) => new()
    {
        cells = CreateTable<XIUIBattleCockpitStampCell.Entity>(count, (i, cell) =>
            (cell.stamp, cell.onClick) = ($"{first + i:000}", () => view.party.team1.ShowStamp(cell.stamp))),
    };

    /// <summary>
    /// Rewrites the three teams from _party but leaves their callbacks alone, so it can run again
    /// after every switch without wiring anew.
    /// </summary>
    private void FillParty(XIUIBattleCockpitParty.Entity party)
    {
        foreach (var (i, team) in new[] { party.team1, party.team2, party.team3 }.Index())
        {
            // The position in pcDataList decides who is main, not entryCategory. The index stays
            // within 0 to 2, so the group is never null.
            var (main, sub) = (_party.GetGroupByIndex(i)!.pcDataList[0], _party.GetGroupByIndex(i)!.pcDataList[1]);
            Fill(team.main, main);
            Fill(team.sub, sub);
            // The third place is filled from group3's second member in each team.
            Fill(team.sub2, _party.group3.pcDataList[1]);
            // The values are floats, so the divisions keep their fractions; the maxima must not be
            // zero. The SP gauge runs to 5: 50 of 100 gives 2.5. The HP alert reads the share
            // stored just before it, so 199 of 1000 raises it and 200 doesn't.
            var status = team.status;
            (status.hpGauge.par, status.hpValue) = (main.hp / main.maxhp, $"{main.hp}/{main.maxhp}");
            (status.mpGauge.par, status.mpValue) = (main.mp / main.maxmp, $"{main.mp}/{main.maxmp}");
            (status.spGauge.from, status.spValue) = (main.sp / main.maxsp * 5, $"{main.sp}%");
            (status.isChargedSP, status.isAlertHP) = (main.sp >= main.maxsp, status.hpGauge.par < 0.2f);
            status.additionalEffect.effectList =
                [.. main.effectList.Select(type => new BattleAdditionalEffect { efficacyType = type })];
        }

        static void Fill(XIUIBattleCockpitPartyTeamUnit.Entity cell, BattlePartyData.PCData member)
        {
            (cell.thumbImage, cell.attributeType, cell.weaponType) =
                (member.thumb, member.attributeType, member.weaponType);
            // The default is written too, because a cell that showed a fallen member may get a
            // living one after a switch.
            cell.condition = member.hp > 0 ? default : XIUIBattleCockpitPartyTeamUnit.Condition.DEAD;
            cell.subMemberStatus.hpGauge.par = member.hp / member.maxhp;
            cell.subMemberStatus.spGauge.from = member.sp / member.maxsp * 5;
        }
    }

    /// <summary>
    /// Fills three slots from the list for the type. It runs at the start with skills and again
    /// whenever the ring is switched.
    /// </summary>
    private void FillRing(XIUIBattleCockpitRingCommand.Entity ring, CommandType type)
    {
        var list = type == CommandType.ITEM ? _commands.itemList : _commands.skillList;
        foreach (var (i, slot) in new[] { ring.command1, ring.command2, ring.command3 }.Index())
        {
            var command = list.GetDataByIndex(i);
            (slot.thumbImage, slot.consumingPoint) = (command?.assetPath, command?.consumingAmount);
            // A slot without a command is disabled. The third one, if it has a command, is shown
            // as short of points so that this state can be seen too.
            slot.state = command is null ? SlotState.DISABLED : i == 2 ? SlotState.SHORTAGE_CONSUME_POINT
                : SlotState.ENABLED;
            // The index belongs to this turn of the loop, so each slot keeps its own: the second
            // logs Command2. The kind comes from the view and picks the list in OpenDetails.
            slot.onExecuteActionCommand = kind =>
            {
                Log($"Execute {kind} Command{i + 1}");
                OpenDetails(kind, i);
                view.partyCollection.BringToFrontOfHierarchy();
            };
        }
    }

    /// <summary>
    /// Clicks only ask the view to switch. The data changes when the view calls onUpdateTeam,
    /// through Change.
    /// </summary>
    private void Wire(XIUIBattleCockpitParty.Entity party)
    {
        party.team1.main.button.onClick = party.team1.sub.button.onClick = () => view.party.team1.SwitchMainUnit(1);
        party.team1.sub2.button.onClick = () => view.party.team1.SwitchMainUnit(2);
        party.team2.main.button.onClick = () => view.party.ChangeTeam(view.party.team2);
        party.team3.main.button.onClick = () => view.party.ChangeTeam(view.party.team3);
        // Reversing the array exchanges main and sub but keeps the same records, with their
        // elements and effects.
        party.team1.onUpdateTeam = () => Change(() => Array.Reverse(_party.group1.pcDataList));
        // The groups trade places, so the first team still shows group1, which now holds the
        // members taken over.
        party.team2.onUpdateTeam = () => Change(() => (_party.group1, _party.group2) = (_party.group2, _party.group1));
        party.team3.onUpdateTeam = () => Change(() => (_party.group1, _party.group3) = (_party.group3, _party.group1));

        // The order matters: the line-up changes, the entity is refilled from it, and only then
        // does the view get the entity.
        void Change(Action change)
        {
            change();
            FillParty(party);
            view.party.Set(party);
        }
    }

    private void Wire(XIUIBattleCockpitRingCommand.Entity ring)
    {
        // The same ring entity is refilled and set again, so the callbacks attached here survive
        // the switch.
        ring.onTapedCommandSwitchButton = type =>
        {
            Log($"Switch {type}");
            FillRing(ring, type);
            view.commandMenu.Set(ring);
        };
        ring.onTapedDetailsSlots = OpenDetails;
        ring.onTapedSelectDetailsSlots = (_, _) => CloseDetails();
        // A long tap opens the ring's own details besides the panel; CloseDetails closes both.
        ring.onLongTapedCommandSlots = (type, slot) =>
        {
            OpenDetails(type, slot);
            view.commandMenu.OpenCommandDetails();
        };
    }

    /// <summary>
    /// The slot must hold a command, as the lookup is taken to be non-null. A command without a
    /// name gets no picture; otherwise the path starts with Item or Skill according to the list.
    /// </summary>
    private void OpenDetails(CommandType type, int slot)
    {
        var (isItem, panel) = (type == CommandType.ITEM, entity.pcSelection);
        var command = (isItem ? _commands.itemList : _commands.skillList).GetDataByIndex(slot)!;
        (panel.name, panel.description) = (command.name, command.description);
        panel.thumb = command.name == "" ? "" : $"{(isItem ? "Item" : "Skill")}/{command.assetPath}";
        view.touchCover.In();
        view.pcSelection.Initialize(panel);
    }

    /// <summary>
    /// Undoes OpenDetails and also what its callers may have added: the ring's details, and the
    /// party brought to the front.
    /// </summary>
    private void CloseDetails()
    {
        view.touchCover.Out();
        view.pcSelection.Out();
        view.commandMenu.CloseCommandDetails();
        view.partyCollection.SendToBackOfHierarchy();
    }

    /// <summary>
    /// Gives the third place and the spirit magic the same element, which the next step expects in
    /// the log as FIRE.
    /// </summary>
    private void FillElements()
    {
        var field = entity.aumraField;
        field.aumra3.attributeType = field.spiritMagic.attributeType = UIConstant.AttributeType.FIRE;
        (field.aumra3.level, field.spiritMagic.level) = (1, 3);
        view.aumraField.Set(field);
    }
}

public sealed class UIBattleCockpitViewMultiTestController : UIBattleCockpitViewTestController
{
    protected override string About => "The cockpit in co-op: one team of three, the other players, and stamps.";
    protected override GameMode Mode => GameMode.MULTI;

    /// <summary>
    /// Stamps and deaths go straight to the view's parts, so the entity's guests keep their values.
    /// The last step binds its method while the list is built, so the view must exist by then.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Open the stamps", "click stampButton/button", "pause 0.2"),
        Step("Send one", "click carouselRect/cells/button"),
        Check("The window has closed", () => !entity.stampButton.isSelected),
        Step("A guest answers", () => view.multiPlayer.parties[1].ShowStamp("003")),
        Step("Another falls", () => view.multiPlayer.parties[3].SetDead(true)),
        Step("Pick a target", view.partyCollection.BringToFrontOfHierarchy),
    ];
}
