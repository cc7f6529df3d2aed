using System.Globalization;
using Tarnel.Master;

namespace Tarnel.Tests.Data;

/// <summary>
/// A game without a server, in Japan's time: the test writes the shared answers and, if it likes, some tables.
/// </summary>
public abstract class DataFixture : IDisposable
{
    private readonly Log.LogCapture _log = Log.Capture();

    /// <param name="tables">In the form of <see cref="TableRows"/>; all others are the game's own.</param>
    protected DataFixture(string tables = "{}")
    {
        Game.UseTables(tables);
        Answer(Owned);
        Answer(Start);
        Answer(Missions);
        ServerRequest.IsDummy = true;
        TPRegion.CurrentRegion = TPRegion.Japan;
        TPLanguage.CurrentLanguage = TPLanguage.English;
        Game.Await(Get<GlobalL10NMasterContainer>().RefreshAsync(TPLanguage.English));
        SetTime("2030/05/15 12:00:00");
    }

    private protected TestGame Game { get; } = new();
    protected Response.User.Gets Owned { get; } = new();
    protected Response.Title.Start Start { get; } = new() { userStatus = new() { userRank = new() { level = 1 } } };
    protected Response.Mission.Gets Missions { get; } = new();
    protected IEnumerable<string> Errors => _log.Errors;

    public void Dispose()
    {
        _log.Dispose();
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static long Unix(string timeInJapan) =>
        DateTimeOffset.Parse(timeInJapan + " +09:00", CultureInfo.InvariantCulture).ToUnixTimeSeconds();

    protected static void SetTime(string timeInJapan) => ServerTime.ResetServerTime(Unix(timeInJapan));

    protected T Get<T>() where T : class => Game.Get<T>();

    protected T Loaded<T>() where T : class, IRepository
    {
        Assert.True(Game.Await(Get<T>().LoadAsync()));
        return Get<T>();
    }

    private void Answer<T>(T response) where T : class
    {
        Game.Container.Unbind<CompositeRepositoryLoader<T>>();
        Game.Container.BindInstance(new CompositeRepositoryLoader<T>(() => Task.FromResult<T?>(response)));
    }
}
