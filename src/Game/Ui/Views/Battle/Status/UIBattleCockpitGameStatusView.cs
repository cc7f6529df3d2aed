/*
 * Holds the displays of the battle for others to fill, and itself handles the minimap, the go
 * sign, the overlay for dying members and the room for the stamp button. OnSet reacts only to a
 * change of the game mode. The other methods are called one by one, and ShowDyingOverlay remembers
 * its last state so that repeated calls do nothing.
 */
using static VkoUI.UIBattleConstant;

namespace VkoUI;

/// <summary>All that the player reads in a battle, and the buttons for auto play and the pause.</summary>
public sealed partial class UIBattleCockpitGameStatusView : BattleHudView
{
    /// <summary>How far the timer and the count of drops make way for the stamp button.</summary>
    private const float MARGIN = 84;

    [Part] public readonly XIUIBattleRankingScore rankingScore;
    [Field] public readonly XIUILoadAssetImage minimap;
    [Part] public readonly XIUIBattleComboBonus comboBonus;
    [Part] public readonly XIUIBattleCombo combo;
    [Part] public readonly XIUIBattleTalent talent;
    [Part] public readonly XIUIBattleTimer timer;
    [Part] public readonly XIUIText dropItemAmount;
    [Part] public readonly XIUIBattleCockpitAutoButton autoButton;
    [Part<XIUIButton.Entity>] public readonly XIUIButtonExtends menuButton;
    [Field] public readonly XIUIImageChanger goSign;
    [Part] public readonly XIUIBattleTimeRemainingAlert timeRemainingAlert;
    [Field] public readonly SceneObject dropItemIcon;
    [Field] private readonly RectTransform _moving, _goWord;
    [Field] private readonly SceneObject _go;
    [Field] private readonly ClipPlayer _crisisOverlay;
    private GameMode _gameMode;
    private DyingState _dying;

    public enum DyingState { NONE, PC_DYING, NPC_DYING, BOTH_DYING }

    public override void OnSet()
    {
        // The left side reads the old mode before the right side overwrites it, so the order of
        // the two matters.
        var (was, @is) = (_gameMode == GameMode.MULTI, (_gameMode = entity.gameMode) == GameMode.MULTI);
        // The shift is relative, so it may run only when the mode changes. Entering MULTI moves by
        // -84 and leaving it by 84, which brings it back to its start.
        if (was != @is) _moving.AnchoredPosition += new Vector2(@is ? -MARGIN : MARGIN, 0);
    }

    public void SetMiniMap(string loadId, Action? onComplete)
    {
        // Assigned before the load begins, so that a picture which is there at once isn't missed.
        // The caller's action runs first, then the map is shown only if it has an active display
        // object.
        minimap.onComplete = () =>
        {
            onComplete?.Invoke();
            ShowMiniMap(minimap.displayObject is { ActiveSelf: true });
        };
        minimap.Set(loadId);
    }

    /// <summary>
    /// Works through the opacity and leaves the object active. The CanvasGroup is added if there is
    /// none.
    /// </summary>
    public void ShowMiniMap(bool isShow) => minimap.Object.GetOrAdd<CanvasGroup>().Alpha = isShow ? 1 : 0;

    public void ShowGoSign(bool isBossStage)
    {
        // Switched off first, so that the object is activated anew even if the sign is already up.
        HideGoSign();
        goSign.Set(isBossStage);
        _go.ActiveSelf = true;
    }

    public void HideGoSign() => _go.ActiveSelf = false;

    /// <summary>1 points to the right. At -1 all of it is mirrored but its word, at 0 it can't be seen.</summary>
    public void TurnGoSign(int side) => _go.Transform.LocalScale = _goWord.LocalScale = new Vector3(side, 1, 1);

    public void ShowDyingOverlay(DyingState state)
    {
        // Callers may report the same state again and again without restarting the clip.
        if (state == _dying) return;
        // The object is activated before the clip is played on it. NONE only switches it off.
        _crisisOverlay.Object.ActiveSelf = (_dying = state) != DyingState.NONE;
        if (state == DyingState.NONE) return;
        _crisisOverlay.Play(
            state switch { DyingState.PC_DYING => "WaitPC", DyingState.NPC_DYING => "WaitNPC", _ => "Wait" });
    }

    [Spare] public void HideDyingOverlay() => ShowDyingOverlay(DyingState.NONE);

    public partial class Entity
    {
        public string? minimap;
        public GameMode gameMode;
    }
}
