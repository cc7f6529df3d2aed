namespace Tarnel.Engine.Documents;

/// <summary>A component that does work once for its template, instead of once in each copy.</summary>
public interface ITemplatePart
{
    /// <summary>Called when all fields are set, for those below before those above.</summary>
    void OnLoaded(Action<DocumentException> fail);
}
