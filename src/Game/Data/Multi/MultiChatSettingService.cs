/*
 * Saves the chat switches and the player's order of phrases and stamps on the device, and passes
 * the orders on to the repositories. A Set method saves an order and applies it at once; a Load
 * method applies the saved one. The places themselves are held by the models, so an order has to
 * be loaded before a list sorted by it is asked for.
 */
namespace Tarnel.Services;

/// <summary>What the device keeps of how the player likes to talk in rooms. The repositories must be loaded.</summary>
public sealed class MultiChatSettingService(MultiPhraseRepository phrases, MultiStampRepository stamps)
    : PrefsRepository
{
    private const string PhrasePriorityKey = "MultiPhrasePriority";
    private const string StampPriorityKey = "MultiStampPriority";

    public bool MultiPhraseEnabled
    {
        // The property's name is the key, so renaming the property would lose the saved choice.
        get => GetBool(nameof(MultiPhraseEnabled), defaultValue: true);
        set => SetBool(nameof(MultiPhraseEnabled), value);
    }

    public bool MultiStampEnabled
    {
        get => GetBool(nameof(MultiStampEnabled), defaultValue: true);
        set => SetBool(nameof(MultiStampEnabled), value);
    }

    [Spare] public bool MultiStampVoiceEnabled
    {
        get => GetBool(nameof(MultiStampVoiceEnabled), defaultValue: true);
        set => SetBool(nameof(MultiStampVoiceEnabled), value);
    }

    /// <summary>
    /// With nothing saved, an empty order is applied, which still numbers the phrases from 1.
    /// </summary>
    public void LoadMultiPhrasePriority() => phrases.UpdatePriority(Get<long[]>(PhrasePriorityKey) ?? []);
    public void LoadMultiStampPriority() => stamps.UpdatePriority(Get<long[]>(StampPriorityKey) ?? []);

    public void SetMultiPhrasePriority(long[] multiPhraseIds)
    {
        Set(PhrasePriorityKey, multiPhraseIds);
        phrases.UpdatePriority(multiPhraseIds);
    }

    public void SetMultiStampPriority(long[] multiStampIds)
    {
        Set(StampPriorityKey, multiStampIds);
        stamps.UpdatePriority(multiStampIds);
    }
}
