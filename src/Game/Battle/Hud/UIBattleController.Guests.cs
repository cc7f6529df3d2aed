/*
 * Sets a name label over the living active character of each team in a quest that has MultiSetup
 * and isn't the player's own. LateUpdate calls ShowGuestNames each frame; it hands out labels from
 * _guestNames in the order of the teams shown, so a label may pass from one team to another.
 * Labels are made when first needed, kept, and hidden when left over.
 */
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
                    Place(NameOf(team, shown), unit.GetModelTopPos(), camera);
                    // The label is compared only with those of lower index, which already have
                    // their place in this frame.
                    LiftOverOthers(shown++);
                }
            }
        }
        for (var i = 0; i < _guestNames.Count; i++) _guestNames[i].Label.Object.ActiveSelf = i < shown;
    }

    /// <summary>Where players crowd, their names stand over one another.</summary>
    private void LiftOverOthers(int index)
    {
        var (label, own) = (_guestNames[index].Label, _guestNames[index].Label.Object.Rect);
        // Over one it may come to lie on another that it was clear of, but on each only once.
        for (var i = 0; i < index * index; i++)
        {
            // For index 2 this runs over labels 0, 1, 0, 1, so a lift over 1 is checked against 0
            // again.
            var (other, rect) = (_guestNames[i % index].Label, _guestNames[i % index].Label.Object.Rect);
            var gap = Vector2.Abs(own.AnchoredPosition - rect.AnchoredPosition);
            if (gap.X < (label.PreferredWidth + other.PreferredWidth) / 2 && gap.Y < rect.Size.Y)
                own.AnchoredPosition = own.AnchoredPosition with { Y = rect.AnchoredPosition.Y + rect.Size.Y };
        }
    }

    private TextLabel NameOf(BattleTeamData team, int index)
    {
        if (index == _guestNames.Count)
            _guestNames.Add((_guestNameLoader.asset!.Create(_markers).Get<TextLabel>()!, null));
        var (label, before) = _guestNames[index];
        // The text is composed only when the label changes hands.
        if (before == team) return label;
        label.Text = $"{GameServices.Get<MessageRepository>().GetMessage("BattleHud.Player", team.Number)} {team.Name}";
        _guestNames[index] = (label, team);
        return label;
    }
}
