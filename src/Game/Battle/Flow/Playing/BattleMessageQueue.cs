namespace Tarnel.Battle;

/// <summary>
/// Shows messages on the bar one after the other, each for its whole time; one that is there or waiting isn't repeated.
/// Nothing runs out under a menu.
/// </summary>
public sealed class BattleMessageQueue
{
    private readonly Queue<BattleMessageEvent> _waiting = [];
    private string? _shown;
    private float _secondsLeft;

    public void Add(BattleMessageEvent said)
    {
        if (said.Message == _shown || _waiting.Any(other => other.Message == said.Message)) return;
        BattleLogger.Log($"[QueueMessage] {said.Message}");
        _waiting.Enqueue(said);
    }

    public void Update(XIUIBattleCockpitMessageBar bar)
    {
        if (_shown is not null)
        {
            if ((_secondsLeft -= BattleClocks.Root.Delta) > 0) return;
            _shown = null;
            bar.Out();
        }
        else if (_waiting.TryDequeue(out var next))
        {
            BattleLogger.Log($"[showMessage] {nameof(BattleMainPlayingState)}");
            (_shown, _secondsLeft) = (next.Message, MathF.Max(bar.waitTime, next.Seconds));
            (bar.entity.message, bar.entity.messageType) = (next.Message, next.MessageType);
            bar.Set(bar.entity);
            bar.In();
        }
    }
}
