/*
 * Builds the account page of the card screen, where the player can change the name shown at the
 * table. Begin draws twice: at once from the account already held, with a spinner while that is
 * null, and again when a new load ends. Saving sends the trimmed name and then runs Begin again,
 * so the page is rebuilt from newly loaded data.
 */
using Kobura.Engine;
using Kobura.Game.Social;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal sealed class TCG_ManagerAccount(TCG_Canvas canvas) : CardPage(canvas)
{
    public override void Begin()
    {
        Show(TCG_Manager.Instance.Account);
        TCG_Manager.Instance.Load(() =>
        {
            // Show replaces the text field, so a late reply must not redraw while the player is
            // typing in it, nor after the page has gone.
            if (IsShown && this.Find<TextField>() is not { IsFocused: true })
            {
                Show(TCG_Manager.Instance.Account);
            }
        });
    }

    private void Show(JSONAccountData? account)
    {
        if (account is null)
        {
            Children.Set([Sheet("Account", "person", new Spinner { Anchor = Engine.Anchor.Center })]);
            return;
        }

        var name = new TextField("Your usual name") { Name = "table-name", Width = 300f, MostLetters = 24 };
        name.SetSilently(account.user_name_styled);
        var save = new Button("Save", null, Roles.Primary) { Name = "save-table-name" };
        save.Clicked = () => OnEndEdit_UserNameStyled(name.Text, save);
        // Goes through the button's handler, so both ways of saving pass the button as the pressed
        // widget.
        name.Entered = _ => save.Clicked();
        Children.Set(
        [
            Sheet("Account", "person",
                new Row
                {
                    Gap = 24f,
                    Children =
                    {
                        account.player is { } player ? PlayerPictures.PictureOf(player, 130f) : null,
                        new Column
                        {
                            Gap = 4f,
                            Grow = 1f,
                            Children =
                            {
                                new Label(account.user_name, Roles.Heading) { Verbatim = true },
                                new Label($"Level {account.level}"),
                                new Label($"Number {account.user_id}", Roles.Caption),
                                new Label($"Plays cards since {Dates.Read(account.date)}", Roles.Caption),
                            },
                        },
                    },
                },
                new SettingRow("Name at the table", new Row { Gap = 10f, Children = { name, save } }, "How others read it on the board. Leave it empty for your usual name."),
                new SettingRow(
                    "Picture, name and password", new Button("To your account", OpenAccount, Roles.Button, "forward") { Name = "to-account" },
                    "They are the same in the whole game.")),
        ]);
    }

    private void OnEndEdit_UserNameStyled(string name, Widget pressed)
    {
        // Sends nothing for an unchanged name: with "Ace" stored, " Ace " trims to the same. An
        // emptied field differs from a stored "Ace" and is sent as an empty string.
        if (name.Trim() == TCG_Manager.Instance.Account?.user_name_styled)
        {
            return;
        }

        Canvas.Send("updateUserNameStyled", pressed, reply =>
        {
            Canvas.Interface.Notice(reply.Message, Roles.Success);
            Begin();
        }, [new("newUsernameStyled", name.Trim())]);
    }

    private void OpenAccount()
    {
        // First throws if no entry has the screen "account", so that entry must stay in the list.
        SideMenu.Open(World, MenuDoor.MoreMenuEntries.First(static d => d.Screen == "account"));
    }
}
