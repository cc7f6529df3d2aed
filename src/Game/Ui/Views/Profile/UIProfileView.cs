namespace VkoUI;

/// <summary>A player's card, name, rank and skill with weapons. Only one's own has an id and can be changed.</summary>
public sealed partial class UIProfileView : UIClassBase
{
    [Part] public readonly XIUILoadCardEffectRender card;
    [Part] public readonly XIUIText userName, comment;
    [Part<int>] public readonly XIUIText rank, nextRankExp;
    [Part] public readonly XIUIMaskGage rankExpGauge;
    [Part] public readonly XIUIButtonExtends editNameButton, copyIdButton, editCommentButton;
    [Part] public readonly XIUIButtonExtends changeFavoriteButton, profileMakerButton;
    [Part] public readonly XIUIProfileWeaponProficiencyCellList proficiencies;
    [Part] public readonly XIUIProfileWeaponProficiencyDetails weaponProficiencyDetails;
    [Field] private readonly XIUIText _id;
    [Field] private readonly SceneObject _idContainer;

    public override void OnSet()
    {
        _id.Set($"{entity.id}");
        _idContainer.ActiveSelf = editNameButton.Object.ActiveSelf = entity.isSelf;
        editCommentButton.Object.ActiveSelf = changeFavoriteButton.Object.ActiveSelf = entity.isSelf;
    }

    /// <param name="selected">The cell that they are about; none closes them.</param>
    public void ShowProficiencyDetails(XIUIProfileWeaponProficiencyCell.Entity? selected)
    {
        weaponProficiencyDetails.Object.ActiveSelf = selected is not null;
        foreach (var cell in proficiencies.list) cell.SetSelected(cell.entity == selected);
    }

    public partial class Entity
    {
        public long id;
        public bool isSelf = true;
    }
}
