/*
 * Shows the account transfer dialogs with sample records and, for four of them, runs scripted
 * steps on their code and password boxes. DataTransferPreview supplies what the scripts share:
 * generated codes, a step that logs what the boxes hold, and a check that a button has logged
 * nothing. A script acts first and then checks either the log or the view, so the order of its
 * steps matters.
 */
namespace VkoUI;

/// <summary>
/// A derived class without a body shows a plain new TEntity, which the CreateEntity inherited from
/// MenuPreview makes.
/// </summary>
public abstract class DataTransferPreview<TView, TEntity> : MenuPreview<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class, new()
{
    private const string IdGenerationChars = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    private const int IdGenerationCharNum = 30;

    protected override string Chapter => "Account transfer";

    /// <summary>
    /// Each call draws 30 characters from the 36 letters and digits.
    /// </summary>
    protected string GenerateId() => Random.GetString(IdGenerationChars, IdGenerationCharNum);

    /// <summary>Of a password only the length is told.</summary>
    protected PageStep ReadBoxes(DataTransferPasswordView boxes) => Step(
        "Read the boxes",
        () => Log($"[IdText:{boxes.GetIdText()}] [PassWord:{boxes.GetPassWordText().Length} characters]"));

    /// <summary>
    /// Fails as soon as one line in Logged contains the button's name, so it belongs before the
    /// click that is expected to be logged.
    /// </summary>
    protected PageStep CheckSilent(string button) =>
        Check($"{button} is locked", () => !Logged.Exists(line => line.Contains(button)));
}

public sealed class UIDataTransferTopModalTestController
    : DataTransferPreview<UIDataTransferTopModal, UIDataTransferTopModal.Entity>;

public sealed class UIDataTransferMenuModalTestController
    : DataTransferPreview<UIDataTransferMenuModal, UIDataTransferMenuModal.Entity>;

public sealed class UIDataTransferLinkedFacebookModalTestController
    : DataTransferPreview<UIDataTransferLinkedFacebookModal, UIDataTransferLinkedFacebookModal.Entity>;

public sealed class UIDataTransferSetupInputModalTestController
    : DataTransferPreview<UIDataTransferSetupInputModal, UIDataTransferSetupInputModal.Entity>
{
    /// <summary>
    /// "moth" has 4 characters and must leave yesButton silent; "moth and lantern" has 16, the
    /// number that ReadBoxes is expected to log at the end. A new code goes to the entity and the
    /// view in one expression, so both hold the same one.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("A short password", "click passWordInputCtrl", "type \"moth\"", "click yesButton"),
        CheckSilent("yesButton"),
        Step("A longer one", () => view.SetPassWordText("moth and lantern")),
        Step("Decide", "click yesButton"),
        CheckLogged("yesButton"),
        Step("Another code", () => view.SetIdText(entity.idText = GenerateId())),
        ReadBoxes(view),
        CheckLogged("16 characters"),
    ];

    protected override UIDataTransferSetupInputModal.Entity CreateEntity() => new() { idText = GenerateId() };
}

public sealed class UIDataTransferSetupResultModalTestController
    : DataTransferPreview<UIDataTransferSetupResultModal, UIDataTransferSetupResultModal.Entity>
{
    /// <summary>
    /// The empty record goes straight to the view and is not assigned to entity, so entity.idText
    /// still holds the code to compare with.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("A record without a code", () => view.Set(new UIDataTransferSetupResultModal.Entity())),
        Check("The code stays", () => view.GetIdText() == entity.idText),
        Step("Another code", () => view.SetIdText(entity.idText = GenerateId())),
    ];

    protected override UIDataTransferSetupResultModal.Entity CreateEntity() => new() { idText = GenerateId() };
}

public sealed class UIDataTransferInputModalTestController
    : DataTransferPreview<UIDataTransferInputModal, UIDataTransferInputModal.Entity>
{
    /// <summary>
    /// With a limit of four the typed "LANTERN" must be read back as "LANT". The button is tried
    /// without a password first, because CheckSilent could not pass once its name is in the log.
    /// The range 0, 0 comes before GenerateId, whose 30 characters exceed the earlier limit.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("At least ten, at most four", () => view.SetValidIdInputCharRange(10, 4)),
        Step("A code alone", "click idInputCtrl", "type \"LANTERN\"", "click decideButton"),
        CheckSilent("decideButton"),
        Step("And its password", "click passWordInputCtrl", "type \"moth\"", "click decideButton"),
        CheckLogged("decideButton"),
        ReadBoxes(view),
        CheckLogged("[IdText:LANT]"),
        Step("Any length", () => view.SetValidIdInputCharRange(0, 0)),
        Step("Generate a code", () => view.SetIdText(GenerateId())),
    ];
}

public sealed class UIDataTransferConfirmModalTestController
    : DataTransferPreview<UIDataTransferConfirmModal, UIDataTransferConfirmModal.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("The id is whole", "expect playerId \"1234567890123\""),
        Step("The name is no markup", "expect playerName \"<b>Aria\""),
    ];

    /// <summary>
    /// The script expects this name and id literally, tag included. The id has 13 digits, more than
    /// an int can hold.
    /// </summary>
    protected override UIDataTransferConfirmModal.Entity CreateEntity() =>
        new() { playerName = "<b>Aria", playerId = 1234567890123, hcBalance = 12000 };
}
