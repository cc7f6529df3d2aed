namespace Tarnel.Repositories;

/// <summary>Gives places from 1: the favourites have theirs, all others follow as they ask.</summary>
internal sealed class ChatOrder(long[] favorites)
{
    private int _others;

    public int TakePlace(long id) =>
        Array.IndexOf(favorites, id) is >= 0 and var place ? place + 1 : favorites.Length + ++_others;
}
