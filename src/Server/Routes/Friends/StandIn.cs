using Tarnel.Server.Players;
using Language = Tarnel.ApiSchema.Struct.Enum.Language;

namespace Tarnel.Server.Routes;

/// <summary>
/// One of the players that the server makes up, so that whoever is alone has company. They have no account, their names
/// and comments say what they are, and each is the same on every server until something is done with it.
/// </summary>
/// <param name="favorite">The master id of the character that it offers for any element.</param>
public sealed record StandIn(long userId, string name, int level, long favorite, long title)
{
    /// <summary>Far above the ids that real players get.</summary>
    public const long FirstId = 900_000_001;

    private const int DaysPerLevel = 2, WorstEquipment = 1, BestEquipment = 5;

    /// <summary>It applies to every player by itself.</summary>
    public bool asksFirst { get; init; }
    public bool neverAnswers { get; init; }

    /// <summary>It has no room for a friend.</summary>
    public bool isFull { get; init; }

    public static bool IsOne(long userId) => userId >= FirstId;

    /// <summary>It says what it is in the language of whoever reads it.</summary>
    public static string CommentFor(Player reader) => reader.language switch
    {
        Language.Ja => "このサーバーのNPCで、人ではありません",
        Language.Tc => "本服务器的虚拟玩家，不是真人",
        Language.Kr => "이 서버의 가상 플레이어예요",
        Language.De => "Stellvertreter dieses Servers, kein Mensch",
        Language.Fr => "Figurant de ce serveur, pas une personne",
        _ => "Local stand-in, not a person",
    };

    /// <summary>Known without making the player: it owns all who can be played.</summary>
    public static bool MayLend(int attribute, Masters master) =>
        attribute == 0 || Playable(master).Any(kind => (int)kind.Attribute == attribute);

    /// <summary>Each was last seen its own while ago, from minutes to days.</summary>
    public UserProfile ProfileAt(long now) => new()
    {
        userId = userId, name = $"{PlayerText.StandIn} {name}", rank = new() { level = level }, favoriteMasterCharacterId = favorite,
        masterUserTitleId = title, registeredAt = now - level * DaysPerLevel * 86_400L,
        loginAt = now - 60 * (2 + (long)Math.Pow(userId * 37 % 61, 2)),
    };

    public Player Create(Masters master, long now)
    {
        var random = new Random((int)(userId - FirstId));
        var player = StartingAccount.Create(userId, "JP", now - level * DaysPerLevel * 86_400L, master, random);
        var (status, rewards) = (player.status, new Rewards(player, master, now, random));
        (status.name, status.favoriteMasterCharacterId) = ($"{PlayerText.StandIn} {name}", favorite);
        status.userRank =
            new() { level = level, exp = master.UserLevel.DataList.First(row => row.Level == level).RequiredExp };
        rewards.Give(RewardType.Title, title, 1);
        player.parties[0].masterUserTitleId = title;
        foreach (var skill in player.weaponLevels) Practise(skill, master, random);

        foreach (var id in Playable(master).Select(kind => kind.MasterCharacterId).Append(favorite).Distinct())
        {
            if (!player.characters.Exists(owned => owned.masterCharacterId == id))
                rewards.Give(RewardType.Character, id, 1);
        }
        foreach (var character in player.characters) Train(character, player, rewards, master, random);
        OfferSupporters(player, master, random);
        return player;
    }

    private static IEnumerable<MasterCharacter> Playable(Masters master) => master.Character.DataList
        .Where(kind => kind.CharacterType == CharacterType.Playable).DistinctBy(kind => kind.MasterIdentityId);

    private void Practise(WeaponLevel skill, Masters master, Random random)
    {
        var wanted = random.Next(1, level / 2 + 2);
        var row =
            master.UserWeaponLevel.WeaponTypeIndexer[(WeaponType)skill.weaponType].Last(step => step.Level <= wanted);
        (skill.level, skill.exp) = (row.Level, row.RequiredExp);
    }

    private void Train(Character character, Player player, Rewards rewards, Masters master, Random random)
    {
        var growth = new CharacterGrowth(master.Character.Require(character.masterCharacterId), master);
        character.level = Math.Min(level + random.Next(1, 6), growth.CapOf(character.rarity));
        character.exp = growth.Levels[character.level].RequiredExp;

        var gems = master.MemoryGem.DataList.Where(gem => gem.MemoryGemType != MemoryGemType.Material).ToList();
        rewards.Give(RewardType.MemoryGem, random.One(gems).MasterMemoryGemId, 1);
        var worn = player.memoryGems[^1];
        (character.memoryGemId, worn.characterId) = (worn.memoryGemId, character.characterId);

        var rarity = (Rarity)Math.Clamp(level / 10 + 1, WorstEquipment, BestEquipment);
        var pieces = master.Equipment.DataList.GroupBy(piece => piece.EquipmentType).Take(2 + level / 5)
            .Select(slot => new EquipmentMaker(master, random).Draw(random.One([.. slot]).MasterEquipmentId, rarity))
            .Select(rewards.Add).ToList();
        foreach (var piece in pieces) piece.characterId = character.characterId;
        character.equipmentIds = [.. pieces.Select(piece => piece.equipmentId!)];
    }

    private void OfferSupporters(Player player, Masters master, Random random)
    {
        var strength = new PartyStrength(player, master);
        foreach (var slot in player.supportParty.slots!)
        {
            var fitting = player.characters.FindAll(character => slot.attribute == 0
                ? character.masterCharacterId == favorite
                : strength.AttributeOf(character.characterId!) == slot.attribute);
            slot.characterId = fitting is [] ? "" : random.One(fitting).characterId;
        }
        strength.WriteToParties();
    }
}
