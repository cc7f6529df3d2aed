namespace VkoUI;

/// <summary>
/// Shows a character's card. A plain picture fills the image on its object; a card that is a document is placed for
/// the screen by its <see cref="CardEffectManager"/>.
/// </summary>
public sealed class XIUILoadCardEffectRender : XIUILoadAssetImage
{
    public enum PositionType { Normal, CharacterDetail, QuestResult, AumraBoard, CharacterDetailFullBody }

    [Field] public PositionType positionType { get; private set; }

    /// <summary>Holds for the card that is shown and for those that come.</summary>
    public void SetCardPosition(PositionType type)
    {
        positionType = type;
        InvokeCompleteAction();
    }

    public void InvokeCompleteAction() =>
        displayObject?.Get<CardEffectManager>()?.SetPosition(ConvertToCutinType(positionType));

    public static CardEffectManager.CutinType ConvertToCutinType(PositionType type) => type switch
    {
        PositionType.CharacterDetail => CardEffectManager.CutinType.CharacterDetail,
        PositionType.QuestResult => CardEffectManager.CutinType.QuestResult,
        PositionType.AumraBoard => CardEffectManager.CutinType.AumraBoard,
        PositionType.CharacterDetailFullBody => CardEffectManager.CutinType.CharacterDetailFullBody,
        _ => CardEffectManager.CutinType.Normal,
    };

    protected override void OnShown() => InvokeCompleteAction();
}
