using System.Collections;

namespace VkoUI;

/// <summary>A page of the gallery that fills one view with sample records; what the samples are made with.</summary>
public abstract class VkoUITestControllerBase : GamePage
{
    private readonly Dictionary<string, TestControllerTableSetting> _tables = [];

    /// <summary>What the sample actions have said, oldest first.</summary>
    public List<string> Logged { get; } = [];

    /// <summary>The same numbers in every run.</summary>
    protected Random Random { get; } = new(1);

    private protected TextLabel? LogLine { get; set; }

    /// <summary>Shows a line at the foot of the page.</summary>
    public void Log(string text)
    {
        Logged.Add(text);
        LogLine?.Text = text;
        LogLine?.Object.Parent!.ActiveSelf = true;
    }

    /// <summary>So many records, each filled by its number.</summary>
    protected static T[] CreateTable<T>(int count, Action<int, T>? fill = null) where T : new()
    {
        var table = new T[Math.Max(0, count)];
        for (var i = 0; i < table.Length; i++)
        {
            table[i] = new T();
            fill?.Invoke(i, table[i]);
        }
        return table;
    }

    /// <summary>The id of any picture whose address has the format, such as "Icon/Element/{0}".</summary>
    protected string GetRandomPath(string format, bool isComplete = false) =>
        Table(format).GetRandomPath(Random, isComplete);

    /// <summary>The ids of those pictures, one after the other and round again.</summary>
    protected string GetRotationRepeatPath(string format, bool isComplete = false, int count = -1) =>
        Table(format).GetRotationRepeatPath(isComplete, count);

    /// <summary>A step that holds once the last line of the log contains a text.</summary>
    protected PageStep CheckLogged(string text) =>
        Check($"It says \"{text}\"", () => Logged.LastOrDefault()?.Contains(text) == true);

    /// <summary>Lets every click and plain action of a record that does nothing yet say that it ran.</summary>
    protected void SetEventTempLog(object? record) =>
        Walk(record, "", new HashSet<object>(ReferenceEqualityComparer.Instance));

    private void Walk(object? record, string path, HashSet<object> seen)
    {
        if (record is null or string or ValueType or Delegate or Component || !seen.Add(record)) return;
        if (record is XIUIButton.ActionEntity button)
        {
            button.onClick ??= Saying($"{path}.onClick");
        }
        else if (record is IEnumerable items)
        {
            foreach (var (index, item) in items.Cast<object>().Index()) Walk(item, $"{path}[{index}]", seen);
        }
        else
        {
            foreach (var field in record.GetType().GetFields().Where(field => !field.IsStatic))
            {
                var (value, name) = (field.GetValue(record), $"{path}.{field.Name}");
                if (value is null && field.FieldType == typeof(Action)) field.SetValue(record, Saying(name));
                else Walk(value, name, seen);
            }
        }
    }

    private Action Saying(string path) => () => Log($"{path.TrimStart('.')}が実行されました");

    private TestControllerTableSetting Table(string format) => _tables.TryGetValue(format, out var table)
        ? table
        : _tables[format] = TestControllerTableSetting.OfPictures(Container.Resolve<GameHost>().Content, format);
}
