/*
 * Turns a tree's document into linked parts, working down from the root. ReadPart makes a part
 * through CreatePart, whose Fill sets the fields and comes back through TryReadReference for
 * nested parts and values. Parameters are shared by name among the parts of one reader, so two
 * readers of the same document share none. Faults inside a part go to the given callback, while a
 * bad parameter or a missing root is thrown out of the constructor.
 */
using System.Text.Json;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Trees;

/// <summary>
/// Makes one set of parameters and parts from a tree's document: "parameters" with their first values, and the "root";
/// one without parameters may be just its root.
/// What is wrong with a part goes to the caller, then the rest follows.
/// </summary>
internal sealed class TreeReader : ValueReader
{
    private const string TypeField = "is";
    private static readonly string[] Sections = ["parameters", "root"];

    private readonly TypeIndex<TreePart> _types;
    private readonly Action<DocumentException> _fail;

    public TreeReader(DataNode document, TypeIndex<TreePart> types, Action<DocumentException> fail)
    {
        (_types, _fail) = (types, fail);
        // A document that names a type is itself the root; Parameters stays empty, so a "$" name
        // in it is a fault.
        if (document.Find(TypeField) is not null)
        {
            Root = (TreeNode?)ReadPart(document, typeof(TreeNode));
            return;
        }
        foreach (var (name, value) in document.Fields)
        {
            if (!Sections.Contains(name)) fail(value.Error($"a tree has no \"{name}\"{NearMiss.Hint(name, Sections)}"));
        }
        // Must come before the root, whose parts look their parameters up while they are read.
        foreach (var (name, value) in document.Find("parameters")?.Fields ?? [])
        {
            Parameters[name] = CreateParameter(value);
        }
        Root = (TreeNode?)ReadPart(
            document.Find("root") ?? throw document.Error("a tree needs a \"root\""), typeof(TreeNode));
    }

    public TreeNode? Root { get; }
    public Dictionary<string, object> Parameters { get; } = [];
    public List<TreePart> Parts { get; } = [];

    protected override bool TryReadReference(DataNode node, Type type, out object? found)
    {
        found = null;
        if (type.IsAssignableTo(typeof(TreePart))) found = ReadPart(node, type);
        else if (IsValue(type)) found = ReadValue(node, type);
        else return false;
        // True even where a faulty part has left null, since its fault has been told already.
        return true;
    }

    private static bool IsValue(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() is var kind
            && (kind == typeof(ITreeValue<>) || kind == typeof(TreeParameter<>));

    private static string Describe(Type type) =>
        type.IsGenericType ? $"value of the type {type.GenericTypeArguments[0].Name}" : type.Name;

    /// <summary>
    /// The first value fixes the type: 3 makes a float parameter, which a field for a bool value
    /// then refuses.
    /// </summary>
    private object CreateParameter(DataNode node) => node.Kind switch
    {
        JsonValueKind.True or JsonValueKind.False => new TreeParameter<bool>(Read<bool>(node)),
        JsonValueKind.Number => new TreeParameter<float>(Read<float>(node)),
        JsonValueKind.String => new TreeParameter<string>(node.Text),
        JsonValueKind.Null => new TreeParameter<SceneObject?>(null),
        _ => throw node.Error("a parameter is true, false, a number, a text, or null for a scene object"),
    };

    private object? ReadValue(DataNode node, Type type)
    {
        // "$speed" yields the one parameter "speed" itself, so a value that one part sets is seen
        // by the others that name it.
        if (node.Text is ['$', .. var name])
        {
            var parameter = Parameters.GetValueOrDefault(name)
                ?? throw node.Error($"there is no parameter \"{name}\"{NearMiss.Hint(name, Parameters.Keys)}");
            return type.IsInstanceOfType(parameter)
                ? parameter
                : throw node.Error($"\"{name}\" is no {Describe(type)}");
        }
        // A TreeParameter field needs a named parameter; only an ITreeValue field takes a nested
        // part or a plain value.
        if (!type.IsInterface) throw node.Error("a parameter is expected: \"$\" and its name");
        if (node.Kind == JsonValueKind.Object) return ReadPart(node, type);
        // A plain value is a parameter that nobody else knows.
        var plain = type.GenericTypeArguments[0];
        return Activator.CreateInstance(typeof(TreeParameter<>).MakeGenericType(plain), [Read(node, plain)]);
    }

    private TreePart? ReadPart(DataNode node, Type expected)
    {
        TreePart part;
        try
        {
            part = CreatePart(node, expected);
        }
        catch (DocumentException fault)
        {
            _fail(fault);
            return null;
        }
        // Added once its fields are filled, so nested parts stand before the part that holds them
        // and are woken first.
        Parts.Add(part);
        return part;
    }

    private TreePart CreatePart(DataNode node, Type expected)
    {
        var name = node.Find(TypeField)
            ?? throw node.Error($"a {Describe(expected)} names its type under \"{TypeField}\"");
        var type = _types.Find(name);
        if (!type.IsAssignableTo(expected)) throw name.Error($"{type.Name} is no {Describe(expected)}");
        var part = (TreePart)Activator.CreateInstance(type)!;
        Fill(part, node, TypeField);
        foreach (var field in MarkedField.Of(type))
        {
            // A field that is written but faulty doesn't count as left out, so it isn't reported a
            // second time; one that has a default may be missing.
            var isLeftOut = node.Find(field.Name) is null or { Kind: JsonValueKind.Null };
            if (IsValue(field.Type) && isLeftOut && field.Get(part) is null)
            {
                throw node.Error($"{type.Name} needs \"{field.Name}\"");
            }
        }
        // Asked last, since it judges the filled fields together.
        return part.Fault is { } fault ? throw node.Error(fault) : part;
    }
}
