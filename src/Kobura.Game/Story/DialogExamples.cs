/*
 * Registers sample dialogs in the catalogue, each built by a factory with fixed texts and with
 * callbacks that do nothing. The conversation is the exception: it is a template that places two
 * people in a scene and starts a real conversation through ConversationTrigger. Input and
 * WaitExample build the samples that need more than an initializer.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Story;

/// <summary>Examples of dialogs for "--show", such as "--show dialogs/question".</summary>
internal static class DialogExamples
{
    [CatalogueFamily("dialogs")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddScreen("dialogs/message", static () => new QuestionDialog { Title = "Saved", Text = "Your look is kept on this machine." });
        catalogue.AddScreen("dialogs/update", static () => new QuestionDialog
        {
            Title = "A new version",
            Text = "Get the new version where you got this one. Your look and progress stay on this machine.",
        });
        catalogue.AddScreen(
            "dialogs/question",
            static () => new QuestionDialog { Title = "Leave the school?", Text = "You come back to the place where you are.", Yes = "Leave", No = "Stay" });
        catalogue.AddScreen("dialogs/input", static () => Input(false));
        catalogue.AddScreen("dialogs/long-input", static () => Input(true));
        catalogue.AddScreen("dialogs/choice", static () => new CanvasGenericDialogGameSelectionAI
        {
            Title = "What do you feel like?",
            Choices = [new("flag", "Explore", "Walk about as you like", static () => { }), new("people", "Meet others", "Join a room", static () => { })],
        });
        catalogue.AddScreen("dialogs/wait", static () => new WaitExample());
        // Needs a scene instead of a screen, since a conversation takes an actor and a conversant.
        // DialogueManager opens the screen itself. The two stand 0.9 metres apart.
        catalogue.AddTemplate("dialogs/conversation", static it =>
        {
            var visitor = it.AddChild("Visitor", new Vector3(-0.45f, 0f, 0f), new Vector3(0f, 60f, 0f));
            var girl = it.AddChild("Aiko", new Vector3(0.45f, 0f, 0f), new Vector3(0f, -60f, 0f));
            PersonBuilder.Build(visitor, Students.Look(1));
            PersonBuilder.Build(girl, Students.Look(3));
            // The tuple assigns from left to right, and Enabled has to come last: enabling starts
            // the conversation at once with the title and actor set so far, and without an actor
            // the trigger switches itself off again.
            girl.Add<ConversationTrigger>(t => (t.Conversation, t.Actor, t.Enabled) = ("Dialogue/Aiko_Koe", visitor, true));
        });
    }

    /// <summary>
    /// Builds both input samples. The long one is multiline, has no hint below its title and starts
    /// with a text of two lines, to show how the field deals with a line break.
    /// </summary>
    private static AIUseGenericDialogInputMicro Input(bool isLong)
    {
        var dialog = new AIUseGenericDialogInputMicro { IsMultiline = isLong };
        dialog.setText(
            "Cancel", "Save", isLong ? "Tell more about it" : "Name it", isLong ? "" : "Others will see this name.",
            static _ => { }, null, isLong ? "It all began\nwith a cat." : "My corner");
        return dialog;
    }

    /// <summary>
    /// Has neither buttons nor a callback, only a spinner and a label in a centred panel.
    /// </summary>
    private sealed class WaitExample : Screen
    {
        public override ScreenKind Kind => ScreenKind.Dialog;

        protected override Widget Build() => new Panel
        {
            Role = Roles.Dialog,
            Anchor = Anchor.Center,
            Children = { new Column { Gap = 12f, Across = Align.Center, Children = { new Spinner(), new Label("One moment") } } },
        };
    }
}
