using System.Text.Json;
using System.Xml.Linq;

namespace Tarnel.Engine.Documents;

/// <summary>A value of a document that knows where it stands. In JSON, comments and commas after the last entry are
/// allowed. What comes from XML is of the kind Undefined: only the field it is meant for tells what it is.</summary>
public sealed class DataNode
{
    private DataNode(string file, int line, JsonValueKind kind)
    {
        File = file;
        Line = line;
        Kind = kind;
    }

    public string File { get; }
    public int Line { get; }
    public JsonValueKind Kind { get; }

    /// <summary>The text, or the digits of a number; empty for others.</summary>
    public string Text { get; private init; } = "";

    /// <summary>The entries of an object, in the order written.</summary>
    public IReadOnlyList<KeyValuePair<string, DataNode>> Fields { get; private init; } = [];

    public IReadOnlyList<DataNode> Items { get; private init; } = [];

    /// <summary>Whether it is text whose type only its reader knows.</summary>
    public bool IsLoose => Kind == JsonValueKind.Undefined;

    public static DataNode Of(string text, string file, int line) =>
        new(file, line, JsonValueKind.Undefined) { Text = text };

    public static DataNode Of(XAttribute attribute) => Of(attribute.Value, attribute.File, attribute.Line);

    /// <summary>
    /// Its attributes and elements are its fields; where a list is expected, its elements are the items.
    /// </summary>
    public static DataNode Of(XElement element) => new(element.File, element.Line, JsonValueKind.Undefined)
    {
        Text = element.HasElements ? "" : element.Value.Trim(),
        Fields = [
            .. element.Attributes().Select(attribute => KeyValuePair.Create(attribute.Name.LocalName, Of(attribute))),
            .. element.Elements().Select(child => KeyValuePair.Create(child.Name.LocalName, Of(child))),
        ],
        Items = [.. element.Elements().Select(Of)],
    };

    public static DataNode Parse(ReadOnlySpan<byte> json, string file)
    {
        var parser = new Parser(json, file);
        return parser.ParseAll();
    }

    public DataNode? Find(string name)
    {
        foreach (var (key, value) in Fields)
        {
            if (key == name) return value;
        }
        return null;
    }

    /// <summary>The parts of a text with commas in it.</summary>
    public IEnumerable<DataNode> Split() =>
        Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(part => Of(part, File, Line));

    /// <summary>Itself; or, where it ends in a range such as "Icon/0..8", one value for each number of that.</summary>
    internal IEnumerable<DataNode> Spread()
    {
        if (Text.Split("..") is not [var first, var last] || !int.TryParse(last, out var to)) return [this];
        var stem = first.AsSpan().TrimEnd("0123456789").ToString();
        if (!int.TryParse(first.AsSpan(stem.Length), out var from) || from > to) throw Error($"\"{Text}\" is no range");
        return Enumerable.Range(from, to - from + 1).Select(number => Of(stem + number, File, Line));
    }

    public DocumentException Error(string what) => new(File, Line, what);

    private ref struct Parser(ReadOnlySpan<byte> json, string file)
    {
        private static readonly JsonReaderOptions Lenient =
            new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

        private readonly ReadOnlySpan<byte> _json = json.StartsWith("\uFEFF"u8) ? json[3..] : json;
        private Utf8JsonReader _reader;
        private int _line = 1;
        private int _counted;

        public DataNode ParseAll()
        {
            _reader = new Utf8JsonReader(_json, Lenient);
            try
            {
                _reader.Read();
                var root = ParseValue();
                // What follows the root is an error that only further reading finds.
                _reader.Read();
                return root;
            }
            catch (JsonException e)
            {
                // The reader's own text repeats the place, in its own way of counting.
                var what = e.Message.Split(" LineNumber:")[0];
                throw new DocumentException(file, (int)(e.LineNumber ?? 0) + 1, what);
            }
        }

        private DataNode ParseValue()
        {
            var line = CountLines();
            return _reader.TokenType switch
            {
                JsonTokenType.StartObject => new DataNode(file, line, JsonValueKind.Object) { Fields = ParseFields() },
                JsonTokenType.StartArray => new DataNode(file, line, JsonValueKind.Array) { Items = ParseItems() },
                JsonTokenType.String => new DataNode(file, line, JsonValueKind.String) { Text = _reader.GetString()! },
                JsonTokenType.Number => new DataNode(file, line, JsonValueKind.Number)
                {
                    Text = System.Text.Encoding.ASCII.GetString(_reader.ValueSpan),
                },
                JsonTokenType.True => new DataNode(file, line, JsonValueKind.True),
                JsonTokenType.False => new DataNode(file, line, JsonValueKind.False),
                _ => new DataNode(file, line, JsonValueKind.Null),
            };
        }

        private List<KeyValuePair<string, DataNode>> ParseFields()
        {
            var fields = new List<KeyValuePair<string, DataNode>>();
            while (_reader.Read() && _reader.TokenType != JsonTokenType.EndObject)
            {
                var name = _reader.GetString()!;
                if (fields.Exists(field => field.Key == name))
                    throw new DocumentException(file, CountLines(), $"\"{name}\" stands here twice");
                _reader.Read();
                fields.Add(new(name, ParseValue()));
            }
            return fields;
        }

        private List<DataNode> ParseItems()
        {
            var items = new List<DataNode>();
            while (_reader.Read() && _reader.TokenType != JsonTokenType.EndArray) items.Add(ParseValue());
            return items;
        }

        private int CountLines()
        {
            var start = (int)_reader.TokenStartIndex;
            _line += _json[_counted..start].Count((byte)'\n');
            _counted = start;
            return _line;
        }
    }
}
