/*
 * Takes an account over in steps, where each step leads on through Next, often from a callback.
 * The chosen type decides the path: a code with its password, or a login followed by a check of
 * the social account. Both paths meet in TakeVerified and go on to RequestMigration. Fields carry
 * the answers from one step to the next, so a step relies on those before it having run. Failures
 * of the service go to the inherited Fail.
 */
using PelkKestLib;

namespace WyvSequences;

/// <summary>
/// On the new device: verifies a code and its password, or a social account, and takes the account over.
/// </summary>
public abstract class MigrationExecution() : Sequence<MigrationExecution.ID>(ID.Start, ID.Error)
{
    private MigrationType m_migrationType;
    private SocialUserAccount m_socialUserAccount = null!;
    private MigrationVerifyResult m_migrationVerifyResult = null!;

    /// <summary>
    /// Every ID but None and End has a method of its name with _Init. Nothing here calls those
    /// directly, so the two names have to change together.
    /// </summary>
    public enum ID
    {
        None, Start, SelectMigrationType, VerifyMigrationCode, SocialKitLogin, VerifyMigration3rdPartyUserAccount,
        RequestMigration, Canceled, Success, Error, End,
    }

    /// <summary>
    /// Canceled comes first and so is the value that EndStatus starts with; Canceled_Init relies on
    /// this and sets nothing.
    /// </summary>
    public enum Status { Canceled, Success, Error }

    /// <summary>How it went, once it has reached its end.</summary>
    public Status EndStatus { get; private set; }

    protected abstract void DialogSelectMigrationType(Action<MigrationType> callback);

    /// <summary>An empty code or password gives up.</summary>
    protected abstract void DialogInputCodeAndPassword(Action<string?, string?> callback);

    private void Start_Init() => Next(ID.SelectMigrationType);

    private void SelectMigrationType_Init() => DialogSelectMigrationType(type =>
    {
        m_migrationType = type;
        Next(type switch
        {
            MigrationType.None => ID.Canceled,
            MigrationType.Default => ID.VerifyMigrationCode,
            _ => ID.SocialKitLogin,
        });
    });

    private void VerifyMigrationCode_Init() => DialogInputCodeAndPassword((code, password) =>
    {
        if (string.IsNullOrEmpty(code) || string.IsNullOrEmpty(password)) Next(ID.Canceled);
        else Payment.verifyMigrationCode(code, password, TakeVerified, Fail);
    });

    private void SocialKitLogin_Init() => SocialKit.Login(m_migrationType.ToPlatform(), TakeAccount, Fail);

    private void TakeAccount(SocialUserAccount account)
    {
        m_socialUserAccount = account;
        Next(ID.VerifyMigration3rdPartyUserAccount);
    }

    private void VerifyMigration3rdPartyUserAccount_Init() => Payment.verifyMigration3rdPartyUserAccount(
        m_socialUserAccount.platform, m_socialUserAccount.userID, m_socialUserAccount.accessToken, TakeVerified, Fail);

    /// <summary>
    /// The result is kept before moving on, because RequestMigration_Init hands it to the service.
    /// </summary>
    private void TakeVerified(MigrationVerifyResult result)
    {
        m_migrationVerifyResult = result;
        Next(ID.RequestMigration);
    }

    private void RequestMigration_Init() =>
        Payment.requestMigration(m_migrationVerifyResult, () => Next(ID.Success), Fail);

    private void Canceled_Init() => Next(ID.End);

    private void Success_Init()
    {
        EndStatus = Status.Success;
        Next(ID.End);
    }

    private void Error_Init()
    {
        EndStatus = Status.Error;
        ShowError(then: ID.End);
    }
}
