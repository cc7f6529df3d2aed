using Tarnel.Engine.Sound;

namespace Tarnel.Tests.Assets;

/// <summary>A game whose cue sheets can be kept waiting, as those that must be fetched are.</summary>
public abstract class SoundTest : IDisposable
{
    protected const string Title = "BGM_TITLE01", Home = "BGM_FIELD04", Boss = "BGM_BOSS01";
    protected const string Tap = "SYS_TAP_DECISION", Forest = "EVENT_AMBIENT_FOREST01";

    private readonly SlowSheets _content;

    protected SoundTest()
    {
        _content = new SlowSheets(Game.Get<IContentSource>());
        Game.Container.Unbind<IContentSource>();
        Game.Container.BindInstance<IContentSource>(_content);
    }

    private protected TestGame Game { get; } = new();
    protected static SoundManager Sound => SoundManager.Instance;
    protected IReadOnlyList<Voice> Voices => Game.World.Sound.Voices;

    /// <summary>The volumes of all that is heard, in percent and in the order of their starts.</summary>
    protected int[] Heard =>
        [.. from voice in Voices where !voice.HasEnded && !voice.Paused select (int)MathF.Round(100 * voice.Volume)];

    protected string[] Sheets =>
        [.. Game.Get<AssetStore>().Loaded.Select(address => Path.GetFileName(address)).Order()];

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Sheets that are asked for from now on wait for this.</summary>
    protected TaskCompletionSource HoldSheets() => _content.Gate = new TaskCompletionSource();

    protected void Step(int frames)
    {
        for (var i = 0; i < frames; i++) Game.World.Step();
    }

    private sealed class SlowSheets(IContentSource content) : IContentSource
    {
        public TaskCompletionSource? Gate { get; set; }

        public async Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default)
        {
            if (Gate is not null && address.EndsWith(CueSheet.Extension)) await Gate.Task;
            return await content.ReadAsync(address, cancellation);
        }
    }
}
