namespace VkoUI;

/// <summary>Moves the list of episodes and the ring of their fruits together, whichever of them is touched.</summary>
public sealed class QuestEpisode(XIUIQuestEpisodeCollection list, XIUIQuestEpisodeAumraFruitsCollection fruits)
{
    public void Initialize()
    {
        list.Dragged += fruits.SyncRotate;
        list.Heading += fruits.SyncRotateEnd;
        fruits.dataList.SetOnRotate(() =>
        {
            list.SyncScrollStart();
            list.SyncScroll(fruits.Position);
        });
        fruits.SetOnRotateEnd(list.SyncScrollEnd);
        fruits.SetOnTouchedItem(index =>
        {
            fruits.SyncRotateEnd(index);
            list.SyncScrollEnd(index);
        });
    }
}
