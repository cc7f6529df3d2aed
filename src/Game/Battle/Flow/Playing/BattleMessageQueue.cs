namespace Tarnel.Battle;

/// <summary>Shows messages on the bar one after the other; one that is there or waiting isn't repeated.</summary>
public sealed class BattleMessageQueue
{
    private readonly List<BattleMessageEvent> _waiting = [];
    private string? _shown;
    private float _secondsLeft;

    public void Add(BattleMessageEvent said)
    {
        if (said.Message != _shown && !_waiting.Exists(other => other.Message == said.Message)) _waiting.Add(said);
    }

    public void Update(XIUIBattleCockpitMessageBar bar)
    {
        if (_shown is not null)
        {
            if ((_secondsLeft -= World.FrameTime) > 0) return;
            _shown = null;
            bar.Out();
        }
        else if (_waiting is [var next, ..])
        {
            _waiting.RemoveAt(0);
            (_shown, _secondsLeft) = (next.Message, bar.waitTime);
            (bar.entity.message, bar.entity.messageType) = (next.Message, next.MessageType);
            bar.Set(bar.entity);
            bar.In();
        }
    }
}
