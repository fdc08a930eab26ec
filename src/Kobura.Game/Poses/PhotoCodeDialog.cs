/*
 * Shows the code under which friends can see one of the player's photos, with buttons to copy it
 * and to end the sharing. The opener sets Photo and Code first, since Build reads Code once for
 * its label. Copy leaves the dialog open; End sends a request for Photo and closes the dialog when
 * the callback runs.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Poses;

/// <summary>Shows the code of an own photo, to be told to friends.</summary>
[Screen("photo-code")]
public sealed class PhotoCodeDialog : Screen
{
    /// <summary>
    /// Kept in a field because End also hands the button to Send.
    /// </summary>
    private readonly Button _end = new("Keep it to yourself again", null, Roles.Button) { Name = "end-code" };

    public override ScreenKind Kind => ScreenKind.Dialog;

    /// <summary>The photo's number on the server.</summary>
    public long Photo { get; set; }

    /// <summary>Such as ABC-DEF.</summary>
    public string Code { get; set; } = "";

    protected override Widget Build()
    {
        // Set here because a field initializer can't refer to a method of its own object.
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
                        Gap = 12f,
                        Children =
                        {
                            new Label(Code, Roles.Title) { Name = "photo-code", Verbatim = true, Wrap = false, TextAlign = Align.Center, TextSize = 44f },
                            new Label("Who types it at Photos, By code, sees this photo.", Roles.Caption) { TextAlign = Align.Center, TextSize = 15f },
                        },
                    },
                },
            },
            Foot = { Children = { _end, new Button("Copy", Copy, Roles.Primary) { Name = "copy" } } },
        };
    }

    private void Copy()
    {
        AudioManagerArchive.Instance.playAudioClick();
        Interface.Clipboard.Text = Code;
        Interface.Notice("Copied", Roles.Success);
    }

    /// <summary>
    /// The request is "shareCreation" with "on" set to 0, beside the fields that PhotoCodes gives
    /// for this photo. Closing and the notice wait for the callback, so the player isn't told that
    /// the photo is private while the request is still under way.
    /// </summary>
    private void End() => this.Send("shareCreation", _end, _ =>
    {
        Close();
        Interface.Notice("Only you can see it now", Roles.Success);
    }, [.. PhotoCodes.Fields(Photo), new ExtraParam("on", "0")]);
}
