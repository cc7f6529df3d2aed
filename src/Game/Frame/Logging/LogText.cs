using System.Runtime.CompilerServices;

namespace Tarnel;

/// <summary>A line of a log that is only put together when its category is switched on.</summary>
[InterpolatedStringHandler]
public ref struct LogText<T> where T : ILogCategory
{
    private DefaultInterpolatedStringHandler _text;

    public LogText(int literalLength, int formattedCount, out bool isWanted)
    {
        IsWanted = isWanted = LoggerManager.GetLogger(T.Category).Passes(LogLevel.Info);
        if (isWanted) _text = new DefaultInterpolatedStringHandler(literalLength, formattedCount);
    }

    public bool IsWanted { get; }

    public void AppendLiteral(string text) => _text.AppendLiteral(text);

    public void AppendFormatted<TValue>(TValue value, int alignment = 0, string? format = null) =>
        _text.AppendFormatted(value, alignment, format);

    public override string ToString() => _text.ToStringAndClear();
}
