/*
 * Prepares an account for its move in steps that are joined by Next. With the default type a code
 * is requested, shown in the password dialog and completed by registering the password. With a
 * social type the login is followed by clearing and then registering that account. Fields hold the
 * type, password and account between steps, and giving up in a dialog leads straight to End,
 * without an error.
 */
using PelkKestLib;

namespace WyvSequences;

/// <summary>On the old device: gives the account a code with a password, or links it to a social account.</summary>
public abstract class MigrationPreparation() : Sequence<MigrationPreparation.ID>(ID.Start, ID.Error)
{
    private MigrationType m_migrationType;
    private string m_migrationPassword = "";
    private SocialUserAccount m_socialUserAccount = null!;

    public enum ID
    {
        None, Start, SelectMigrationType, RequestMigrationCode, RegisterMigrationPassword, SocialKitLogin,
        ClearMigration3rdPartyUserAccount, RegisterMigration3rdPartyUserAccount, Error, End,
    }

    protected abstract void DialogSelectMigrationType(Action<MigrationType> callback);

    /// <summary>An empty password gives up.</summary>
    protected abstract void DialogInputPassword(string code, Action<string?> callback);

    private void Start_Init() => Next(ID.SelectMigrationType);

    private void SelectMigrationType_Init() => DialogSelectMigrationType(type =>
    {
        m_migrationType = type;
        Next(type switch
        {
            MigrationType.None => ID.End,
            MigrationType.Default => ID.RequestMigrationCode,
            _ => ID.SocialKitLogin,
        });
    });

    /// <summary>
    /// The dialog opens only once the service has answered, since it shows the code; a missing code
    /// is shown as an empty text.
    /// </summary>
    private void RequestMigrationCode_Init() =>
        Payment.requestMigrationCode(0, code => DialogInputPassword(code ?? "", TakePassword), Fail);

    /// <summary>
    /// Null and empty both become "" and end the sequence, so an empty password is never sent for
    /// registration.
    /// </summary>
    private void TakePassword(string? password)
    {
        m_migrationPassword = password ?? "";
        Next(m_migrationPassword == "" ? ID.End : ID.RegisterMigrationPassword);
    }

    private void RegisterMigrationPassword_Init() =>
        Payment.registerMigrationPassword(m_migrationPassword, () => Next(ID.End), Fail);

    private void SocialKitLogin_Init() => SocialKit.Login(m_migrationType.ToPlatform(), TakeAccount, Fail);

    private void TakeAccount(SocialUserAccount account)
    {
        m_socialUserAccount = account;
        Next(ID.ClearMigration3rdPartyUserAccount);
    }

    /// <summary>
    /// An existing link of the social account is cleared before the new one is registered.
    /// </summary>
    private void ClearMigration3rdPartyUserAccount_Init() => Payment.clearMigration3rdPartyUserAccount(
        m_socialUserAccount.platform, m_socialUserAccount.userID, m_socialUserAccount.accessToken,
        _ => Next(ID.RegisterMigration3rdPartyUserAccount),
        (code, error) =>
        {
            // An account that was not registered has nothing to clear, so this one error counts as
            // success and the sequence goes on; other codes go to Fail.
            if (code != (int)PlatformCode.CLEAR_3RD_PARTY_ACCOUNT_NOT_REGISTERED_USER_ACCOUNT) Fail(code, error);
            else Next(ID.RegisterMigration3rdPartyUserAccount);
        });

    private void RegisterMigration3rdPartyUserAccount_Init() => Payment.registerMigration3rdPartyUserAccount(
        m_socialUserAccount.platform, m_socialUserAccount.userID, m_socialUserAccount.accessToken,
        () => Next(ID.End), Fail);

    private void Error_Init() => ShowError(then: ID.End);
}
