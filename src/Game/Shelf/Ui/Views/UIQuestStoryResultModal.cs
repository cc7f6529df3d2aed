namespace VkoUI;

public sealed partial class UIQuestStoryResultModal : UIClassBase
{
    public partial class Entity;
}
