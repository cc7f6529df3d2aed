using System.Numerics;
using System.Reflection;
using System.Text;
using Tarnel.Engine.Driving;

namespace Tarnel.Tests.Ui;

/// <summary>A game whose views may be classes of the tests, with documents written in the test.</summary>
sealed class ViewStage : IContentSource, IDisposable
{
    private readonly Dictionary<string, string> _documents = [];
    private readonly AssetStore _assets;

    public ViewStage()
    {
        _assets = new AssetStore(this);
        World.Sprites.AddTo(_assets);
        Assembly[] code = [typeof(UIClassBase).Assembly, typeof(GamePage).Assembly, GetType().Assembly];
        new TemplateLoader([typeof(World).Assembly, .. code]) { StandIn = new PlainLayout(code).WriteAsync }
            .AddTo(_assets);
        Driver = new Driver(World, new ObjectStage(World));
    }

    public TestGame Game { get; } = new();
    public World World => Game.World;
    public Driver Driver { get; }

    /// <summary>The template of a document, or without one that of the class's plain layout.</summary>
    public Template Load<T>(string? xml = null)
    {
        var address = xml is null ? $"views/{typeof(T).Name}" : $"written{_documents.Count}";
        if (xml is not null) _documents[address + ".xml"] = xml;
        return Game.Await(_assets.Load<Template>(address).AsTask());
    }

    public T Make<T>(string? xml = null) where T : class =>
        Load<T>(xml).Create(CanvasContainer.GetDefaultUICanvas().Object).Get<T>()!;

    public void Play(params string[] steps) => Game.Await(Driver.Play(DriveScript.Parse(string.Join('\n', steps))));

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++) World.Step();
    }

    /// <summary>Presses, moves through the other places a frame each, and lets go.</summary>
    public void Stroke(params Vector2[] places)
    {
        var input = new Engine.Input.ScriptedInput().Down(places[0]);
        foreach (var place in places[1..]) input.Move(place);
        World.Input.Sources.Add(input.Up(places[^1]));
        Step(places.Length + 2);
    }

    public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default) =>
        _documents.TryGetValue(address, out var xml)
            ? Task.FromResult(Encoding.UTF8.GetBytes(xml))
            : Game.Get<IContentSource>().ReadAsync(address, cancellation);

    public void Dispose() => Game.Dispose();
}
