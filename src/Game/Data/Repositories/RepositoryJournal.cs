namespace Tarnel.Repositories;

public enum RepositoryEvent { Loaded, Added, Replaced, Removed, Reset }

/// <summary>The last things that happened to any repository, for developers to look at.</summary>
public sealed class RepositoryJournal
{
    public const int Capacity = 200;

    private readonly Queue<Entry> _entries = new(Capacity);

    /// <param name="Key">For a load, the number of models.</param>
    public readonly record struct Entry(
        string Repository, RepositoryEvent Event, object? Key, object? Before, object? After)
    {
        public bool IsChange => Event is not (RepositoryEvent.Loaded or RepositoryEvent.Reset);

        /// <summary>Answers often bring a row again as it was.</summary>
        public bool ReadsTheSame => Event == RepositoryEvent.Replaced && Describe(Before) == Describe(After);

        public override string ToString() => $"{Repository.Replace(nameof(Repository), "")}: " + Event switch
        {
            RepositoryEvent.Loaded => $"loaded {Key}",
            RepositoryEvent.Added => $"added {Describe(After)}",
            RepositoryEvent.Replaced when ReadsTheSame => $"again {Describe(After)}",
            RepositoryEvent.Replaced => $"{Describe(Before)} → {Describe(After)}",
            RepositoryEvent.Removed => $"removed {Describe(Before)}",
            _ => "reset",
        };

        /// <summary>A model that can't tell what it is goes by its key.</summary>
        private string Describe(object? model) => model switch
        {
            Struct.Gem gems => $"{gems.chargeAmount} paid, {gems.freeAmount} free",
            not null when $"{model}" != $"{model.GetType()}" => $"{model}",
            _ => $"{Key}",
        };
    }

    /// <summary>The oldest first.</summary>
    public IReadOnlyCollection<Entry> Entries => _entries;

    /// <summary>How many were ever noted: it tells who shows them that there are new ones.</summary>
    public long Total { get; private set; }

    internal void Note(
        IRepository repository, RepositoryEvent what, object? key = null, object? before = null, object? after = null)
    {
        if (_entries.Count == Capacity) _entries.Dequeue();
        _entries.Enqueue(new Entry(repository.GetType().Name, what, key, before, after));
        Total++;
    }
}
