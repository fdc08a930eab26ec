/*
 * Shows the code that opens a hidden creation to friends, with buttons to copy it and to withdraw
 * it. Build writes Code and Hint into labels, so the opener, such as CreationLibrary.ShowCode,
 * must set them before it runs. The dialog sends no request itself: End hands its button and a
 * follow-up action to TakeBack, which the opener supplies.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.UserContent;

[Screen("creation-code")]
public sealed class CreationCodeDialog : Screen
{
    /// <summary>
    /// A field because both Build and End need it: End passes it on as the pressed button of the
    /// request.
    /// </summary>
    private readonly Button _end = new("Keep it to yourself again", null, Roles.Button) { Name = "end-code" };

    public override ScreenKind Kind => ScreenKind.Dialog;

    /// <summary>Withdraws the code. Called with the pressed button, and an action to run after a success.</summary>
    public Action<Widget, Action> TakeBack { get; set; } = static (_, _) => { };

    public string Code { get; set; } = "";

    public string Hint { get; set; } = "";

    protected override Widget Build()
    {
        // Connected here because a field initializer can't refer to an instance method.
        _end.Clicked = End;
        return new Frame("A code for your friends", Close, "key")
        {
            Width = 480f,
            Body =
            {
                Children =
                {
                    new Column
                    {
                        // The last child is null unless the server runs inside this game, where
                        // friends elsewhere couldn't use the code.
                        Gap = 12f,
                        Children =
                        {
                            new Label(Code, Roles.Title) { Name = "code", Verbatim = true, Wrap = false, TextAlign = Align.Center, TextSize = 44f },
                            new Label(Hint, Roles.Caption) { TextAlign = Align.Center, TextSize = 15f },
                            GameState.IsServerHere
                                ? new Label(
                                    "You play on the server inside your game, which only this machine reaches. Friends need to play on the same server as you.",
                                    Roles.Caption)
                                {
                                    Name = "own-server", TextAlign = Align.Center, TextSize = 15f,
                                }
                                : null,
                        },
                    },
                },
            },
            ButtonRow = { Children = { _end, new Button("Copy", Copy, Roles.Primary) { Name = "copy" } } },
        };
    }

    private void Copy()
    {
        Interface.Clipboard.Text = Code;
        Interface.Notice("Copied", Roles.Success);
    }

    /// <summary>
    /// The dialog closes only once TakeBack runs the given action. If the request fails it stays
    /// open with the code, which hasn't been withdrawn.
    /// </summary>
    private void End() => TakeBack(_end, () =>
    {
        Close();
        Interface.Notice("Only you can see it now", Roles.Success);
    });
}
