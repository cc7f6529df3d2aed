/*
 * Checks the sharing and lifetime of loaded assets: one load for several users, release by the
 * last one, failures, and reloading after a file has changed. The store is given loaders whose
 * progress the tests control or log, and its content comes from TestContent. Handles from Load are
 * what keeps an asset; so do objects made from a template.
 */
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Tests.Documents;

public sealed class AssetStoreTests : IDisposable
{
    private readonly World _world = new();
    private readonly TestContent _content = new();
    private readonly List<string> _log = [];
    private readonly TaskCompletionSource _slow = new();
    private readonly AssetStore _store;

    /// <summary>
    /// Slow does not arrive until a test completes _slow. The pairs "a" and "b" load each other,
    /// which makes a circle on purpose.
    /// </summary>
    public AssetStoreTests() => _store = _content.Store()
        .Add(async context =>
        {
            _log.Add($"load {context.Address}");
            await _slow.Task;
            return new Slow(context.Address);
        }, slow => _log.Add($"unload {slow.Name}"))
        .Add(async context => new Pair(await context.LoadAsync<Slow>("part"),
            await context.LoadAsync<Pair>(context.Address == "a" ? "b" : "a")))
        .AddData<Settings>();

    public void Dispose() => _world.Dispose();

    private sealed record Slow(string Name);

    private sealed record Pair(Slow Part, Pair Other);

    private sealed record Settings(int Speed, TestPicture? Picture = null);

    [Fact]
    public void AnAssetIsLoadedOnceSharedAndReleasedByItsLastUser()
    {
        var (one, two) = (_store.Load<Slow>("x"), _store.Load<Slow>("x"));
        Assert.Equal((false, null), (one.IsDone, one.Value));
        _slow.SetResult();
        Assert.Same(one.Value, two.Value);
        one.Dispose();
        // A second Dispose of one handle must not count, or "x" would be unloaded while the other
        // still uses it.
        one.Dispose();
        Assert.Equal((false, null), (one.IsValid, one.Value));
        Assert.Equal(["load x"], _log);
        two.Dispose();
        Assert.Equal(["load x", "unload x"], _log);
        Assert.Empty(_store.Loaded);
    }

    [Fact]
    public void OneReleasedWhileItLoadsIsUnloadedWhenItArrives()
    {
        _store.Load<Slow>("x").Dispose();
        // The released load is not taken up again: a second one starts, and only the first result
        // is unloaded on arrival.
        using var again = _store.Load<Slow>("x");
        _slow.SetResult();
        Assert.Equal(["load x", "load x", "unload x"], _log);
    }

    [Fact]
    public void AFailureReachesAllWhoWaitAndTheNextOneTriesAgain()
    {
        var failed = _store.Load<Settings>("s");
        Assert.IsType<FileNotFoundException>(failed.Error);
        Assert.True(failed.AsTask().IsFaulted);
        // The failure is not kept, so the same address loads once its file is there.
        _content["s.json"] = """{ "speed": 3, "picture": "p" }""";
        _content["p.png"] = "pixels";
        Assert.Equal(new Settings(3, new TestPicture("pixels")), _store.Load<Settings>("s").Value);
        // Pair waits for its Slow part first; without this the load would hang before it met the
        // circle.
        _slow.SetResult();
        Assert.Equal("a and b need each other", _store.Load<Pair>("a").Error!.Message);
    }

    [Fact]
    public void ATemplateStaysAsLongAsSomethingMadeFromItIsThere()
    {
        _content["a.xml"] = "<TestLabel picture=\"p\"/>";
        _content["p.png"] = "pixels";
        var template = _store.Load<Template>("a");
        var made = template.Value!.Create();
        template.Dispose();
        // The made object holds the template, and through it the picture, after the handle is
        // gone.
        Assert.Equal(["a", "p"], _store.Loaded);
        made.DestroyNow();
        Assert.Empty(_store.Loaded);
    }

    [Fact]
    public async Task WhatIsMadeFromAChangedFileIsLoadedAnew()
    {
        _content["part.xml"] = "<TestLabel text=\"old\"/>";
        _content["a.xml"] = "<TestLabel from=\"part\"/>";
        _content["b.xml"] = "<TestLabel text=\"b\"/>";
        using var a = _store.Load<Template>("a");
        using var b = _store.Load<Template>("b");
        var (before, other) = (a.Value!, b.Value);
        IReadOnlyCollection<string>? changed = null;
        _store.Reloaded += addresses => changed = addresses;

        _content["part.xml"] = "<TestLabel text=";
        using (var log = Log.Capture())
        {
            await _store.Reload("part.xml");
            Assert.StartsWith("Reloading a: part.xml:1: ", Assert.Single(log.Errors));
        }
        // A reload that fails keeps the old value in use.
        Assert.Same(before, a.Value);

        _content["part.xml"] = "<TestLabel text=\"new\"/>";
        await _store.Reload("part.xml");
        Assert.Equal("new", a.Value!.Create().Get<TestLabel>()!.Text);
        // The same handle gives the new template. "b" does not use the part, so it keeps its value
        // and is not reported.
        Assert.Equal((other, "a"), (b.Value, Assert.Single(changed!)));
    }
}
