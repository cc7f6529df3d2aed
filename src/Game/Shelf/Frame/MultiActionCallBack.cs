namespace Tarnel;

/// <summary>Hands out tokens and calls back once all of them have been called.</summary>
public sealed class MultiActionCallBack
{
    private readonly HashSet<object> _open = [];
    private Action? _allEnd;

    /// <summary>A call that counts as one thing done. Refused once the waiting has begun.</summary>
    public Action Add(Action? action = null)
    {
        if (_allEnd is not null)
        {
            Log.Error("[MultiActionCallBack]コールバック受付開始後追加されています");
            return action ?? (() => { });
        }
        var token = new object();
        _open.Add(token);
        return () =>
        {
            if (_open.Remove(token)) action?.Invoke();
            if (_open.Count == 0) _allEnd?.Invoke();
        };
    }

    public void Start(Action allEnd)
    {
        _allEnd = allEnd;
        if (_open.Count == 0) allEnd();
    }

    /// <summary>Forgets all tokens and accepts new ones.</summary>
    public void Clear()
    {
        _allEnd = null;
        _open.Clear();
    }
}
