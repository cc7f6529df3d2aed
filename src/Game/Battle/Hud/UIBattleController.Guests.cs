using Tarnel.Engine.Graphics;

namespace Tarnel.Battle;

// In co-op play: whose the other characters are.
public sealed partial class UIBattleController
{
    private readonly PrimitiveAssetLoader<Template> _guestNameLoader = LoaderOf("parts/Battle/GuestName");
    private readonly List<(TextLabel Label, BattleTeamData? Team)> _guestNames = [];

    private void ShowGuestNames(Camera camera)
    {
        var shown = 0;
        if (BattleManager.Instance is { InQuest: true } battle)
        {
            foreach (var team in battle.Party)
            {
                if (team is { IsMultiMyParty: false, Main.MultiSetup: true, ActiveMember.Ctrl: { IsAlive: true } unit }
                    && unit.Object.IsActive)
                {
                    Place(NameOf(team, shown++), unit.GetModelTopPos(), camera);
                }
            }
        }
        for (var i = 0; i < _guestNames.Count; i++) _guestNames[i].Label.Object.ActiveSelf = i < shown;
    }

    private TextLabel NameOf(BattleTeamData team, int index)
    {
        if (index == _guestNames.Count)
            _guestNames.Add((_guestNameLoader.asset!.Create(_markers).Get<TextLabel>()!, null));
        var (label, before) = _guestNames[index];
        if (before == team) return label;
        label.Text = $"{GameServices.Get<MessageRepository>().GetMessage("BattleHud.Player", team.Number)} {team.Name}";
        _guestNames[index] = (label, team);
        return label;
    }
}
