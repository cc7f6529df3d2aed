namespace VkoUI;

/// <summary>The label and the icon of each status.</summary>
public sealed class StatusTable
{
    [Field] private readonly List<StatusTypeData> _dataList = [];

    /// <summary>A later row holds over an earlier one.</summary>
    public StatusTypeData? GetData(UIConstant.StatusType type)
    {
        for (var i = _dataList.Count - 1; i >= 0; i--)
        {
            if (_dataList[i].statusType == type) return _dataList[i];
        }
        return null;
    }

    [Spare] public StatusTypeData? GetDataByIndex(int index) => GetData((UIConstant.StatusType)index);

    public sealed record StatusTypeData(UIConstant.StatusType statusType, string label, Sprite? sprite = null)
    {
        public string translateLabel => LocalizeTranslator.Translate(label);
    }
}
