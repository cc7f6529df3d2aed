namespace VkoUI;

/// <summary>A child part that shows one field of a record. This is the type that the field usually has.</summary>
public interface IPart<in TValue>
{
    void Set(TValue value);
}

/// <summary>A view or composite part by the type of its record; the generator implements it.</summary>
public interface IHasEntity<TEntity> : IPart<TEntity?> where TEntity : class
{
    /// <summary>The last record that was set; an empty one as long as there is none.</summary>
    TEntity entity { get; }

    /// <summary>Sets the record and plays it in.</summary>
    void Initialize(TEntity? entity);
}

/// <summary>A part that is a button or holds some.</summary>
public interface IHasButtons
{
    List<XIUIButton> GetButtons();
}

/// <summary>The base of child parts that have no parts of their own.</summary>
public abstract class XIUIData : Component;

/// <summary>A child part with parts and a record of its own, declared as a view is.</summary>
public abstract class XIUICustomBase : PartOwner;
