namespace Tarnel.Battle;

/// <summary>A line in the message bar: that of the enemy's label, else of the id, else the marker's own.</summary>
public sealed class MessageBarSignal : FrameSignal<MessageBarReceiver>
{
    [Refers(Referent.Message)] public long MessageId { get; set; }
    [Refers(Referent.MessageLabel)] public string MessageLabel { get; set; } = "";
    [Field] public string Message { get; set; } = "";
    [Field] public UIBattleConstant.MessageType MessageType { get; set; } = UIBattleConstant.MessageType.INFORMATION;

    /// <summary>How long it stays at least, whatever follows: most of them ask for something.</summary>
    [Field] public float Seconds { get; set; } = 3;
}

public sealed class MessageBarReceiver : FrameReceiver<MessageBarSignal>
{
    /// <summary>The one message that has a place for the enemy's name.</summary>
    private const long NamingMessageId = 303130001;

    protected override void Receive(MessageBarSignal signal)
    {
        var id = UnitLabels.Message(Unit, signal.MessageLabel, signal.MessageId);
        var text = BattleMaster.Instance.MasterMessageContainer.Find(id)?.Message ?? signal.Message;
        if (id == NamingMessageId && Unit is EnemyUnitController enemy)
            text = Wording.Format(text, enemy.GetName());
        EventDispatcher.I.RaiseEvent(new BattleMessageEvent
        {
            Message = text, MessageType = signal.MessageType, Seconds = signal.Seconds,
        });
    }
}

/// <summary>Fades the cockpit or shows the stage's title.</summary>
public sealed class BattleUISignal : FrameSignal<BattleUIReceiver>
{
    [Field] public BattleUIEvent EventData { get; set; } = new();
}

public sealed class BattleUIReceiver : FrameReceiver<BattleUISignal>
{
    protected override void Receive(BattleUISignal signal) => EventDispatcher.I.RaiseEvent(signal.EventData);
}

/// <summary>A word to the unit itself, such as "HIDE_STATUS".</summary>
public sealed class SpecificMessageSignal : FrameSignal<SpecificMessageReceiver>
{
    [Field] public string Message { get; set; } = "";
}

public sealed class SpecificMessageReceiver : FrameReceiver<SpecificMessageSignal>
{
    protected override void Receive(SpecificMessageSignal signal) => Unit?.OnSpecificMessage(signal.Message);
}
