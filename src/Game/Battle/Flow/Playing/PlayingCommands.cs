/*
 * Turns a click on the command ring into a skill, an item, a description or a question for a
 * target. OnClickCommandSlot looks the slot up with Describe, then shows the panel, reports what
 * is lacking, asks, or executes at once. While a target is asked for, the command waits in a field
 * until ChooseTarget executes it or EndSelection drops it. ShowSelection and EndSelection belong
 * together: the one pauses the game and brings in the touch cover, the other undoes both.
 */
using CommandType = VkoUI.UIBattleConstant.CommandType;

namespace Tarnel.Battle;

/// <summary>Skills and items, and the choice of whom they are for.</summary>
public sealed class PlayingCommands(BattleMainPlayingState fight) : PlayingPart(fight)
{
    /// <summary>
    /// The skill page's slot for the step. Skill numbers lie this much below their slots, so slot 2
    /// holds skill 1; item slots aren't shifted.
    /// </summary>
    private const int StepSlot = 1;

    /// <summary>The command that waits for its target.</summary>
    private Command? _pending;

    /// <summary>
    /// While this holds, the ring refuses clicks, and clicks on party panels choose a target
    /// instead of switching.
    /// </summary>
    public bool IsAsking => _pending is not null;

    /// <summary>Whose skill is described.</summary>
    private CharacterUnitController? _skillUser;

    /// <summary>Uses a slot of the ring, or only tells what it holds.</summary>
    /// <returns>Whether its description is shown.</returns>
    public bool OnClickCommandSlot(CommandType type, int slot, bool execute)
    {
        if (!Fight.IsLive || _pending is not null || !Player.PlayerInputClient.Enabled) return false;
        // Only skills depend on this; items can be used without it.
        if (type == CommandType.SKILL && !Fight.TakesCommands) return false;
        // The step has no description and is handled before execute is looked at.
        if (type == CommandType.SKILL && slot == StepSlot)
        {
            Player.ButtonStep();
            return false;
        }
        if (Describe(type, slot) is not { } command) return false;
        // Describing comes before the check for a lack, so a command that can't be used now can
        // still be read about.
        if (!execute) ShowSelection(command, "");
        else if (command.Lack is { } lack)
        {
            EndSelection();
            BattleMessageEvent.Tell(lack, command.Name);
        }
        else if (command.Effect?.NeedsSelect() == true) AskForTarget(command);
        else Execute(command, Battle.FindBattleTeamData(1)!);
        // Reached by lacking and asking commands as well: for execute the answer is false even
        // when the panel is open with a question.
        return !execute;
    }

    /// <summary>
    /// Gives null for an empty slot or another type. The lack is worked out here once: an item
    /// count below 1, or for a skill first the missing use and then the missing MP, so only the
    /// first reason is told.
    /// </summary>
    private Command? Describe(CommandType type, int slot)
    {
        if (type == CommandType.ITEM && Battle.GetItemData(slot) is { } item)
        {
            return new(type, slot, item.Name, item.Description, $"Item/{item.Icon}",
                BattleMaster.Instance.GetEfficacyGroupData(item.EfficacyGroupId),
                Battle.GetItemCount(slot) < 1 ? "BattleMassage.ShortOfItem" : null);
        }
        if (type != CommandType.SKILL || Battle.CurrentPlayerData!.Data.GetSkillData(slot - StepSlot) is not { } skill)
            return null;
        return new(type, slot - StepSlot, skill.Name, skill.Description, $"Skill/{skill.Icon}", skill.EfficacyGroupData,
            !Player.HasUseFor(slot - StepSlot) ? "BattleMassage.NobodyToStrike"
            : Player.CanPayFor(slot - StepSlot) ? null : "BattleMassage.ShortOfMP");
    }

    private void ShowSelection(Command command, string hint)
    {
        Fight.PauseGameForSingle(true);
        // Remembered for skills only, so that DropSkillOfAnother closes the panel when the player
        // changes; an item's panel stays.
        _skillUser = command.Type == CommandType.SKILL ? Player : null;
        var panel = Cockpit.entity.pcSelection;
        (panel.name, panel.description, panel.thumb, panel.text) =
            (command.Name, command.Description, command.Icon, hint);
        Cockpit.touchCover.In();
        Cockpit.pcSelection.Set(panel);
        Cockpit.pcSelection.In();
    }

    private void AskForTarget(Command command)
    {
        // Set before the panel opens, and from here on the ring takes no further command until the
        // selection ends.
        _pending = command;
        ShowSelection(command, Messages.GetMessage("BattleMassage.Select"));
        Cockpit.partyCollection.BringToFrontOfHierarchy();
        // Entries of the other parties can't be touched for a command meant for the own party;
        // EndSelection enables them again.
        foreach (var entry in Cockpit.multiPlayer.parties) entry.SetEnabled(!command.IsForOwnParty);
        Lessons.Tell(BattleMoment.TargetAsked);
    }

    /// <summary>One who can't be chosen leaves the question open.</summary>
    public void ChooseTarget(int slotId)
    {
        if (_pending is not { } command || Battle.FindBattleTeamData(slotId) is not { } team) return;
        // Repeats the rule of the disabled entries, since choices also come from the team panels.
        if (Fight.IsMulti && command.IsForOwnParty && !team.IsMultiMyParty) return;
        if (!team.ActiveMember.IsDead)
        {
            Execute(command, team);
            return;
        }
        // The command is still pending; only the hint changes, naming the fallen member.
        var panel = Cockpit.entity.pcSelection;
        panel.text = Messages.GetMessage("BattleMassage.Select.Fallen", team.ActiveMember.Data.Name);
        Cockpit.pcSelection.Set(panel);
    }

    private void Execute(Command command, BattleTeamData target)
    {
        // Ends the pause and clears the question before the command is carried out. For one used
        // directly, without a panel, this does nothing.
        EndSelection();
        if (command.Type == CommandType.SKILL)
        {
            // The callback only raises the flag for a later redraw, here and for items alike.
            Player.TryUseSkill(command.Index, target.TeamId, Fight.Display.NoteStatusChange);
            return;
        }
        Player.UseItem(command.Index, target.TeamId, Fight.Display.NoteStatusChange);
        // After an item the ring returns to the skills.
        Cockpit.commandMenu.SwitchCommandType(CommandType.SKILL);
        Lessons.Tell(BattleMoment.ItemUsed);
    }

    public void OnClickTouchCover()
    {
        if (Lessons.Lock(BattleControl.TouchCover)) return;
        EndSelection();
        Cockpit.commandMenu.SwitchCommandType(CommandType.SKILL);
    }

    /// <summary>Without a selection it leaves the battle's time alone: a cut-in may be holding that.</summary>
    public void EndSelection()
    {
        // The cover's state stands for the whole selection, so calling this twice, or with nothing
        // open, is harmless.
        if (!Cockpit.touchCover.IsShown) return;
        (_pending, _skillUser) = (null, null);
        Fight.PauseGameForSingle(false);
        Cockpit.partyCollection.SendToBackOfHierarchy();
        Cockpit.touchCover.Out();
        Cockpit.pcSelection.Out();
        Cockpit.commandMenu.CloseCommandDetails();
        foreach (var entry in Cockpit.multiPlayer.parties) entry.SetEnabled(true);
    }

    /// <summary>In co-op play the fight goes on, and another may have to come in while the player still chooses.</summary>
    public void DropSkillOfAnother()
    {
        if (_skillUser is not null && _skillUser != Player) EndSelection();
    }

    public void OnSwitchPage(CommandType type)
    {
        if (!Fight.IsLive) return;
        // Under the lesson's lock the page becomes the items whatever was asked for, and the
        // changed type is also what is stored below.
        if (Lessons.Lock(BattleControl.SwitchButton)) Cockpit.commandMenu.SetCommandType(type = CommandType.ITEM);
        // Must be stored before the refresh, which reads it to decide between items and skills.
        Quest.BattleUIRingCmdType = type;
        Fight.Display.RefreshRing();
        Lessons.Tell(BattleMoment.PageSwitched);
    }

    /// <param name="Index">The item's slot, or the skill's number.</param>
    /// <param name="Lack">The label of the message that says why it can't be used.</param>
    private sealed record Command(
        CommandType Type, int Index, string Name, string Description, string Icon, EfficacyGroupData? Effect,
        string? Lack)
    {
        /// <summary>
        /// A command without an effect counts as unrestricted.
        /// </summary>
        public bool IsForOwnParty => Effect?.IsTargetMyPartyOnly() == true;
    }
}
