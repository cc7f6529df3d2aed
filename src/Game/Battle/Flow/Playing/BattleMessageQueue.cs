namespace Tarnel.Battle;

/// <summary>
/// Shows messages on the bar one after the other; one that is there or waiting isn't repeated, and one that has waited
/// until its moment is long over isn't shown. One that takes reading waits for as much longer. Nothing runs out under a
/// menu.
/// </summary>
public sealed class BattleMessageQueue
{
    private const float MostSecondsToWait = 2.5f;

    private readonly List<(BattleMessageEvent Said, double At)> _waiting = [];
    private string? _shown;
    private float _secondsLeft;

    public void Add(BattleMessageEvent said)
    {
        if (said.Message != _shown && !_waiting.Exists(other => other.Said.Message == said.Message))
            _waiting.Add((said, BattleClocks.Root.Time));
    }

    public void Update(XIUIBattleCockpitMessageBar bar)
    {
        while (_waiting is [var said, ..] && BattleClocks.Root.Time - said.At > MostSecondsToWait + said.Said.Seconds)
            _waiting.RemoveAt(0);
        if (_shown is not null)
        {
            if ((_secondsLeft -= BattleClocks.Root.Delta) > 0) return;
            _shown = null;
            bar.Out();
        }
        else if (_waiting is [var (next, _), ..])
        {
            _waiting.RemoveAt(0);
            (_shown, _secondsLeft) = (next.Message, MathF.Max(bar.waitTime, next.Seconds));
            (bar.entity.message, bar.entity.messageType) = (next.Message, next.MessageType);
            bar.Set(bar.entity);
            bar.In();
        }
    }
}
