namespace VkoUI;

/// <summary>A skill's sign with its level.</summary>
public sealed partial class XIUIPartyCharacterSkill : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part<int>] public readonly XIUITextExtends level;

    public override void OnSet() =>
        level.SetColor(entity.isMaxLv ? XIUITextExtends.ColorType.EXTRA : XIUITextExtends.ColorType.DEFAULT);

    public partial class Entity
    {
        public bool isBlank, isMaxLv;
    }
}

public sealed partial class XIUIPartyCharacterSpecialAttack : XIUICustomBase
{
    public partial class Entity;
}
