/*
 * Runs the table step over the real content that FindRoot finds, with a temporary folder for
 * output, and expects it to report no problem.
 */
using Tarnel.Content;
using Tarnel.Content.Tables;
using Tarnel.Engine.Content;

namespace Tarnel.Master.Tests;

public sealed class ShippedContentTests : IDisposable
{
    private readonly TemporaryFolder _output = new();

    public void Dispose() => _output.Dispose();

    [Fact]
    public void AllRowsAndTextsPassTheirRules()
    {
        var job = new ContentJob(ContentJob.FindRoot(AppContext.BaseDirectory), _output.Path);
        new TableStep().Run(job);

        Assert.Empty(job.Problems);
    }
}
