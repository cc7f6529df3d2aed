namespace Tarnel;

/// <summary>The characters who find more of the points of one episode.</summary>
public sealed class EpBonusCharacterModal : ModalState<UIEPBonusCharacterModal>
{
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly CharacterSpeciesRepository _characterSpeciesRepository = null!;
    [Inject] private readonly QuestBonusRepository _questBonusRepository = null!;
    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly EpBonusCharacterModalConfig _config = null!;

    protected override IRepository[] Needs =>
        [_characterRepository, _characterSpeciesRepository, _messageRepository, _questBonusRepository];

    protected override void Show()
    {
        if (_masters.QuestEpisode.Find(_config.MasterQuestEpisodeId) is not { } episode)
        {
            view.Object.ActiveSelf = false;
            Exit();
            return;
        }

        var bonuses = _questBonusRepository
            .FindCharacterQuestBonusList(episode.MasterQuestEpisodeId, QuestBonusType.Normal)
            .Where(bonus => bonus.LimitBreakCount == 0);
        view.Initialize(new UIEPBonusCharacterModal.Entity
        {
            eventName = episode.Name,
            notice = _messageRepository.GetMessage("Quest.EpBonusModalDescription"),
            bonusCharacterList = [.. bonuses.Select(CellOf).OfType<XIUIEPBonusCharacterThumbnail.Entity>()],
            closeButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
    }

    /// <summary>With what the player's own one brings, whom limit breaks may have made better at it.</summary>
    private XIUIEPBonusCharacterThumbnail.Entity? CellOf(ModelQuestBonus bonus)
    {
        if (_characterSpeciesRepository.GetSync(bonus.BonusTargetId) is not { } species) return null;
        int[] own =
        [
            .. _characterRepository.GetsSync(character => character.MasterCharacterId == bonus.BonusTargetId).Select(
                character => _questBonusRepository.GetCharacterBonusPercentage(bonus.MasterQuestEpisodeId, character)),
        ];
        return new()
        {
            characterThumb =
            {
                thumb = species.Thumbnail,
                weaponIcon = species.WeaponType,
                attributeIcon = species.Attribute,
                rarity = species.Rarity,
                displayStatus = UIConstant.StatusType.NONE,
            },
            value = own is [] ? bonus.BonusPercentage : own.Max(),
            availableCharacter = own is not [],
        };
    }
}
