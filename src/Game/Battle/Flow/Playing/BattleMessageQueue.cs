using static VkoUI.UIBattleConstant;

namespace Tarnel.Battle;

/// <summary>
/// Shows messages on the bar one after the other, each for its whole time; one that is there or waiting isn't repeated.
/// What is to be read, and so has a time of its own, comes before the names of skills, of which only the last one waits:
/// when their turn came, the others' blows would long be over. Nothing runs out under a menu.
/// </summary>
public sealed class BattleMessageQueue
{
    private readonly List<BattleMessageEvent> _waiting = [];
    private BattleMessageEvent? _shown;
    private float _secondsLeft;

    public void Add(BattleMessageEvent said)
    {
        if (said.Message == _shown?.Message || _waiting.Exists(other => other.Message == said.Message)) return;
        BattleLogger.Log($"[QueueMessage] {said.Message}");
        if (said.Seconds > 0 || IsName(said)) _waiting.RemoveAll(IsName);
        if (said.Seconds > 0 && _shown is not null && IsName(_shown)) _secondsLeft = 0;
        _waiting.Add(said);
    }

    public void Update(XIUIBattleCockpitMessageBar bar)
    {
        if (_shown is not null)
        {
            if ((_secondsLeft -= BattleClocks.Root.Delta) > 0) return;
            _shown = null;
            bar.Out();
        }
        else if (_waiting is [var next, ..])
        {
            _waiting.RemoveAt(0);
            BattleLogger.Log($"[showMessage] {nameof(BattleMainPlayingState)}");
            (_shown, _secondsLeft) = (next, MathF.Max(bar.waitTime, next.Seconds));
            (bar.entity.message, bar.entity.messageType) = (next.Message, next.MessageType);
            bar.Set(bar.entity);
            bar.In();
        }
    }

    private static bool IsName(BattleMessageEvent said) => said is { MessageType: MessageType.SKILL, Seconds: 0 };
}
