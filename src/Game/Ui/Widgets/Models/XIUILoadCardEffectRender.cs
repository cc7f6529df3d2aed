namespace VkoUI;

/// <summary>
/// Shows a character's card: the document at the address of its picture, whose layers move. Its
/// <see cref="CardEffectManager"/> places it for the screen. On an image it is the plain picture.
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

    /// <summary>A card of layers fills its place as a picture does, and lies under what is there.</summary>
    protected override void OnShown()
    {
        if (displayObject is { Rect.Size: { X: > 0, Y: > 0 } size } card)
        {
            var place = Object.Rect.Size / size;
            card.Transform.LocalScale = new Vector3(MathF.Min(place.X, place.Y));
            card.SiblingIndex = 0;
        }
        InvokeCompleteAction();
    }
}
