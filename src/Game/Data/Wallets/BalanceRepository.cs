using PelkKestLib;

namespace Tarnel.Repositories;

/// <summary>The player's gems as the store counts them: its one model.</summary>
public sealed class BalanceRepository : Repository<string, Balance, Balance, Struct.Gem>
{
    private const double RetryPause = 0.5;
    private const string DummyBalance = """{"balance_charge_gem":300,"balance_free_gem":300,"balance_total_gem":600}""";

    public Struct.Gem Current => Require("");

    /// <exception cref="KestLibException">The store doesn't tell.</exception>
    public static Task<Balance> queryBalance()
    {
        var answer = new TaskCompletionSource<Balance>();
        Payment.queryBalance(answer.SetResult, (code, message) => answer.SetException(
            new KestLibException(code, $"Gem獲得に失敗しました, errorCode: {code}, message: {message}")));
        return answer.Task;
    }

    protected override async Task<Balance?> RequestAsync()
    {
        if (ServerRequest.IsDummy) return new Balance(DummyBalance);
        while (true)
        {
            try
            {
                return await queryBalance();
            }
            catch (KestLibException failure)
            {
                await AskToRetry(failure);
                await Wait.Seconds(RetryPause);
            }
        }
    }

    protected override IEnumerable<Balance> Rows(Balance payload) => [payload];
    protected override Struct.Gem Build(Balance row) => new() { chargeAmount = row.mCharge, freeAmount = row.mFree };
    protected override string KeyOf(Struct.Gem model) => "";

    /// <summary>Cancelled unless the player chooses to try again.</summary>
    private static Task AskToRetry(KestLibException failure)
    {
        var choice = new TaskCompletionSource();
        var buttons = new ShowRetryDialogAction.Args { Retry = choice.SetResult, Cancel = choice.SetCanceled };
        ErrorManager.Instance.HandleKestLibError(
            ClientKestLibError.Balance, failure.ErrorCode, failure, new ErrorHandle { ActionArgs = buttons });
        return choice.Task;
    }
}
