namespace Tarnel.Engine.Documents;

/// <summary>An asset that holds more than its marked fields: the copies of a template all refer to the one.</summary>
public interface ISharedAsset;
