namespace VkoUI;

public sealed class XIUIPartyCarouselRect : XIUICarouselRect<XIUIParty.Entity, XIUIParty>
{
    public const float TRIO_PARTY_WIDTH = 1230, SEXTET_PARTY_WIDTH = 1511;

    /// <summary>Also for the template, so that pages which are made later have it.</summary>
    public void SetFormationLayout(UIConstant.PartyFormationType type)
    {
        Object.Rect.SetSizeDelaX(type == UIConstant.PartyFormationType.TRIO ? TRIO_PARTY_WIDTH : SEXTET_PARTY_WIDTH);
        foreach (var page in Object.GetBelow<XIUIParty>()) page.SetFormation(type);
    }
}
