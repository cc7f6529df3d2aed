namespace Tarnel.Engine.Ui;

/// <summary>
/// Content that knows how large it would like to be, such as a text or a picture. It calls
/// <see cref="RectTransform.MarkLayout"/> when that changes; a change of its own rectangle is no reason.
/// </summary>
public interface IPreferredSize
{
    float PreferredWidth { get; }

    /// <summary>The height that it needs when it is that wide.</summary>
    float PreferredHeight(float width);
}
