namespace VkoUI;

public static class UIScreenConstant
{
    /// <summary>The screens whose titles <see cref="ScreenTitleSetting"/> holds.</summary>
    public enum Screen
    {
        CharacterCollection, CharacterRefineCollection, EquipmentCollection, EquipmentRefineCollection,
        CharacterAumraBoardCollection, MemoryGemCollection, MemoryGemRefineCollection, FavoriteChange,
    }
}
