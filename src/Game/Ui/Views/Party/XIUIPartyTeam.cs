namespace VkoUI;

/// <summary>Two who take turns in a battle, or the three of a half party.</summary>
public sealed partial class XIUIPartyTeam : XIUICustomBase
{
    public const float TRIO_WIDTH = 740, SEXTET_WIDTH = 476, CONTAINER_TRIO_WIDTH = 686, CONTAINER_SEXTET_WIDTH = 455;
    public const float SEXTET_X_POSITION = -500;

    [Part] public readonly XIUIPartyMember main, sub;
    [Part] public readonly XIUIPartyMember? sub2;
    [Part] public readonly XIUIPartyAttributeMatch attributeMatch;
    [Part] public readonly XIUIPartyAttributeMatchBonus attributeMatchBonus;
    [Field] public readonly XIUIText label;

    [Field] private readonly RectTransform _container;
    [Field] private readonly SceneObject _supporter;

    public XIUIPartyMember[] Members => field ??= sub2 is null ? [main, sub] : [main, sub, sub2];

    public override void OnSet() => _supporter.ActiveSelf = entity.isSupporter;

    public void SetTeamLabel(TextTranslateSetting.TextType type) =>
        label.Set(TextTranslateSetting.Default.GetText(type));

    public void SetFormationLayout(bool isTrio)
    {
        rectTransform.SetSizeDelaX(isTrio ? TRIO_WIDTH : SEXTET_WIDTH);
        rectTransform.SetAnchoredPositionX(isTrio ? 0 : SEXTET_X_POSITION);
        _container.SetSizeDelaX(isTrio ? CONTAINER_TRIO_WIDTH : CONTAINER_SEXTET_WIDTH);
        sub2?.SetActive(isTrio);
    }

    public bool IsAttributeMatch() => entity.attributeMatch is { Length: > 1 };

    public void UpdateAttributeMatch()
    {
        HideAttributeMatch();
        if (!IsAttributeMatch()) return;
        attributeMatch.Show();
        attributeMatchBonus.PlayMatchBonusLoopAnimation();
    }

    public void HideAttributeMatch()
    {
        attributeMatch.Hide();
        attributeMatchBonus.StopAttributeBonusAnimation();
    }

    public partial class Entity
    {
        public bool isSupporter;
    }
}
