/*
 * Measures a catalogue load from construction to Dispose on the real-time clock. The constructor
 * routes the addressables' messages to the crash log and starts a loop that complains every
 * SlowSeconds; Dispose ends the loop, unhooks the messages and logs the total. The owner must
 * therefore dispose it when the load ends, also on failure.
 */
namespace Tarnel;

/// <summary>Tells the crash reporter how the load of a catalogue goes, and complains while it is slow.</summary>
internal sealed class CatalogWatch : IDisposable
{
    private const double SlowSeconds = 30;
    private const string ElapsedKey = "RemoteCatalogElapsedTime";

    private readonly Clock _clock = World.Current.RealClock;
    private readonly CancellationTokenSource _end = new();
    private readonly double _start;

    public CatalogWatch()
    {
        _start = _clock.Time;
        CrashlyticsLogger.Log("リモートカタログのダウンロード開始");
        AddressableManager.Message = CrashlyticsLogger.Log;
        ComplainWhileSlow(_end.Token).Forget();
    }

    private double Milliseconds => (_clock.Time - _start) * 1000;

    public void Dispose()
    {
        _end.Cancel();
        _end.Dispose();
        AddressableManager.Message = null;
        // A load of 70 seconds has complained at about 30 and 60 by now and does so once more
        // here; one of 20 seconds never complains.
        if (Milliseconds > SlowSeconds * 1000) Complain("リモートカタログのダウンロード完了（超過）");
        CrashlyticsLogger.Log($"リモートカタログのダウンロード完了 : {Milliseconds} ms");
    }

    private async Task ComplainWhileSlow(CancellationToken end)
    {
        while (true)
        {
            await Wait.RealSeconds(SlowSeconds, end);
            Complain("リモートカタログのダウンロード時間（途中経過）");
        }
    }

    private void Complain(string text)
    {
        DefaultLogger.LogError(text);
        CrashlyticsLogger.Log($"{ElapsedKey}: {Milliseconds}");
    }
}
