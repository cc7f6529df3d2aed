/*
 * Shows the player's gems, gold, stamina and presents as the repositories are loaded, rewarded and
 * reset, beside the text speed and graphics options. OnLoadAsync wires the buttons, signs in,
 * empties the data and loads it. Buttons that call the server go through Run, which writes their
 * outcome to the status label; the others act at once. None of them touches the value labels: Show
 * reads repositories and options anew in each late update, so a reset becomes visible there
 * without any notice.
 */
namespace Tarnel;

[NeedsServer, ProvokesErrors]
[Page(
    "Frame", "Player data",
    "Repositories follow rewards, end with the game day and load again; options stay on the device.",
    Frame = PageFrame.Screen)]
public sealed class PlayerDataPage : GamePage
{
    private const int EventLines = 20;

    [Inject] private readonly GameHost _host = null!;
    [Inject] private readonly RepositoryJournal _journal = null!;
    [Inject] private readonly UserStatusRepository _statuses = null!;
    [Inject] private readonly PointRepository _points = null!;
    [Inject] private readonly ItemRepository _items = null!;
    [Inject] private readonly UserGiftRepository _gifts = null!;
    [Inject] private readonly LoginBonusRepository _bonuses = null!;
    [Inject] private readonly UserSettingsService _settings = null!;
    [Inject] private readonly GraphicSettingService _graphics = null!;

    [Field] private readonly TextLabel _status = null!;
    [Field] private readonly TextLabel _clock = null!;
    [Field] private readonly TextLabel _gems = null!;
    [Field] private readonly TextLabel _gold = null!;
    [Field] private readonly TextLabel _stamina = null!;
    [Field] private readonly TextLabel _presents = null!;
    [Field] private readonly TextLabel _events = null!;
    [Field] private readonly TextLabel _speedLabel = null!;
    [Field] private readonly TextLabel _qualityLabel = null!;

    /// <summary>
    /// The journal's Total when the event list was last built. It starts at -1, which a count
    /// cannot equal, so the first frame builds the list even if the journal is empty.
    /// </summary>
    private long _eventsShown = -1;

    /// <summary>
    /// The steps lean on each other: the second finds nothing because the first took the day's
    /// bonus, and the last gets one only because the clock has been moved past the change of date.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        WindowStep(
            "Receive the login bonus", "click bonus", "contains status \"Login bonus\"", "contains events \"Point\""),
        WindowStep("There is one a day", "click bonus", "expect status \"Nothing more today\""),
        WindowStep(
            "Cross 04:00: the next call ends the run", "click nextDay", "click bonus", "wait ErrorDialog",
            "click ErrorDialog/negative", "expect status \"Reset\"", "expect gold \"–\""),
        WindowStep("Load again", "click load", "expect status \"Loaded\""),
        WindowStep("The new day has its bonus", "click bonus", "contains status \"Login bonus\""),
    ];

    protected override async Task OnLoadAsync()
    {
        WhenClicked("load", () => Run(Load));
        WhenClicked("bonus", () => Run(ReceiveBonus));
        WhenClicked("nextDay", CrossIntoNextDay);
        WhenClicked("reset", ResetData);
        WhenClicked("speed", NextTextSpeed);
        WhenClicked("quality", () => _graphics.Save(Next(_graphics.GetGraphicQuality())));
        // What the title does on such a jump; the gallery has none.
        World.Messages.Subscribe<OutGameTransition>(_ => ResetData()).AddTo(this);
        World.On(FramePhase.LateUpdate, Show).AddTo(this);

        await _graphics.RestoreAsync();
        await SignInAsync();
        // The reset stands between sign-in and load, so the page starts from empty repositories
        // whatever was held before it was opened.
        Container.Resolve<DataReset>().Reset();
        _status.Text = await Load();
    }

    /// <summary>
    /// Skips up to the current value and takes the one after it. Behind the last value nothing is
    /// left and FirstOrDefault gives the zero value: with 0, 1 and 2, 1 leads to 2 and 2 back to 0.
    /// The cycle is whole only for an enum whose lowest member is zero.
    /// </summary>
    private static T Next<T>(T value) where T : struct, Enum =>
        Enum.GetValues<T>().SkipWhile(other => !other.Equals(value)).Skip(1).FirstOrDefault();

    private async Task<string> Load()
    {
        await _statuses.LoadAsync();
        await _items.LoadAsync();
        await Container.Resolve<HomeDomainService>().RequestHomeUpdateAsync();
        return "Loaded";
    }

    private async Task<string> ReceiveBonus()
    {
        await Container.Resolve<LoginBonusService>().RequestLoginBonus();
        // The request hands nothing back here, so what came is found as the bonuses still unread.
        // ToList fixes that selection before SetRead changes what the filter matches. Once they
        // are marked, another click on the same day finds an empty list.
        var received = _bonuses.GetsSync(bonus => !bonus.IsRead).ToList();
        received.ForEach(_bonuses.SetRead);
        return received is [var first, ..] ? $"Login bonus, day {first.LastReceiveDay}" : "Nothing more today";
    }

    private void CrossIntoNextDay()
    {
        // Five seconds past the change of date; with 3600 left, both clocks move by 3605. The
        // amount is taken once, before either clock moves, and used for both, so that server and
        // client go on agreeing about the time.
        var seconds = DateTimeService.GetLeftTimeUntilDateChange() + 5;
        _host.ServerControl!.MoveClock(TimeSpan.FromSeconds(seconds));
        ServerTime.ResetServerTime(ServerTime.UnixSeconds + seconds);
        _status.Text = "A new game day";
    }

    private void ResetData()
    {
        Container.Resolve<DataReset>().Reset();
        _status.Text = "Reset";
    }

    private void NextTextSpeed()
    {
        var options = _settings.Get();
        options.TextSpeedType = Next(options.TextSpeedType);
        _settings.Save(options);
    }

    private void Run(Func<Task<string>> work)
    {
        _status.Text = "On the way…";
        Tell().Forget();

        // If the work throws, this assignment is not reached, so a text written in the meantime
        // stays, such as the "Reset" of ResetData.
        async Task Tell() => _status.Text = await work();
    }

    private void Show()
    {
        const string none = "–";
        // Before a load and after a reset the repositories are not initialized, and each reading
        // is guarded by that. Stamina is null in that case and also when the status has none; both
        // show the dash.
        var stamina = _statuses.Initialized ? _statuses.GetUserStatus().Stamina : null;
        _gems.Text = _points.Initialized ? $"{_points.GetGemSync()!.CurrentQuantity:N0}" : none;
        _gold.Text = _points.Initialized ? $"{_points.GetGoldSync()!.CurrentQuantity:N0}" : none;
        _stamina.Text = stamina is null ? none : $"{stamina.Quantity}/{stamina.MaxQuantity}";
        _presents.Text = _gifts.Initialized ? $"{_gifts.Models.Count}" : none;
        _clock.Text = PlayerClock.DateAndTime(DateTimeService.CurrentLocalTime());
        _speedLabel.Text = $"Text: {_settings.Get().TextSpeedType}";
        _qualityLabel.Text = $"Graphics: {_graphics.GetGraphicQuality()}";

        // The other labels are cheap enough to set each frame; the joined list is built only when
        // the journal has grown or otherwise changed its total.
        if (_eventsShown == _journal.Total) return;
        _eventsShown = _journal.Total;
        // Reversing puts the journal's last entry on top. The filter comes before Take, so entries
        // left out do not use up any of the twenty lines.
        var news = _journal.Entries.Reverse().Where(entry => !entry.ReadsTheSame);
        _events.Text = string.Join('\n', news.Take(EventLines));
    }
}
