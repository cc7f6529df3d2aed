using Tarnel.Content;
using Tarnel.Content.Tables;

namespace Tarnel.Master.Tests;

public sealed class ShippedContentTests : IDisposable
{
    private readonly string _output = Directory.CreateTempSubdirectory("tables").FullName;

    public void Dispose() => Directory.Delete(_output, recursive: true);

    [Fact]
    public void AllRowsAndTextsPassTheirRules()
    {
        var job = new ContentJob(ContentJob.FindRoot(AppContext.BaseDirectory), _output);
        new TableStep().Run(job);

        Assert.Empty(job.Problems);
    }
}
