/*
 * Builds objects from a document while it is being typed. The page is its own content source:
 * Build loads "sign" through a new store, and ReadAsync answers the address sign.xml with the text
 * of _source. A good document replaces what stands below _result, while a faulty one only changes
 * _faultText.
 */
using System.Text;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Structure", "Documents", "Edit the document. What is wrong with it is told with its file and line.")]
public sealed class DocumentsPage : GalleryPage, IContentSource
{
    /// <summary>
    /// The steps count on this layout: fontSize stands on the third line, so mistyping it must be
    /// told as sign.xml:3.
    /// </summary>
    private const string Sign = """
        <RoundedBox size="520 180" radius="24" color="#2F6F73" border="4" borderColor="#D9AC5A">
            <TextLabel name="village" anchor="fill" horizontal="Center" vertical="Middle"
                fontSize="64" bold="true" text="Emberlane"/>
            <RoundedBox anchor="top" size="40 40" at="0 20" radius="20" color="#E0763C"/>
        </RoundedBox>
        """;

    [Field] private readonly TextField _source = null!;
    [Field] private readonly SceneObject _result = null!;
    [Field] private readonly TextLabel _faultText = null!;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Rename the village", () => _source.Text = Sign.Replace("Emberlane", "Still Harbour")),
        Step("The sign follows", "expect village \"Still Harbour\""),
        Step("Mistype a name", () => _source.Text = _source.Text.Replace("fontSize", "fontSise")),
        Step("File and line are told", "contains faultText \"sign.xml:3: TextLabel has no field\""),
    ];

    Task<byte[]> IContentSource.ReadAsync(string address, CancellationToken cancellation) => address == "sign.xml"
        ? Task.FromResult(Encoding.UTF8.GetBytes(_source.Text))
        : Task.FromException<byte[]>(new FileNotFoundException(address));

    protected override void OnStart()
    {
        var loader = new TemplateLoader(typeof(World).Assembly);
        _source.Changed += _ => Build(loader);
        // Set after subscribing, so that this very change builds the first sign.
        _source.Text = Sign;
    }

    private void Build(TemplateLoader loader)
    {
        // A store of its own: the last one shares the document that the sign on show was made from.
        var store = new AssetStore(this);
        loader.AddTo(store);
        // Error and Value are read straight after this, without waiting; ReadAsync helps by
        // answering with a task that is already finished.
        using var sign = store.Load<Template>("sign");
        _faultText.Text = sign.Error?.Message ?? "";
        // The last good sign stays on show beside the message.
        if (sign.Value is null) return;
        // Walks a copy, so that destroying children can't disturb the loop.
        foreach (var old in _result.Children.ToArray()) old.DestroyNow();
        sign.Value.Create(_result);
    }
}
