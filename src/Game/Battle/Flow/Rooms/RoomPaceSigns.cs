using static Tarnel.LocalizeTranslator;

namespace Tarnel.Battle;

/// <summary>
/// Tells the players of a room who waits for whom. Nobody is hurried: who has waited for long may go on without the
/// others, and until then the room stays together.
/// </summary>
public sealed class RoomPaceSigns : StateModule
{
    /// <summary>Seconds until a wait is worth telling of, and until one may go on.</summary>
    private const double Telling = 1, Patience = 60;

    private readonly LoadUIStateModule<UIRoomPaceView> _load = new();
    private UIViewHandler<UIRoomPaceView>? _handler;
    private (PlayerPace Pace, double Since) _own;
    private string _shown = "";
    private bool _isForRoom;

    public override bool isBusy => _isForRoom && _load.isBusy;

    private double Now => parent.World.RealClock.Time;

    public override void OnStateBegin()
    {
        _isForRoom = Roomnet.InRoom;
        if (!_isForRoom) return;
        _load.Init(parent);
        _load.OnStateBegin();
    }

    public override void OnStateEnd()
    {
        Hide();
        if (_isForRoom) _load.OnStateEnd();
        _isForRoom = false;
    }

    public override void Update()
    {
        if (!_isForRoom || isBusy) return;
        var pace = Roomnet.CurrentRoom is { } room ? RoomnetPropertiesUtils.GetPace(room.LocalPlayer) : PlayerPace.None;
        if (pace != _own.Pace) _own = (pace, Now);
        var entity = pace == PlayerPace.None || Now < _own.Since + Telling ? null : Describe(pace);
        if (entity is null)
        {
            Hide();
            return;
        }
        // Only what has changed is drawn anew.
        var text = string.Join('\n', [entity.sign, entity.goOnLabel, .. entity.players.Select(cell => cell.text)]);
        if (text == _shown) return;
        _shown = text;
        _handler ??= UIViewPool.AddView<UIRoomPaceView>(_load.asset, CanvasContainer.GetCanvas(RootState.ScreenSpaceCanvas));
        _handler.view.Set(entity);
    }

    private void Hide()
    {
        _shown = "";
        UIViewHandler.SafeDestroy(ref _handler);
    }

    private UIRoomPaceView.Entity? Describe(PlayerPace pace)
    {
        var players = Roomnet.Players;
        var others = players.Where(player => player.ActorNumber != Roomnet.ActorNumber).ToArray();
        if (pace == PlayerPace.Reading)
        {
            var waiting = others.Where(player => RoomnetPropertiesUtils.GetPace(player) == PlayerPace.Waiting).ToArray();
            return waiting is [] ? null : new()
            {
                sign = waiting is [var one]
                    ? Translate("Multi.Pace.WaitsForYou", one.ShownName)
                    : Translate("Multi.Pace.WaitForYou", waiting.Length),
            };
        }
        var late = others.Where(player => RoomnetPropertiesUtils.GetPace(player) != pace).ToArray();
        if (late is []) return null;
        // Over a stage that stands still a sign is enough.
        if (pace == PlayerPace.Ready) return new() { sign = Tell(late[0]) };

        var mayGoOn = Now > _own.Since + Patience;
        return new()
        {
            players = [.. players.Select(player => new XIUIRoomPaceCell.Entity
            {
                text = Tell(player), isThere = RoomnetPropertiesUtils.GetPace(player) == pace,
            })],
            goOnLabel = !mayGoOn ? null : Translate(Roomnet.IsMasterClient ? "Multi.Pace.GoOn" : "Multi.Pace.GoAlone"),
            goOnButton = { onClick = GoOn },
        };
    }

    private static string Tell(RoomPlayer player) => Translate(
        RoomnetPropertiesUtils.GetPace(player) switch
        {
            PlayerPace.Reading => "Multi.Pace.Reads",
            PlayerPace.Waiting or PlayerPace.Ready => "Multi.Pace.IsThere",
            _ => "Multi.Pace.Comes",
        },
        player.ShownName);

    /// <summary>The master decides for all, a guest for himself.</summary>
    private static void GoOn()
    {
        if (Roomnet.CurrentRoom is not { } room) return;
        if (!Roomnet.IsMasterClient)
        {
            Roomnet.Disconnect();
            return;
        }
        foreach (var player in room.Players.Where(
            player => RoomnetPropertiesUtils.GetPace(player) != PlayerPace.Waiting).ToArray())
            room.CloseConnection(player);
    }
}
