namespace Tarnel.Engine.Injection;

/// <summary>A named group of bindings, made when a container is set up.</summary>
public abstract class Installer
{
    protected Container Container { get; private set; } = null!;

    public abstract void InstallBindings();

    internal void InstallInto(Container container)
    {
        Container = container;
        InstallBindings();
    }
}
