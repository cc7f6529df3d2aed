namespace Tarnel;

/// <summary>
/// Makes the carousel's pages, the build screen and the screens that lead on from it ahead, so that the first visit is as
/// quick as later ones.
/// </summary>
public sealed class PartyViewWarmUp(
    PartyRepository parties, CharacterRepository characters, MemoryGemRepository memoryGems,
    PartyFormationEntityFactory factory) : IViewWarmUp
{
    public bool IsForQuests => false;

    public IEnumerable<Task> Create()
    {
        yield return UIViewPool.CreateCache<UIPartyFormationView>();
        yield return UIViewPool.CreateCache<UIPartyBuildView>();
        yield return UIViewPool.CreateCache<UICharacterDetailsCardView>();
        yield return UIViewPool.CreateCache<UICharacterDetailsView>();
        yield return UIViewPool.CreateCache<UIEquipmentChangeView>();
        yield return UIViewPool.CreateCache<UIMemoryGemDetailsCardView>();
        yield return UIViewPool.CreateCache<UIMemoryGemDetailsView>();
    }

    public async Task FillAsync()
    {
        await factory.Initialize();
        if (UIViewPool.GetCache<UIPartyFormationView>() is { HasView: true, view: var formation })
        {
            var pages = parties.GetsSync().Select(party => factory.CreatePartyEntity(party, new(PartyType.Single)));
            formation.Set(new() { partySelection = { partyList = [.. pages] } });
        }
        if (UIViewPool.GetCache<UIPartyBuildView>() is { HasView: true, view: var build } && parties.GetSync(1) is { } first)
            Fill(build, new(first, characters, memoryGems));
    }

    private void Fill(UIPartyBuildView view, PartyDraft draft)
    {
        view.SetFormation(PartyBuildConfig.Formation.CHARACTER);
        view.Set(new()
        {
            teams =
            [
                .. draft.Members.Select(CreateMember).Chunk(draft.TeamSize)
                    .Select((members, team) => new XIUIPartyBuildTeam.Entity { teamId = team, members = members }),
            ],
            characters =
            [
                .. characters.GetsSync().Where(character => !character.IsMaterialCharacter())
                    .Select((character, index) => CellOf(character, index)),
            ],
            memoryGems = [.. memoryGems.GetsSync().Select(CellOf)],
        });

        XIUIPartyBuildTeamMember.Entity CreateMember(ModelCharacter? character, int place)
        {
            var member = new XIUIPartyBuildTeamMember.Entity { memberId = place };
            member.memoryGemSlot.isEnabled = character is not null;
            if (character is not null) member.characterSlot.character = CellOf(character, place);
            if (draft.GemOf(character) is { } gem) member.memoryGemSlot.memoryGem = CellOf(gem, place);
            return member;
        }
    }

    private static XIUICharacterThumbnail.Entity CellOf(ModelCharacter character, int index)
    {
        var cell = character.ToThumbnail();
        (cell.isLock, cell.entityIndex) = (character.IsLocked, index);
        return cell;
    }

    private static XIUIMemoryGemThumbnail.Entity CellOf(ModelMemoryGem gem, int index)
    {
        var cell = new XIUIMemoryGemThumbnail.Entity { isLock = gem.IsLocked, entityIndex = index };
        cell.Fill(gem);
        return cell;
    }
}
