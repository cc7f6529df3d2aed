using Tarnel.Engine.Text;

namespace Tarnel.Engine.Tests.Text;

internal static class TestText
{
    public static string FontFolder { get; } = Path.Combine(AppContext.BaseDirectory, "fonts");

    public static FontSet Fonts { get; } = new(FontFolder);
}
