namespace Tarnel.Master;

public partial class MasterLocalizationContainer
{
    private Dictionary<(long, string?), string>? _texts;

    /// <summary>The text of a row's column, null when there is none. Of two with one name the first counts.</summary>
    public string? Find(long id, string columnName)
    {
        if (_texts == null)
        {
            _texts = new Dictionary<(long, string?), string>(DataList.Count);
            foreach (var row in DataList) _texts.TryAdd((row.LocalizationTargetId, row.ColumnName), row.Text ?? "");
        }
        return _texts.GetValueOrDefault((id, columnName));
    }
}
