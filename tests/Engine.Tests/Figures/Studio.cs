using System.Numerics;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Tests.Documents;

namespace Tarnel.Engine.Tests.Figures;

/// <summary>A world in which documents that a test writes down are made and drawn.</summary>
public abstract class Studio : IDisposable
{
    protected World World { get; } = new();
    protected TestContent Content { get; } = new();
    protected List<string> Faults { get; } = [];
    protected WindowlessGraphics Graphics => (WindowlessGraphics)World.Graphics;

    public void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }

    protected Template Load(string xml)
    {
        Content["it.xml"] = xml;
        var template = Content.Store(fault => Faults.Add($"{fault.Line}: {fault.What}")).Load<Template>("it");
        return template.Value ?? throw template.Error!;
    }

    protected T Make<T>(string xml) where T : class
    {
        var made = Load(xml).Create();
        Assert.Empty(Faults);
        return made.Get<T>()!;
    }

    protected void Step(int frames)
    {
        for (var i = 0; i < frames; i++) World.Step();
    }

    protected static void Near(Vector3 expected, Vector3 actual, float by = 0.002f) =>
        Assert.True(Vector3.Distance(expected, actual) <= by, $"{actual} is not {expected}");
}
