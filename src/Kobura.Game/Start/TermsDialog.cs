/*
 * Asks for consent to the terms and waits for it. EnsureConsent opens the dialog, Agree reports
 * back through Agreed, and the routine then records the consent.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

[Screen("terms")]
public sealed partial class TermsDialog : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    public Action? Agreed { get; set; }

    protected override void OnBack() { }

    /// <summary>
    /// An iterator, so nothing happens until a routine runs it. With consent already saved, it ends
    /// without a wait.
    /// </summary>
    public static IEnumerable<Wait> EnsureConsent(Screen screen)
    {
        if (!SaveGame.Instance.getUserAgreedToTermsAndPrivacy())
        {
            bool agreed = false;
            // Hides the calling screen until the player agrees.
            screen.Root.Visible = false;
            screen.Interface.Open<TermsDialog>(d => d.Agreed = () => agreed = true);
            yield return Wait.Until(() => agreed);
            screen.Root.Visible = true;
            SaveGame.Instance.userAgreedToTermsAndPrivacy();
        }
    }

    private void Agree()
    {
        Close();
        Agreed?.Invoke();
    }

    private void Show(string title, string text) =>
        Interface.Tell(title, BuiltIn.ReadText($"texts/{text}.txt") ?? "This text is missing in your copy of the game.", "Back");
}
