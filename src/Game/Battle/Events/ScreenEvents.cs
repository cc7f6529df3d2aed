namespace Tarnel.Battle;

// What the battle asks of the screen.

public sealed class BattleDyingOverlayEvent { public UIBattleCockpitGameStatusView.DyingState State; }

public sealed class BattleMessageEvent
{
    public string Message = "";
    public UIBattleConstant.MessageType MessageType = UIBattleConstant.MessageType.INFORMATION;

    /// <summary>How long it stays at least, for one that takes reading.</summary>
    public float Seconds;

    /// <summary>Puts the message of a label on the bar. What an enemy says may push it aside.</summary>
    public static void Tell(string label, params ReadOnlySpan<object?> args) => TellFor(0, label, args);

    /// <summary>For what is said only once, and must be known.</summary>
    public static void TellNews(string label, params ReadOnlySpan<object?> args) => TellFor(1, label, args);

    public static void TellFor(float seconds, string label, params ReadOnlySpan<object?> args) =>
        EventDispatcher.I.RaiseEvent(new BattleMessageEvent
        {
            Message = GameServices.Get<MessageRepository>().GetMessage(label, args), Seconds = seconds,
        });
}

public sealed class BattleSetTouchEnable { public bool IsEnable; }

public sealed class BattleUIEvent
{
    public enum EventType { UI_FADE_OUT, UI_FADE_IN, BATTLE_TITLE_OUT, BATTLE_TITLE_IN, BATTLE_TITLE_IN_BOSS }

    [Field] public EventType Type;
    [Field] public float FadeTime = 0.5f;
}

public sealed class BattleUIVisibleEvent { public bool Visible, Interactive = true; }
