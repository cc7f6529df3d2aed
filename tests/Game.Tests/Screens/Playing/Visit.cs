using Tarnel.Engine.Driving;
using Tarnel.Tests.Net;

namespace Tarnel.Tests.Screens;

/// <summary>What can go wrong with a request.</summary>
public enum Fault
{
    None,

    /// <summary>The server never hears of it.</summary>
    NoAnswer,

    /// <summary>The server says no, and the screen stays.</summary>
    Refused,

    /// <summary>The server says no in a way that leads to the title.</summary>
    RefusedToTitle,

    /// <summary>The server has done it, and nobody tells the game.</summary>
    AnswerLost,

    /// <summary>The server has done it, and then the game ends at once; the player starts it again.</summary>
    Killed,
}

/// <summary>One of the requests of a stretch: the nth to that path.</summary>
public sealed record Place(string Path, int Nth);

/// <summary>
/// Somebody plays one stretch of the game to its end, with a fault at one of its requests. Whatever the game offers
/// him after it he takes, and does again what hasn't been done.
/// </summary>
/// <param name="folder">The data of device and server, which this visit changes.</param>
/// <param name="expected">What he owns at the end where nothing goes wrong; null to find out.</param>
sealed class Visit(
    Stretch stretch, string folder, Place? place = null, Fault fault = Fault.None, Totals? expected = null)
    : IDisposable
{
    private const int MostTries = 4;

    private static readonly string[] ErrorButtons =
    [
        "UIGenericModal/positiveButton", "UIGenericModal/negativeButton",
        "ErrorDialog/positive", "ErrorDialog/negative",
    ];

    private readonly DamagingProxy _proxy = new();
    private readonly Dictionary<string, int> _asked = [];
    private readonly SameLuck _luck = new();
    private readonly TemporaryFolder _afterDeath = new();
    private bool _isCounting, _isDead;

    /// <summary>All requests of the stretch, in their order.</summary>
    public List<Place> Places { get; } = [];

    public bool HasFailed { get; private set; }
    public string Folder { get; private set; } = folder;
    public Totals OfServer { get; private set; } = [];

    /// <summary>Where client and server disagree.</summary>
    public Difference[] Disagreements { get; private set; } = [];

    /// <summary>What the player did, for the message of a failure.</summary>
    public List<string> Diary { get; } = [];

    public void Play()
    {
        while (true)
        {
            using var game = Open();
            try
            {
                Play(game);
            }
            catch (Exception) when (_isDead)
            {
                // What he did in a game that is no more is of no interest.
            }
            if (!_isDead)
            {
                OfServer = Totals.OfServer(Folder);
                Disagreements = Totals.OfClient(game).DisagreementsWith(OfServer);
                return;
            }
            (_isDead, Folder) = (false, _afterDeath.Path);
            Diary.Add("The game is started again");
        }
    }

    public void Dispose()
    {
        _proxy.Dispose();
        _afterDeath.Dispose();
    }

    private TestGame Open()
    {
        _proxy.Judge = Judge;
        _proxy.Cutting = Die;
        var game = new TestGame(
            withServer: true, _proxy.Between, Folder, serve: options => options with { Random = _luck });
        game.Server!.NewPlayers = stretch.Player;
        game.Server.Assets.AnnouncedHash = game.TrialAssetHash;
        LuaScriptManager.Instance.BlockPlayAdventure = true;
        _isCounting |= stretch.CountsFromStart;
        game.Start();
        return game;
    }

    private void Play(TestGame game)
    {
        var (player, beginner) = (new Player(game), new Beginner(game));
        Diary.Add(game.Screen ?? "");
        try
        {
            if (stretch.Goal is { } goal) Learn(game, player, beginner, () => _isDead || goal(game));
            if (stretch.Goal is null || stretch.Steps is not []) RunErrand(game, player);
        }
        finally
        {
            Diary.AddRange(player.Diary.TakeLast(40));
            Diary.AddRange(beginner.Heard.TakeLast(3));
        }
    }

    /// <summary>Does what the tutorials ask for.</summary>
    private void Learn(TestGame game, Player player, Beginner beginner, Func<bool> isThere)
    {
        while (!isThere())
        {
            player.GoHome(() => isThere() || IsInside());
            if (!_isCounting && stretch.Cleared is not [])
            {
                player.GoHome();
                Clear(game);
            }
            _isCounting = true;
            beginner.PlayUntil(() => isThere() || !IsInside());
        }

        bool IsInside() => game.Screen is "OutGame" or "Battle" or "Download";
    }

    private void Clear(TestGame game)
    {
        foreach (var chapter in stretch.Cleared)
            game.Await(game.Container.Create<QuickBattle>().ClearAsync(210010000000 + chapter));
        game.JumpTo(UIIndex.Home);
    }

    private void RunErrand(TestGame game, Player player)
    {
        for (var tries = 0; tries < MostTries; tries++)
        {
            player.GoHome(() => _isDead);
            if (_isDead) return;
            if (HasFailed && Totals.OfServer(Folder).DifferencesFrom(expected!) is [])
            {
                foreach (var step in stretch.SecondLook) game.Drive(step);
                player.GoHome();
                return;
            }
            _isCounting = true;
            try
            {
                foreach (var step in stretch.Steps) Do(game, player, step);
                player.GoHome(() => _isDead);
                if (_isDead || !HasFailed) return;
            }
            catch (Exception e) when (HasFailed && e is DriveException or TimeoutException)
            {
                Diary.Add(e.Message);
            }
        }
    }

    /// <summary>Answers an error's dialog meanwhile, and gives up where the game has gone back to the title.</summary>
    private void Do(TestGame game, Player player, string step)
    {
        using var driver = new Driver(game.World, new ObjectStage(game.World));
        var work = driver.Play(DriveScript.Parse(step));
        while (!work.IsCompleted)
        {
            player.Pause(1);
            if (_isDead) throw new DriveException("The game is killed");
            if (!HasFailed) continue;
            if (game.Screen is "Splash" or "Title") throw new DriveException("The game has gone back to the title");
            if (ErrorManager.Instance.IsBusy && game.World.Frame % 20 == 0) player.TapOneOf(ErrorButtons);
        }
        work.GetAwaiter().GetResult();
    }

    private Harm Judge(string path)
    {
        _luck.Begin();
        if (!_isCounting || _isDead) return Harm.None;
        lock (_asked)
        {
            var here = new Place(path, _asked[path] = _asked.GetValueOrDefault(path) + 1);
            Places.Add(here);
            if (here != place || HasFailed) return Harm.None;
            HasFailed = true;
        }
        return fault switch
        {
            Fault.NoAnswer => Harm.CutBeforeServer,
            Fault.Refused => Harm.Refused,
            Fault.RefusedToTitle => Harm.RefusedToTitle,
            Fault.AnswerLost or Fault.Killed => Harm.CutBeforeAnswer,
            _ => Harm.None,
        };
    }

    private void Die()
    {
        if (fault != Fault.Killed) return;
        Snapshot.Copy(Folder, _afterDeath.Path);
        _isDead = true;
    }

    /// <summary>Draws the same for a request, whatever was asked for before it.</summary>
    private sealed class SameLuck : Random
    {
        private Random _random = new(1);

        public void Begin() => _random = new Random(1);

        public override int Next() => _random.Next();
        public override int Next(int maxValue) => _random.Next(maxValue);
        public override int Next(int minValue, int maxValue) => _random.Next(minValue, maxValue);
        public override long NextInt64(long maxValue) => _random.NextInt64(maxValue);
        public override long NextInt64(long minValue, long maxValue) => _random.NextInt64(minValue, maxValue);
        public override double NextDouble() => _random.NextDouble();
        public override float NextSingle() => _random.NextSingle();
        public override void NextBytes(Span<byte> buffer) => _random.NextBytes(buffer);
    }
}
