using Tarnel.Models;

namespace Tarnel;

/// <summary>Published to go to another screen.</summary>
public sealed class OutGameTransition(UIIndex index)
{
    public UIIndex index { get; } = index;
}
