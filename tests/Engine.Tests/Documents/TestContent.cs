/*
 * Serves document tests with files kept in memory, along with small components to fill. A test
 * writes texts through the indexer and asks for a Store, which reads them back through ReadAsync
 * when something is loaded. TestLabel and TestTitle cover fields, properties, lists and
 * references, and TestTitle also records what it held when it was created.
 */
using System.Text;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Tests.Documents;

/// <summary>Content that a test writes down.</summary>
public sealed class TestContent : IContentSource
{
    private readonly Dictionary<string, string> _files = [];

    /// <summary>
    /// The key is the full file name with its extension, such as "ui/star.png"; writing it again
    /// replaces the text.
    /// </summary>
    public string this[string file] { set => _files[file] = value; }

    /// <summary>
    /// A file that was not written gives a failed task, so the caller meets the exception on
    /// awaiting and not on calling.
    /// </summary>
    public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default) =>
        _files.TryGetValue(address, out var text)
            ? Task.FromResult(Encoding.UTF8.GetBytes(text))
            : Task.FromException<byte[]>(new FileNotFoundException($"There is no {address}"));

    /// <summary>A store that knows templates and test pictures.</summary>
    public AssetStore Store(Action<DocumentException>? fail = null)
    {
        // Documents name a picture without its extension: "ui/star" reads "ui/star.png", and the
        // text of that file becomes the Content to compare.
        var store = new AssetStore(this).Add(async context =>
            new TestPicture(Encoding.UTF8.GetString(await context.ReadAsync(context.Address + ".png"))));
        // Both assemblies are handed over because documents name the test components here as well
        // as those of the engine.
        new TemplateLoader(typeof(TestContent).Assembly, typeof(World).Assembly).AddTo(store, fail);
        return store;
    }
}

public sealed record TestPicture(string Content);

public class TestLabel : Component
{
    [Field] public string Text { get; set; } = "";
    [Field] public Color Color { get; set; } = Color.White;
    [Field] public TestPicture? Picture { get; set; }
    [Field] public List<TestPicture?> Frames { get; private set; } = [];
    [Field] private readonly TestLabel? _next = null;
    [Field] private readonly SceneObject? _badge = null;
    [Field] public List<TestStep> Steps { get; private set; } = [];
    [Field]
    public int Lines
    {
        get;
        // A value below 1 throws, and the message ends up in the fault behind the place and field
        // name: "a.xml:2: lines: a text has at least one line".
        set => field = value > 0 ? value : throw new ArgumentException("a text has at least one line");
    } = 1;

    public TestLabel? Next => _next;
    public SceneObject? Badge => _badge;
}

public sealed class TestStep
{
    [Field] public float At { get; private set; }
    [Field] public TestLabel? Label { get; private set; }
}

public sealed class TestTitle : TestLabel
{
    public List<string> Log { get; } = [];

    /// <summary>
    /// Writes down the text and the number of steps at this moment, so a test can tell whether
    /// filling came before creation and how often it ran.
    /// </summary>
    protected override void OnCreate() => Log.Add($"created {Text} {Steps.Count}");
}
