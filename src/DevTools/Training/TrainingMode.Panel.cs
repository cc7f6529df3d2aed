/*
 * Draws the sandbox's controls anew on each call and acts on a click in the same pass, so what
 * must last between calls is kept in fields. Draw picks the page of the current tab, or the open
 * list in its place. Open fills that list from any rows, and DrawOptions filters, pages and
 * finally closes it. Settings go through Switch, which writes the field and then calls
 * ApplySettings; changes of units go through the loading methods of the class.
 */
namespace Tarnel;

// The panel. A list that is open takes the place of its page.
public sealed partial class TrainingMode
{
    private const int MostOptions = 12;

    private const float Width = 480, Top = 116;

    private enum Tab { Units, Rules, View, Moves }

    private Tab _tab;
    /// <summary>
    /// Null means that no list is open; an empty array is an open list without rows.
    /// </summary>
    private (string Text, Action Choose)[]? _options;
    private string _filter = "", _notice = "";
    private int _firstOption;
    /// <summary>
    /// Set once an animation has been chosen; until then "Play again" does nothing.
    /// </summary>
    private Action? _replay;

    private void Draw(Gui gui)
    {
        if (_battle.CurrentState != BattleManager.State.QUEST_START) return;
        gui.FontSize = 20;
        // Keeps 16 from the right edge: on a layer 1920 wide the panel begins at 1424.
        using var area = gui.Area(new Rect(gui.Layer.Size.X - Width - 16, Top, Width, gui.Layer.Size.Y - Top));
        using var box = gui.Box();
        using (gui.Row("top"))
        {
            // Both flags mean hidden, while the toggles mean shown, so each is turned round twice.
            _config.uiDisable = !gui.Toggle("Sandbox", !_config.uiDisable);
            _config.uiGain = !gui.Toggle("Actions", !_config.uiGain);
            if (gui.Button("Leave")) World.Messages.Publish(new OutGameTransition(UIIndex.Home));
        }
        // Drawn before the return below, so the actions stay at hand when the rest of the panel is
        // hidden.
        if (!_config.uiGain) DrawActions(gui);
        if (_config.uiDisable) return;
        var tab = gui.Choice("", _tab);
        // Changing the tab also closes an open list, which would otherwise cover the new page.
        if (tab != _tab) (_tab, _options) = (tab, null);
        if (_options is not null) DrawOptions(gui, _options);
        else if (_tab == Tab.Units) DrawUnits(gui);
        else if (_tab == Tab.Rules) DrawRules(gui);
        else if (_tab == Tab.View) DrawView(gui);
        else DrawMoves(gui);
        if (_notice.Length > 0) gui.Heading(_notice);
    }

    private void DrawActions(Gui gui)
    {
        using var row = gui.Row("actions");
        if (gui.Button("Charge (F)")) AllChargePoint();
        if (gui.Button("Flip (E)")) FlipEnemy();
        if (gui.Button("Reset (R)")) ResetPosition();
        if (gui.Button("Kill allies")) KillAllies();
    }

    private void DrawUnits(Gui gui)
    {
        foreach (var team in _battle.Party.OrderBy(team => team.SlotId)) DrawSlot(gui, team);
        // The first enemy stands for the foe. Without one, the rest of the page is left out,
        // including the button that saves the line-up.
        if (_battle.Enemies is not [{ StageEnemyData.enemyId: var enemyId }, ..]) return;
        gui.Label($"{GetMasterEnemyString(_masters.Enemy.Require(enemyId))}  Lv.{_enemyLevel}");
        using (gui.Row("foe"))
        {
            if (gui.Button("Enemy"))
                Open(_masters.Enemy.DataList, GetMasterEnemyString, row =>
                    LoadEnemyAsync(row.MasterEnemyId, _enemyLevel));
            if (gui.Button("Level"))
            {
                // The range starts at 0 and takes a count, so the one added makes the highest
                // level part of the list.
                Open(Enumerable.Range(0, TrainingModeConfiguration.MaxEnemyLevel + 1), level => $"Lv{level}",
                    level => LoadEnemyAsync(enemyId, level));
            }
            if (gui.Button("Reload")) LoadEnemyAsync(enemyId, _enemyLevel).Forget();
        }
        if (!gui.Button("Keep this line-up")) return;
        TrainingModeConfiguration.Save(
            _path, [.. _battle.Party.Select(team => team.ActiveMember.CharacterId)], enemyId, _enemyLevel);
        _notice = "The sandbox will open with these.";
    }

    private void DrawSlot(Gui gui, BattleTeamData team)
    {
        var (slot, current) = (team.SlotId, _masters.Character.Require(team.ActiveMember.CharacterId));
        gui.Label(GetMasterCharacterString(current));
        using var row = gui.Row($"slot{slot}");
        if (gui.Button($"Player{slot}"))
        {
            Open(_masters.Character.DataList.Where(TrainingModeConfiguration.CanFight),
                GetMasterCharacterString, one => ChangePlayer(slot, one));
        }
        if (gui.Button($"Weapon{slot}"))
        {
            // Offers only weapons of the type that the slot's present character uses.
            Open(_masters.Weapon.DataList.Where(weapon => weapon.WeaponType == current.WeaponType),
                GetMasterWeaponString, weapon => ChangeWeapon(slot, weapon));
        }
        if (gui.Button("Reload")) ChangePlayer(slot, current).Forget();
    }

    private void DrawRules(Gui gui)
    {
        Switch(gui, "Party can't fall", ref _config.playerUndead);
        Switch(gui, "Enemy can't fall", ref _config.enemyUndead);
        Switch(gui, "PartyAI", ref _config.playerAI);
        Switch(gui, "EnemyAI", ref _config.enemyAI);
        Switch(gui, "Endless charge", ref _config.chargeInfinite);
        Switch(gui, "Endless element attacks", ref _config.magicSpecialInfinite);
        Switch(gui, "Endless items", ref _config.itemInfinite);
        Switch(gui, "Endless skills", ref _config.skillInfinite);
        Switch(gui, "Field mode", ref _config.normalMode);
        Switch(gui, "Weapon templates", ref _config.weaponPrefab);
        Switch(gui, "Fixed battle time", ref _config.fixedBattleTime);
    }

    private void DrawView(Gui gui)
    {
        Switch(gui, "Cut-ins", ref _config.cutin);
        Switch(gui, "Hide the cockpit", ref _config.uiVisible);
        Switch(gui, "Low spec", ref _config.sgLowMode);
        if (gui.Button("Statuses")) DebugUnitState.ShowAll(!DebugUnitState.AreShown);
        Switch(gui, "Free camera", ref _config.freeCamera);
        var zoom = gui.Slider("Zoom", _config.zoom, VirtualCameraManager.UserMinZoom, VirtualCameraManager.UserMaxZoom);
        // An untouched slider gives back the value it was given. Returning here keeps the settings
        // from being applied on every draw.
        if (zoom == _config.zoom) return;
        // Else the camera would choose by itself.
        (_config.zoom, _config.freeCamera) = (zoom, true);
        ApplySettings();
    }

    private void DrawMoves(Gui gui)
    {
        using var row = gui.Row("moves");
        if (gui.Button("PlayerAnim")) OpenAnimations(_battle.CurrentPlayer);
        if (gui.Button("EnemyAnim")) OpenAnimations(Enemy);
        if (gui.Button("Play again")) _replay?.Invoke();
    }

    /// <summary>
    /// The setting comes by reference so that the configuration's own field is changed before
    /// ApplySettings runs. Nothing is applied unless the toggle was clicked.
    /// </summary>
    private void Switch(Gui gui, string text, ref bool setting)
    {
        if (gui.Toggle(text, setting) == setting) return;
        setting = !setting;
        ApplySettings();
    }

    private void OpenAnimations(UnitController? unit)
    {
        // There may be no such unit at the moment; then no list opens.
        if (!unit.Exists()) return;
        // The choice is stored as the replay and run at once. It holds on to this unit, so "Play
        // again" plays on it even if another has become current.
        Open(unit.TimelineAnimator.Animations, animation => animation.Id, animation =>
        {
            (_replay = () => PlayAnimation(unit, animation.Id))();
            return Task.CompletedTask;
        });
    }

    private void Open<T>(IEnumerable<T> rows, Func<T, string> textOf, Func<T, Task> choose)
    {
        // The texts are made once, when the list opens, while a choice runs only when clicked. Its
        // task isn't awaited, since drawing can't wait for a load.
        _options = [.. rows.Select(row => (textOf(row), (Action)(() => choose(row).Forget("The sandbox's choice"))))];
        (_filter, _firstOption) = ("", 0);
    }

    private void DrawOptions(Gui gui, (string Text, Action Choose)[] options)
    {
        var filter = gui.TextField("Filter", _filter);
        // A new filter goes back to the first page, as the old position may lie beyond the shorter
        // list.
        if (filter != _filter) (_filter, _firstOption) = (filter, 0);
        // The comparison is ordinal, so upper and lower case differ.
        var matches = Array.FindAll(options, option => option.Text.Contains(filter, StringComparison.Ordinal));
        using (gui.Row("paging"))
        {
            if (gui.Button("Previous")) _firstOption = Math.Max(0, _firstOption - MostOptions);
            // With 30 matches the pages begin at 0, 12 and 24; from 24 the next would begin at 36,
            // so the button does nothing.
            if (gui.Button("Next") && _firstOption + MostOptions < matches.Length) _firstOption += MostOptions;
            if (gui.Button("Close")) _options = null;
        }
        foreach (var (i, option) in matches.Skip(_firstOption).Take(MostOptions).Index())
        {
            // Rows are named by their place on the page, from option1 to option12, whatever they
            // show.
            using var row = gui.Row($"option{i + 1}");
            if (!gui.Button(option.Text)) continue;
            // Closed before the choice runs, so that a list opened by the choice itself would stay
            // open. The loop goes on over the array it was given, which clearing the field doesn't
            // touch.
            _options = null;
            option.Choose();
        }
    }
}
