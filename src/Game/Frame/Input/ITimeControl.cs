namespace Tarnel;

/// <summary>What a battle's clock holds while it stands still.</summary>
public interface ITimeControl
{
    bool Paused { get; set; }
}
