using static VkoUI.UIBattleConstant;

namespace Tarnel.Battle;

/// <summary>
/// Shows messages on the bar one after the other; one that is there or waiting isn't repeated. What is to be read has a
/// time of its own, and comes at once. All else waits for it, or comes again where it was cut off too early, and names of
/// skills are short where others follow: told long after the blow, they'd say nothing. Nothing runs out under a menu.
/// </summary>
public sealed class BattleMessageQueue
{
    /// <summary>How long each message is shown at least.</summary>
    private const float LeastSeconds = 0.7f;

    /// <summary>The urgency of what an enemy says.</summary>
    private const int Call = 2;

    private readonly List<BattleMessageEvent> _waiting = [];
    private BattleMessageEvent? _shown;
    private float _seconds;

    public void Add(BattleMessageEvent said)
    {
        if (said.Message == _shown?.Message || _waiting.Exists(other => other.Message == said.Message)) return;
        BattleLogger.Log($"[QueueMessage] {said.Message}");
        _waiting.Insert(PlaceOf(said), said);
    }

    public void Update(XIUIBattleCockpitMessageBar bar)
    {
        if (_shown is not null)
        {
            if ((_seconds += BattleClocks.Root.Delta) < SecondsOf(_shown, bar)) return;
            if (_seconds < LeastSeconds) _waiting.Insert(PlaceOf(_shown, isFirst: true), _shown);
            _shown = null;
            bar.Out();
        }
        else if (_waiting is [var next, ..])
        {
            _waiting.RemoveAt(0);
            BattleLogger.Log($"[showMessage] {nameof(BattleMainPlayingState)}");
            (_shown, _seconds) = (next, 0);
            (bar.entity.message, bar.entity.messageType) = (next.Message, next.MessageType);
            bar.Set(bar.entity);
            bar.In();
        }
    }

    /// <summary>Drops what enemies have said so far.</summary>
    public void ForgetCalls(XIUIBattleCockpitMessageBar bar)
    {
        _waiting.RemoveAll(static said => Urgency(said) == Call);
        if (_shown is null || Urgency(_shown) != Call) return;
        _shown = null;
        bar.Out();
    }

    /// <summary>Drops the names that still wait, for when nobody fights any more.</summary>
    public void ForgetNames() => _waiting.RemoveAll(IsName);

    private static bool IsName(BattleMessageEvent said) => said.MessageType == MessageType.SKILL;

    /// <summary>What an enemy says mostly asks for something that must be done at once; news can wait for that.</summary>
    private static int Urgency(BattleMessageEvent said) =>
        said.MessageType == MessageType.ENEMY_SKILL ? Call : said.Seconds > 0 ? 1 : 0;

    private static bool IsToBeRead(BattleMessageEvent said) => Urgency(said) > 0;

    /// <summary>
    /// Where a message is put into the queue: behind all that are as urgent, or with <paramref name="isFirst"/> before them.
    /// </summary>
    private int PlaceOf(BattleMessageEvent said, bool isFirst = false)
    {
        var least = Urgency(said) + (isFirst ? 1 : 0);
        var next = _waiting.FindIndex(one => Urgency(one) < least);
        return next < 0 ? _waiting.Count : next;
    }

    private float SecondsOf(BattleMessageEvent said, XIUIBattleCockpitMessageBar bar) =>
        IsToBeRead(said) || _waiting.Count == 0 ? MathF.Max(bar.waitTime, said.Seconds)
        : IsToBeRead(_waiting[0]) ? 0
        : IsName(said) ? LeastSeconds
        : bar.waitTime;
}
