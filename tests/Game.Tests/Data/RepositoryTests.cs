/*
 * Exercises the life of a repository and its shared loader: load, change, reset and the events in
 * between. Words is a small repository keyed by first letter, so ant and ape stand for two
 * versions of one row. Requests stay pending in _requests until a test answers them, which lets it
 * place resets and updates in between, and _heard records the events as text. A repository and its
 * loader are reset apart, since the loader keeps its answer for the repositories that share it.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Data;

public sealed class RepositoryTests : IDisposable
{
    private readonly World _world = new();
    private readonly IDisposable _thread;
    private readonly List<TaskCompletionSource<string?>> _requests = [];
    private readonly List<string> _heard = [];
    private readonly CompositeRepositoryLoader<string> _loader;
    private readonly Words _words;

    public RepositoryTests()
    {
        _thread = _world.OwnThread();
        // Each call adds a pending request, so the length of _requests tells how often the loader
        // really asked.
        _loader = new(() =>
        {
            _requests.Add(new());
            return _requests[^1].Task;
        });
        _words = new Words(_loader);
        // A missing side is left blank: >bee is an added model, ant> a removed one, and a lone >
        // the removal of a key that was not there.
        _words.OnModelUpdate += (before, after) => _heard.Add($"{before?.Text}>{after?.Text}");
        // The models before are sorted, so their order is not checked; those after are shown in
        // their actual order.
        _words.OnModelsUpdate += (before, after) => _heard.Add($"[{Sorted(before)}]>[{Show(after)}]");
    }

    public void Dispose()
    {
        _world.Dispose();
        _thread.Dispose();
    }

    /// <summary>
    /// The load and the update both wait for request 0. Its late answer must leave the repository
    /// uninitialized and raise no event, and the waiting cat must not slip into the new models
    /// either.
    /// </summary>
    [Fact]
    public void A_load_that_a_reset_overtakes_installs_nothing_and_neither_does_an_update_that_waited_for_it()
    {
        var (oldLoad, oldUpdate) = (_words.LoadAsync(), _words.UpdateDataAsync("cat"));
        ResetBoth();
        var newLoad = _words.LoadAsync();

        Answer("ant", request: 0);
        Assert.False(oldLoad.Result);
        Assert.Null(oldUpdate.Result);
        Assert.False(_words.Initialized);
        Assert.Empty(_heard);

        Answer("bee", request: 1);
        Assert.True(newLoad.Result);
        Assert.Equal("bee", Show(_words.Models));
    }

    /// <summary>
    /// An empty answer normally lets the loader ask again. Coming from request 0, it must not do
    /// that to request 1, which is already under way.
    /// </summary>
    [Fact]
    public void An_empty_answer_from_before_a_reset_leaves_the_new_load_alone()
    {
        _words.LoadAsync();
        ResetBoth();
        var load = _words.LoadAsync();

        Answer(null, request: 0);
        Answer("bee", request: 1);

        Assert.True(load.Result);
        Assert.True(_loader.Initialized);
    }

    /// <summary>
    /// The update waits for the load and then replaces ant, as both begin with a. The second load
    /// yields the very dictionary that the update returned, and the events show the load before the
    /// change.
    /// </summary>
    [Fact]
    public void Two_loads_share_one_run_and_an_update_between_them_stays()
    {
        var first = _words.LoadAsync();
        var update = _words.UpdateDataAsync("ape");
        var second = _words.GetOrLoadAsync();

        Answer("ant bee");

        Assert.True(first.Result);
        Assert.Single(_requests);
        Assert.Same(update.Result, second.Result);
        Assert.Equal(["[]>[ant bee]", "ant>ape", "[ant bee]>[ape bee]"], _heard);
    }

    /// <summary>
    /// Resetting only the repository makes it load again from the answer that the loader kept,
    /// without a new request. The next request is made only once the loader is reset too.
    /// </summary>
    [Fact]
    public void Repositories_share_the_answer_until_its_loader_is_reset()
    {
        var other = new Words(_loader).LoadAsync();
        Load("ant");
        _words.Reset();
        Assert.True(other.Result && _words.LoadAsync().Result);
        Assert.Single(_requests);

        ResetBoth();
        Load("bee");
        Assert.Equal("bee", Show(_words.Models));
    }

    /// <summary>
    /// After an empty answer the next load makes request 1. Once that has failed, a further load
    /// returns the same exception without asking again, and reading synchronously throws, until
    /// both are reset.
    /// </summary>
    [Fact]
    public void A_failed_request_is_kept_until_the_reset_and_an_empty_one_is_made_again()
    {
        using var log = Log.Capture();
        var refused = _words.Gets();
        Answer(null);
        Assert.Null(refused.Result);
        Assert.Equal(["[Words] Payload is null"], log.Errors);

        _words.LoadAsync();
        _requests[1].SetException(new IOException());
        _world.Step();
        Assert.IsType<IOException>(_words.LoadAsync().Exception!.InnerException);
        Assert.Equal(2, _requests.Count);
        Assert.Equal(
            "[Words] Not initialized", Assert.Throws<InvalidOperationException>(() => _words.GetSync('a')).Message);

        ResetBoth();
        Load("ant");
    }

    /// <summary>
    /// A word that begins with ? makes Build throw, which costs only that row, in a load and in an
    /// update alike. Two rows with the same key fail a whole load and leave no models, whereas
    /// within an update the later one replaces the earlier.
    /// </summary>
    [Fact]
    public void A_row_that_cannot_be_joined_is_left_out_with_one_line_but_a_key_that_repeats_fails_the_load()
    {
        using var log = Log.Capture();
        Load("ant ?x bee");
        _words.UpdateDataAsync(["?y", "cat"]);
        Assert.Equal("ant bee cat", Show(_words.Models));
        Assert.Equal(["[Words] Not Found Word ?x", "[Words] Not Found Word ?y"], log.Errors);

        ResetBoth();
        var load = _words.LoadAsync();
        Answer("ant ape");
        Assert.True(load.IsFaulted);
        Assert.Empty(_words.Models);
    }

    /// <summary>
    /// In the first row bee is added, bug replaces it under b and ape replaces ant in its place,
    /// hence ape cat bug. Removal goes by key, so ape removes ant. An empty list still raises the
    /// event for all models, null raises none. After the wipe bee comes before ape, the order a
    /// Dictionary gives when it fills its last freed slot first.
    /// </summary>
    [Theory]
    [InlineData("update", "bee bug ape", ">bee, bee>bug, ant>ape, [ant cat]>[ape cat bug]")]
    [InlineData("update", "", "[ant cat]>[ant cat]")]
    [InlineData("update", null, "")]
    [InlineData("remove", "ape dog", "ant>, >, [ant cat]>[cat]")]
    [InlineData("wipe", "ape bee", "ant>, cat>, >ape, >bee, [ant cat]>[bee ape]")]
    [InlineData("wipe", null, "")]
    public void A_change_ends_within_its_call_and_tells_of_each_model_and_then_of_all(
        string how, string? rows, string events)
    {
        Load("ant cat");
        _heard.Clear();
        var words = rows?.Split(' ', StringSplitOptions.RemoveEmptyEntries);

        var change = how == "update" ? _words.UpdateDataAsync(words)
            : how == "remove" ? _words.RemoveDataAsync(words)
            : _words.UpdateDataWithWipeAsync(words);

        Assert.True(change.IsCompletedSuccessfully);
        Assert.Same(_words.Models, change.Result);
        Assert.Equal(events, string.Join(", ", _heard));
    }

    /// <summary>
    /// Each before is kept unread until the end, so it has to hold its content through the later
    /// changes and the reset. The constructor's subscriber would read it at once, which is why the
    /// events are disposed first. The reset adds no fourth entry, so it raises no such event.
    /// </summary>
    [Fact]
    public void The_models_before_a_change_stay_as_they_were_however_late_they_are_read()
    {
        Load("ant bee");
        _words.DisposeEvents();
        var befores = new List<IReadOnlyDictionary<char, Word>>();
        _words.OnModelsUpdate += (before, _) => befores.Add(before);

        _words.UpdateDataAsync("ape");
        _words.RemoveModelAsync(_words.GetsSync(word => word.Text == "bee"));
        _words.UpdateDataAsync(["asp", "cat"]);
        _words.Reset();

        Assert.Equal(["ant bee", "ape bee", "ape"], befores.Select(Sorted));
    }

    /// <summary>
    /// The model is stored before its event is raised, so cat stays although the subscriber fails
    /// on it. Dog is not reached, and the event for all models is not raised.
    /// </summary>
    [Fact]
    public void A_subscriber_that_fails_stops_the_change_where_it_is()
    {
        Load("ant");
        _words.OnModelUpdate += (_, after) => Assert.NotEqual("cat", after!.Text);

        Assert.True(_words.UpdateDataAsync(["bee", "cat", "dog"]).IsFaulted);

        Assert.Equal("ant bee cat", Show(_words.Models));
        Assert.Equal(">cat", _heard[^1]);
    }

    private static string Show(IReadOnlyDictionary<char, Word> words) =>
        string.Join(' ', words.Values.Select(w => w.Text));

    private static string Sorted(IReadOnlyDictionary<char, Word> words) =>
        string.Join(' ', Show(words).Split(' ').Order());

    /// <summary>
    /// Answers the newest request unless told otherwise. The step afterwards lets the code that
    /// awaited the request go on before the test looks at the outcome.
    /// </summary>
    private void Answer(string? payload, Index? request = null)
    {
        _requests[request ?? ^1].SetResult(payload);
        _world.Step();
    }

    /// <summary>
    /// Joins a load that is already pending or starts one, so the newest request must be the one
    /// that this load waits for.
    /// </summary>
    private void Load(string payload)
    {
        var load = _words.LoadAsync();
        Answer(payload);
        Assert.True(load.Result);
    }

    /// <summary>
    /// Without the loader's reset the next load would be served from the kept answer, and no new
    /// request would be there to answer.
    /// </summary>
    private void ResetBoth()
    {
        _words.Reset();
        _loader.Reset();
    }

    private sealed class Word(string text)
    {
        public string Text => text;
    }

    /// <summary>The words of a text by their first letter.</summary>
    private sealed class Words(CompositeRepositoryLoader<string> loader) : Repository<char, string, string, Word>
    {
        protected override Task<string?> RequestAsync() => loader.GetOrLoadAsync();
        protected override Task<bool> PrepareAsync() => Task.FromResult(true);
        protected override IEnumerable<string> Rows(string payload) => payload.Split(' ');
        protected override Word Build(string row) =>
            row[0] == '?' ? throw new MissingRowException("Word", row) : new(row);
        protected override char KeyOf(Word model) => model.Text[0];
    }
}
