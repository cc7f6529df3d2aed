namespace Tarnel;

/// <summary>A page that talks to the local server; its test gets one too.</summary>
public abstract class ServerPage : GamePage
{
    /// <summary>Signs the gallery's own player in.</summary>
    protected Task SignInAsync() => Container.Resolve<QuickSignIn>().RunAsync();
}

/// <summary>Marks a page whose steps make things fail on purpose: its test takes no offence at logged errors.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ProvokesErrorsAttribute : Attribute;
