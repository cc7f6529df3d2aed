using R3;
using WyvSequences;

namespace Tarnel;

/// <summary>The real sign-in without a title: it agrees to the terms and taps for the player.</summary>
public sealed class QuickSignIn(GameStarter starter)
{
    /// <summary>
    /// Ends signed in, or cancelled where the sign-in has failed, which the player is told as always.
    /// </summary>
    public async Task RunAsync()
    {
        starter.Prepare();
        var prologue = new SceneObject(nameof(TarnelPrologue)).Add<TarnelPrologue>();
        try
        {
            prologue.OnDialogTryAgreement += answer => answer(true);
            using var taps = prologue.reactiveState.Subscribe(_ => prologue.TapToStart());
            await Wait.Until(() => prologue.State is Prologue.ID.End or Prologue.ID.Restart, prologue.Object.Lifetime);
            if (prologue.State != Prologue.ID.End) throw new OperationCanceledException("The sign-in has failed");
        }
        finally
        {
            if (prologue.Exists()) prologue.Object.Destroy();
        }
    }
}
