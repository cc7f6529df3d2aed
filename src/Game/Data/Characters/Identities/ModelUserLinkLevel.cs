namespace Tarnel.Models;

/// <summary>The player's bond with a person, who is shown by the first of their cards.</summary>
public sealed class ModelUserLinkLevel
{
    private readonly MasterIdentity _identity;
    private readonly MasterCharacterImage _image;
    private readonly LevelCurve _levels;

    public ModelUserLinkLevel(Struct.LinkLevel row, Masters masters)
    {
        UserData = row;
        _identity = masters.Identity.Require(row.masterIdentityId);
        var card = masters.Character.DataList.FirstOrDefault(card => card.MasterIdentityId == MasterIdentityId)
            ?? throw new MissingRowException("MasterCharacter [masterIdentityId]", MasterIdentityId);
        MasterCharacterId = card.MasterCharacterId;
        _image = masters.CharacterImage.Require(card.MasterCharacterImageId);
        MasterUserLinkLevels = [.. masters.UserLinkLevel.MasterIdentityIdIndexer[MasterIdentityId]];
        _levels = new(MasterUserLinkLevels.Select(step => new LevelStep(step.Level, step.RequiredExp)));
    }

    public Struct.LinkLevel UserData { get; }
    public MasterUserLinkLevel[] MasterUserLinkLevels { get; }
    public long MasterCharacterId { get; }
    public long MasterIdentityId => _identity.MasterIdentityId;
    public string IdentityName => LuaScriptManager.Instance.NameOf(_identity);
    public string Description => _identity.Description;
    public TarnelSeries Series => _identity.Series;
    public string Cv => _identity.Cv;
    public string CardPath => _image.CardPath ?? "";
    public string Thumbnail => _image.Thumbnail ?? "";

    public int MaxLevel => _levels.Last.Level;
    public int MaxExp => _levels.Last.RequiredExp;
    public int CurrentExp => UserData.exp;
    public int CurrentLevel => UserData.level;
    public int CurrentReceivedLevel => UserData.receivedLevel;
    public bool CurrentIsConfirmed => UserData.isConfirmed;

    public int NextLevelUpMaxExp() => _levels.Span(CurrentLevel);
    public int NextLevelRemainingExp() => _levels.ExpToLeave(CurrentLevel, CurrentExp);
    public int CurrentLevelRequiredExp() => CurrentLevel >= MaxLevel ? 0 : _levels[CurrentLevel].RequiredExp;
    public bool CanItemReceived() => CurrentReceivedLevel < CurrentLevel && MasterUserLinkLevels is not [];

    public override string ToString() => $"{IdentityName}, level {CurrentLevel}";
}
