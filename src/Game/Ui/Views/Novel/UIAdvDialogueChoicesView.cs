/*
 * Lists the answers of a dialogue and reports the chosen one after a short animation. A tap goes
 * through the cell's button, which checks lockAction before it calls OnPressed; DummyTap calls
 * OnPressed directly and so works under the lock. OnPressed plays the flash and the scaling, and
 * entity.onClick is invoked only when the scaling has ended.
 */
namespace VkoUI;

/// <summary>The answers that the player chooses between.</summary>
public sealed partial class UIAdvDialogueChoicesView : UIClassBase
{
    [Part] public readonly XIUIAdvDialogueChoicesCellList choices;

    /// <summary>While it holds, taps choose nothing: auto mode is about to.</summary>
    public bool lockAction { get; private set; }

    public void LockAction() => Lock(true);
    public void UnlockAction() => Lock(false);

    /// <summary>Presses an answer as a tap would, also while locked.</summary>
    public void DummyTap(int index) => choices.list.ElementAtOrDefault(index)?.OnPressed();

    private void Lock(bool isLocked)
    {
        lockAction = isLocked;
        // Reaches the cells that are in the list at this moment, so the choices have to be set
        // before the lock.
        foreach (var cell in choices.list) cell.lockAction = isLocked;
    }
}

public sealed class XIUIAdvDialogueChoicesCellList
    : XIUIDataListBase<XIUIAdvDialogueChoicesCell, XIUIAdvDialogueChoicesCell.Entity>;

public sealed partial class XIUIAdvDialogueChoicesCell : XIUICustomBase
{
    private const float Held = 1.025f, Pressed = 0.975f;

    [Part] private readonly XIUIText text;

    [Field] private readonly UIButton _button;
    [Field] private readonly SceneObject _container;
    [Field] private readonly Image _flash;

    /// <summary>
    /// Also mutes the button while locked, since a tap that chooses nothing shouldn't sound like
    /// one that does.
    /// </summary>
    public bool lockAction { get; set => _button.playSe = !(field = value); }

    /// <summary>It flashes and gives way, and then the choice counts.</summary>
    public void OnPressed()
    {
        World.Tweens.Run(_flash, 1f, 0, 0.25f, static (flash, alpha) => flash.RendererAlpha = alpha).With(Ease.CubicIn);
        // Shrinks from 1.025 to 0.975 in 0.05 seconds and returns to 1 in a thirtieth, so onClick
        // comes after about 0.08 seconds, while the flash of 0.25 seconds is still fading.
        Scale(Held, Pressed, 0.05f).With(Ease.QuadOut)
            .Then(() => Scale(Pressed, 1, 1 / 30f).Then(() => entity.onClick?.Invoke()));
    }

    protected override void OnFirstSet()
    {
        _flash.RendererAlpha = 0;
        // A locked answer stays at its size under the finger, so that it doesn't look as if it
        // could be chosen.
        _button.onDown += () => SetScale(_container, lockAction ? 1 : Held);
        _button.onExit += () => SetScale(_container, 1);
        _button.onClick += () =>
        {
            if (!lockAction) OnPressed();
        };
    }

    private static void SetScale(SceneObject scaled, float scale) => scaled.Transform.LocalScale = new(scale, scale, 1);

    private Tween Scale(float from, float to, float seconds) =>
        World.Tweens.Run(_container, from, to, seconds, SetScale);

    public partial class Entity
    {
        public Action? onClick;
    }
}
